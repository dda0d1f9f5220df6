import { type ServerRecord, textOf } from '#core/serverValues.ts';

/** The part of a form's values that names a city. */
export interface TerritoryValues {
  provinceCode: string;
  provinceName: string;
  cityName: string;
  /** The city's code. */
  territoryCode: string;
}

export const territoryOf = (record: ServerRecord): TerritoryValues => ({
  provinceCode: textOf(record.provinceCode),
  provinceName: textOf(record.provinceName),
  cityName: textOf(record.cityName),
  territoryCode: textOf(record.territoryCode),
});

/** What to lay over a form without a place: the one on file, else the user's. The picker finds the province's code. */
export function fillTerritory(own: TerritoryValues, materials: ServerRecord, user: ServerRecord) {
  if (own.territoryCode || own.provinceCode) return {};
  return {
    ...territoryOf(materials.territoryCode ? materials : { territoryCode: user.territoryCode }),
    provinceCode: '',
  };
}

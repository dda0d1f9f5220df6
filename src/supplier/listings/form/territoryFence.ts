import { dotted } from '#core/texts.ts';

/** The territory that the supplier's agreement names. */
export interface TerritoryProfile {
  territoryCode?: string | null;
  provinceName?: string | null;
  cityName?: string | null;
}

export function territoryFence(profile?: TerritoryProfile | null, userTerritoryCode?: string | null) {
  const territoryCode = profile?.territoryCode || userTerritoryCode || '';
  const provinceName = profile?.provinceName ?? '';
  const cityName = profile?.cityName ?? '';
  const label = dotted(provinceName, cityName) || territoryCode || '未绑定地域';
  return { territoryCode, provinceName, cityName, label };
}

/** Where a supplier may list: the agreement's territory, else the code of the user's own. Empty where unknown. */
export type TerritoryFence = ReturnType<typeof territoryFence>;

export const supplierOriginFields = ({ provinceName, cityName, territoryCode }: TerritoryFence) => ({
  originProvinceName: provinceName,
  originCityName: cityName,
  originTerritoryCode: territoryCode,
});

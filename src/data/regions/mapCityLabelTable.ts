/*
 * Builds label atlases straight from `PROVINCE_UNITS`, in the shape the generated label modules
 * export. The table is filled at import, but each atlas is made only when its entry's `load` is
 * called.
 */
import { PROVINCE_UNITS, type ProvinceUnits } from './provinceUnits.ts';
import type { CityLabel, ProvinceCityLabelAtlas, ProvinceCityLabelModule, ProvinceRegistryEntry } from './types.ts';

export const provinceKey = (provinceName: string) => `CN-${provinceName}`;

export function labelAtlasOf({ name: provinceName, units }: ProvinceUnits): ProvinceCityLabelAtlas {
  const provinceCode = provinceKey(provinceName);
  // The rest element gathers what follows the short label into the coordinate pair, so longitude
  // must precede latitude in the row.
  const labels = units.map(([cityCode, name, shortLabel, ...coordinates]): CityLabel => {
    return { id: cityCode, provinceCode, cityCode, name, shortLabel, coordinates };
  });
  return { provinceCode, provinceName, labels };
}

type LabelTable = Readonly<Record<string, ProvinceRegistryEntry<ProvinceCityLabelModule>>>;

/** The labels of every province, at hand without loading any of the provinces' modules. */
export const MAP_CITY_LABEL_TABLE: LabelTable = Object.fromEntries(
  PROVINCE_UNITS.map((province) => {
    // Nothing is cached: each call returns a new atlas.
    const load = () => ({ PROVINCE_CITY_LABEL_ATLAS: labelAtlasOf(province) });
    const provinceCode = provinceKey(province.name);
    return [provinceCode, { provinceCode, provinceName: province.name, load }];
  }),
);

/**
 * All of the map's geography, for `import()` alone: a megabyte of outlines that must never be part of the start-up.
 * Types come from `data/regions/types.ts`.
 */
import { ASIA_MAP_GEO_ATLAS } from '#data/regions/asia.generated.ts';
import { CHINA_PROVINCE_GEO_ATLAS } from '#data/regions/china.generated.ts';

export * from './provinceRegistries.ts';
export { ASIA_MAP_GEO_ATLAS, CHINA_PROVINCE_GEO_ATLAS };

/** The countries and the provinces as plain lists. */
export const ASIA_ATLAS = {
  countries: ASIA_MAP_GEO_ATLAS.countries.features.map(({ properties, geometry }) => ({ ...properties, geometry })),
};
export const CHINA_PROVINCE_ATLAS = {
  provinces: CHINA_PROVINCE_GEO_ATLAS.provinces.features.map(({ properties, geometry }) => ({
    ...properties,
    geometry,
  })),
};

export type ChinaProvinceShape = (typeof CHINA_PROVINCE_ATLAS.provinces)[number];

export function findChinaProvinceShape(provinceKey: string): ChinaProvinceShape | null {
  return CHINA_PROVINCE_ATLAS.provinces.find(({ provinceCode }) => provinceCode === provinceKey) ?? null;
}

/**
 * All of the map's geography, for `import()` alone: a megabyte of outlines that must never be part of the start-up.
 * Types come from `data/regions/types.ts`.
 */
export { ASIA_MAP_GEO_ATLAS } from '#data/regions/asia.generated.ts';
export { CHINA_PROVINCE_GEO_ATLAS } from '#data/regions/china.generated.ts';
export * from './provinceRegistries.ts';

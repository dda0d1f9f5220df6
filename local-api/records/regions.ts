/*
 * Flattens the provinces' units once, at load, into a map by city code, so that `findRegion` is a
 * plain lookup and gives undefined for a code not listed.
 */
import { PROVINCE_UNITS } from '#data/regions/provinceUnits.ts';

interface Region {
  provinceCode: string;
  provinceName: string;
  cityCode: string;
  cityName: string;
  /** The name without 市, 自治州 or the like. */
  shortName: string;
}

const REGIONS = new Map<string, Region>(
  PROVINCE_UNITS.flatMap((province) =>
    province.units.map(([cityCode, cityName, shortName]) => [
      cityCode,
      { provinceCode: province.code, provinceName: province.name, cityCode, cityName, shortName },
    ]),
  ),
);

export const findRegion = (cityCode: string) => REGIONS.get(cityCode);

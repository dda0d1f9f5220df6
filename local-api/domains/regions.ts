/*
 * Turns the nested table of provinces and their units into a look-up by city code, and serves
 * provinces, cities and single territories from it. The map is built once on loading and handed
 * out by reference, so a region's object is shared by everyone who asks for its code.
 */
import type { Hono } from 'hono';
import { PROVINCE_UNITS } from '#data/regions/provinceUnits.ts';
import { invalid, notFound, reply } from '../replies.ts';

export interface Region {
  provinceCode: string;
  provinceName: string;
  cityCode: string;
  cityName: string;
  /** The name without 市, 自治州 or the like. */
  shortName: string;
}

/**
 * Each unit is stored with its province, so a city code alone leads to both. A code that occurred
 * twice would keep its last entry.
 */
const REGIONS = new Map<string, Region>(
  PROVINCE_UNITS.flatMap((province) =>
    province.units.map(([cityCode, cityName, shortName]) => [
      cityCode,
      { provinceCode: province.code, provinceName: province.name, cityCode, cityName, shortName },
    ]),
  ),
);

export const findRegion = (cityCode: string) => REGIONS.get(cityCode);

/**
 * For codes that have to exist: an unknown one throws a plain error, while findRegion leaves the
 * case to its caller.
 */
export function regionOf(cityCode: string): Region {
  const region = findRegion(cityCode);
  if (!region) throw new Error(`No such unit: ${cityCode}`);
  return region;
}

export function addRegionRoutes(api: Hono) {
  api.get('/geo/provinces', (c) =>
    reply(
      c,
      PROVINCE_UNITS.map(({ code, name }) => ({ code, name })),
    ),
  );

  api.get('/geo/cities', (c) => {
    const province = PROVINCE_UNITS.find(({ code }) => code === c.req.query('provinceCode'));
    // A missing province code and an unknown one end up here alike.
    if (!province) throw invalid('provinceCode', '请选择省份');
    return reply(
      c,
      province.units.map(([code, name]) => ({ code, name })),
    );
  });

  api.get('/geo/territories/:cityCode', (c) => {
    const region = findRegion(c.req.param('cityCode'));
    if (!region) throw notFound('没有这个地区');
    const { provinceCode, provinceName, cityCode, cityName } = region;
    return reply(c, { code: cityCode, name: cityName, parent: { code: provinceCode, name: provinceName } });
  });
}

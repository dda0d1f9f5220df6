/*
 * Serves provinces, the cities of one province, and a single city with its province as parent. The
 * lists read PROVINCE_UNITS directly, while the single city is looked up by findRegion.
 */
import type { Hono } from 'hono';
import { PROVINCE_UNITS } from '#data/regions/provinceUnits.ts';
import { findRegion } from '../../records/regions.ts';
import { invalid, notFound, reply } from '../../replies.ts';

export function addRegionRoutes(api: Hono) {
  api.get('/geo/provinces', (c) =>
    reply(
      c,
      PROVINCE_UNITS.map(({ code, name }) => ({ code, name })),
    ),
  );

  api.get('/geo/cities', (c) => {
    // Without a provinceCode the comparison is with undefined, so the request is refused like one
    // with an unknown code.
    const province = PROVINCE_UNITS.find(({ code }) => code === c.req.query('provinceCode'));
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

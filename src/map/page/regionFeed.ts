import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import type { LitCity } from '#map/regions/litCities.ts';
import { barePlaceName, findCity } from '#map/regions/regionRegistry.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';
import { readFeedPage } from '#records/feed/feedPage.ts';

/** A lit place as the feed is filtered by it. */
export interface Region {
  provinceCode: string;
  cityCode: string;
  /** "北京 · 东城" */
  label: string;
}

/** Where a tap leads, or why it leads nowhere. */
export type ProbeAnswer = { target: string } | { notice: string };

const PROBE_TIMEOUT_MS = 15_000;

export function regionOf({ provinceCode, provinceName, cityCode, cityName }: LitCity, name = cityName): Region {
  return { provinceCode, cityCode, label: `${provinceName} · ${name}` };
}

const withoutEmpty = (values: Record<string, string>) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value));

export function buildRegionFeedLink(provinceCode: string, territoryLabel: string, cityCode = ''): string {
  return `${GUEST_FEED_PATH}?${new URLSearchParams(withoutEmpty({ provinceCode, cityCode, territoryLabel }))}`;
}

const regionNoticeName = ({ cityCode, label }: Region) =>
  barePlaceName(findCity(cityCode)?.cityName ?? label) || '该地区';

/** Looks into the region's feed first, so that nobody is led to an empty one. Never rejects. */
export async function probeRegionFeed(region: Region): Promise<ProbeAnswer> {
  const { provinceCode, cityCode, label } = region;
  const params = withoutEmpty({ provinceCode, cityCode });
  const request = apiClient.get('/feed/home', { params, timeout: PROBE_TIMEOUT_MS });
  const page = await dataOf(request, readFeedPage).catch(() => null);
  if (!page) return { notice: '暂时无法读取该地区作品，请稍后再试' };
  return [page.blockbusters, page.vlogs, page.stories].some((works) => works.length > 0)
    ? { target: buildRegionFeedLink(provinceCode, label, cityCode) }
    : { notice: `${regionNoticeName(region)}已有Quenlo，暂无公开作品` };
}

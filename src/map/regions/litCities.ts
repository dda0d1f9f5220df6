import type { FeatureCollection } from 'geojson';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { countOf, firstText, recordOf, requireList, requireRecord } from '#core/serverValues.ts';
import { uniqueValues } from '#core/texts.ts';
import type {
  ChinaProvinceGeoAtlas,
  CityFeature,
  CityProperties,
  ProvinceCityAtlas,
  RegionShape,
} from '#data/regions/types.ts';
import { rememberUnlessRejected } from '#map/rememberUnlessRejected.ts';
import { findCity, findProvince, normalizeProvinceName, normalizeRegionCode } from './regionRegistry.ts';

/** A city-level unit in which creators live. */
export interface LitCity {
  provinceCode: string;
  provinceName: string;
  cityCode: string;
  cityName: string;
  /** Creators by identity group. */
  roleCounts: Record<string, number>;
  creatorCount: number;
  hasPublicWorks: boolean;
}

export type CityCollection = FeatureCollection<RegionShape, CityProperties>;

export interface LitCityAnswer {
  cities: LitCity[];
  /** The outlines of all lit cities, drawn while the map shows the country or its provinces. */
  overviewCollection: CityCollection;
  /** False when some of it couldn't be read. The next call asks for that again. */
  isWhole: boolean;
}

type ProvinceShapes = ChinaProvinceGeoAtlas['provinces'];
type AtlasLoader = (provinceKey: string) => Promise<ProvinceCityAtlas | null>;

const cityCollectionOf = (features: CityFeature[]): CityCollection => ({ type: 'FeatureCollection', features });

export const NOTHING_LIT: LitCityAnswer = { cities: [], overviewCollection: cityCollectionOf([]), isWhole: false };

/** Null for a record whose six digits name no unit. */
export function normalizeLitCity(value: unknown): LitCity | null {
  const record = recordOf(value);
  const unit = findCity(normalizeRegionCode(record.cityCode));
  if (!unit) return null;
  // The server's own feed is filtered by this code, so it stays even where it doesn't fit the unit.
  const provinceCode = normalizeRegionCode(record.provinceCode) || unit.parentCode;
  const roleCounts = Object.entries({ QUENLOZHE: 0, HOST: 0, PRINCIPAL: 0, ...recordOf(record.roleCounts) });
  return {
    provinceCode,
    provinceName: firstText(record.provinceName, findProvince(provinceCode)?.name) ?? unit.parentName,
    cityCode: unit.code,
    cityName: firstText(record.cityName) ?? unit.cityName,
    roleCounts: Object.fromEntries(roleCounts.map(([group, count]) => [group, countOf(count)])),
    creatorCount: countOf(record.creatorCount),
    hasPublicWorks: Boolean(record.hasPublicWorks),
  };
}

function mergeTwo(first: LitCity, later: LitCity): LitCity {
  const roleCounts = new Map(Object.entries(first.roleCounts));
  for (const [group, count] of Object.entries(later.roleCounts)) {
    roleCounts.set(group, Math.max(roleCounts.get(group) ?? 0, count));
  }
  return {
    ...first,
    roleCounts: Object.fromEntries(roleCounts),
    creatorCount: Math.max(first.creatorCount, later.creatorCount),
    hasPublicWorks: first.hasPublicWorks || later.hasPublicWorks,
  };
}

/** One entry a unit, with the names of its first record and the largest counts of all. */
export function mergeLitCities(...lists: (readonly unknown[])[]): LitCity[] {
  const cities = new Map<string, LitCity>();
  for (const city of lists.flat().map(normalizeLitCity)) {
    if (!city) continue;
    const first = cities.get(city.cityCode);
    cities.set(city.cityCode, first ? mergeTwo(first, city) : city);
  }
  return [...cities.values()];
}

/** The API names a province by six digits, the atlases by "CN-" and its short name. */
export function provinceKeysOfLitCity(
  shapes: ProvinceShapes,
  { provinceCode, provinceName }: Pick<LitCity, 'provinceCode' | 'provinceName'>,
): string[] {
  const name = normalizeProvinceName(provinceName || findProvince(provinceCode)?.name);
  const keys = shapes.features
    .map(({ properties }) => properties)
    .filter((province) => province.provinceCode === provinceCode || province.name === name)
    .map((province) => province.provinceCode);
  return uniqueValues(keys.length > 0 ? keys : [provinceCode]);
}

/** A province whose file can't be fetched is left out, and the others stay lit. */
export async function buildLitCityOverview(
  loadProvinceCityAtlas: AtlasLoader,
  shapes: ProvinceShapes,
  cities: readonly LitCity[],
): Promise<Omit<LitCityAnswer, 'cities'>> {
  const keys = uniqueValues(cities.flatMap((city) => provinceKeysOfLitCity(shapes, city)));
  const loads = await Promise.allSettled(keys.map((key) => loadProvinceCityAtlas(key)));
  const atlases = loads.flatMap((load) => (load.status === 'fulfilled' ? [load.value] : []));
  const units = atlases.flatMap((atlas) => atlas?.citiesGeo.features ?? []);
  const outlines = new Map(units.map((unit) => [unit.properties.cityCode, unit]));
  return {
    overviewCollection: cityCollectionOf(cities.flatMap(({ cityCode }) => outlines.get(cityCode) ?? [])),
    isWhole: atlases.length === keys.length,
  };
}

interface AtlasModule {
  CHINA_PROVINCE_GEO_ATLAS: ChinaProvinceGeoAtlas;
  loadProvinceCityAtlas: AtlasLoader;
}

const requestLitCities = rememberUnlessRejected(async (): Promise<LitCity[]> => {
  const request = apiClient.get('/discovery/lit-cities', { cacheTtlMs: 300_000 });
  return dataOf(request, (data) => mergeLitCities(requireList(requireRecord(data).cities)));
});

const loadOnce = rememberUnlessRejected(
  async ({ CHINA_PROVINCE_GEO_ATLAS, loadProvinceCityAtlas }: AtlasModule): Promise<LitCityAnswer> => {
    const cities = await requestLitCities();
    const overview = await buildLitCityOverview(loadProvinceCityAtlas, CHINA_PROVINCE_GEO_ATLAS.provinces, cities);
    return { cities, ...overview };
  },
  ({ isWhole }) => isWhole,
);

/** Only a whole answer holds for the run. Never rejects. */
export const loadLitCities = (atlas: AtlasModule): Promise<LitCityAnswer> => loadOnce(atlas).catch(() => NOTHING_LIT);

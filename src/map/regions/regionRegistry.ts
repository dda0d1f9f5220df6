import { codeOf, textOf } from '#core/serverValues.ts';
import { MAP_CITY_LABEL_TABLE } from '#data/regions/mapCityLabelTable.ts';

export interface ProvinceRecord {
  /** Six digits, as in 110000. */
  code: string;
  /** The key that the atlases and the map's layers use, as in "CN-北京". */
  legacyCode: string;
  name: string;
  level: 'PROVINCE';
}

export interface CityRecord {
  code: string;
  /** "CN-北京-东城" and "CN-北京-东城区". */
  legacyCodes: string[];
  /** "北京·东城" */
  name: string;
  level: 'CITY';
  parentCode: string;
  parentName: string;
  cityName: string;
}

/** Every province and every city-level unit of China, with the keys that lead to their codes. */
export interface RegionRegistry {
  provinces: ProvinceRecord[];
  cities: CityRecord[];
  provinceAliasMap: ReadonlyMap<string, string>;
  cityAliasMap: ReadonlyMap<string, string>;
}

const trimmed = (value: unknown) => textOf(value).trim();

/** The six-digit code, or an empty text for anything else. */
export function normalizeRegionCode(value: unknown): string {
  const code = trimmed(value);
  return /^[0-9]{6}$/.test(code) ? code : '';
}

/** The province of a six-digit code: 110000 for 110101; an empty text for anything else. */
export function regionProvinceCode(value: unknown): string {
  const code = normalizeRegionCode(value);
  return code && `${code.slice(0, 2)}0000`;
}

export function cityShortName(shortLabel: unknown, name: unknown): string {
  return trimmed(shortLabel) || trimmed(name).replace(/(?<=.)(?:特别行政区|自治州|地区|盟|市)$/, '');
}

/** A place as people call it: 大理 for "云南 · 大理市". */
export function barePlaceName(name: string): string {
  const pieces = name.split(/[·∙]/).map(trimmed);
  return (pieces.findLast(Boolean) ?? '').replace(/(?:市|盟|地区|自治州)$/, '');
}

export function legacyCityKeys(provinceKey: unknown, shortName: unknown, fullName: unknown): string[] {
  const province = trimmed(provinceKey);
  const names = new Set([trimmed(shortName), trimmed(fullName)]);
  return [...names].filter((name) => province && name).map((name) => `${province}-${name}`);
}

const PROVINCE_SUFFIXES = ['特别行政区', '壮族自治区', '回族自治区', '维吾尔自治区', '自治区', '省', '市'];

/** The short name of a province: 广西 for 广西壮族自治区. */
export function normalizeProvinceName(value: unknown): string {
  return PROVINCE_SUFFIXES.reduce(
    (name, suffix) => (name.endsWith(suffix) ? name.slice(0, -suffix.length) : name),
    trimmed(value),
  );
}

/** Where two regions share a key, as 嘉义市 and 嘉义县 share "CN-台湾-嘉义", it stays with the first. */
function register(aliases: Map<string, string>, keys: string[], code: string) {
  for (const key of keys.map(codeOf)) {
    if (key && !aliases.has(key)) aliases.set(key, codeOf(code));
  }
}

function buildRegionRegistry(): RegionRegistry {
  const provinces = new Map<string, ProvinceRecord>();
  const cities = new Map<string, CityRecord>();
  const provinceAliasMap = new Map<string, string>();
  const cityAliasMap = new Map<string, string>();

  for (const entry of Object.values(MAP_CITY_LABEL_TABLE)) {
    const legacyCode = trimmed(entry.provinceCode);
    const parentName = trimmed(entry.provinceName);
    if (!legacyCode || !parentName) continue;

    const module = entry.load();
    const units = (module.PROVINCE_CITY_LABEL_ATLAS ?? module.default)?.labels ?? [];
    const codes = units.map((unit) => normalizeRegionCode(unit.cityCode || unit.id));
    const parentCode = regionProvinceCode(codes.find(Boolean)) || legacyCode;
    if (!provinces.has(parentCode)) {
      provinces.set(parentCode, { code: parentCode, legacyCode, name: parentName, level: 'PROVINCE' });
    }
    register(provinceAliasMap, [parentCode, legacyCode], parentCode);

    for (const [index, unit] of units.entries()) {
      const code = codes[index];
      const cityName = cityShortName(unit.shortLabel, unit.name);
      if (!code || !cityName || cities.has(code)) continue;
      const legacyCodes = legacyCityKeys(legacyCode, cityName, unit.name);
      const name = `${parentName}·${cityName}`;
      cities.set(code, { code, legacyCodes, name, level: 'CITY', parentCode, parentName, cityName });
      register(cityAliasMap, [code, ...legacyCodes], code);
    }
  }
  return { provinces: [...provinces.values()], cities: [...cities.values()], provinceAliasMap, cityAliasMap };
}

export const REGION_REGISTRY = buildRegionRegistry();

const provincesByCode = new Map(REGION_REGISTRY.provinces.map((province) => [province.code, province]));
const citiesByCode = new Map(REGION_REGISTRY.cities.map((city) => [city.code, city]));

/** Finds a province by its code or its key, but not by its bare name. */
export function findProvince(value: unknown): ProvinceRecord | null {
  const key = codeOf(value);
  return provincesByCode.get(REGION_REGISTRY.provinceAliasMap.get(key) ?? key) ?? null;
}

/** Finds a city-level unit by its code or one of its legacy keys. */
export function findCity(value: unknown): CityRecord | null {
  const key = codeOf(value);
  return citiesByCode.get(REGION_REGISTRY.cityAliasMap.get(key) ?? key) ?? null;
}

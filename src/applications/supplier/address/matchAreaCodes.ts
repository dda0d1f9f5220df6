import type { BusinessArea } from '#applications/supplier/qualifications/merchantApplication.ts';
import type { Area } from '#data/areas/area.ts';

/** What is known of where a business is; each text may be empty. */
export interface AreaHints {
  addressText: string;
  provinceName: string;
  cityName: string;
}

const withoutBlanks = (text: string) => text.replace(/\s/g, '');

export const normalizeAreaName = (name: string) =>
  withoutBlanks(name).replace(/(壮族自治区|回族自治区|维吾尔自治区|自治区|特别行政区|省|市|区|县)$/, '');

/** The one whose whole name comes first in an address. */
function firstNamed(areas: readonly Area[], address: string): Area | undefined {
  const placeOf = ({ areaName }: Area) => address.indexOf(areaName);
  const [named] = areas
    .filter((area) => placeOf(area) >= 0)
    .sort((one, other) => placeOf(one) - placeOf(other) || other.areaName.length - one.areaName.length);
  return named;
}

/** A shortened name comes last: 北京西路 is in 南京, and 吉林省 isn't 吉林市. */
function pickArea(areas: readonly Area[], address: string, hint: string): Area | undefined {
  const hintKey = normalizeAreaName(hint);
  const byKey = (fits: (key: string) => boolean) => areas.find(({ areaName }) => fits(normalizeAreaName(areaName)));
  return (
    firstNamed(areas, address) ??
    byKey((key) => key !== '' && hintKey.includes(key)) ??
    byKey((key) => key.length >= 2 && address.includes(key))
  );
}

/** Counties that belong to no city stand in the catalogue under a name that no address has. */
const isCityless = ({ areaName }: Area) => areaName === '县' || areaName.endsWith('直辖县级行政区划');

function pickCity({ areaName, children }: Area, address: string, hint: string): Area | undefined {
  const city = pickArea(children, address, hint);
  // A municipality's name is its province's, and says nothing of the two.
  if (city && city.areaName !== areaName && address.includes(city.areaName)) return city;
  const groups = children.filter((group) => group === city || isCityless(group));
  const county = firstNamed(
    groups.flatMap((group) => group.children),
    address,
  );
  return groups.find((group) => county && group.children.includes(county)) ?? city;
}

export function matchAreaCodes(provinces: readonly Area[], hints: AreaHints): BusinessArea {
  const address = withoutBlanks(hints.addressText);
  const province = pickArea(provinces, address, hints.provinceName);
  const city = province && pickCity(province, address, hints.cityName);
  const district = pickArea(city?.children ?? [], address, '');
  return {
    businessProvinceCode: province?.areaCode ?? '',
    businessCityCode: city?.areaCode ?? '',
    businessDistrictCode: district?.areaCode ?? '',
  };
}

const AREA_LEVELS = ['businessProvinceCode', 'businessCityCode', 'businessDistrictCode'] as const;

/** The levels above `depth` stand; the hints say what is below them. */
function completed(provinces: readonly Area[], held: BusinessArea, depth: number, hints: AreaHints): BusinessArea {
  const standing = AREA_LEVELS.slice(0, depth);
  const only = (areas: readonly Area[], level: keyof BusinessArea) =>
    standing.includes(level) ? areas.filter(({ areaCode }) => areaCode === held[level]) : areas;
  const candidates = only(provinces, 'businessProvinceCode').map((province) => ({
    ...province,
    children: only(province.children, 'businessCityCode'),
  }));
  const match = matchAreaCodes(candidates, hints);
  return { ...match, ...Object.fromEntries(standing.map((level) => [level, held[level]])) };
}

/**
 * What the hints make of the held levels, or nothing when that changes none. A level that differs from what the hints
 * `before` gave was chosen by hand: it stands, and so do those above it.
 */
export function followHints(provinces: readonly Area[], held: BusinessArea, before: AreaHints, now: AreaHints) {
  const isChosen = (level: keyof BusinessArea, depth: number) =>
    held[level] !== '' && held[level] !== completed(provinces, held, depth, before)[level];
  const area = completed(provinces, held, AREA_LEVELS.findLastIndex(isChosen) + 1, now);
  return AREA_LEVELS.some((level) => area[level] !== held[level]) ? area : undefined;
}

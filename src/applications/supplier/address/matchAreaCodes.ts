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

/** A shortened name comes last: 北京西路 is in 南京, and 吉林省 isn't 吉林市. */
function pickArea(areas: readonly Area[], address: string, hint: string): Area | undefined {
  const placeOf = ({ areaName }: Area) => address.indexOf(areaName);
  const [named] = areas
    .filter((area) => placeOf(area) >= 0)
    .sort((one, other) => placeOf(one) - placeOf(other) || other.areaName.length - one.areaName.length);
  const hintKey = normalizeAreaName(hint);
  const byKey = (fits: (key: string) => boolean) => areas.find(({ areaName }) => fits(normalizeAreaName(areaName)));
  return (
    named ??
    byKey((key) => key !== '' && hintKey.includes(key)) ??
    byKey((key) => key.length >= 2 && address.includes(key))
  );
}

export function matchAreaCodes(provinces: readonly Area[], hints: AreaHints): BusinessArea {
  const address = withoutBlanks(hints.addressText);
  const province = pickArea(provinces, address, hints.provinceName);
  const city = pickArea(province?.children ?? [], address, hints.cityName);
  const district = pickArea(city?.children ?? [], address, '');
  return {
    businessProvinceCode: province?.areaCode ?? '',
    businessCityCode: city?.areaCode ?? '',
    businessDistrictCode: district?.areaCode ?? '',
  };
}

/** The chosen levels with those below them that the hints give; nothing when there is none to add. */
export function completeArea(provinces: readonly Area[], chosen: BusinessArea, hints: AreaHints) {
  const only = (areas: readonly Area[], code: string) => areas.filter(({ areaCode }) => !code || areaCode === code);
  const { businessProvinceCode, businessCityCode, businessDistrictCode } = chosen;
  const candidates = only(provinces, businessProvinceCode).map((province) => ({
    ...province,
    children: only(province.children, businessProvinceCode && businessCityCode),
  }));
  const match = matchAreaCodes(candidates, hints);
  if (!businessProvinceCode) return match.businessProvinceCode ? match : undefined;
  if (!businessCityCode) return match.businessCityCode ? match : undefined;
  return !businessDistrictCode && match.businessDistrictCode ? match : undefined;
}

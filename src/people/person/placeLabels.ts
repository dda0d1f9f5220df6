import { collapseText, piecesOf } from '#core/texts.ts';
import type { PersonProfile } from '#records/person/personProfile.ts';
import { withoutPeoples, withoutRegionEnding } from '#records/person/withoutPeoples.ts';

/** Taken off one after another, in this order. */
const PLACE_SUFFIXES = [
  '特别行政区',
  '壮族自治区',
  '回族自治区',
  '维吾尔自治区',
  '自治区',
  '自治州',
  '自治县',
  '地区',
  '直辖市',
  '省',
  '市',
  '区',
  '县',
];

/** 歙县 and 东区 are called by their whole names. */
export function trimPlaceSuffix(text: string): string {
  const cut = (name: string, suffix: string) =>
    name.endsWith(suffix) && name.length > suffix.length + 1 ? name.slice(0, -suffix.length) : name;
  return PLACE_SUFFIXES.reduce(cut, withoutPeoples(text.trim()));
}

export const splitPlaceTokens = (text: string): string[] => text.split(/[\s·•，,。.\-_/\\]+/).filter(Boolean);

/** Where somebody lives, without the administrative endings. Their region stands in for a label that adds nothing. */
export function buildLocationLabel(
  label: string,
  person?: Pick<PersonProfile, 'geoFenceProvinceName' | 'cityLabel'>,
): string {
  const region = [person?.geoFenceProvinceName ?? '', person?.cityLabel ?? ''].map(trimPlaceSuffix).filter(Boolean);
  if (!label.trim()) return region.join('·');

  const tokens = splitPlaceTokens(label);
  const names = tokens.map(trimPlaceSuffix);
  const namesRegion = names.length > 0 && names.length <= region.length && names.every((name) => region.includes(name));
  if (namesRegion) return region.join('·');
  const hasSuffixes = names.some((name, index) => name !== tokens[index]);
  return hasSuffixes ? names.join('·') : label.trim();
}

// The headings of the chapters

/** The narrowest place of the first text that names one. */
export function tourRegionLabel(...places: string[]): string {
  const place = places.map((text) => text.trim()).find(Boolean) ?? '在地';
  const name = piecesOf(place, /[∙·]/).at(-1) ?? place;
  return withoutRegionEnding(name) || name;
}

export function tourRegionTitle(regionLabel: string): string {
  const text = collapseText(regionLabel);
  if (text.includes('呼伦贝尔')) return '呼伦贝尔';
  const withoutSong = (name: string) => name.replace(/长歌$/, '').trim();
  return piecesOf(withoutSong(text), /[∙·/]/).map(withoutSong).findLast(Boolean) ?? withoutSong(text);
}

const trimPlaceName = (text: string) =>
  withoutRegionEnding(text.trim().replace(/^(?:中国)?(?:内蒙古自治区)?(?:内蒙古)?/, ''));

function firstPlacePart(text: string): string {
  const name = piecesOf(text, /[·∙、，,\s/｜|]+/)
    .map(trimPlaceName)
    .find((part) => part && !['内蒙古', '内蒙古自治', '中国'].includes(part));
  return name ? trimPlaceName(name) || name : '';
}

/** The widest place below the country and Inner Mongolia. */
export const goodsRegionLabel = (city: string, location: string, firstOrigin = ''): string =>
  firstPlacePart(city) || trimPlaceName(city) || firstPlacePart(location) || firstPlacePart(firstOrigin) || '此地';

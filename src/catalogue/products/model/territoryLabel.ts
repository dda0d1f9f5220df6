/*
 * Finds the short place name shown for a product. resolveTerritoryLabel tries the display
 * location, then the shipping origin, then city and province, and ends on UNKNOWN_PLACE, so the
 * label is never empty. Callers compare with that constant to tell whether a place is known.
 */
import { collapseText } from '#core/texts.ts';
import { withoutRegionEnding } from '#records/person/withoutPeoples.ts';
import { intakeTemplateOf, type LocalProduct } from './localProduct.ts';

export const UNKNOWN_PLACE = '此地';

/**
 * Written without blanks and 市, because the text is stripped of both before it is searched.
 */
const NAMED_PLACES = [
  ['呼伦贝尔额尔古纳', '呼伦贝尔 · 额尔古纳'],
  ['呼伦贝尔鄂温克', '呼伦贝尔 · 鄂温克旗'],
] as const;

/**
 * The full name is shortened first, so that withoutRegionEnding starts from 内蒙古.
 */
export const stripAdminSuffix = (name: unknown) =>
  withoutRegionEnding(collapseText(name).replaceAll('内蒙古自治区', '内蒙古'));

function formatTerritoryLabel(place: unknown): string {
  const text = collapseText(place);
  const bare = text.replace(/[\s市]/g, '');
  return NAMED_PLACES.find(([words]) => bare.includes(words))?.[1] ?? text.replace(/ *[·∙•] */g, ' · ');
}

export function resolveTerritoryLabel(product: LocalProduct): string {
  // Used only if it has separate parts, as in "云南 · 大理"; an undivided origin ranks below city and
  // province by not being used at all.
  const shippedFrom = formatTerritoryLabel(product.shippingOrigin);
  return (
    formatTerritoryLabel(intakeTemplateOf(product).displayLocation || product.displayLocation) ||
    (shippedFrom.includes(' · ') && shippedFrom) ||
    formatTerritoryLabel(stripAdminSuffix(product.originCityName)) ||
    formatTerritoryLabel(stripAdminSuffix(product.originProvinceName)) ||
    UNKNOWN_PLACE
  );
}

/*
 * Condenses a route into the flat data of a list card, and finds its starting price.
 * `buildRouteCard` gathers texts from several sources in order of preference, and reads the
 * packages once for both their names and the price.
 */
import { amountOf, formatMoney } from '#core/money.ts';
import { listOf, recordOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText, uniqueValues } from '#core/texts.ts';
import { buildPackageMap } from './routePackages.ts';
import { DEFAULT_THEME_TITLE, highlightTexts, routeBasics, sourcesOf, type TravelRoute } from './travelRoute.ts';

/** A route in a list. Plain data: it travels as `routePreview` to the page that it opens. */
export type RouteCardModel = ReturnType<typeof buildRouteCard>;

/** Yuan per person, null while none is known: the route's own, or else that of its cheapest package. */
export function startingPriceOf(route: TravelRoute, packages = buildPackageMap(route)): number | null {
  // A price of zero means unknown and must not win as the lowest: 0, 900 and 1280 give 900.
  const prices = [...packages.values()].map(({ priceValue }) => priceValue).filter((price) => price > 0);
  // A route price of zero also falls through to the packages. The length check matters because
  // `Math.min` of nothing is Infinity.
  return amountOf(route.priceValue) || (prices.length > 0 ? Math.min(...prices) : null);
}

export function buildRouteCard(route: TravelRoute, defaultThemeTitle = DEFAULT_THEME_TITLE) {
  const { routeCopy, themeCopy, hero, meta, ai } = sourcesOf(route);
  const basics = routeBasics(route);
  // Only the public itinerary is read, so a route that has nothing but `routeNodes` shows no
  // places.
  const places = listOf(recordOf(route.publicPresentation).itinerary)
    .map((day) => cleanText(recordOf(day).location))
    .filter(Boolean);
  const packages = buildPackageMap(route);
  const price = startingPriceOf(route, packages);
  const slogan = firstCleanText(routeCopy.routeSlogan, themeCopy.themeSlogan);
  // The basics come first, so a field of the same name below replaces theirs. An unknown price
  // becomes an empty text, not a zero amount.
  return {
    ...basics,
    publishedProductId: cleanText(route.publishedProductId) || null,
    fullTitle: basics.title,
    season: firstCleanText(meta.scheduleLabel, meta.seasonLabel) || defaultThemeTitle,
    themeTitle: cleanText(themeCopy.themeTitle) || defaultThemeTitle,
    duration: cleanText(route.durationLabel),
    nodes: places.slice(0, 6),
    quote: firstCleanText(slogan, ai.worldview, ai.routeLead, hero.productIntro, route.intro),
    highlights: uniqueValues([...highlightTexts(route.nodeHighlights), ...places]).slice(0, 4),
    skus: [...packages.values()].map(({ name }) => name),
    price: price === null ? '' : formatMoney(price),
    availabilityLabel: cleanText(route.availabilityLabel),
    referencePrice: Boolean(route.referencePrice),
  };
}

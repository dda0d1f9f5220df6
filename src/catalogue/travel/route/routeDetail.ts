/*
 * Flattens one route payload into the single model that a route's page reads. Most texts are
 * settled by an ordered list of sources in which the first filled one wins, and some end in a
 * fixed fallback. The package map comes first because the itinerary and the policies both take it;
 * the itinerary in turn feeds the highlights and the quote references.
 */
import { amountOf } from '#core/money.ts';
import { listOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText, uniqueValues } from '#core/texts.ts';
import { buildItineraryDays, buildQuoteReferences } from './itinerary.ts';
import { buildRouteNightStops } from './nightStops.ts';
import { buildPackageMap, buildPackagePolicies, buildSchedulePackages } from './routePackages.ts';
import { type RoutePayload, readRoutePayload } from './routePayload.ts';
import { DEFAULT_THEME_TITLE, factOf, highlightTexts, routeBasics, sourcesOf } from './travelRoute.ts';

export type RouteDetailModel = ReturnType<typeof buildRouteDetail>;

/**
 * A text that contains the phrase is replaced whole, not just at the phrase.
 */
const normalizeManifesto = (text: string) => (text.includes('走慢一点') ? '按行程走，不赶景点。' : text);

/** Without a payload, a model made of fallbacks. */
export function buildRouteDetail(
  payload: RoutePayload = readRoutePayload({}),
  defaultThemeTitle = DEFAULT_THEME_TITLE,
) {
  const { volume, referencedHabitats, schedulePreview } = payload;
  // With a null route, the readers below see an empty record and give their fallbacks, such as a
  // base price of 0.
  const route = payload.route ?? {};
  const { routeCopy, hero, meta, ai, ...sources } = sourcesOf(route);
  // The volume's copy displaces the route's as a whole; the two are not merged field by field.
  const themeCopy = volume.themeCopy ?? sources.themeCopy;
  const { intro, region, cover, ...basics } = routeBasics(route);
  // A base price of 1000 and no offers give A at 1000 and B at 620.
  const skus = buildPackageMap(route);
  const itinerary = buildItineraryDays(route, skus);
  // These follow the route's own highlights under a cap of six: with four of those, two distinct
  // node titles still fit.
  const nodeTitles = itinerary.flatMap(({ nodes }) => nodes.map(({ title }) => title));
  const seasonLabel = cleanText(meta.scheduleLabel) || factOf(route, 'departureWindow');
  return {
    ...basics,
    themeTitle: firstCleanText(themeCopy.themeTitle, meta.themeTitle) || defaultThemeTitle,
    volumeKey: firstCleanText(volume.key, meta.volumeKey),
    volumeTitle:
      firstCleanText(volume.title, themeCopy.themeTitle, meta.volumeTitle, meta.themeTitle) || defaultThemeTitle,
    heroImage: cover,
    hookIntro: intro,
    productIntro: firstCleanText(themeCopy.themeIntro, hero.productIntro, route.intro),
    brandManifesto: normalizeManifesto(
      firstCleanText(routeCopy.routeSlogan, themeCopy.themeSlogan, hero.brandManifesto, meta.subtitle),
    ),
    routeLead: firstCleanText(routeCopy.routeIntro, ai.routeLead, ai.worldview, hero.productIntro),
    worldview: firstCleanText(routeCopy.routeSlogan, ai.worldview, hero.productIntro),
    regionLabel: region,
    seasonLabel,
    departureWindow: seasonLabel,
    tags: listOf(route.tags).map(cleanText),
    highlights: uniqueValues([...highlightTexts(route.nodeHighlights), ...nodeTitles]).slice(0, 6),
    basePriceValue: amountOf(route.priceValue) ?? 0,
    skus,
    packages: buildSchedulePackages(route),
    policies: buildPackagePolicies(route, skus),
    packageServiceMatrix: route.packageServiceMatrix ?? null,
    itinerary,
    legacyQuoteReferences: buildQuoteReferences(route, itinerary),
    schedulePreview,
    referencedHabitats,
    habitatChapter: buildRouteNightStops(route, referencedHabitats),
  };
}

/*
 * Boils a route down to the texts of its card. For most of them several fields are tried in a
 * fixed order, and a set phrase stands in for title, place, story or price when nothing is found.
 * The nested parts are unwrapped first, so that the choices below can read their fields directly.
 */
import { firstFilledList, highlightTexts, travelEyebrow } from '#catalogue/travel/route/travelRoute.ts';
import { listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText } from '#core/texts.ts';

const DEFAULT_NARRATIVE = '真实住宿点、景观点、在地活动与Tavrin接待能力，被组织成一条可履约的旅行线路。';

/**
 * The amount stays text and isn't calculated with: '1,980.00' becomes '¥1,980.00', '¥1980' stays
 * as it is, and blank text gives '价格待定'.
 */
function priceText(price: unknown): string {
  const text = textOf(price).trim();
  if (!text) return '价格待定';
  return text.startsWith('¥') ? text : `¥${text}`;
}

/** What the card says about a route, be it the server's record or a card model. */
export function cardTexts(route: ServerRecord, fallbackLocation = '', narrativeFallback = DEFAULT_NARRATIVE) {
  const village = recordOf(route.village);
  const ai = recordOf(route.aiPresentation);
  const intake = recordOf(route.intakeTemplate);
  const place = firstCleanText(route.narrativeTerritoryAlias, village.location, village.territoryAlias, village.name);
  const narrative =
    firstCleanText(ai.worldview, route.intro, route.description, intake.servicePromise) || narrativeFallback;
  const quote = firstCleanText(intake.rallyingCall, intake.spiritTone, ai.operationsBoundary);
  // Two levels are flattened: the entries of the route and the nodes inside each. They serve as
  // the second candidate for the highlights.
  const nodes = listOf(route.routeNodes).flatMap((node) => listOf(recordOf(node).nodes));
  const title = firstCleanText(route.fullTitle, route.title) || '未命名路线';
  // A record without an id uses its title as the picture's seed. At most four highlights are kept.
  return {
    title,
    seed: cleanText(route.id) || title,
    eyebrow: travelEyebrow(firstCleanText(place, fallbackLocation) || '未知旷野'),
    narrative,
    // Said once: the narrative may be the same sentence.
    quote: quote === narrative ? '' : quote,
    highlights: firstFilledList(...[route.nodeHighlights, nodes, route.tags].map(highlightTexts))
      .slice(0, 4)
      .map(textOf),
    picture: firstCleanText(route.coverImage, listOf(route.heroImages)[0]),
    duration: firstCleanText(route.durationLabel, route.duration),
    price: priceText(route.price),
    isReferencePrice: Boolean(route.referencePrice),
    availabilityLabel: cleanText(route.availabilityLabel),
  };
}

import type { Habitat } from '#catalogue/stays/habitat/habitat.ts';
import { buildHabitatCard, type HabitatCard } from '#catalogue/stays/habitat/habitatCard.ts';
import { buildRouteCard, type RouteCardModel, startingPriceOf } from '#catalogue/travel/route/routeCard.ts';
import { sourcesOf, type TravelRoute } from '#catalogue/travel/route/travelRoute.ts';
import { resolveRouteLink } from '#catalogue/travel/routePaths.ts';
import { amountOf, formatShortMoney } from '#core/money.ts';
import { recordOf } from '#core/serverValues.ts';
import { cleanText, collapseText } from '#core/texts.ts';
import { withoutPlaceholderImage } from '#ui/pictures/isUsableImage.ts';

/** A route or a stay in the one shape that the travel panel shows. */
export interface Trip<Target> {
  id: string;
  title: string;
  image: string;
  region: string;
  meta: string;
  description: string;
  quote: string;
  tags: string[];
  /** Empty when it isn't known. */
  price: string;
  status: string;
  referencePrice: boolean;
  /** A stay that is only shown as a part of routes. */
  displayOnly: boolean;
  navigable: boolean;
  /** What is handed over when it is opened. */
  target: Target;
}

/** A mark that the platform leaves for itself. */
const INTERNAL_TAG = '民族知识已挂载';

function formatTripPrice(value: unknown): string {
  const amount = amountOf(value);
  return amount === null || amount < 0 ? '' : formatShortMoney(amount);
}

export function buildRouteTrip(route: TravelRoute): Trip<RouteCardModel> {
  const card = buildRouteCard(route, '旅行线路');
  const { routeCopy } = sourcesOf(route);
  const intake = recordOf(route.intakeTemplate);
  const description = collapseText(routeCopy.routeIntro || intake.description || card.intro);
  const quote = collapseText(routeCopy.routeSlogan || intake.rallyingCall || intake.spiritTone);
  return {
    id: card.id,
    title: card.title,
    image: card.cover || card.heroImages[0] || '',
    region: card.region,
    meta: card.duration,
    description,
    quote: description.includes(quote) ? '' : quote,
    tags: [],
    price: formatTripPrice(startingPriceOf(route)),
    status: cleanText(route.availabilityLabel),
    referencePrice: card.referencePrice,
    displayOnly: false,
    navigable: resolveRouteLink(card, { officialWebMode: true }) !== null,
    target: card,
  };
}

export function buildStayTrip(habitat: Habitat, regionTitle: string): Trip<HabitatCard> {
  const card = buildHabitatCard(habitat);
  const { basePriceValue, capacityLabel, calendarWindow, bookableHabitats } = habitat;
  const meta = collapseText(capacityLabel || card.subtitle);
  // With its rooms and nights the stay's page can show prices before its own answer has come.
  const target = { ...card, basePriceValue, capacityLabel, calendarWindow, bookableHabitats };
  return {
    id: card.id,
    title: card.name,
    image: withoutPlaceholderImage(card.img),
    region: regionTitle,
    meta,
    description: collapseText(card.desc),
    quote: '',
    tags: card.tags.filter((tag) => tag !== INTERNAL_TAG && collapseText(tag) !== meta),
    price: basePriceValue === null && !card.priceValue ? '' : formatTripPrice(card.priceValue),
    status: card.statusLabel,
    referencePrice: false,
    displayOnly: card.isDisplayOnlyHotel,
    navigable: card.id !== '',
    target,
  };
}

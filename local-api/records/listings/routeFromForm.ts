/*
 * Turns a supplier's listing form into the travel route record. routeOf builds an itinerary from
 * the form's travel template, and each itinerary day passes through routeDayOf, which spreads it
 * over five slots from morning to night. Each package passes through packageOf, which settles
 * prices and gathers the terms. An earlier record can be passed in, and then the fields that the
 * form doesn't speak for survive from it.
 */
import { amountOf, toCents } from '#core/money.ts';
import { uniqueValues } from '#core/texts.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import {
  buildListingItinerary,
  collectTravelImages,
  type ItineraryNode,
  type ListingItineraryDay,
} from '#supplier/listings/route/itinerary.ts';
import {
  normalizeHighlights,
  type TravelRouteTemplate,
  type TravelTemplatePackage,
} from '#supplier/listings/route/travelTemplate.ts';
import { openDaysIn } from '../travel/departureWindow.ts';
import type { RouteDay, RoutePackage, TravelRoute } from '../travel/routes.ts';
import { countOf, type Owned, termsOf } from './fromForm.ts';
import { intakeOf } from './intake.ts';

/** Travellers find routes by their theme, and the editors have given these none yet. */
const SUPPLIERS_VOLUME = 'local-guides';

/**
 * A missing node gives undefined, which leaves the slot empty. A summary that only repeats the
 * name is blanked, so the same words don't appear twice in one moment.
 */
function momentOf(node?: ItineraryNode | null) {
  if (!node) return undefined;
  return { title: node.name, detail: node.summary === node.name ? '' : node.summary, imageUrl: node.imageUrl };
}

function routeDayOf(day: ListingItineraryDay): RouteDay {
  const { sightseeing, activities, dining, lodging, hostTouches } = day;
  // Order carries the meaning here: the first meal is taken as lunch and the second as dinner.
  // Either may be missing, and its slot then stays empty.
  const [lunch, dinner] = dining;
  // Without a dinner of its own, the evening's plan stands in its place already.
  const evening = hostTouches.map(({ note }) => note).filter((note) => note !== dinner?.summary);
  const night = lodging ?? (evening.length > 0 ? { name: '晚上安排', summary: '', imageUrl: '' } : null);
  return {
    location: day.locationName || day.title,
    lead: day.summary,
    lodging: lodging ?? undefined,
    transport: day.transport.mode,
    slots: {
      morning: momentOf(sightseeing[0]),
      noon: momentOf(lunch),
      afternoon: momentOf(activities[0]),
      dusk: momentOf(dinner),
      night: momentOf(night && { ...night, summary: uniqueValues([...evening, night.summary]).join('\n') }),
    },
  };
}

/**
 * A price that can't be read becomes 0, and routeOf then drops the package. Notices and booking
 * policy are all or nothing: the package's own text replaces the terms of the route entirely. Fee
 * details instead combine the package's text with the route's paid extras and shopping
 * arrangement. Any tier other than FREE is stored as CUSTOM.
 */
const packageOf = (offer: TravelTemplatePackage, route: TravelRouteTemplate): RoutePackage => ({
  code: offer.code,
  name: offer.name,
  displayTier: offer.displayTier === 'FREE' ? 'FREE' : 'CUSTOM',
  priceValue: amountOf(offer.retailPrice) ?? 0,
  supplyCents: toCents(offer.supplyPrice),
  serviceScope: offer.serviceScope,
  feeDetails: termsOf({
    '费用包含 / 不含': offer.feeDetails,
    另行付费项目: route.optionalPaidItems,
    购物安排: route.shoppingArrangement,
  }),
  noticeDetails:
    offer.noticeDetails ||
    termsOf({
      适合人群: route.audience,
      安全提示: route.safetyNotice,
      服务承诺: route.servicePromise,
      投诉渠道: route.complaintChannel,
    }),
  bookingPolicy:
    offer.bookingPolicy ||
    termsOf({
      成团规则: uniqueValues([offer.capacityLabel, offer.rule]).join('；'),
      '预约、退改与风险提示': route.bookingNotice,
      旅游合同及行程单: route.contractBasis,
    }),
});

/** A draft, or what takes the place of `before` and keeps its standing. */
export function routeOf(form: ListingIntakeForm, { id, supplierId }: Owned, before?: TravelRoute): TravelRoute {
  const template = form.travelTemplate;
  // A form carries the itinerary only once its template has been edited, and a reused listing may not have been.
  const itinerary = buildListingItinerary(template);
  // The order of the spreads decides who wins. The draft defaults come first, so `before`
  // overrides them and keeps its id, status, volume and companions. The form's fields come last
  // and replace whatever `before` held under the same names, so moving `before` further down would
  // undo the supplier's edits.
  return {
    ...{ id, principalId: supplierId, status: 'DRAFT', volumeKey: SUPPLIERS_VOLUME },
    ...{ companionIds: [], ethnicityLabel: '', ...before },
    intake: intakeOf(form),
    updatedAt: new Date().toISOString(),
    territoryCode: form.originTerritoryCode,
    placeLabel: template.themeMeta.regionLabel,
    seasonLabel: template.departureWindow,
    title: form.name.trim(),
    intro: form.description,
    slogan: template.headline,
    tags: normalizeHighlights(template.highlights),
    pictures: collectTravelImages(template, itinerary),
    packages: template.packages.map((offer) => packageOf(offer, template)).filter(({ priceValue }) => priceValue > 0),
    departures: { ...openDaysIn(template.departureWindow), places: countOf(form.inventory), weekendExtra: 0 },
    days: itinerary.map(routeDayOf),
    nights: itinerary.filter(({ staysOvernight }) => staysOvernight).length,
  };
}

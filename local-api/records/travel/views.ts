/*
 * Turns routes and volumes into the plain objects that pages are built from. routePageView puts a
 * whole page together: routeView for the route, volumeView for its volume, stay views for the
 * houses it names, and schedulePreview, which puts each coming day to departureOn. Moments of a
 * day pass through momentsOf everywhere, so plans, itinerary and gallery share one order. Amounts
 * go out twice, as a number and as text from formatMoney.
 */
import { daysFrom, todayInChina } from '#core/calendarDay.ts';
import { formatMoney } from '#core/money.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { personOf } from '../people/people.ts';
import { findRegion } from '../regions.ts';
import { publicStays, staysOf } from '../stays/stays.ts';
import { stayView } from '../stays/views.ts';
import { departureOn, type IsCounted } from './departures.ts';
import {
  publicRoutes,
  type RouteDay,
  type RoutePackage,
  type RouteVolume,
  requirePackage,
  SLOT_LABELS,
  type SlotKey,
  stayIdsOf,
  type TravelRoute,
  volumesOf,
} from './routes.ts';

/**
 * Counts the days looked at, not the departures found: a route that leaves only on Saturdays shows
 * two at most. Today never shows, since departureOn wants at least one day ahead.
 */
const PREVIEW_DAYS = 14;

/**
 * The order comes from SLOT_LABELS, early to night, however the day's own slots were written down.
 * Slots that the day leaves out are skipped.
 */
const momentsOf = ({ slots }: RouteDay) =>
  (Object.keys(SLOT_LABELS) as SlotKey[]).flatMap((key) => (slots[key] ? { key, ...slots[key] } : []));

/**
 * Math.min of nothing is Infinity, so callers need at least one route with a package. The weekend
 * extra isn't in this price.
 */
const lowestPrice = (routes: TravelRoute[]) =>
  Math.min(...routes.flatMap(({ packages }) => packages.map(({ priceValue }) => priceValue)));

/**
 * What the supplier asks is taken out and everything else is spread, so a new field of
 * RoutePackage reaches travellers unless it is taken out here too.
 */
export const packageView = ({ supplyCents: _, ...offer }: RoutePackage): Fields => ({
  ...offer,
  price: formatMoney(offer.priceValue),
});

/** The departures of the coming days that can be booked, by somebody whose own orders may not count. */
export const schedulePreview = (world: World, route: TravelRoute, offer: RoutePackage, isCounted?: IsCounted) =>
  daysFrom(todayInChina(), PREVIEW_DAYS)
    .map((date) => departureOn(world, route, offer, date, isCounted))
    .filter(({ isBookable }) => isBookable);

function dayPlanView(world: World, route: TravelRoute, day: RouteDay, index: number): Fields {
  const stay = staysOf(world).get(day.habitatId ?? '');
  // A title "A|B" becomes "A · B" here, while galleryOf keeps only the "A".
  const slots = momentsOf(day).map(({ key, title, detail, imageUrl }) => [
    key,
    { name: title.replace('|', ' · '), behaviorDetail: detail, imageUrl },
  ]);
  // A stay found in the records wins over the day's own lodging, and only the stay carries an id
  // to link to. The index starts at 0, ids and day numbers at 1.
  return {
    id: `${route.id}-day-${index + 1}`,
    dayNumber: index + 1,
    locationName: day.location,
    slots: Object.fromEntries(slots),
    lodging: stay ? { habitatPropertyId: stay.id, name: stay.facts.name } : day.lodging,
    transport: day.transport && { mode: day.transport },
  };
}

/** A route as travellers see it. Lists get it `lite`, without the plans of its days. */
export function routeView(world: World, route: TravelRoute, { lite = false } = {}): Fields {
  // Five days without a number of nights give 4, and the label "5天4晚". The default reads days, so
  // days must stand before nights in this pattern.
  const { id, title, intro, tags, pictures, days, nights = days.length - 1 } = route;
  const volume = volumesOf(world).get(route.volumeKey);
  // Volume and region may both be missing; their labels are then undefined and the rest of the
  // view still stands.
  const region = findRegion(route.territoryCode);
  const priceValue = lowestPrice([route]);
  return {
    id,
    principalId: route.principalId,
    title,
    intro,
    tags,
    coverImage: pictures[0],
    heroImages: pictures,
    priceValue,
    price: formatMoney(priceValue),
    days: days.length,
    nights,
    durationLabel: `${days.length}天${nights}晚`,
    nodeHighlights: tags,
    packages: route.packages.map(packageView),
    village: { name: days[0]?.location, location: route.placeLabel },
    themeMeta: {
      regionLabel: route.placeLabel,
      provinceName: region?.provinceName,
      cityName: region?.cityName,
      scheduleLabel: route.seasonLabel,
      ethnicityLabel: route.ethnicityLabel,
      volumeKey: route.volumeKey,
      volumeTitle: volume?.title,
    },
    effectiveCopySlots: { route: { routeTitle: title, routeIntro: intro, routeSlogan: route.slogan } },
    publicPresentation: {
      hero: { title, hookIntro: intro },
      itinerary: days.map((day, index) => ({
        day: `第${index + 1}天`,
        location: day.location,
        subtitle: day.lead,
        nodes: momentsOf(day).map(({ key, title, detail }) => ({ time: SLOT_LABELS[key], title, content: detail })),
      })),
    },
    ...(!lite && { dayPlans: days.map((day, index) => dayPlanView(world, route, day, index)) }),
  };
}

/** The routes on a person's page: those that they sell, and those on which travellers meet them. */
export const travelPageOf = (world: World, personId: string) =>
  publicRoutes(world, { principalId: personId }).map((route) => routeView(world, route, { lite: true }));

/**
 * Count, covers and prices speak of the routes handed in, not of all in the volume: routePageView
 * passes one, so its routeCount is 1.
 */
export function volumeView(volume: RouteVolume, routes: TravelRoute[]): Fields {
  const { id, title, subtitle, intro, call, regionLabel } = volume;
  // A route without pictures adds no cover, so the gallery can be shorter than routeCount, and the
  // hero image is the first cover there is.
  const covers = routes.flatMap(({ pictures }) => pictures[0] ?? []);
  // Without routes both price fields are left out; lowestPrice would give Infinity.
  return {
    key: id,
    title,
    subtitle,
    intro,
    quote: call,
    regionLabel,
    heroImage: covers[0],
    galleryPreview: covers.map((url) => ({ url })),
    routeCount: routes.length,
    ...(routes.length > 0 && { priceFromValue: lowestPrice(routes), priceFrom: formatMoney(lowestPrice(routes)) }),
    themeCopy: { themeTitle: title, themeSubtitle: subtitle, themeSlogan: call, themeIntro: intro },
  };
}

/** Everything on the page of one route. */
export function routePageView(world: World, route: TravelRoute): Fields {
  const principal = personOf(world, route.principalId);
  const volume = volumesOf(world).get(route.volumeKey);
  // Ids are matched against the public stays, so a house that isn't public drops out of
  // referencedHabitats. The order is that of publicStays, not of the nights.
  const stayIds = stayIdsOf(route);
  const { operatorName } = route;
  // The preview is for the first package, as no code is given; a route without packages makes
  // requirePackage throw.
  return {
    route: routeView(world, route),
    volume: volume && volumeView(volume, [route]),
    principal: { id: principal.id, nickname: principal.profile.nickname, avatar: principal.profile.avatar },
    principalCommercialProfile: operatorName && { principalEntityName: operatorName, invoiceIssuerName: operatorName },
    referencedHabitats: publicStays(world)
      .filter(({ id }) => stayIds.includes(id))
      .map((stay) => stayView(world, stay)),
    schedulePreview: schedulePreview(world, route, requirePackage(route)),
  };
}

/** The route's own pictures, then those of its days. */
export function galleryOf({ id, pictures, slogan, days }: TravelRoute): Fields[] {
  // Moments without a picture of their own add nothing.
  const ofDays = days.flatMap((day) =>
    momentsOf(day).flatMap(({ imageUrl, title }) =>
      imageUrl ? { url: imageUrl, caption: `${day.location} · ${title.split('|')[0]}` } : [],
    ),
  );
  // Only the cover bears the slogan; the other pictures have empty captions.
  const own = pictures.map((url, index) => ({ url, caption: index === 0 ? slogan : '' }));
  // Numbers run through both lists: after three own pictures, the first of the days ends in "-4".
  // Adding a picture to the route therefore shifts the ids of those that follow.
  return [...own, ...ofDays].map((picture, index) => ({ id: `${id}-${index + 1}`, ...picture }));
}

/*
 * Turns raw server records into the stay shape that the catalogue works with, filling gaps so that
 * later code can read nested fields without checking. readHabitat puts a stay together from
 * smaller readers for nights, texts, principal, route and house rules. The stay itself also goes
 * through readRoom, so it has the fields of a room beside the rooms listed under it. The exported
 * types are mostly taken from what the readers return, so a change to a reader changes its type
 * too. indexHabitats then makes stays that were read findable by key.
 */
import { amountOf } from '#core/money.ts';
import { codeOf, isRecord, listOf, recordOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { normalizeKey } from '#core/texts.ts';
import { type CopySlots, readCopySlots } from './copySlots.ts';

/** One night, from `date` to the next day. A price that is missing, blank or no number is null. */
export interface StayCalendarEntry {
  date: string;
  status: string;
  /**
   * Null keeps an unpriced night apart from one priced at 0; in habitat.test.ts such nights take
   * the base price.
   */
  priceValue: number | null;
  price: number | null;
  routePriorityLocked: boolean;
  travelHoldLocked: boolean;
}

/** What says when a room is free, and at which price. */
export type RoomNights = ReturnType<typeof readRoomNights>;

export type HabitatRoom = ReturnType<typeof readRoom>;

/** A host's homestay, or a local hotel that is only shown inside routes. Missing texts are empty. */
export type Habitat = ReturnType<typeof readHabitat>;

export const HOST_HABITAT = 'HOST_HABITAT';
/**
 * Compared with the output of codeOf, which brings ' local_hotel_supplier ' to this form.
 */
export const LOCAL_HOTEL_SUPPLIER = 'LOCAL_HOTEL_SUPPLIER';

/**
 * The names are inferred as literals, so the result has exactly the keys asked for; the cast is
 * needed because Object.fromEntries loses them. A value that is no record gives empty texts.
 */
function pickTexts<Name extends string>(value: unknown, ...names: Name[]) {
  const record = recordOf(value);
  return Object.fromEntries(names.map((name) => [name, textOf(record[name])])) as Record<Name, string>;
}

/** What a host does for guests: each a text, or a record with `note` or `label`. */
export const readHostTouches = (value: unknown): string[] =>
  listOf(value)
    .map((touch) => (isRecord(touch) ? textOf(touch.note) || textOf(touch.label) : textOf(touch)))
    .filter(Boolean);

/**
 * One sign of the three is enough. The two flags must be exactly true, so a text such as 'true'
 * doesn't count.
 */
const detectDisplayOnlyHotel = (record: ServerRecord) =>
  record.isDisplayOnlyHotel === true ||
  record.isLocalHotelSupplier === true ||
  codeOf(record.sourceType) === LOCAL_HOTEL_SUPPLIER;

/**
 * The date is trimmed so that it can be compared with other dates as text; the status is kept as
 * it was sent.
 */
function readNight(value: unknown): StayCalendarEntry {
  const night = recordOf(value);
  return {
    date: textOf(night.date).trim(),
    status: textOf(night.status),
    priceValue: amountOf(night.priceValue),
    price: amountOf(night.price),
    routePriorityLocked: Boolean(night.routePriorityLocked),
    travelHoldLocked: Boolean(night.travelHoldLocked),
  };
}

/**
 * Reads what bears on free nights and prices, without the texts. readRoom spreads the result, so a
 * stay and its rooms share these fields.
 */
export function readRoomNights(value: unknown) {
  const room = recordOf(value);
  return {
    nextAvailableDate: textOf(room.nextAvailableDate),
    basePriceValue: amountOf(room.basePriceValue),
    calendarWindow: listOf(room.calendarWindow).map(readNight),
    isDisplayOnlyHotel: detectDisplayOnlyHotel(room),
  };
}

function readRoom(value: unknown) {
  const room = recordOf(value);
  // `??` passes over null and undefined alone, so an effective record wins even when it is empty,
  // and the two sources are not mixed.
  const copySlots: CopySlots = readCopySlots(room.effectiveCopySlots ?? room.copySlots);
  return {
    ...readRoomNights(room),
    ...pickTexts(room, 'id', 'propertyId', 'name', 'subtitle', 'intro', 'summary', 'coverImage', 'capacityLabel'),
    ...pickTexts(room, 'statusLabel', 'sourceType', 'sourceTypeLabel', 'supplierId', 'supplierName'),
    gallery: textListOf(room.gallery),
    displayOnlyNotice: textOf(room.displayOnlyNotice) || textOf(room.displayOnlyHotelNote),
    copySlots,
  };
}

/**
 * Names and bio stand on the principal itself, the longer descriptions in its nested profile. The
 * order of the joined lists is kept: proofs come before products, and scenery before folk culture.
 */
function readPrincipal(value: unknown) {
  const profile = recordOf(recordOf(value).principalProfile);
  return {
    ...pickTexts(value, 'id', 'nickname', 'realName', 'avatar', 'bio'),
    ...pickTexts(profile, 'localProductsDescription', 'folkCultureDescription', 'localSceneryDescription'),
    capability: textOf(profile.serviceCapability) || textOf(profile.routeDesignCapability),
    hostImages: [...textListOf(profile.experienceProofs), ...textListOf(profile.localProductsMediaUrls)],
    landscapeImages: [...textListOf(profile.localSceneryMediaUrls), ...textListOf(profile.folkCultureMediaUrls)],
  };
}

/**
 * Lifts the region label and the habitat statement out of their nested records, so that readers
 * find them on the route directly.
 */
function readRoute(value: unknown) {
  const route = recordOf(value);
  return {
    ...pickTexts(route, 'id', 'title', 'intro', 'spiritTone'),
    ...pickTexts(route.themeMeta, 'regionLabel'),
    ...pickTexts(route.aiPresentation, 'habitatStatement'),
  };
}

/** The house rules stand in up to three places; the stay's own word goes first, a fact before the intake form. */
function readHouseRules(stay: ServerRecord) {
  // The later spread wins: with a check-in time of 14:00 in the intake form and 15:00 in the
  // facts, 15:00 remains.
  const facts = { ...recordOf(stay.intakeTemplate), ...recordOf(stay.facts) };
  const policies = recordOf(stay.policies);
  // The first filled source decides. If that is not a text, the result is empty and later sources
  // are not tried.
  const first = (...sources: unknown[]) => {
    const found = sources.find(Boolean);
    return typeof found === 'string' ? found : '';
  };
  return {
    checkInTime: first(stay.checkInTime, facts.checkInTime),
    checkOutTime: first(stay.checkOutTime, facts.checkOutTime),
    arrivalNote: first(facts.arrivalNote),
    booking: first(stay.bookingNotice, policies.booking, facts.bookingNotice),
    cancellation: first(stay.cancellationPolicy, policies.cancellation, facts.cancellationPolicy),
  };
}

export function readHabitat(value: unknown) {
  const stay = recordOf(value);
  const village = recordOf(stay.village);
  const intake = recordOf(stay.intakeTemplate);
  // Listed rooms go through readRoom and not through this function, so they have no rooms, rules
  // or host of their own. For maxGuests the facts step in when the stay's value is null or
  // undefined, so a 0 on the stay stands.
  return {
    ...readRoom(stay),
    ...pickTexts(stay, 'habitatPropertyId', 'detailPath', 'description', 'bookingNotice', 'todayStatusLabel'),
    ...pickTexts(stay, 'principalSummary', 'principalRelation'),
    tags: textListOf(stay.tags),
    hostTouches: readHostTouches(stay.hostTouches),
    maxGuests: amountOf(stay.maxGuests ?? recordOf(stay.facts).maxGuests),
    availableHabitatCount: amountOf(stay.availableHabitatCount),
    bookableHabitats: listOf(stay.bookableHabitats).filter(isRecord).map(readRoom),
    houseRules: readHouseRules(stay),
    intakeTemplate: {
      ...pickTexts(intake, 'locationLabel', 'capacityLabel', 'hostingBoundary'),
      roomFacts: textListOf(intake.roomFacts),
    },
    principal: readPrincipal(stay.principal),
    village: { location: textOf(village.location), chief: pickTexts(village.chief, 'id', 'nickname', 'avatar') },
    route: readRoute(stay.route),
  };
}

/**
 * Entries that are no records are dropped first; readHabitat would turn a null into a stay with
 * empty texts.
 */
export const readHabitats = (value: unknown): Habitat[] => listOf(value).filter(isRecord).map(readHabitat);

/**
 * Ends in a fixed name, so the host sentences in fallbackProse.ts have a subject even when nobody
 * is named.
 */
export const hostNameOf = ({ principal, village }: Habitat) =>
  principal.nickname || principal.realName || village.chief.nickname || 'Tavrin';

/** Who answers for the stay; empty when nobody is named. */
export const hostIdOf = ({ principal, village }: Habitat) => (principal.id || village.chief.id).trim();

/** By the `normalizeKey` of id, property id and name; the first to claim a key keeps it. */
export function indexHabitats(habitats: readonly Habitat[]): Map<string, Habitat> {
  const index = new Map<string, Habitat>();
  for (const habitat of habitats) {
    // The order of the list outweighs the kind of key: a first stay named 'b' keeps 'b' even if a
    // later stay has it as its id.
    for (const key of [habitat.id, habitat.habitatPropertyId, habitat.name].map(normalizeKey)) {
      // Skipping empty keys keeps stays without a property id from being found under ''.
      if (key && !index.has(key)) index.set(key, habitat);
    }
  }
  return index;
}

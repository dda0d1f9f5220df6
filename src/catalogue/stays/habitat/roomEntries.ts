/*
 * Works out which nights of a room are open, at which price, and which room speaks for the stay.
 * `offerOf` decides this from the calendar, and both the quick reading for long lists and the full
 * entries rest on it and on `byOffer`, so the two must keep sharing them to agree on the front
 * room. Texts, pictures and labels are added only for full entries, whose first one is then summed
 * up for card and detail.
 */
import { isDay } from '#core/calendarDay.ts';
import { formatMoney } from '#core/money.ts';
import { recordsOf, type ServerRecord } from '#core/serverValues.ts';
import { type Habitat, type HabitatRoom, type RoomNights, readRoomNights, type StayCalendarEntry } from './habitat.ts';
import { resolveHabitatCopy } from './habitatCopy.ts';
import { uniqueImages } from './uniqueImages.ts';

/** One room as screens show it. */
export type RoomEntry = ReturnType<typeof buildRoomEntry>;

export const DISPLAY_ONLY_HOTEL_NOTICE =
  '在地酒店只作为主理人线路里的夜章展示与住宿入口，不单独开放房态、价目和独立预订。';
export const NOT_OPEN_LABEL = '待开放';

/**
 * Counts open nights, not days of the calendar, so the window may span weeks.
 */
const WINDOW_NIGHTS = 10;

export const isOpenNight = ({ status }: StayCalendarEntry) => status.toUpperCase() === 'AVAILABLE';

/**
 * `Number` strips the leading zeros: "2026-05-04" reads "5月4日可订".
 */
export function availabilityLabel(date: string): string {
  return isDay(date) ? `${Number(date.slice(5, 7))}月${Number(date.slice(8))}日可订` : NOT_OPEN_LABEL;
}

export const roomIdOf = (room: HabitatRoom, habitat: Habitat) => room.id || habitat.id;

/** A room without a calendar of its own follows the stay's. */
export const calendarOfRoom = (room: RoomNights | undefined, habitat: RoomNights) =>
  room?.calendarWindow.length ? room.calendarWindow : habitat.calendarWindow;

/** When a room is free, and at which price. */
function offerOf(room: RoomNights, habitat: RoomNights, preferredDate: string) {
  // The mark on either level is enough: a hotel's rooms need not repeat it.
  const isDisplayOnlyHotel = room.isDisplayOnlyHotel || habitat.isDisplayOnlyHotel;
  const calendarWindow = calendarOfRoom(room, habitat);
  // Without open nights a hotel has no match, no start date and a count of 0, though its calendar
  // stays in the offer.
  const openNights = isDisplayOnlyHotel ? [] : calendarWindow.filter(isOpenNight);

  const wished = preferredDate.trim();
  // With 5, 6 and 9 May open, a wish for the 6th selects the 6th as matched. A wish for the 7th
  // selects the 5th, unmatched: the first open night in the order the calendar was sent, not the
  // nearest.
  const matched = wished ? openNights.find(({ date }) => date === wished) : undefined;
  const selected = matched ?? openNights[0];

  // `||` makes a price of 0 count as unknown: with a base of 368, a night at 428 gives 428 and a
  // night at 0 gives 368.
  const basePriceValue = room.basePriceValue || habitat.basePriceValue || 0;
  // Dates stated by the server count only when no open night was found; for hotels the result is
  // blanked below, as these could still fill it.
  const nextAvailableDate = selected?.date || room.nextAvailableDate || habitat.nextAvailableDate;
  return {
    openNights,
    matched,
    isDisplayOnlyHotel,
    calendarWindow,
    basePriceValue,
    priceValue: selected?.priceValue || basePriceValue,
    nextAvailableDate: isDisplayOnlyHotel ? '' : nextAvailableDate,
    selectedStartDate: selected?.date ?? '',
    matchedPreferredDate: matched !== undefined,
  };
}

type Offer = Pick<ReturnType<typeof offerOf>, 'matchedPreferredDate' | 'priceValue'>;

/** Free on the wished night first, then the cheaper one. */
const byOffer = (a: Offer, b: Offer) =>
  Number(b.matchedPreferredDate) - Number(a.matchedPreferredDate) || a.priceValue - b.priceValue;

/** What the first room offers, which speaks for the stay: read without all the rest, to put a long list in order. */
export function readFirstOffer(record: ServerRecord, preferredDate: string) {
  const stay = readRoomNights(record);
  const rooms = recordsOf(record.bookableHabitats).map(readRoomNights);
  // The default covers a stay without rooms, which is then offered as its own only room, as
  // `asOnlyRoom` does for full entries.
  const [first = offerOf(stay, stay, preferredDate)] = rooms
    .map((room) => offerOf(room, stay, preferredDate))
    .sort(byOffer);
  // Has to fall back just as `roomsSummary` does, or a list would be ordered by another date than
  // its card shows.
  return { ...first, nextAvailableDate: first.nextAvailableDate || stay.nextAvailableDate };
}

function buildRoomEntry(room: HabitatRoom, habitat: Habitat, preferredDate: string) {
  const copy = resolveHabitatCopy(habitat, room);
  // The open nights and the match stay local; the rest of the offer is spread into the entry.
  const { openNights, matched, ...offer } = offerOf(room, habitat, preferredDate);
  const { isDisplayOnlyHotel, basePriceValue, nextAvailableDate } = offer;
  const firstNights = openNights.slice(0, WINDOW_NIGHTS);
  // A wished night beyond the first ten goes in front and the tenth gives way: the 14th open night
  // is followed by the 1st to the 9th. `includes` can compare by identity because `matched` is
  // itself an element of `openNights`.
  const shownNights = matched && !firstNights.includes(matched) ? [matched, ...firstNights.slice(0, -1)] : firstNights;

  const coverImage = room.coverImage || habitat.coverImage || habitat.gallery[0] || '';
  const openLabel = nextAvailableDate
    ? availabilityLabel(nextAvailableDate)
    : room.statusLabel || habitat.todayStatusLabel || NOT_OPEN_LABEL;

  return {
    ...offer,
    id: roomIdOf(room, habitat),
    propertyId: room.propertyId || habitat.id,
    name: copy.title,
    subtitle: copy.subtitle,
    intro: copy.intro,
    summary: copy.cardSummary,
    coverImage,
    heroImages: uniqueImages([coverImage, ...room.gallery, ...habitat.gallery]),
    capacityLabel: room.capacityLabel || habitat.capacityLabel,
    price: formatMoney(offer.priceValue),
    availableCount: openNights.length,
    availabilityWindow: shownNights.map((night) => ({
      date: night.date,
      priceValue: night.priceValue || night.price || basePriceValue,
    })),
    statusLabel: isDisplayOnlyHotel ? '仅随线路展示' : openLabel,
    sourceType: room.sourceType || habitat.sourceType,
    sourceTypeLabel: room.sourceTypeLabel || habitat.sourceTypeLabel || (isDisplayOnlyHotel ? '在地酒店' : ''),
    supplierId: room.supplierId || habitat.supplierId,
    supplierName: room.supplierName || habitat.supplierName,
    displayOnlyNotice:
      room.displayOnlyNotice || habitat.displayOnlyNotice || (isDisplayOnlyHotel ? DISPLAY_ONLY_HOTEL_NOTICE : ''),
  };
}

/**
 * Gives a stay without rooms the shape of one, so the same path serves both. The spread brings
 * along calendar, prices and pictures.
 */
function asOnlyRoom(habitat: Habitat): HabitatRoom {
  const { id, copySlots, description, summary, todayStatusLabel } = habitat;
  return {
    ...habitat,
    propertyId: id,
    subtitle: copySlots.hero?.habitatSubtitle ?? '',
    intro: copySlots.hero?.heroIntro || description || summary,
    summary: summary || description,
    statusLabel: todayStatusLabel,
  };
}

/** Never empty, in the order of their offers. */
export function buildRoomEntries(habitat: Habitat, preferredDate = '') {
  const rooms = habitat.bookableHabitats.length > 0 ? habitat.bookableHabitats : [asOnlyRoom(habitat)];
  // `map` makes a new array, so sorting leaves the rooms of `habitat` in their order. The cast
  // holds because `rooms` has at least one element.
  return rooms.map((room) => buildRoomEntry(room, habitat, preferredDate)).sort(byOffer) as [RoomEntry, ...RoomEntry[]];
}

/** What card and detail both take from the rooms: the first one speaks for the stay. */
export function roomsSummary(habitat: Habitat, rooms: [RoomEntry, ...RoomEntry[]]) {
  const [first] = rooms;
  return {
    price: first.price,
    priceValue: first.priceValue,
    statusLabel: first.statusLabel,
    nextAvailableDate: first.nextAvailableDate || habitat.nextAvailableDate,
    selectedStartDate: first.selectedStartDate,
    matchedPreferredDate: first.matchedPreferredDate,
    availableDates: first.availabilityWindow.map(({ date }) => date),
    availableHabitatCount: habitat.availableHabitatCount || rooms.length,
    sourceType: first.sourceType,
    sourceTypeLabel: first.sourceTypeLabel,
    supplierName: first.supplierName,
    isDisplayOnlyHotel: first.isDisplayOnlyHotel,
    displayOnlyNotice: first.displayOnlyNotice,
  };
}

import { isDay } from '#core/calendarDay.ts';
import { formatMoney } from '#core/money.ts';
import type { Habitat, HabitatRoom, StayCalendarEntry } from './habitat.ts';
import { resolveHabitatCopy } from './habitatCopy.ts';
import { uniqueImages } from './uniqueImages.ts';

/** One room as screens show it. */
export type RoomEntry = ReturnType<typeof buildRoomEntry>;

export const DISPLAY_ONLY_HOTEL_NOTICE =
  '在地酒店只作为主理人线路里的夜章展示与住宿入口，不单独开放房态、价目和独立预订。';
export const NOT_OPEN_LABEL = '待开放';

const WINDOW_NIGHTS = 10;

export const isOpenNight = ({ status }: StayCalendarEntry) => status.toUpperCase() === 'AVAILABLE';

export function availabilityLabel(date: string): string {
  return isDay(date) ? `${Number(date.slice(5, 7))}月${Number(date.slice(8))}日可订` : NOT_OPEN_LABEL;
}

export const roomIdOf = (room: HabitatRoom, habitat: Habitat) => room.id || habitat.id;

/** A room without a calendar of its own follows the stay's. */
export const calendarOfRoom = (room: HabitatRoom | undefined, habitat: Habitat) =>
  room?.calendarWindow.length ? room.calendarWindow : habitat.calendarWindow;

function buildRoomEntry(room: HabitatRoom, habitat: Habitat, preferredDate = '') {
  const copy = resolveHabitatCopy(habitat, room);
  const isDisplayOnlyHotel = room.isDisplayOnlyHotel || habitat.isDisplayOnlyHotel;
  const calendarWindow = calendarOfRoom(room, habitat);
  const openNights = isDisplayOnlyHotel ? [] : calendarWindow.filter(isOpenNight);

  const wished = preferredDate.trim();
  const matched = wished ? openNights.find(({ date }) => date === wished) : undefined;
  const selected = matched ?? openNights[0];
  const firstNights = openNights.slice(0, WINDOW_NIGHTS);
  const shownNights = matched && !firstNights.includes(matched) ? [matched, ...firstNights.slice(0, -1)] : firstNights;

  const basePriceValue = room.basePriceValue || habitat.basePriceValue || 0;
  const priceValue = selected?.priceValue || basePriceValue;
  const coverImage = room.coverImage || habitat.coverImage || habitat.gallery[0] || '';
  const nextAvailableDate = isDisplayOnlyHotel
    ? ''
    : selected?.date || room.nextAvailableDate || habitat.nextAvailableDate;
  const openLabel = nextAvailableDate
    ? availabilityLabel(nextAvailableDate)
    : room.statusLabel || habitat.todayStatusLabel || NOT_OPEN_LABEL;

  return {
    id: roomIdOf(room, habitat),
    propertyId: room.propertyId || habitat.id,
    name: copy.title,
    subtitle: copy.subtitle,
    intro: copy.intro,
    summary: copy.cardSummary,
    coverImage,
    heroImages: uniqueImages([coverImage, ...room.gallery, ...habitat.gallery]),
    capacityLabel: room.capacityLabel || habitat.capacityLabel,
    basePriceValue,
    priceValue,
    price: formatMoney(priceValue),
    nextAvailableDate,
    selectedStartDate: selected?.date ?? '',
    matchedPreferredDate: matched !== undefined,
    availableCount: openNights.length,
    availabilityWindow: shownNights.map((night) => ({
      date: night.date,
      priceValue: night.priceValue || night.price || basePriceValue,
    })),
    calendarWindow,
    statusLabel: isDisplayOnlyHotel ? '仅随线路展示' : openLabel,
    sourceType: room.sourceType || habitat.sourceType,
    sourceTypeLabel: room.sourceTypeLabel || habitat.sourceTypeLabel || (isDisplayOnlyHotel ? '在地酒店' : ''),
    supplierId: room.supplierId || habitat.supplierId,
    supplierName: room.supplierName || habitat.supplierName,
    isDisplayOnlyHotel,
    displayOnlyNotice:
      room.displayOnlyNotice || habitat.displayOnlyNotice || (isDisplayOnlyHotel ? DISPLAY_ONLY_HOTEL_NOTICE : ''),
  };
}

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

/** Never empty. A room that is free on the wished night comes first, then the cheaper one. */
export function buildRoomEntries(habitat: Habitat, preferredDate = '') {
  const rooms = habitat.bookableHabitats.length > 0 ? habitat.bookableHabitats : [asOnlyRoom(habitat)];
  return rooms
    .map((room) => buildRoomEntry(room, habitat, preferredDate))
    .sort((a, b) => Number(b.matchedPreferredDate) - Number(a.matchedPreferredDate) || a.priceValue - b.priceValue) as [
    RoomEntry,
    ...RoomEntry[],
  ];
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

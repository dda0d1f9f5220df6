import type { Habitat, StayCalendarEntry } from '#catalogue/stays/habitat/habitat.ts';
import { buildRoomEntries, isOpenNight } from '#catalogue/stays/habitat/roomEntries.ts';
import { nightsBetween, quoteStay } from '#catalogue/stays/selection/stayQuote.ts';
import type { Day, Month } from '#core/calendarDay.ts';

export interface StayDates {
  checkInDate: string;
  checkOutDate: string;
}

export interface LoadedMonth {
  month: Month;
  detail: Habitat | null;
}

type DayTag =
  | 'checkInTag'
  | 'checkOutTag'
  | 'inRangeTag'
  | 'availableTag'
  | 'checkOutOnly'
  | 'routePriorityLocked'
  | 'otherLocked'
  | 'unavailableTag';

export const MOST_MONTHS = 12;

/** Enough to show the whole of a stay that was chosen before. */
export const firstMonthCount = ({ checkInDate, checkOutDate }: StayDates) =>
  Math.max(2, Math.min(MOST_MONTHS, Math.ceil(nightsBetween(checkInDate, checkOutDate) / 28) + 1));

export function calendarOfMonth({ detail }: LoadedMonth, roomId: string, checkInDate: string): StayCalendarEntry[] {
  if (!detail) return [];
  const rooms = buildRoomEntries(detail, checkInDate);
  return (rooms.find(({ id }) => id === roomId) ?? rooms[0]).calendarWindow;
}

/** The answers overlap by a few nights; the earliest month's word counts. */
export function mergeCalendars(calendars: readonly StayCalendarEntry[][]): StayCalendarEntry[] {
  const byDate = new Map<Day, StayCalendarEntry>();
  for (const entry of calendars.flat()) if (entry.date && !byDate.has(entry.date)) byDate.set(entry.date, entry);
  return [...byDate.values()];
}

/** The day of leaving is no night: it needn't be free. */
const canCheckOut = (calendar: readonly StayCalendarEntry[], { checkInDate, checkOutDate }: StayDates, day: Day) =>
  !checkOutDate && !quoteStay(calendar, checkInDate, day).error;

/** `calendar` holds the nights from today on; `entry` is what the day's own month says of it. */
export function stayDay(
  day: Day,
  entry: StayCalendarEntry | undefined,
  { calendar, dates, today }: { calendar: readonly StayCalendarEntry[]; dates: StayDates; today: Day },
) {
  const { checkInDate, checkOutDate } = dates;
  const isAvailable = day >= today && entry !== undefined && isOpenNight(entry);
  const isCheckOutCandidate = canCheckOut(calendar, dates, day);
  const isInRange = Boolean(checkInDate && checkOutDate) && checkInDate < day && day < checkOutDate;
  const tags: [DayTag, boolean | undefined][] = [
    ['checkInTag', day === checkInDate],
    ['checkOutTag', day === checkOutDate],
    ['inRangeTag', isInRange],
    ['availableTag', isAvailable],
    ['checkOutOnly', isCheckOutCandidate],
    ['routePriorityLocked', entry?.routePriorityLocked],
    ['otherLocked', entry?.travelHoldLocked],
  ];
  const asCheckIn = isAvailable ? { checkInDate: day, checkOutDate: '' } : null;
  return {
    tag: tags.find(([, holds]) => holds)?.[0] ?? 'unavailableTag',
    price: isAvailable ? entry.priceValue : null,
    isEndpoint: day === checkInDate || day === checkOutDate,
    isInRange,
    /** Null for a day that can't be tapped. */
    datesAfterTap: isCheckOutCandidate ? { checkInDate, checkOutDate: day } : asCheckIn,
  };
}

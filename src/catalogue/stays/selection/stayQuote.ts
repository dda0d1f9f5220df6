import type { StayCalendarEntry } from '#catalogue/stays/habitat/habitat.ts';
import type { CalendarRange } from '#catalogue/stays/habitat/habitatApi.ts';
import { addDays, type Day, daysBetween, daysFrom, isDay, todayInChina } from '#core/calendarDay.ts';
import { sumMoney } from '#core/money.ts';

export interface StayQuote {
  nights: number;
  /** One for each night; none with an error. */
  entries: StayCalendarEntry[];
  /** Yuan; null with an error. */
  total: number | null;
  /** Empty when the stay can be booked. */
  error: string;
}

const MOST_NIGHTS = 366;
const WINDOW_DAYS = 30;

export const nightsBetween = (checkIn: string, checkOut: string) =>
  isDay(checkIn) && isDay(checkOut) ? daysBetween(checkIn, checkOut) : 0;

export function quoteStay(calendar: readonly StayCalendarEntry[], checkIn: string, checkOut: string): StayQuote {
  const nights = nightsBetween(checkIn, checkOut);
  const refused = (error: string) => ({ nights, entries: [], total: null, error });
  if (!checkIn || !checkOut) return refused('请选择入住和退房日期。');
  if (nights < 1 || nights > MOST_NIGHTS) return refused('请选择有效的住宿区间。');

  const byDate = new Map(calendar.map((entry) => [entry.date, entry]));
  const entries: StayCalendarEntry[] = [];
  for (const date of daysFrom(checkIn, nights)) {
    const entry = byDate.get(date);
    if (entry?.status !== 'AVAILABLE') return refused(`${date} 房态不可用，请重新选择日期。`);
    if (entry.priceValue === null || entry.priceValue < 0) return refused(`${date} 价格待确认，请重新选择日期。`);
    entries.push(entry);
  }
  return { nights, entries, total: sumMoney(entries.map(({ priceValue }) => priceValue)), error: '' };
}

/** A selection may be older than today, and a calendar may still offer nights that have passed. */
export const nightsFrom = (today: Day, calendar: readonly StayCalendarEntry[]) =>
  calendar.filter(({ date }) => date >= today);

/** The requests that cover a stay's nights. */
export function stayFetchWindows(checkIn: string, checkOut: string, today = todayInChina()): CalendarRange[] {
  const start = isDay(checkIn) ? checkIn : today;
  const span = Math.min(MOST_NIGHTS, Math.max(1, nightsBetween(start, checkOut) || WINDOW_DAYS));
  return Array.from({ length: Math.ceil(span / WINDOW_DAYS) }, (_, index) => ({
    startDate: addDays(start, index * WINDOW_DAYS),
    days: Math.min(WINDOW_DAYS, span - index * WINDOW_DAYS),
  }));
}

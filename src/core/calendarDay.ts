/** Days of the calendar are texts, which sort as they read and belong to no time zone. */

/** "2026-07-25" */
export type Day = string;
/** "2026-07" */
export type Month = string;

export const CHINA_TIME_ZONE = 'Asia/Shanghai';

const DAY_MS = 86_400_000;
/** China has one zone and no summer time. */
const CHINA_OFFSET_MS = 8 * 3_600_000;

const midnightOf = (day: Day) => Date.parse(`${day}T00:00:00Z`);
const dayAt = (utcMs: number): Day => (Number.isNaN(utcMs) ? '' : new Date(utcMs).toISOString().slice(0, 10));

/** Written as a day, and one that exists: there is no 30 February. */
export const isDay = (value: unknown): value is Day =>
  typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value) && dayAt(midnightOf(value)) === value;

/** The day that it is in China at a moment; empty for what is no moment. */
export const dayInChina = (moment: Date | string | number): Day => dayAt(new Date(moment).getTime() + CHINA_OFFSET_MS);

/** "14:05", as the clocks there show a moment. */
export function clockInChina(moment: Date | string | number): string {
  const shifted = new Date(moment).getTime() + CHINA_OFFSET_MS;
  return Number.isNaN(shifted) ? '' : new Date(shifted).toISOString().slice(11, 16);
}

/** The day that counts for all that takes place or is settled there, wherever the device is. */
export const todayInChina = (): Day => dayInChina(Date.now());

/** Empty for what is no day. */
export const addDays = (day: Day, count: number): Day => dayAt(midnightOf(day) + count * DAY_MS);

/** The nights from one day to the other; negative when `to` is the earlier. */
export const daysBetween = (from: Day, to: Day): number => (midnightOf(to) - midnightOf(from)) / DAY_MS;

export const daysFrom = (first: Day, count: number): Day[] =>
  Array.from({ length: count }, (_, index) => addDays(first, index));

/** Sunday is 0. */
export const weekdayOf = (day: Day): number => new Date(midnightOf(day)).getUTCDay();

export const monthOf = (day: Day): Month => day.slice(0, 7);

export function addMonths(month: Month, count: number): Month {
  const first = new Date(midnightOf(`${month}-01`));
  return monthOf(dayAt(first.setUTCMonth(first.getUTCMonth() + count)));
}

export const daysOfMonth = (month: Month): Day[] =>
  daysFrom(`${month}-01`, daysBetween(`${month}-01`, `${addMonths(month, 1)}-01`));

/** A day in words, the same in every time zone; what is no day stays as it is. */
export function formatDay(day: Day, options: Intl.DateTimeFormatOptions, locale = 'zh-CN'): string {
  return isDay(day) ? new Date(midnightOf(day)).toLocaleDateString(locale, { ...options, timeZone: 'UTC' }) : day;
}

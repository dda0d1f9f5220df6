/*
 * Lays departures over a fixed strip of days starting today, so that days without a departure
 * still have a slot, and picks the date the strip opens on.
 */
import type { Departure } from '#catalogue/travel/route/routeSchedule.ts';
import { type Day, daysFrom } from '#core/calendarDay.ts';

/** The ten days that the route's page offers, today first. */

export interface SchedulePreviewSlot {
  date: Day;
  priceValue: number;
  isBookable: boolean;
}

const stripDays = (today: Day) => daysFrom(today, 10);

export function buildSchedulePreview(
  entries: readonly Departure[],
  fallbackPrice: number,
  today: Day,
): SchedulePreviewSlot[] {
  return stripDays(today).map((date) => {
    const entry = entries.findLast((candidate) => candidate.date === date);
    // A day without an entry can't be booked, but an entry that leaves isBookable undefined can. A
    // price of 0 counts as unknown: with a fallback of 3000, the slot shows 3000.
    return { date, priceValue: entry?.priceValue || fallbackPrice, isBookable: !!entry && entry.isBookable !== false };
  });
}

export const firstPreviewDate = (entries: readonly Departure[], today: Day): Day =>
  entries.find(({ date }) => date >= today)?.date ?? '';

/**
 * A date outside the strip, or the empty one that firstPreviewDate gives when nothing lies ahead,
 * becomes today.
 */
export const withinStrip = (date: Day, today: Day): Day => (stripDays(today).includes(date) ? date : today);

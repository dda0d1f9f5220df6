import { listOf, recordOf, textOf } from '#core/serverValues.ts';
import { wholeNumberOf } from './conversions.ts';

export interface ItineraryDay {
  day: number;
  title: string;
  summary: string;
}

export const MAX_DURATION_DAYS = 365;

export const isTooLong = (days: string | number) => (wholeNumberOf(days) ?? 0) > MAX_DURATION_DAYS;

/** One entry for each day of the journey, and at least one. */
export function itineraryDayList(items: unknown, days: string | number): ItineraryDay[] {
  const length = Math.min(MAX_DURATION_DAYS, Math.max(1, wholeNumberOf(days) ?? 1));
  return Array.from({ length }, (_, index) => {
    const { title, summary, description } = recordOf(listOf(items)[index]);
    return { day: index + 1, title: textOf(title), summary: textOf(summary) || textOf(description) };
  });
}

/** Days beyond the duration keep their texts: it passes through 1 while 10 is being typed. */
export const withItineraryDay = (items: unknown, changed: ItineraryDay): ItineraryDay[] =>
  itineraryDayList(items, Math.max(listOf(items).length, changed.day)).with(changed.day - 1, changed);

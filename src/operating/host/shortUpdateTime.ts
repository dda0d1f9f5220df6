/*
 * Formats an update time briefly; an empty time reads 刚刚, while other text that can't be formatted
 * is its own fallback.
 */
import { formatDateTime, SHORT_MOMENT } from '#ui/dateTime.ts';

export const shortUpdateTime = (time: string): string =>
  formatDateTime(time, { fallback: time || '刚刚', options: SHORT_MOMENT });

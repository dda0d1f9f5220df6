import { isRecord, parseJsonValue } from '#core/serverValues.ts';
import { parseDateValue } from '#ui/dateTime.ts';

/** Between what is typed into a form and what is stored. */

export function wholeNumberOf(text: string | number): number | null {
  const number = Number.parseInt(String(text), 10);
  return Number.isNaN(number) ? null : number;
}

/** A list or a record, stored as such or as JSON text. What isn't of the fallback's kind counts as the fallback. */
export function parseStoredJson<T extends object | null>(value: unknown, fallback: T): T {
  const parsed = parseJsonValue(value, fallback);
  return (Array.isArray(fallback) ? Array.isArray(parsed) : isRecord(parsed)) ? (parsed as T) : fallback;
}

/** A time without a zone is the device's. */
export const toIsoTimeOrNull = (text: string): string | null => parseDateValue(text)?.toISOString() ?? null;

/** As a date-and-time input holds it, in the device's zone. */
export function toLocalDateTimeText(time: string): string {
  const date = parseDateValue(time);
  return date ? new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 16) : '';
}

export function fileNameFromAddress(address: string, fallback: string): string {
  if (!address || address.startsWith('data:')) return fallback;
  try {
    return decodeURIComponent(new URL(address, window.location.origin).pathname.split('/').at(-1) ?? '') || fallback;
  } catch {
    return fallback;
  }
}

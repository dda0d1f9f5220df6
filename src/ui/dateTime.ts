export type DateValue = string | number | Date | null | undefined;

/** All of a moment, in the way of the locale. */
export const DATE_AND_TIME: Intl.DateTimeFormatOptions = {
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
  second: 'numeric',
};

const DATE_AND_24_HOURS: Intl.DateTimeFormatOptions = { ...DATE_AND_TIME, hourCycle: 'h23' };

interface DateTimeFormat {
  fallback?: string;
  /** An empty locale means the device's own. */
  locale?: string | null;
  options?: Intl.DateTimeFormatOptions;
}

export function parseDateValue(value: DateValue): Date | null {
  if (!value) return null;
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** "7/5 14:05" */
export const SHORT_MOMENT = {
  month: 'numeric',
  day: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
  hourCycle: 'h23',
} as const;

/** "07/05 14:05", for columns. */
export const EVEN_MOMENT = { ...SHORT_MOMENT, month: '2-digit', day: '2-digit' } as const;

/** Making a formatter takes hundreds of times as long as using it, and a long list shows hundreds of moments. */
const formatters = new Map<string, Intl.DateTimeFormat>();

/** Date and time as the device's clock shows them. */
export function formatDateTime(
  value: DateValue,
  { fallback = '--', locale = 'zh-CN', options = DATE_AND_24_HOURS }: DateTimeFormat = {},
): string {
  const date = parseDateValue(value);
  if (!date) return fallback;
  // A formatter keeps the time zone that it was made in, and the device may travel.
  const key = JSON.stringify([locale, options, date.getTimezoneOffset()]);
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(locale || undefined, options);
  formatters.set(key, formatter);
  return formatter.format(date);
}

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

interface DateTimeFormat {
  fallback?: string;
  /** An empty locale means the device's own. */
  locale?: string | null;
  /** Else "2026/7/5 14:05:09" in Chinese, and all of the moment elsewhere. */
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

const inTwo = (figure: number) => String(figure).padStart(2, '0');

/** By hand: to make the first formatter keeps a phone busy for as long as to draw a screen. */
function inFigures(date: Date): string {
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(inTwo).join(':');
  return `${date.getFullYear()}/${date.getMonth() + 1}/${date.getDate()} ${time}`;
}

/** Date and time as the device's clock shows them. */
export function formatDateTime(
  value: DateValue,
  { fallback = '--', locale = 'zh-CN', options }: DateTimeFormat = {},
): string {
  const date = parseDateValue(value);
  if (!date) return fallback;
  if (!options && locale === 'zh-CN') return inFigures(date);
  // A formatter keeps the time zone that it was made in, and the device may travel.
  const key = JSON.stringify([locale, options, date.getTimezoneOffset()]);
  const formatter =
    formatters.get(key) ??
    new Intl.DateTimeFormat(locale || undefined, options ?? { ...DATE_AND_TIME, hourCycle: 'h23' });
  formatters.set(key, formatter);
  return formatter.format(date);
}

export type DateValue = string | number | Date | null | undefined;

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

/** Date and time as the device's clock shows them. */
export function formatDateTime(
  value: DateValue,
  { fallback = '--', locale = 'zh-CN', options = { hourCycle: 'h23' } }: DateTimeFormat = {},
): string {
  return parseDateValue(value)?.toLocaleString(locale || undefined, options) ?? fallback;
}

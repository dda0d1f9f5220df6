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

/** Date and time as the device's clock shows them. */
export function formatDateTime(
  value: DateValue,
  { fallback = '--', locale = 'zh-CN', options = { hourCycle: 'h23' } }: DateTimeFormat = {},
): string {
  return parseDateValue(value)?.toLocaleString(locale || undefined, options) ?? fallback;
}

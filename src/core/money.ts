/** Amounts travel as decimal yuan and are computed in whole cents. */

/** An amount as it was sent: null when it is missing, blank or no number, which is not the same as 0. */
export function amountOf(value: unknown): number | null {
  if (typeof value !== 'number' && (typeof value !== 'string' || value.trim() === '')) return null;
  return Number.isFinite(Number(value)) ? Number(value) : null;
}

/** The epsilon lets 1.005, which is stored as a little less, round up. */
export const toCents = (yuan: unknown): number => Math.round(((amountOf(yuan) ?? 0) + Number.EPSILON) * 100);

export const fromCents = (cents: number): number => cents / 100;

export const roundMoney = (yuan: unknown): number => fromCents(toCents(yuan));

export const sumMoney = (amounts: readonly unknown[]): number =>
  fromCents(amounts.reduce<number>((cents, yuan) => cents + toCents(yuan), 0));

/** Half a cent rounds up, also where it is computed as a little less, as 90 × 0.35 is. */
export const multiplyMoney = (yuan: unknown, factor: number): number =>
  fromCents(Math.round(Number((toCents(yuan) * factor).toFixed(6))));

/** By locale and decimals. To make one takes far longer than to use it. */
const formats = new Map<string, Intl.NumberFormat>();

function grouped(yuan: unknown, locale: string, decimals: number): string {
  const key = `${locale} ${decimals}`;
  const format =
    formats.get(key) ?? new Intl.NumberFormat(locale, { minimumFractionDigits: decimals, maximumFractionDigits: 2 });
  formats.set(key, format);
  return format.format(roundMoney(yuan));
}

/** Always two decimals: "1,234.50". */
export const formatMoney = (yuan: unknown, locale = 'zh-CN'): string => grouped(yuan, locale, 2);

/** Whole yuan without decimals, else two: "1,280", "99.50". */
export const formatShortMoney = (yuan: unknown): string => grouped(yuan, 'zh-CN', toCents(yuan) % 100 === 0 ? 0 : 2);

/** The same with the sign: "¥1,280", "¥99.50". */
export const formatYuan = (yuan: unknown): string => `¥${formatShortMoney(yuan)}`;

/** As consoles show it, two decimals and no grouping: "¥1280.00". */
export const formatPlainYuan = (yuan: unknown): string => `¥${roundMoney(yuan).toFixed(2)}`;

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

/** By hand: to make the first formatter of numbers keeps a phone busy for as long as to draw a screen. */
const grouped = (yuan: unknown, decimals: number): string =>
  roundMoney(yuan)
    .toFixed(decimals)
    .replace(/\B(?=(\d{3})+(?!\d))/g, ',');

/** Always two decimals, alike in all our languages: "1,234.50". */
export const formatMoney = (yuan: unknown): string => grouped(yuan, 2);

/** Whole yuan without decimals, else two: "1,280", "99.50". */
export const formatShortMoney = (yuan: unknown): string => grouped(yuan, toCents(yuan) % 100 === 0 ? 0 : 2);

/** The same with the sign: "¥1,280", "¥99.50". */
export const formatYuan = (yuan: unknown): string => `¥${formatShortMoney(yuan)}`;

/** As consoles show it, two decimals and no grouping: "¥1280.00". */
export const formatPlainYuan = (yuan: unknown): string => `¥${roundMoney(yuan).toFixed(2)}`;

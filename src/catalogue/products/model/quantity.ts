/**
 * Brings any input to a whole number from 1 to 99: 2.9 gives 2, and what isn't finite gives 1.
 */
export const MOST_PIECES = 99;

export function clampQuantity(value: unknown): number {
  const count = Math.floor(Number(value));
  return Number.isFinite(count) ? Math.max(1, Math.min(MOST_PIECES, count)) : 1;
}

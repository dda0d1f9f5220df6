/*
 * Holds parsing, rounding and display of amounts to exact results, also where binary fractions are
 * slightly off.
 */
import { expect, test } from 'vitest';
import { amountOf, formatMoney, formatShortMoney, formatYuan, multiplyMoney, sumMoney } from './money.ts';

test.each([
  [1.005, '1.01', '1.01', '¥1.01'],
  [1234.5, '1,234.50', '1,234.50', '¥1,234.50'],
  ['1280', '1,280.00', '1,280', '¥1,280'],
  ['abc', '0.00', '0', '¥0'],
])('%s is written %s, %s or %s', (amount, ...written) => {
  expect([formatMoney(amount), formatShortMoney(amount), formatYuan(amount)]).toEqual(written);
});

test('sums and products are exact to the cent', () => {
  // Added as whole cents: 10 + 20 + 28210 = 28240.
  expect(sumMoney([0.1, 0.2, '282.1'])).toBe(282.4);
  expect(multiplyMoney(19.9, 3)).toBe(59.7);
});

test('a missing amount is not 0', () => {
  // Only the first two are amounts; the other six give null.
  expect([0, '0', ' ', null, undefined, false, [], 'NaN'].map(amountOf)).toEqual([0, 0, ...Array(6).fill(null)]);
});

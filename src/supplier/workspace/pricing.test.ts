/*
 * Checks that a base price sells at 40% more, rounded to the cent, and that converting back loses
 * nothing.
 */
import { expect, test } from 'vitest';
import { retailFromSettlementBase, settlementBaseFromRetail } from './pricing.ts';

test.each([
  [100, 140],
  [0.01, 0.01],
  ['12.34', 17.28],
  [1.005, 1.41],
  ['', 0],
  [-1, null],
  ['很多', null],
])('a base of %j sells at %j', (base, retail) => expect(retailFromSettlementBase(base)).toBe(retail));

// Covers 0.00 to 29.99. For instance 3 cents sell at 3 + 1 = 4, and 4 / 1.4 = 2.86 rounds back to
// 3.
test('a retail price gives its base back to the cent', () => {
  const bases = Array.from({ length: 3000 }, (_, cents) => cents / 100);
  expect(bases.map(retailFromSettlementBase).map(settlementBaseFromRetail)).toEqual(bases);
});

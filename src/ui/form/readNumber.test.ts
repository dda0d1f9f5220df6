/*
 * Tables what `readNumber` accepts: the second column is the step, where 1 takes whole numbers and
 * 0.01 up to two decimals, and null marks a refusal.
 */
import { expect, test } from 'vitest';
import { readNumber } from './readNumber.ts';

test.each([
  ['', 1, ''],
  ['45', 1, '45'],
  ['４５', 1, '45'],
  ['1,280', 1, '1280'],
  ['3间', 1, null],
  ['12-15', 1, null],
  ['-5', 1, null],
  ['1e3', 1, null],
  ['2.5', 1, null],
  ['2.5', 0.01, '2.5'],
  ['２。５', 0.01, '2.5'],
  ['¥ 1,280.50', 0.01, '1280.50'],
  ['.5', 0.01, '0.5'],
  ['19.', 0.01, '19'],
  ['.', 0.01, ''],
  ['1,5', 0.01, null],
  ['1.5万', 0.01, null],
  ['19.955', 0.01, null],
])('"%s" in steps of %s reads as %j', (typed, step, number) => {
  expect(readNumber(typed, step)).toBe(number);
});

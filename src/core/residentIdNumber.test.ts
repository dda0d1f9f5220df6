/*
 * Runs the validator over variants of one number: blanks and a small x pass, while a wrong check
 * character, 15 digits, an early X or null fail.
 */
import { expect, it } from 'vitest';
import { isValidResidentIdNumber } from './residentIdNumber.ts';

it.each([
  ['11010519491231002X', true],
  [' 110105 19491231 002x ', true],
  ['110105194912310021', false],
  ['110105491231002', false],
  ['1101051949123100XX', false],
  [null, false],
])('%j is a resident identity number: %j', (number, isValid) => {
  expect(isValidResidentIdNumber(number)).toBe(isValid);
});

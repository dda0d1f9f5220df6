/*
 * Pins how normalizeSignature folds whitespace, treats blank input and counts length.
 */
import { expect, it } from 'vitest';
import { normalizeSignature } from './signature.ts';

// Forty 𠮷 are 80 UTF-16 units, so the last row fails if units are counted.
it.each([
  [' 山高\n\t水长\u3000 ', '山高 水长'],
  [' \n ', null],
  ['𠮷'.repeat(40), '𠮷'.repeat(40)],
])('reads %j as one line', (typed, signature) => expect(normalizeSignature(typed)).toBe(signature));

it('refuses the 41st character', () => expect(() => normalizeSignature('山'.repeat(41))).toThrow('最多40个字'));

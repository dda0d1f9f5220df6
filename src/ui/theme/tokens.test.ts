/*
 * Checks that status pills and chips fall back to a plain look, and that an active filter chip is
 * bolder.
 */
import { expect, it } from 'vitest';
import { chipStyle, statusPillStyle } from './tokens.ts';

it('gives unknown tones and kinds the plain look', () => {
  expect(statusPillStyle('sparkling')).toEqual(statusPillStyle('neutral'));
  expect(chipStyle('sparkling')).toEqual(chipStyle('taxonomy'));
  expect(chipStyle('filter', { active: true }).fontWeight).toBe(600);
  expect(chipStyle('filter').fontWeight).toBe(500);
});

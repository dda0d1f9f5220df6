/*
 * Checks the day arithmetic where it could slip: on a device in a far time zone, across the ends
 * of months and years, and on text that is no day.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { addDays, addMonths, daysOfMonth, formatDay, isDay, todayInChina } from './calendarDay.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

test('half past midnight in China, on a device in Los Angeles', () => {
  vi.stubEnv('TZ', 'America/Los_Angeles');
  // Eight hours on, this is 00:30 on 2 May in China, while Los Angeles has 09:30 on 1 May.
  vi.setSystemTime('2026-05-01T16:30:00Z');
  expect(todayInChina()).toBe('2026-05-02');
  expect(formatDay('2026-07-25', { month: 'long', day: 'numeric' })).toBe('7月25日');
});

test('days and months count across their ends', () => {
  expect(addDays('2026-12-31', 1)).toBe('2027-01-01');
  expect(addMonths('2026-01', -2)).toBe('2025-11');
  expect(daysOfMonth('2028-02')).toHaveLength(29);
});

test('what is no day gives none, and no error', () => {
  expect(['2026-02-30', '2026-13-01', '2026-2-3', null].some(isDay)).toBe(false);
  expect([addDays('soon', 1), addMonths('', 1), daysOfMonth('soon')]).toEqual(['', '', []]);
});

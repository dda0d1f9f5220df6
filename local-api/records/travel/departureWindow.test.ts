/*
 * Runs openDaysIn on suppliers' phrases: spans, lists and single names that it reads, and exact
 * dates, exceptions or vague words, for which weekdays must stay empty.
 */
import { expect, test } from 'vitest';
import { openDaysIn } from './departureWindow.ts';

const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];

test.each([
  ['6-10月开放，周五或周六出发', { months: [6, 7, 8, 9, 10], weekdays: [5, 6] }],
  ['只在六月的周六出发', { months: [6], weekdays: [6] }],
  ['10 月至 2 月，每周末', { months: [10, 11, 12, 1, 2], weekdays: [6, 0] }],
  ['十一月、十二月开放', { months: [11, 12], weekdays: EVERY_DAY }],
  ['四季皆宜，天天出发', { weekdays: EVERY_DAY }],
  ['每周三、星期天', { weekdays: [3, 0] }],
  ['周二、四、六出发', { weekdays: [2, 4, 6] }],
  ['周日、六月开放', { months: [6], weekdays: [0] }],
  ['7月12日出发', { weekdays: [] }],
  ['周一除外', { weekdays: [] }],
  ['周一至周五', { weekdays: [] }],
  ['人齐就走', { weekdays: [] }],
  ['', { weekdays: [] }],
])('"%s" opens %j', (words, days) => {
  // Order counts too: "每周三、星期天" has to give [3, 0], as the words name them.
  expect(openDaysIn(words)).toEqual(days);
});

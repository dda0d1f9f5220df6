/*
 * Each row gives a formatter, an input and the text or tone expected, so a single test body covers
 * three functions and their fallbacks for odd input.
 */
import { expect, test } from 'vitest';
import { fieldValueText, revisionLabel, statusTone } from './formats.ts';

test.each([
  [statusTone, 'active', 'green'],
  [statusTone, 'APPROVED', 'gold'],
  [statusTone, ' ACTIVE', 'neutral'],
  [statusTone, undefined, 'neutral'],
  [revisionLabel, 'abc', 'v1'],
  [revisionLabel, '2.7', 'v2'],
  [fieldValueText, { a: '', b: [1, 2], c: false, d: 0 }, 'b: 1、2\nc: 否\nd: 0'],
  [fieldValueText, [{ 名称: '蜡染' }, ['甲', '乙']], '名称: 蜡染、甲、乙'],
  [fieldValueText, {}, '未记录'],
])('%o of %j is %j', (format, value, text) => {
  expect(format(value)).toBe(text);
});

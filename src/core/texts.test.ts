/*
 * Pins how lists given as JSON text are read, and which values count as text.
 */
import { expect, it } from 'vitest';
import { parseJsonValue } from './serverValues.ts';
import { isNonEmptyText, uniqueTextList } from './texts.ts';

it('lists and values may come as JSON text', () => {
  // Entries are trimmed before duplicates go, so " a " falls together with "a".
  expect(uniqueTextList('["a"," a ","",null,"b"]')).toEqual(['a', 'b']);
  // Broken JSON falls back to the empty list.
  expect([uniqueTextList('["a"'), uniqueTextList({ a: 1 })]).toEqual([[], []]);
  const list = ['a'];
  expect(parseJsonValue(list, [])).toBe(list);
  expect(parseJsonValue('', 'fallback')).toBe('fallback');
  // 0 and false count as empty, but 5 is text.
  expect([' ', null, 0, false, 'a', 5].map(isNonEmptyText)).toEqual([false, false, false, false, true, true]);
});

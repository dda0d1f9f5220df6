/*
 * Checks which raw references survive normalizing, and how a text is cut at the names of those
 * that do. The first table changes one field of a valid reference and counts what the general and
 * the local filter keep; the second joins the segments into one string, each mention shown as its
 * href in brackets.
 */
import { expect, it } from 'vitest';
import {
  normalizeContentReferences,
  normalizeLocalContentReferences,
  splitContentMentions,
} from './contentReferences.ts';

const person = (displayText: string) => ({ targetType: 'artist', displayText, href: `/profile/${displayText}` });

it.each([
  [{ href: ' /profile/a?tab=1 ' }, true, true],
  [{ href: ' ' }, false, false],
  [{ displayText: null }, false, false],
  [{ targetType: 'PRODUCT' }, false, false],
  [{ href: 'https://elsewhere.example/a' }, true, false],
  [{ href: '//elsewhere.example' }, true, false],
  [{ href: '/\\elsewhere.example' }, true, false],
  [{ href: '/\t/elsewhere.example' }, true, false],
  [{ href: '/.//elsewhere.example' }, true, false],
])('a reference with %j is kept: %s, as a local one: %s', (change, isKept, isLocal) => {
  // Both functions must drop the null, so the expected 1 or 0 is the changed reference alone.
  const sent = [null, { ...person('张三'), ...change }];
  expect(normalizeContentReferences(sent)).toHaveLength(Number(isKept));
  expect(normalizeLocalContentReferences(sent)).toHaveLength(Number(isLocal));
});

it.each([
  ['@张三丰唱', '[/profile/张三丰]唱'],
  ['听@张三和@张三', '听[/profile/张三]和[/profile/张三]'],
  ['张三 @李四', '张三 @李四'],
  ['@A.(B) @Ax(B) @a.(b)', '[/profile/A.(B)] @Ax(B) @a.(b)'],
])('finds the mentions in %s', (text, expected) => {
  // 张三 is given before 张三丰, so the first row passes only if the longer name is tried first.
  const segments = splitContentMentions(text, ['张三', '张三丰', 'A.(B)'].map(person));
  expect(segments.map(({ text, reference }) => (reference ? `[${reference.href}]` : text)).join('')).toBe(expected);
});

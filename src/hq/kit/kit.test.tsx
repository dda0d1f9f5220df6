/*
 * Checks `readAdmin` together with the `asList` reader: null must resolve to `[]`, while `{ total:
 * 3 }` must reject instead of passing for an empty list.
 */
import { expect, test } from 'vitest';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { asList, readAdmin } from './requests.ts';

test('an answer without data is an empty list, and one of another shape is no answer', async () => {
  const { answerWith } = await atHeadquarters();
  answerWith('/admin/nothing', () => null);
  answerWith('/admin/nonsense', () => ({ total: 3 }));
  const ids = asList(({ id }) => id);
  await expect(readAdmin('/admin/nothing', ids)).resolves.toEqual([]);
  await expect(readAdmin('/admin/nonsense', ids)).rejects.toThrow('Unreadable');
});

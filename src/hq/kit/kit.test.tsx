import { expect, test } from 'vitest';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { asList, asRecord, readAdmin } from './requests.ts';

test('an answer without data is an empty list, and one of another shape is no answer', async () => {
  const { answerWith } = await atHeadquarters();
  answerWith('/admin/nothing', () => null);
  answerWith('/admin/nonsense', () => ({ total: 3 }));
  const ids = asList(({ id }) => id);
  await expect(readAdmin('/admin/nothing', ids)).resolves.toEqual([]);
  await expect(readAdmin('/admin/nonsense', ids)).rejects.toThrow('Unreadable');
});

test.each([
  [{ success: true, message: '暂无' }, null],
  [{ success: true, videos: ['film'] }, ['film']],
])('the answer %j, which has no `data`, is read as %j', async (body, videos) => {
  const { api } = await atHeadquarters();
  api.faults.add({ path: '/admin/queue', fail: { status: 200, body } });
  const read = asRecord((queue) => queue.videos);
  await expect(readAdmin('/admin/queue', read)).resolves.toEqual(videos);
});

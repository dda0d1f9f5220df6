import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { MediaGallery } from './Media.tsx';
import { resolveMediaUrl } from './mediaAddress.ts';
import { asList, asRecord, readAdmin } from './requests.ts';

test.each([
  [' /api/uploads/a.png ', `${window.location.origin}/api/uploads/a.png`],
  ['DATA:video/mp4;base64,AAAA', 'DATA:video/mp4;base64,AAAA'],
  ['data:text/html,<script>', ''],
  [' java\nscript:alert(1)', ''],
  [7, ''],
])('the handed-in address %j is loaded as %j', (sent, loaded) => {
  expect(resolveMediaUrl(sent)).toBe(loaded);
});

test('a gallery opens a picture large, and shows an address that it may not load as text', async () => {
  render(<MediaGallery items={['javascript:alert(1)', 'https://files.test/a.png']} />);
  expect(screen.getByText('javascript:alert(1)')).toBeVisible();
  await userEvent.click(screen.getByRole('button'));
  expect(screen.getByAltText('放大的材料')).toHaveAttribute('src', 'https://files.test/a.png');
  await userEvent.click(screen.getByText('关闭预览'));
  expect(screen.queryByRole('dialog')).toBeNull();
});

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

/*
 * Runs the loader against a local API and checks which requests it makes, how it falls back from
 * videos to stories, and which message a failed answer ends in.
 */
import { expect, it } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { loadPublicContent } from './loadPublicContent.ts';

it.each([
  ['film-xunlu', 'video', 'GET /api/videos/film-xunlu'],
  ['image-story-geshi', 'story', 'GET /api/image-stories/image-story-geshi'],
])('loads %s with one request', async (id, kind, request) => {
  const { requests } = startLocalApi();
  const work = await loadPublicContent(apiClient, id);
  expect(work).toMatchObject({ kind, item: { id } });
  expect(work.comments).not.toEqual([]);
  // The full list shows that an id with the story prefix costs no video request first.
  expect(requests).toEqual([request]);
});

it('looks among the stories when there is no such video', async () => {
  // The story lies one data deeper here than in the table below; both shapes are read.
  const body = { data: { data: { story: { id: 's1' } } } };
  startLocalApi().api.faults.add({ path: '/image-stories/s1', fail: { status: 200, body } });
  expect(await loadPublicContent(apiClient, 's1')).toEqual({ kind: 'story', item: { id: 's1' }, comments: [] });
});

// The number 12 is no match for the asked '12'. The last row reaches the stories only after the
// video request finds nothing.
it.each([
  ['/videos/12', 200, { data: { video: { id: 12 } } }, '视频详情返回不完整'],
  ['/videos/12', 200, { success: false, data: { video: { id: '12' } } }, '视频详情返回不完整'],
  ['/videos/12', 500, { message: '维护中' }, '维护中'],
  ['/image-stories/12', 200, { data: { story: { id: '13' } } }, '未找到这条内容'],
])('fails when %s answers %i %j', async (path, status, body, message) => {
  startLocalApi().api.faults.add({ path, fail: { status, body } });
  await expect(loadPublicContent(apiClient, '12')).rejects.toMatchObject({ message });
});

import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { useServerData } from './useServerData.ts';

/** Reads notes that begin with the name of whoever asks. */
function renderNote(firstId: string) {
  const local = startLocalApi();
  local.api.get('/api/notes/:id', (c) => {
    const reader = c.req.header('authorization') ?? 'guest';
    return c.json({ data: { text: `${reader}: ${c.req.param('id')}` } });
  });
  const useNote = ({ id }: { id: string }) =>
    useServerData([id], () => dataOf(apiClient.get(address`/notes/${id}`), (data) => textOf(recordOf(data).text)), {
      failure: '读取失败',
    });
  const note = renderHook(useNote, { initialProps: { id: firstId } });
  return { ...local, ...note, current: () => note.result.current };
}

it('an answer to an earlier question, or to another user, is never shown', async () => {
  const { api, rerender, current } = renderNote('a');
  api.faults.add({ path: '/notes/a', once: true, delay: 20 });
  rerender({ id: 'b' });
  expect(current()).toMatchObject({ status: 'loading', data: undefined });
  await waitFor(() => expect(current()).toMatchObject({ status: 'ready', data: 'guest: b' }));

  act(() => useAuthStore.getState().login({ id: 'u1' }, 't1'));
  expect(current().data).toBeUndefined();
  await waitFor(() => expect(current().data).toBe('Bearer t1: b'));
});

it.each([
  ['a failed request', 'a', { status: 500, body: { message: '服务器忙' } }, '服务器忙'],
  ['a refusal without words', 'a', { status: 200, body: { success: false } }, '读取失败'],
  ['an id that would lead elsewhere', '..', undefined, '这个地址无效。'],
])('%s is a failure, told and open to another try', async (_, id, fail, message) => {
  const { api, rerender, current } = renderNote('first');
  if (fail) api.faults.add({ path: '/notes/a', once: true, fail });
  rerender({ id });
  await waitFor(() => expect(current()).toMatchObject({ status: 'failed', message }));
  if (!fail) return;
  act(() => current().reload());
  await waitFor(() => expect(current()).toMatchObject({ status: 'ready', data: 'guest: a' }));
});

it('a failed reload keeps what was there, and says so', async () => {
  const { api, current } = renderNote('a');
  await waitFor(() => expect(current().status).toBe('ready'));
  api.faults.add({ path: '/notes/a', answer: 'lost' });
  act(() => current().reload());
  await waitFor(() => expect(current()).toMatchObject({ data: 'guest: a', message: '网络请求故障' }));
});

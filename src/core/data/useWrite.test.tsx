/*
 * Sends writes through `useWrite` to the local API and checks what they end as: done, failed,
 * locked or left. `renderDesk` draws the hook around one POST and hands out the recorded requests,
 * so a test can compare what was told with how often the server was asked. A fault refuses,
 * garbles, delays or loses the answer to the first request; later ones go through. The last tests
 * add sessions and `window.alert`, for a sender who has left the screen.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import type { Fault } from '#local-api/faults.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { useWrite, type WriteOptions } from './useWrite.ts';

type Options = WriteOptions<[id: string], unknown>;

function renderDesk(options: Options = {}, fault?: Omit<Fault, 'path'>) {
  const { api, requests } = startLocalApi();
  // Echoes the body, so an answer shows which id it belongs to.
  api.post('/api/approve', async (c) => c.json({ data: await c.req.json() }));
  if (fault) api.faults.add({ path: '/approve', once: true, ...fault });
  const approve = (id: string) => apiClient.post('/approve', { id });
  // The options are the hook's props, so `rerender` can give a later drawing other callbacks.
  const desk = renderHook((drawn: Options) => useWrite(approve, drawn), { initialProps: options });
  const press = (id = 'a') => act(() => desk.result.current.submit(id));
  return { ...desk, requests, press, current: () => desk.result.current };
}

it('a write is sent once, however often it is pressed, and can be sent again afterwards', async () => {
  const onSuccess = vi.fn();
  const { current, press, requests } = renderDesk({ onSuccess });
  // Both calls come before the hook can be drawn again, so the lock can't depend on a new
  // `isPending`. Without a `key`, 'b' falls under the same lock as 'a'.
  const outcomes = await act(() => Promise.all([current().submit('a'), current().submit('b')]));
  expect(outcomes).toMatchObject([{ status: 'done', answer: { data: { id: 'a' } } }, { status: 'locked' }]);
  expect([requests.length, onSuccess.mock.calls.length, current().isPending]).toEqual([1, 1, false]);
  await press();
  expect(requests).toHaveLength(2);
});

it.each<[name: string, fault: Omit<Fault, 'path'>, message: string]>([
  ['refused in an answer', { fail: { status: 200, body: { success: false, error: '库存不足' } } }, '库存不足'],
  ['refused without words', { fail: { status: 200, body: { success: false } } }, '提交失败'],
  ['refused by status', { fail: { status: 409, body: { message: '已经提交过' } } }, '已经提交过'],
  ['answered by something else', { answer: 'malformed' }, '网络请求故障'],
])('a write that is %s is a failure and not repeated', async (_, fault, message) => {
  const onSuccess = vi.fn();
  const { current, press, requests } = renderDesk({ onSuccess, failure: '提交失败' }, fault);
  expect(await press()).toMatchObject({ status: 'failed', failure: { message } });
  expect(current().failure).toMatchObject({ message });
  expect([requests.length, onSuccess.mock.calls.length]).toEqual([1, 0]);
  // The fault is used up, so this write succeeds and the old failure goes.
  await press();
  expect(current().failure).toBeNull();
});

it.each([
  ['has been carried out after all', { answer: 'lost' }, 'stands', 'done'],
  ['has not been carried out', { answer: 'lost' }, undefined, 'failed'],
  ['was refused', { fail: { status: 409 } }, 'stands', 'failed'],
] as const)('when the answer is lost, a write that %s ends as it should', async (_, fault, found, status) => {
  // `findOut` resolves with what it found, or with undefined for nothing. After the 409 it would
  // say 'stands', yet the refusal decides and the write has failed. One request in each case:
  // looking doesn't send again.
  const { current, press, requests } = renderDesk({ findOut: async () => found }, fault);
  expect(await press()).toMatchObject({ status });
  expect([current().isPending, requests.length]).toEqual([false, 1]);
});

it('after a write that nobody can tell about, the next press looks before it sends', async () => {
  // The first look fails as well, so the outcome stays open and the message asks people to check.
  // The second press finds 'stands' and takes that as its answer. Had it sent instead, the request
  // count would be 2.
  const findOut = vi.fn().mockRejectedValueOnce(new TypeError('fetch failed')).mockResolvedValue('stands');
  const { press, requests } = renderDesk({ findOut, subject: (id) => id }, { answer: 'lost' });
  const message = '没有收到「a」的处理结果，请先核对，再决定是否重新操作。';
  expect(await press()).toMatchObject({ status: 'failed', failure: { message } });
  expect(await press()).toEqual({ status: 'done', answer: 'stands' });
  expect(requests).toHaveLength(1);
});

it('each record has its own lock, held until the reload has ended, and its own failure', async () => {
  const reload = Promise.withResolvers<void>();
  const onSuccess = vi.fn(() => reload.promise);
  // The 409 meets the request for 'a', which is sent first. The second 'b' is locked, so two
  // requests are counted at the end, not three.
  const { current, press, requests } = renderDesk({ key: (id) => id, onSuccess }, { fail: { status: 409 } });
  act(() => {
    for (const id of ['a', 'b', 'b']) void current().submit(id);
  });
  expect([...current().busyKeys]).toEqual(['a', 'b']);

  // 'a' is free as soon as it is refused. 'b' has succeeded but stays busy until the promise from
  // its `onSuccess` resolves.
  await waitFor(() => expect([[...current().busyKeys], onSuccess.mock.calls.length]).toEqual([['b'], 1]));
  expect([current().failureOf('a')?.message, current().failureOf('b')]).toEqual(['服务暂时不可用', null]);
  // `reset` doesn't open a lock: 'b' is still waiting for its reload.
  act(() => current().reset());
  expect(await press('b')).toEqual({ status: 'locked' });

  await act(async () => reload.resolve());
  expect([current().isPending, requests.length]).toEqual([false, 2]);
});

it('an answer goes to the drawing that was pressed, also when the screen moved on and was left', async () => {
  const [forA, forB] = [vi.fn(), vi.fn()];
  const { current, rerender, unmount } = renderDesk({ onSuccess: forA }, { delay: 5 });
  // The delay holds the answer back until the options are replaced and the screen is unmounted.
  // `submit` was taken from the first drawing, so `forA` gets the answer, followed by the
  // arguments of the call.
  const outcome = current().submit('a');
  rerender({ onSuccess: forB });
  unmount();
  await outcome;
  expect(forA).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ data: { id: 'a' } }), 'a');
  expect(forB).not.toHaveBeenCalled();
});

it('a write that stands is not told as failed when what follows it breaks', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  // The callback breaks after the server has accepted the write, so the outcome stays "done", and
  // the lock is released all the same.
  const { current, press } = renderDesk({ onSuccess: () => Promise.reject(new TypeError('x is undefined')) });
  expect(await press()).toMatchObject({ status: 'done' });
  expect(current()).toMatchObject({ failure: null, isPending: false });
});

/**
 * Everybody gets the same token, so users differ by their id alone.
 */
const signInAs = (id: string) => useAuthStore.getState().login({ id }, 'token');

// `told` lists the alerts expected. A refusal is told in three lines: the subject, the `failure`
// words and the server's own. A lost answer has one sentence, which names the subject itself.
// While the screen stays, the failure is in its hands and no alert comes.
it.each<
  [
    name: string,
    fault: Omit<Fault, 'path'>,
    meanwhile: 'stays' | 'leaves' | 'signs out' | '乙 signs in',
    told: string[],
  ]
>([
  ['refused on the screen that sent it', { fail: { status: 409 } }, 'stays', []],
  [
    'refused after that was left',
    { fail: { status: 409, body: { message: '余额不足' } } },
    'leaves',
    ['茶a\n退款失败\n余额不足'],
  ],
  [
    'lost after that was left',
    { answer: 'lost' },
    'leaves',
    ['没有收到「茶a」的处理结果，请先核对，再决定是否重新操作。'],
  ],
  ['refused when nobody is there any more', { fail: { status: 409 } }, 'signs out', []],
  ['refused when somebody else is there', { fail: { status: 409 } }, '乙 signs in', []],
])('a write that is %s is told once, to who sent it', async (_, fault, meanwhile, told) => {
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  signInAs('甲');
  const { current, unmount } = renderDesk({ subject: (id) => `茶${id}`, failure: '退款失败' }, { delay: 5, ...fault });
  const outcome = current().submit('a');
  // The session cases leave the screen too, so what sets them apart from 'leaves' is who is signed
  // in when the answer comes. They also end as "left", but without an alert, which the wrong
  // person might read.
  if (meanwhile !== 'stays') unmount();
  if (meanwhile === 'signs out') useAuthStore.getState().logout();
  if (meanwhile === '乙 signs in') signInAs('乙');
  expect(await act(() => outcome)).toMatchObject({ status: meanwhile === 'stays' ? 'failed' : 'left' });
  expect(alert.mock.calls.flat()).toEqual(told);
});

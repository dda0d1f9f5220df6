/*
 * Draws `useServerData` as a screen would, its loads answered by the local API, whose faults
 * delay, lose or refuse a request, or by functions and promises of the test's own. Tests on the
 * local API follow changes of question and user, failures and reloads; those with promises settle
 * overlapping loads in a chosen order. Users change through the shared session store, and one test
 * joins `useWrite` with a read that was drawn later. Where fake timers are used, they are
 * installed before the hook is drawn, as its own timers start with it.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { useServerData } from './useServerData.ts';
import { useWrite } from './useWrite.ts';

/** Reads notes that begin with the name of whoever asks. */
function renderNote(firstId: string) {
  const local = startLocalApi();
  // The text holds the caller's header and the id, so an answer for the wrong user or question
  // would show in the data: after the login 'guest: b' becomes 'Bearer t1: b'.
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
  // Held back by 20 ms, the answer for 'a' comes when 'b' is already the question. The load
  // ignores its signal, so nothing cancels the request; the closed reader drops what it brings.
  api.faults.add({ path: '/notes/a', once: true, delay: 20 });
  rerender({ id: 'b' });
  expect(current()).toMatchObject({ status: 'loading', data: undefined });
  await waitFor(() => expect(current()).toMatchObject({ status: 'ready', data: 'guest: b' }));

  act(() => useAuthStore.getState().login({ id: 'u1' }, 't1'));
  // The viewer is part of the question. `previous` is empty too, since the reading from before the
  // login belongs to another viewer.
  expect(current()).toMatchObject({ data: undefined, previous: undefined });
  await waitFor(() => expect(current().data).toBe('Bearer t1: b'));
});

it('what is public stays for the next user until their own answer is there, or the platform refuses it', async () => {
  const { api, answerWith } = startLocalApi();
  answerWith('/notes/tea', () => 'tea');
  const { result } = renderHook(() =>
    useServerData([], () => dataOf(apiClient.get('/notes/tea'), textOf), { isPublic: true }),
  );
  await waitFor(() => expect(result.current.data).toBe('tea'));

  api.faults.add({ path: '/notes/tea', once: true, answer: 'lost' });
  act(() => useAuthStore.getState().login({ id: 'u1' }, 't1'));
  // The inputs are the same, so the last answer is there from the first drawing for the new user,
  // marked as reloading.
  expect(result.current).toMatchObject({ status: 'ready', data: 'tea', isReloading: true });
  // A lost answer is no refusal, so 'tea' stays and is marked stale.
  await waitFor(() => expect(result.current).toMatchObject({ data: 'tea', message: '网络请求故障', isStale: true }));

  // This 404 counts as a refusal. What the reader holds is still the answer taken over from the
  // user before, so it is dropped and the status turns to "failed".
  api.faults.add({ path: '/notes/tea', fail: { status: 404, body: { success: false, message: '已下架' } } });
  act(() => useAuthStore.getState().logout());
  expect(result.current.data).toBe('tea');
  await waitFor(() => expect(result.current).toMatchObject({ status: 'failed', data: undefined, message: '已下架' }));
});

it.each([
  ['a failed request', 'a', { status: 500, body: { message: '服务器忙' } }, '服务器忙'],
  ['a refusal without words', 'a', { status: 200, body: { success: false } }, '读取失败'],
  ['an id that would lead elsewhere', '..', undefined, '这个地址无效。'],
])('%s is a failure, told and open to another try', async (_, id, fail, message) => {
  // Starts with another question, so that the fault is in place before 'a' is asked for.
  const { api, rerender, current } = renderNote('first');
  if (fail) api.faults.add({ path: '/notes/a', once: true, fail });
  rerender({ id });
  await waitFor(() => expect(current()).toMatchObject({ status: 'failed', message }));
  // For '..' no fault was added: the id itself is what fails, so another try would change nothing.
  if (!fail) return;
  act(() => void current().reload());
  await waitFor(() => expect(current()).toMatchObject({ status: 'ready', data: 'guest: a' }));
});

it('a read that hangs fails after 30 seconds, and shows its answer should it still come', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const answer = Promise.withResolvers<string>();
  const { result } = renderHook(() => useServerData([], () => answer.promise));
  await act(() => vi.advanceTimersByTimeAsync(30_000));
  expect(result.current).toMatchObject({ status: 'failed', message: '请求超时，请稍后再试。' });
  // The timeout has set `shown` to 1. The late answer is turn 1 as well, which isn't below that,
  // so it still gets through and clears the message.
  await act(async () => answer.resolve('late'));
  expect(result.current).toMatchObject({ status: 'ready', data: 'late', message: '' });
});

it('a failed reload keeps what was there, and says so', async () => {
  const { api, current } = renderNote('a');
  await waitFor(() => expect(current().status).toBe('ready'));
  api.faults.add({ path: '/notes/a', answer: 'lost' });
  act(() => void current().reload());
  // The reader's callback hands on the last data beside the failure, and data decide the status:
  // it stays "ready".
  await waitFor(() => expect(current()).toMatchObject({ data: 'guest: a', message: '网络请求故障' }));
});

it.each<[string, () => string]>([
  ['throws', () => JSON.parse('{')],
  ['returns nothing', vi.fn()],
])('a reader that %s shows our words, and its error goes to the console', async (_, read) => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  const { result } = renderHook(() => useServerData([], async () => read(), { failure: '读取失败' }));
  await waitFor(() => expect(result.current).toMatchObject({ status: 'failed', message: '读取失败' }));
  // Once, as the error is put into words when the outcome comes in and not at each drawing.
  expect(logged).toHaveBeenCalledOnce();
});

it('a reload reaches the server, past the cache and past the same request under way', async () => {
  let stock = 3;
  // Answers count down from 3. The first load takes 3, so a reload that joined it would resolve
  // with 3 instead of 2, and one served from the cache would give 2 again instead of 1.
  startLocalApi().answerWith('/products/tea', () => stock--);
  const { result } = renderHook(() => useServerData([], () => dataOf(apiClient.get('/products/tea'), Number)));
  expect(await act(result.current.reload)).toBe(2);
  expect(await act(result.current.reload)).toBe(1);
});

describe('loads that overlap', () => {
  /** Each load waits until the test answers it. */
  function renderLoads(options?: Parameters<typeof useServerData>[2]) {
    // In the order they were started: index 0 is the load that begins with the first drawing,
    // index 1 the first reload. The reader's own turns count from 1.
    const loads: PromiseWithResolvers<string>[] = [];
    function load() {
      const next = Promise.withResolvers<string>();
      loads.push(next);
      return next.promise;
    }
    const { result, unmount } = renderHook(() => useServerData([], load, options));
    const ended = vi.fn();
    return {
      loads,
      ended,
      unmount,
      current: () => result.current,
      // `ended` receives what the reload resolves with, so its calls tell both that the wait is
      // over and with which data.
      reload: () => act(() => void result.current.reload().then(ended)),
      answer: (turn: number, text: string) => act(async () => loads[turn]?.resolve(text)),
    };
  }

  it('the one started last wins, and ends the wait for those before it', async () => {
    const { current, reload, answer, ended } = renderLoads();
    reload();
    reload();
    // This is turn 3 of 3, so `release` resolves the reloads of turns 2 and 3 with its data. The
    // answer to turn 1 then falls below `shown`, now 3, and is dropped.
    await answer(2, 'decided');
    expect(ended.mock.calls).toEqual([['decided'], ['decided']]);
    await answer(0, 'waiting');
    expect(current()).toMatchObject({ data: 'decided', isReloading: false });
  });

  it("an earlier one shows meanwhile, but neither fails nor ends a later one's wait", async () => {
    const { current, reload, answer, ended, loads, unmount } = renderLoads();
    reload();
    reload();
    // Turn 1 is below `started`, 3: its data are shown as still reloading, and the waits of turns
    // 2 and 3 go on.
    await answer(0, 'waiting');
    // Rejected without a reason, the outcome is `{ error: undefined }`. It is known as a failure
    // by its key, not by its value.
    await act(async () => loads[1]?.reject());
    expect(current()).toMatchObject({ data: 'waiting', isReloading: true, message: '' });
    expect(ended).not.toHaveBeenCalled();
    // Closing the reader resolves the open waits with undefined, so nobody who awaits a reload is
    // left hanging.
    unmount();
    await waitFor(() => expect(ended).toHaveBeenCalledTimes(2));
  });

  it('a timer skips its turn while one runs, or while the page is hidden', async () => {
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    const { current, answer, loads } = renderLoads({ refreshEveryMs: 1000 });
    // Three turns pass while load 0 runs and start nothing. After its answer the fourth starts
    // load 1, which makes two. A load from the timer doesn't set `isReloading`.
    vi.advanceTimersByTime(3000);
    await answer(0, 'slow');
    vi.advanceTimersByTime(1000);
    expect([loads.length, current()]).toMatchObject([2, { data: 'slow', isReloading: false }]);
    await answer(1, 'next');
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
    vi.advanceTimersByTime(1000);
    expect(loads).toHaveLength(2);
  });

  it('none starts while the read is held back', async () => {
    const { current, loads } = renderLoads({ enabled: false, refreshEveryMs: 1000 });
    // The listeners are in place although the read is held back, but there is no reader for them
    // to ask.
    window.dispatchEvent(new Event('focus'));
    await current().reload();
    expect(loads).toEqual([]);
  });

  it('who comes back before a write has ended sees what became of it, also if the page is still loading', async () => {
    const write = Promise.withResolvers<string>();
    const left = renderHook(() => useWrite(() => write.promise));
    const sent = left.result.current.submit();
    left.unmount();
    const { current, answer, loads } = renderLoads();
    // Load 0 may carry the state from before the write, so the end of the write starts load 1
    // beside it. That is why 'before' is still marked as reloading when it shows.
    await act(async () => write.resolve('sent'));
    await answer(0, 'before');
    expect(current()).toMatchObject({ data: 'before', isReloading: true });
    await answer(1, 'after');
    await sent;
    expect([loads.length, current().data]).toEqual([2, 'after']);
  });

  it('a screen that was left can still be asked what became of a write', async () => {
    const { current, answer, unmount } = renderLoads();
    unmount();
    // With its reader gone, `reload` makes a new one that shows nothing and just resolves with the
    // answer. Load 0 stays unanswered, so the result can come from load 1 alone.
    const found = current().reload();
    await answer(1, 'carried out');
    expect(await found).toBe('carried out');
  });
});

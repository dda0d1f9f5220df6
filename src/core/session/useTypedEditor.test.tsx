/*
 * Runs the typed-editor hook against the real stores, with one form and records named by their
 * text. Unmounting stands for leaving the page and mounting anew for coming back, so what a second
 * mount shows must have been held outside the component. The tests go through opening, typing,
 * closing and sending, and read `holdsTyped` to see whether anything unsaved is left behind.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, test } from 'vitest';
import type { WriteOutcome } from '#core/data/useWrite.ts';
import { useAuthStore } from './sessionStore.ts';
import { holdsTyped } from './useTyped.ts';
import { useTypedEditor } from './useTypedEditor.ts';

beforeEach(() => useAuthStore.getState().login({ id: 'duan' }, 'token'));

/**
 * The readers are functions because `result.current` is replaced at each render; a value taken at
 * mount would go stale after the first `act`.
 */
const show = () => {
  const { result, unmount } = renderHook(() => useTypedEditor<{ text: string; over?: string }>('film'));
  return {
    unmount,
    text: () => result.current.draft?.text,
    over: () => result.current.draft?.over,
    isSending: () => result.current.isSending,
    open: (film: string) => act(() => result.current.open({ text: film }, film)),
    type: (text: string) => act(() => result.current.change({ text })),
    press: (name: 'setAside' | 'throwAway') => act(() => result.current[name]()),
    forget: (film: string) => act(() => result.current.forget(film)),
    // `void` drops the promise, so `act` ends while the write is still pending and a test can look
    // at the editor in between. `over` shows up in the draft only if `savedIn` was merged into it.
    send: (answer: Promise<WriteOutcome<null>>) =>
      act(
        () =>
          void result.current.send(
            () => answer,
            () => ({ over: '晚歌一' }),
          ),
      ),
  };
};

test('an editor opens by itself again only where something was typed, and each record keeps its own', () => {
  const left = show();
  left.open('晚歌');
  left.unmount();
  const page = show();
  expect([page.text(), holdsTyped()]).toEqual([undefined, false]);
  page.open('晚歌');
  page.type('晚歌一');
  page.press('setAside');
  page.open('蝉歌');
  // The other record starts from its own text, although 晚歌一 is still waiting under 晚歌.
  expect(page.text()).toBe('蝉歌');
  page.press('setAside');
  page.open('晚歌');
  page.unmount();
  const back = show();
  expect(back.text()).toBe('晚歌一');
  back.press('throwAway');
  expect([back.text(), holdsTyped()]).toEqual([undefined, false]);
  back.open('晚歌');
  expect(back.text()).toBe('晚歌');
});

test('what was typed about a record goes with it', () => {
  const page = show();
  page.open('晚歌');
  page.type('晚歌一');
  page.forget('晚歌');
  expect([page.text(), holdsTyped()]).toEqual([undefined, false]);
});

test.each([
  ['done', '', undefined],
  ['done', '晚歌二', '晚歌二'],
  ['locked', '', '晚歌一'],
] as const)(
  'opened again while it is sent, an editor whose answer is "%s" after "%s" holds %s',
  async (status, since, held) => {
    // Settled by hand, so that leaving and coming back both happen between the sending and the
    // answer.
    const answer = Promise.withResolvers<WriteOutcome<null>>();
    const left = show();
    left.open('晚歌');
    left.type('晚歌一');
    left.send(answer.promise);
    left.unmount();
    const back = show();
    expect([back.text(), back.isSending()]).toEqual(['晚歌一', true]);
    if (since) back.type(since);
    await act(async () => answer.resolve({ status, answer: null } as WriteOutcome<null>));
    // With "done" and nothing typed since, the editor closes. With 晚歌二 typed since, it stays open
    // and `over` is laid over it. "locked" returns before `savedIn` is asked, so 晚歌一 stays as it
    // was.
    expect([back.text(), back.isSending(), back.over()]).toEqual([held, false, since ? '晚歌一' : undefined]);
  },
);

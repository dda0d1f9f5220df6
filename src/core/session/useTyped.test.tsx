/*
 * Draws `useTyped` with the real session store and the module's own map of sheets, which outlives
 * the forms. The usual course is to type, unmount, let something happen, and draw a fresh form
 * under the same name to see what was kept. Signing in and out goes through the store, as its
 * subscription hands a visitor's sheets over. A reload is played by window events and the tab's
 * storage. The last test draws nothing and reads the sources instead.
 */
import { globSync, readFileSync } from 'node:fs';
import { act, fireEvent, renderHook } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { beforeEach, expect, test } from 'vitest';
import type { WriteOutcome } from '#core/data/useWrite.ts';
import { useAuthStore } from './sessionStore.ts';
import { forgetAllTyped, forgetTyped, holdsTyped, restoreTyped, useTyped } from './useTyped.ts';

const signIn = (id: string) => act(() => useAuthStore.getState().login({ id }, 'token'));
const signOut = () => act(() => useAuthStore.getState().logout());
/**
 * Leaving of one's own will: `signOut` alone stands for a session that ran out and keeps the
 * sheets, so dropping them takes a second call.
 */
const leave = (id: string) => {
  signOut();
  forgetTyped(id);
};

beforeEach(() => signIn('duan'));

/**
 * Strict mode runs each effect, its cleanup and the effect again, so a blank sheet that the
 * cleanup lets go of must be put back. `text` and `isSending` read `result.current` when called,
 * and so see the latest drawing.
 */
const open = (about = 'first', form = 'message') => {
  const { result, unmount } = renderHook(() => useTyped(form, '', { about }), { reactStrictMode: true });
  return {
    unmount,
    text: () => result.current[0],
    type: (text: string) => act(() => result.current[1](text)),
    isSending: () => result.current[2].isSending,
    forget: (about: string) => result.current[2].forget(form, about),
    /** Answered when its outcome is given. */
    send() {
      const answer = Promise.withResolvers<WriteOutcome<unknown>>();
      const { send } = result.current[2];
      const sending: Promise<unknown>[] = [];
      // The promise leaves by way of an array, as `act` has to end at once, with the form sending
      // and the answer still open.
      act(() => void sending.push(send(() => answer.promise)));
      return async (outcome: WriteOutcome<unknown>) => {
        answer.resolve(outcome);
        await act(async () => void (await sending[0]));
      };
    },
  };
};

const DONE = { status: 'done', answer: null } as const;
const FAILED = { status: 'failed', failure: { message: '', error: null } } as const;

// The happenings run between closing the form and opening it again. Keys begin with the writer, so
// yang and duan have separate sheets for the same form and record, and dropping one leaves the
// other.
test.each<[string, (() => unknown)[], string]>([
  ['nothing else', [], '爱走山路'],
  ['another record was written about', [() => open('second').type('别的')], '爱走山路'],
  ['another form was written in', [() => open('first', 'bio').type('别的')], '爱走山路'],
  ['the session ran out', [signOut, () => signIn('duan')], '爱走山路'],
  ['somebody else wrote there', [() => signIn('yang'), () => open().type('别的'), () => signIn('duan')], '爱走山路'],
  ['somebody else signed in', [() => signIn('yang')], ''],
  [
    'a friend signed in and out',
    [signOut, () => signIn('yang'), () => leave('yang'), () => signIn('duan')],
    '爱走山路',
  ],
  [
    'a friend saved theirs',
    [() => signIn('yang'), () => open('new').forget('first'), () => signIn('duan')],
    '爱走山路',
  ],
  ['its record went', [() => open('new').forget('first')], ''],
  ['its writer signed out', [() => leave('duan'), () => signIn('duan')], ''],
])('what was typed is there again for its writer alone: since then, %s', (_, happenings, found) => {
  const left = open();
  left.type('爱走山路');
  left.unmount();
  for (const happen of happenings) happen();
  expect([open().text(), holdsTyped()]).toEqual([found, found !== '']);
});

test.each([
  ['a success empties it', '', DONE, ''],
  ['a success leaves what was typed since', '爱走水路', DONE, '爱走水路'],
  ['a failure loses nothing', '', FAILED, '爱走山路'],
])('opened again while it is sent, a form knows so, and %s', async (_, typedSince, outcome, found) => {
  const left = open();
  left.type('爱走山路');
  const answer = left.send();
  left.unmount();
  const other = open('second');
  const again = open();
  expect([again.text(), again.isSending(), other.isSending()]).toEqual(['爱走山路', true, false]);
  // This second press finds the shared sheet sending and gets `locked` without its write being
  // called, so the outcome given here reaches nobody.
  await again.send()(DONE);
  expect(again.text()).toBe('爱走山路');
  if (typedSince) again.type(typedSince);
  // Emptying needs a success and the very value that was sent: 爱走水路, typed since, differs from
  // 爱走山路 and stays.
  await answer(outcome);
  expect([again.text(), again.isSending()]).toEqual([found, false]);
});

test('what a visitor typed is whose who signs in next, field by field over what they had left there', () => {
  const BLANK = { contact: { name: '', phone: '' }, wishes: '', pictures: ['blank'], agrees: false };
  const openOrder = () => renderHook(() => useTyped('order', BLANK));
  const own = openOrder();
  act(() =>
    own.result.current[1]({ ...BLANK, contact: { name: '远山', phone: '1' }, wishes: '靠窗', pictures: ['a'] }),
  );
  own.unmount();
  signOut();
  const visitors = openOrder();
  expect(visitors.result.current[0]).toEqual(BLANK);
  act(() => visitors.result.current[1]({ ...BLANK, contact: { name: '', phone: '2' }, agrees: true }));
  visitors.unmount();
  signIn('duan');
  // The visitor's name, wishes and pictures equal BLANK, count as not typed and leave 远山, 靠窗 and
  // a. Their phone 2 replaces 1, and `agrees` turns true.
  const both = { contact: { name: '远山', phone: '2' }, wishes: '靠窗', pictures: ['a'], agrees: true };
  expect(openOrder().result.current[0]).toEqual(both);
  signIn('yang');
  expect(openOrder().result.current[0]).toEqual(BLANK);
});

test('what a visitor typed is nobody else’s once somebody has signed in, also if they never looked at it', () => {
  signOut();
  const visitors = open();
  visitors.type('爱走水路');
  visitors.unmount();
  // Signing in moves the sheet to duan without any form being open. It is moved, not copied, so
  // the next visitor begins blank.
  signIn('duan');
  signOut();
  const others = open();
  expect(others.text()).toBe('');
  others.unmount();
  signIn('duan');
  expect(open().text()).toBe('爱走水路');
});

test('what a visitor typed goes with the next sign-out', () => {
  signOut();
  const visitors = open();
  visitors.type('爱走水路');
  visitors.unmount();
  signIn('duan');
  leave('duan');
  signIn('yang');
  expect(open().text()).toBe('');
});

test('an answer that comes after a sign-out touches nothing that is typed since', async () => {
  const left = open();
  left.type('爱走山路');
  const answer = left.send();
  left.unmount();
  forgetTyped('duan');
  const again = open();
  // The same text on purpose: the answer empties the old sheet, and the new one under the same key
  // must be told apart by identity, not by what it says.
  again.type('爱走山路');
  await answer(DONE);
  again.unmount();
  expect(open().text()).toBe('爱走山路');
});

test('a late answer may empty a form that was left; opened again, it begins with what is stored by now', async () => {
  const openOver = (stored: string) => renderHook(() => useTyped('profile', stored));
  const left = openOver('大理');
  act(() => left.result.current[1]('喜洲'));
  left.unmount();
  // The form is gone, but its `change` still reaches the sheet. Back at its `initial`, that sheet
  // holds nothing worth keeping, so the next form starts it over with 周城 instead of 大理.
  act(() => left.result.current[1]('大理'));
  expect(openOver('周城').result.current[0]).toBe('周城');
});

test('an answer that comes just as a form is opened again still shows there', () => {
  const left = renderHook(() => useTyped('profile', ''));
  const [, change] = left.result.current;
  act(() => change('喜洲'));
  left.unmount();
  const { result } = renderHook(() => {
    const [text] = useTyped('profile', '');
    // A layout effect runs before the effect that enters this form in `shownBy`, so no redraw
    // reaches it yet; the later effect has to notice the difference itself.
    useLayoutEffect(() => change('周城'), []);
    return text;
  });
  expect(result.current).toBe('周城');
});

// A step back wakes the page before, which asks for it, ahead of "pagehide".
const reload = (leaving = 'beforeunload') => {
  // The event writes the tab's record, clearing stands for the empty memory of a new page, and
  // only then is the record read.
  fireEvent(window, new Event(leaving));
  forgetAllTyped();
  restoreTyped();
};

test('what an older build’s form has left is filled up on every level for one that holds more', () => {
  const open = <Values,>(values: Values) => renderHook(() => useTyped('papers', { values }, { outlastsReload: true }));
  const { result } = open({ reason: '' });
  act(() => result.current[1]({ values: { reason: '爱走山路' } }));
  reload();
  // The stored `values` has only `reason`, so laying it over the top level alone would lose
  // `films`.
  expect(open({ reason: '', films: [] }).result.current[0].values).toEqual({ reason: '爱走山路', films: [] });
});

test('a plain text that is marked so outlasts a reload, without a question, until it was sent', async () => {
  const openMessage = () => renderHook(() => useTyped('message', { text: '', photo: '' }, { outlastsReload: true }));
  const left = openMessage();
  act(() => left.result.current[1]({ text: '爱走山路', photo: '' }));
  expect(holdsTyped()).toBe(false);
  left.unmount();
  reload('pagehide');
  signIn('yang');
  expect(openMessage().result.current[0].text).toBe('');
  signIn('duan');
  reload();
  const again = openMessage();
  expect(again.result.current[0]).toEqual({ text: '爱走山路', photo: '' });
  await act(async () => void (await again.result.current[2].send(async () => DONE)));
  again.unmount();
  reload();
  expect(openMessage().result.current[0].text).toBe('');
});

test.each([
  ['was changed there', '爱走水路'],
  ['was sent there', ''],
])('a step back from a later page wakes this one, which finds that its text %s', (_, later) => {
  const openMessage = () => renderHook(() => useTyped('message', '', { outlastsReload: true }));
  const left = openMessage();
  act(() => left.result.current[1]('爱走山路'));
  left.unmount();
  fireEvent(window, new Event('pagehide'));
  const [key, held] = Object.entries(sessionStorage)[0] as [string, string];
  if (later) sessionStorage.setItem(key, held.replace('爱走山路', later));
  else sessionStorage.removeItem(key);
  // Browsers differ in which comes first.
  fireEvent(document, new Event('visibilitychange'));
  // Since "pagehide", `isLeft` has kept this page from overwriting the record. Restoring first
  // drops the closed form's sheet from memory, as a sheet still there would win over the later
  // page's text.
  fireEvent(window, new Event('pageshow'));
  expect(openMessage().result.current[0]).toBe(later);
});

test('a form may follow what is stored while it is drawn, and shows another record as soon as it is named', () => {
  const { result, rerender } = renderHook(
    ({ about, stored }) => {
      const [value, setValue] = useTyped('profile', { stored, typed: '' }, { about });
      // The function form changes `stored` alone and keeps what is in `typed`.
      if (value.stored !== stored) setValue((latest) => ({ ...latest, stored }));
      return value;
    },
    { initialProps: { about: 'first', stored: '大理' } },
  );
  expect(result.current).toEqual({ stored: '大理', typed: '' });
  rerender({ about: 'first', stored: '喜洲' });
  expect(result.current.stored).toBe('喜洲');
  rerender({ about: 'second', stored: '周城' });
  expect(result.current.stored).toBe('周城');
});

test('no two forms have the same name, as each would show what was typed in the other', () => {
  const sources = globSync('src/**/*.{ts,tsx}').filter((file) => !file.includes('.test.'));
  const names = sources.flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(/useTyped(?:Editor)?(?:<.*>)?\(\s*'([^']+)'/g)].map(([, name]) => name),
  );
  // Without this, a path or pattern that matches nothing would let the next line pass.
  expect(names.length).toBeGreaterThan(20);
  // Leaves each name that has stood earlier in the list: of a, b, a the last remains, as its first
  // index 0 is below 2.
  expect(names.filter((name, index) => names.indexOf(name) < index)).toEqual([]);
});

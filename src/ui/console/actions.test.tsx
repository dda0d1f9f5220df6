/*
 * Tries the action runner and its buttons on a small desk with two buttons for one record and one
 * for another. The browser's prompt is replaced: what it returns is the operator's answer, and its
 * second argument shows which text was offered again. The reload hangs until a test ends it, so
 * that the time in between can be looked at. Locks are read off the disabled buttons, outcomes off
 * the notice.
 */
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { UNREADABLE_ANSWER } from '#core/api/types.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { forgetTyped } from '#core/session/useTyped.ts';
import {
  type Action,
  ActionButton,
  ActionNotice,
  ActionsContext,
  action,
  reason,
  useActionRunner,
} from './actions.tsx';
import { ifNow } from './findOut.ts';

type Entry = Action<{ id: string; title: string; status?: string }, string>;

function renderDesk(reply: object, options: Pick<Entry, 'reloads' | 'findOut'> = {}) {
  // One promise serves all reloads of a desk: once it is resolved, later ones end at once.
  const reloading = Promise.withResolvers<void>();
  // A reply with a `status` is thrown, like a failed request; one without is returned, so that `{
  // success: false }` reaches the runner as an answer.
  const send = vi.fn(async (_: { id: string }, __: string) => {
    if ('status' in reply) throw reply;
    return reply;
  });
  const reject = action({ ask: reason('请输入原因'), send, success: '已驳回', failure: '驳回失败', ...options });
  // The last character of the words is the record: "再驳回甲" acts on id "甲" with the title "晚歌甲". The
  // first two buttons thus share a lock, though each has its own `on` object.
  function Desk() {
    return (
      <ActionsContext value={useActionRunner({ reload: () => reloading.promise, tellsBy: 'notice' })}>
        {['驳回甲', '再驳回甲', '驳回乙'].map((words) => (
          <ActionButton key={words} action={reject} on={{ id: words.slice(-1), title: `晚歌${words.slice(-1)}` }}>
            {words}
          </ActionButton>
        ))}
        <ActionNotice />
      </ActionsContext>
    );
  }
  const { unmount } = render(<Desk />);
  return { send, unmount, endReload: () => act(async () => reloading.resolve()) };
}

test('a record stays locked until the reload has ended, and other records stay free', async () => {
  vi.spyOn(window, 'prompt').mockReturnValue('资料不全');
  const { send, endReload } = renderDesk({ success: true });
  // One call must come of it: the button ignores a click whose count is above one.
  await userEvent.dblClick(screen.getByText('驳回甲'));
  expect(send.mock.calls).toEqual([[expect.objectContaining({ id: '甲' }), '资料不全']]);
  expect(screen.getByText('再驳回甲')).toBeDisabled();
  expect(screen.getByText('驳回乙')).toBeEnabled();
  await endReload();
  // The success is told only now, as the action doesn't set `tellsAtOnce`. The reply has no
  // message, so the action's own words stand.
  expect(screen.getByRole('status')).toHaveTextContent('已驳回');
  expect(screen.getByText('再驳回甲')).toBeEnabled();
});

// Null is a cancelled prompt. Blanks count as no answer for `reason`, so both end the run before
// anything is sent.
test.each([null, '  '])('the answer %j to a required question sends nothing', async (answer) => {
  vi.spyOn(window, 'prompt').mockReturnValue(answer);
  const { send } = renderDesk({ success: true });
  await userEvent.click(screen.getByText('驳回甲'));
  expect(send).not.toHaveBeenCalled();
});

test("a refusal without words is told in the action's own, and what was typed is offered again", async () => {
  // Only the first prompt is answered. The later ones are cancelled and serve to show what they
  // offered.
  const prompt = vi.spyOn(window, 'prompt').mockReturnValueOnce('资料不全').mockReturnValue(null);
  renderDesk({ success: false });
  await userEvent.click(screen.getByText('驳回甲'));
  expect(await screen.findByRole('alert')).toHaveTextContent('驳回失败');
  // A plain refusal starts no reload, so the lock has gone without `endReload`.
  for (const words of ['再驳回甲', '驳回乙']) await userEvent.click(screen.getByText(words));
  expect(prompt.mock.calls.map(([, preset]) => preset)).toEqual(['', '资料不全', '']);
});

test('a note is offered again on the next page, and no more once its writer has signed out', async () => {
  const prompt = vi.spyOn(window, 'prompt').mockReturnValueOnce('资料不全').mockReturnValue(null);
  act(() => useAuthStore.getState().login({ id: '甲' }, 'token'));
  // Each step runs after the prompt of its round, so its effect shows in the next: the second
  // round still offers the note, and the third, after `forgetTyped`, offers nothing.
  for (const happen of [() => {}, () => forgetTyped('甲'), () => {}]) {
    const { unmount } = renderDesk({ success: false });
    await userEvent.click(screen.getByText('驳回甲'));
    happen();
    unmount();
  }
  expect(prompt.mock.calls.map(([, preset]) => preset)).toEqual(['', '资料不全', '']);
});

test('a note with which the session ran out is offered again to who typed it, and to nobody else', async () => {
  const prompt = vi.spyOn(window, 'prompt').mockReturnValueOnce('资料不全').mockReturnValue(null);
  // The first round leaves a note, the second finds it under the same id, and cancelling there
  // doesn't wipe it. The third signs in as somebody else and gets an empty prompt.
  for (const id of ['甲', '甲', '乙']) {
    act(() => useAuthStore.getState().login({ id }, 'token'));
    const { unmount } = renderDesk({ success: false });
    await userEvent.click(screen.getByText('驳回甲'));
    act(() => useAuthStore.getState().logout());
    unmount();
  }
  expect(prompt.mock.calls.map(([, preset]) => preset)).toEqual(['', '资料不全', '']);
});

/**
 * Its `status` makes `renderDesk` throw it.
 */
const OUTDATED = { success: false, message: '状态已变化', code: null, status: 409, isRefusal: true, issues: [] };

// Each row has another reason to reload: the action's `reloads`, an outdated record, and doubt
// about what was done.
test.each([
  ['a refusal, where that may have changed something', { success: false, message: '状态已变化' }, 'always'],
  ['a refusal because the record had changed', OUTDATED, undefined],
  ['an answer that is not the platform’s own', { ...UNREADABLE_ANSWER, message: '状态已变化' }, undefined],
] as const)('%s is told first, and the record stays locked through a reload', async (_, reply, reloads) => {
  vi.spyOn(window, 'prompt').mockReturnValue('资料不全');
  const { endReload } = renderDesk(reply, { reloads });
  await userEvent.click(screen.getByText('驳回甲'));
  expect(await screen.findByRole('alert')).toHaveTextContent('状态已变化');
  expect(screen.getByText('再驳回甲')).toBeDisabled();
  await endReload();
  expect(screen.getByText('再驳回甲')).toBeEnabled();
});

const CHECK = '没有收到「晚歌甲」的处理结果，请先核对，再决定是否重新操作。';

test.each([
  ['REJECTED', '已驳回'],
  ['PENDING', CHECK],
  // By a colleague.
  ['APPROVED', CHECK],
])('when the answer to a rejection is lost, and the record now stands as %s, people read %j', async (status, words) => {
  vi.spyOn(window, 'prompt').mockReturnValue('资料不全');
  // Only "REJECTED" proves that the rejection went through; with any other status the operator is
  // asked to check.
  const findOut = ifNow(
    async () => [{ id: '甲', title: '晚歌甲', status }],
    (now: { id: string; title: string; status?: string }) => now.status === 'REJECTED',
  );
  const { endReload } = renderDesk(UNREADABLE_ANSWER, { findOut });
  await userEvent.click(screen.getByText('驳回甲'));
  // The success waits for the reload, so without this the first row would find no words.
  await endReload();
  expect(screen.getByText(words)).toBeVisible();
});

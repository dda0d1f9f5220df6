/*
 * Runs the inbox and the conversation against a local API, inside a small router that also prints
 * how the current place was reached. signedIn starts that API, signs a demo account in and may
 * plant one fault; open then renders a path. The tests go through refusals, lost answers and
 * screens left midway. They compare what is on screen with what loadThreads and loadConversation
 * read from the same API.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { Route, Routes, useNavigationType } from 'react-router';
import { describe, expect, it, vi } from 'vitest';
import { forgetAllTyped, restoreTyped } from '#core/session/useTyped.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import type { Fault } from '#local-api/faults.ts';
import { openThread } from '#social/threads.ts';
import { buildWebSite } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { Conversation } from './conversation/Conversation.tsx';
import { Messages } from './inbox/Messages.tsx';
import { loadConversation, loadThreads } from './threadApi.ts';

/**
 * A refusal that comes with HTTP 200, so only the success flag in the body tells it from a good
 * answer.
 */
const REFUSED = { status: 200, body: { success: false } };
const press = async (name: string | RegExp) => fireEvent.click(await screen.findByRole('button', { name }));

async function signedIn(fault?: Fault, account: keyof typeof DEMO_ACCOUNTS = 'traveller') {
  const platform = startLocalApi();
  await platform.signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  // The spread comes first, so once holds whatever the fault says: the first matching request uses
  // it up, and a second try succeeds.
  if (fault) platform.api.faults.add({ ...fault, once: true });
  return { ...platform, alert: vi.spyOn(window, 'alert').mockImplementation(() => {}) };
}

function Screens() {
  return (
    <>
      <p>arrived by {useNavigationType()}</p>
      <Routes>
        <Route path="/guest/messages" element={<Messages />} />
        <Route path="/guest/messages/:threadId" element={<Conversation />} />
        <Route path="*" element={null} />
      </Routes>
    </>
  );
}

const open = (path = '') => renderScreen(<Screens />, { at: `/guest/messages${path}` });

it.each(['', '/thread-platform'])('puts the login in the place of "%s" for a visitor', (path) => {
  // Read without waiting, so the redirect has to happen while the first render settles.
  expect(open(path).path()).toBe('/login');
  expect(screen.getByText('arrived by REPLACE')).toBeVisible();
});

describe('the inbox', () => {
  it('tells a failure instead of emptiness, and reads again', async () => {
    await signedIn({ path: '/messages/threads', fail: REFUSED });
    open();
    expect(await screen.findByRole('alert')).toHaveTextContent('网络请求故障');
    // The tab stands there without a count as long as nothing could be read; the reload turns it
    // into "系统消息 1".
    expect(screen.getByRole('button', { name: '系统消息' })).toBeVisible();
    await press('重新加载');
    expect(await screen.findByRole('button', { name: '系统消息 1' })).toBeVisible();
    expect(screen.queryByRole('button', { name: /私信/ })).toBeNull();
  });

  it('removes a thread after a swipe, once the server has, and clears the rest of its tab', async () => {
    const { alert, api } = await signedIn({ method: 'DELETE', path: '/messages/threads/*', fail: REFUSED });
    // Unlike the fault above, this one isn't limited to one request. The clearing takes effect and
    // only its answer is lost, so the inbox can't take the missing answer for a failure.
    api.faults.add({ method: 'DELETE', path: '/messages/threads', answer: 'lost' });
    vi.spyOn(window, 'confirm').mockReturnValue(true);
    const { path } = open();
    await press('咨询消息 2');
    const row = screen.getByRole('link', { name: /^段若溪：/ });
    function swipe() {
      // From 200 to 100 is a dx of -100, well past the -42 at which a row still stays covered.
      fireEvent.touchStart(row, { touches: [{ clientX: 200, clientY: 0 }] });
      fireEvent.touchEnd(row, { changedTouches: [{ clientX: 100, clientY: 0 }] });
    }
    const remove = () => fireEvent.click(document.querySelector('.is-uncovered > button') as HTMLElement);
    swipe();
    fireEvent.click(row);
    // A click on an uncovered row only covers it again; it must not open the conversation.
    expect([path(), document.querySelector('.is-uncovered')]).toEqual(['/guest/messages', null]);

    swipe();
    remove();
    await waitFor(() => expect(alert).toHaveBeenCalledWith('移去这段会话失败'));
    // No new swipe is needed: the refused row is still uncovered, and remove looks its button up
    // afresh.
    remove();
    await screen.findByRole('button', { name: '咨询消息 1' });
    await press('清空');
    expect(await screen.findByText('暂无咨询消息')).toBeVisible();
    expect(alert).toHaveBeenCalledOnce();
    // The thread with a person is still stored although the inbox offers no tab for it, and the
    // clearing has spared both other categories.
    expect((await loadThreads()).map(({ id }) => id)).toEqual(['thread-platform', 'thread-wanqiu']);
  });
});

describe('a conversation', () => {
  const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } });
  // Asks the API and not the screen, so it tells what has really been stored.
  const texts = async () => (await loadConversation('thread-zharan')).messages.map(({ content }) => content);

  it.each([
    ['that is refused', '/thread-platform', { path: '/messages/threads/*', fail: REFUSED }, ['读取回音通道失败']],
    ['with a person, while those are hidden,', '/thread-wanqiu', undefined, []],
  ])('%s gives its place to the inbox', async (_, thread, fault, alerts) => {
    const { alert } = await signedIn(fault);
    const { path } = open(thread);
    expect(await screen.findByText('arrived by REPLACE')).toBeVisible();
    // flat joins the arguments of the alert calls, so an empty list means that the user was told
    // nothing.
    expect([path(), alert.mock.calls.flat()]).toEqual(['/guest/messages', alerts]);
  });

  it('keeps a message that failed, and what is typed while the next travels', async () => {
    const { alert } = await signedIn({ path: '/messages/threads/*/messages', fail: REFUSED });
    open('/thread-zharan');
    await screen.findByRole('heading', { name: '段若溪' });
    type('谢谢');
    // 229 is the key code browsers give while an input method handles the key. fireEvent returns
    // false when a handler has prevented the default, so this Enter does nothing of its own in the
    // field, and the text is still there to send.
    expect(fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter', keyCode: 229 })).toBe(false);
    await press('发送');
    await waitFor(() => expect(alert).toHaveBeenCalledWith('送出回音失败'));
    // Clicked directly and not through press, which waits: the next change has to reach the field
    // before the answer does.
    fireEvent.click(screen.getByRole('button', { name: '发送' }));
    type('谢谢还有');
    expect(await screen.findByText('谢谢')).toHaveAttribute('data-message-bubble', 'mine');
    // Only the part that was sent is taken off the front: "谢谢还有" less "谢谢" leaves "还有".
    expect(screen.getByRole('textbox')).toHaveValue('还有');
  });

  it('holds nothing any more of a message that arrived after its writer had left', async () => {
    const { api } = await signedIn();
    const { unmount } = open('/thread-zharan');
    await screen.findByRole('heading', { name: '段若溪' });
    type('谢谢');
    // Holds the request open until the test resolves it, so that the screen is left while the
    // message is under way.
    const answer = Promise.withResolvers<void>();
    api.faults.add({ path: '/messages/threads/*/messages', delay: answer.promise });
    await press('发送');
    unmount();
    answer.resolve();
    // Reopening before the message is stored would show a conversation without it and prove
    // nothing about the draft.
    await waitFor(async () => expect(await texts()).toContain('谢谢'));
    open('/thread-zharan');
    await screen.findByText('谢谢');
    expect(screen.getByRole('textbox')).toHaveValue('');
  });

  it('sends no message again that was on its way when the page was loaded anew', async () => {
    const { api } = await signedIn();
    const { unmount } = open('/thread-zharan');
    await screen.findByRole('heading', { name: '段若溪' });
    type('谢谢');
    const arrival = Promise.withResolvers<void>();
    api.faults.add({ path: '/messages/threads/*/messages', delay: arrival.promise, once: true });
    await press('发送');
    // These steps stand for a page load: the page is hidden, what memory holds is dropped, and the
    // typed text is restored. The message is still travelling, so its text has to come back as a
    // draft.
    fireEvent(window, new Event('pagehide'));
    unmount();
    forgetAllTyped();
    restoreTyped();
    open('/thread-zharan');
    await screen.findByRole('heading', { name: '段若溪' });
    expect(screen.getByRole('textbox')).toHaveValue('谢谢');
    arrival.resolve();
    await waitFor(async () => expect(await texts()).toContain('谢谢'));
    // By now the message is stored, though the screen hasn't shown it. Pressing must find it there
    // and not post it a second time, which the count of one proves.
    await press('发送');
    await screen.findByText('谢谢');
    expect(screen.getByRole('textbox')).toHaveValue('');
    expect((await texts()).filter((text) => text === '谢谢')).toHaveLength(1);
  });

  it('keeps a text that repeats an earlier message until it has arrived itself', async () => {
    const { api, alert } = await signedIn();
    const { unmount } = open('/thread-zharan');
    await screen.findByRole('heading', { name: '段若溪' });
    type('谢谢');
    await press('发送');
    await screen.findByText('谢谢');
    type('谢谢');
    // The same text is already in the conversation from the first send. If a draft were dropped
    // whenever its text is found there, this refused one would be lost.
    api.faults.add({ path: '/messages/threads/*/messages', fail: REFUSED });
    await press('发送');
    await waitFor(() => expect(alert).toHaveBeenCalled());
    unmount();
    open('/thread-zharan');
    await screen.findByText('谢谢');
    expect(screen.getByRole('textbox')).toHaveValue('谢谢');
  });

  it('shows what the other side has written once one comes back to the window', async () => {
    const { answerWith } = await signedIn();
    open('/thread-zharan');
    await screen.findByRole('heading', { name: '段若溪' });
    // An empty thread record is enough, as readThread fills the fields in; without any record
    // loadConversation would throw.
    answerWith('/messages/threads/thread-zharan', () => ({
      thread: {},
      messages: [{ id: 'late', content: '到了吗？' }],
    }));
    fireEvent.focus(window);
    expect(await screen.findByText('到了吗？')).toBeVisible();
  });

  it('shows a message once, and no failure, when only its answer was lost', async () => {
    const { alert } = await signedIn({ path: '/messages/threads/*/messages', answer: 'lost' });
    open('/thread-zharan');
    await screen.findByRole('heading', { name: '段若溪' });
    type('谢谢');
    await press('发送');
    // The POST gave no answer, so the bubble can only come from finding the stored message.
    expect(await screen.findByText('谢谢')).toHaveAttribute('data-message-bubble', 'mine');
    expect(screen.getByRole('textbox')).toHaveValue('');
    expect(alert).not.toHaveBeenCalled();
  });

  it("closes after a stranger's first message, which only its two sides can read", async () => {
    // In the default build a conversation with a person is turned away, as the test with
    // thread-wanqiu shows.
    buildWebSite();
    const { signIn, api } = await signedIn(undefined, 'newcomer');
    const id = await openThread({ otherUserId: DEMO_ACCOUNTS.host.id });
    const { unmount } = open(`/${id}`);
    await screen.findByText('这段对话还没有回音');
    type('你好');
    const reload = Promise.withResolvers<void>();
    // Holds back any new reading of the conversation, so the field can be closed only by the
    // policy that came with the answer to the POST.
    api.faults.add({ method: 'GET', path: '/messages/threads/*', delay: reload.promise });
    await press('发送');
    expect(await screen.findByPlaceholderText('等待对方回音后继续互动')).toBeDisabled();
    reload.resolve();
    expect(await screen.findByText(/^谢谢你的留言/)).toHaveAttribute('data-message-bubble', 'other');
    unmount();

    await signIn(DEMO_ACCOUNTS.host.phone, DEMO_PASSWORD);
    // isMine depends on who reads: the same message is the newcomer's own and, for the host, the
    // other side's.
    expect((await loadConversation(id)).messages[0]).toMatchObject({ content: '你好', isMine: false });
    await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
    await expect(loadConversation(id)).rejects.toMatchObject({ status: 404 });
  });
});

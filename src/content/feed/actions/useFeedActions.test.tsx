/*
 * Drives the actions on an open work through the whole feed screen, against a local API with a
 * signed-in demo account. Each test opens a card, presses what a person would press, and checks
 * the screen, the collected alerts and the requests that reached the API. Faults added to the API
 * delay, refuse or lose its answers. The setup before each test starts a new API and empties the
 * alerts, so tests don't depend on each other's requests.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import type { StoryProps } from '#content/detail/detailProps.ts';
import { Feed } from '#content/feed/Feed.tsx';
import { MobileFeed } from '#content/feed/MobileFeed.tsx';
import { apiClient } from '#core/api/apiClient.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import type { Fault } from '#local-api/faults.ts';
import { nativeBridge } from '#platform/nativeBridge.ts';
import { readLocalFavorites } from '#social/localFavorites.ts';
import { buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
// The feed fetches these by itself; here they are compiled before any test waits for them.
import '#content/feed/openWorks/mobileDetails.tsx';
import '#content/feed/openWorks/OpenWorks.tsx';

// Both are by the same author.
const FILM = 'film-gulou-wange';
/**
 * The blocking test relies on the shared author: reporting the story must also take the film out
 * of the feed.
 */
const STORY = 'image-story-geshi';
const AUTHOR = 'yang-wanqiu';

let alerts: string[];
let local: ReturnType<typeof startLocalApi>;

beforeEach(async () => {
  // Media calls are stubbed, so cards and open videos need no real playback.
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  vi.spyOn(HTMLMediaElement.prototype, 'pause').mockReturnValue();
  vi.spyOn(HTMLMediaElement.prototype, 'load').mockReturnValue();
  alerts = [];
  // Collects the texts in order, so that tests can compare the full list.
  vi.spyOn(window, 'alert').mockImplementation((text) => alerts.push(text));
  // The outer spaces are deliberate: the report is expected to carry the reason without them.
  vi.spyOn(window, 'prompt').mockReturnValue(' 内容不实 ');
  vi.spyOn(window, 'confirm').mockReturnValue(true);
  local = startLocalApi();
  await local.signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
});

const card = (id: string) => document.querySelector(`[data-video-id="${id}"]`);
const press = (name: string | RegExp) => fireEvent.click(screen.getByText(name));
const declineBlock = async () => fireEvent.click(await screen.findByText('取消'));
/**
 * The status is 200 unless given, since a refusal can also come as a successful response with
 * success: false in its body.
 */
const answers = (path: string, body: unknown, status = 200): Fault => ({ path, fail: { status, body } });
/**
 * Compares the whole list, so an additional alert makes it fail as well as a missing one.
 */
const expectAlerts = (...texts: string[]) => waitFor(() => expect(alerts).toEqual(texts));

/**
 * Waits for the card to be in the feed, then for the loading text to go, so that a test's next
 * press meets the loaded work. The fallback to document only satisfies the type, as the card is
 * known to exist by then.
 */
async function openCard(id: string) {
  await waitFor(() => expect(card(id)).not.toBeNull());
  await act(async () => fireEvent.click(card(id) ?? document));
  await waitFor(() => expect(screen.queryByText('正在加载内容…')).toBeNull());
}

async function open(id: string, feed = <MobileFeed />) {
  const view = renderScreen(feed, { at: '/guest/feed?mobile=1', route: '/guest/feed' });
  await openCard(id);
  return view;
}

describe('collecting', () => {
  // Matches the button in both states, with or without the leading 已, so one pattern serves before
  // and after a press.
  const COLLECT = /^(已)?收藏/;
  // Strips everything but digits: "已收藏 13" becomes 13.
  const shownCount = () => Number(screen.getByText(COLLECT).textContent.replace(/\D/g, ''));

  it.each([
    [FILM, `/videos/${FILM}`],
    [STORY, `/image-stories/${STORY}`],
  ])('collects %s once for a double press, and the feed remembers it', async (id, path) => {
    await open(id);
    // Worked out before the presses, because the shown count changes with them.
    const collected = `已收藏 ${shownCount() + 1}`;
    press(COLLECT);
    press(COLLECT);
    await screen.findByText(collected);
    fireEvent.click(screen.getByLabelText('返回'));
    // The work's own address now fails, so what shows on reopening has to come from what the feed
    // remembered.
    local.api.faults.add({ path, fail: { status: 500 } });
    await openCard(id);
    expect(screen.getByText(collected)).toBeInTheDocument();
    // Two toggles would cancel each other out, so the number of requests matters as much as the
    // text on the button.
    expect(local.requests.filter((request) => request.endsWith('/toggle'))).toHaveLength(1);
  });

  it('collects a second work while the first is under way', async () => {
    // The minute's delay keeps the film's toggle unanswered for the whole test. Stories use
    // another path, so theirs is answered at once.
    local.api.faults.add({ path: '/social/collections/toggle', delay: 60_000 });
    await open(FILM);
    press(COLLECT);
    fireEvent.click(screen.getByLabelText('返回'));
    await openCard(STORY);
    press(COLLECT);
    await screen.findByText(/^已收藏/);
  });

  it('keeps the count when the answer has none, and is not undone by a refresh that was on its way', async () => {
    // Holds back the film's refresh until the collecting is done, to force the order in which a
    // stale answer arrives last.
    const refresh = Promise.withResolvers<void>();
    const { get } = apiClient;
    vi.spyOn(apiClient, 'get').mockImplementation(async (url, options) => {
      if (url !== `/videos/${FILM}`) return get(url, options);
      await refresh.promise;
      return { success: true, data: { video: { title: '新标题', isCollected: false } }, message: '', meta: {} };
    });
    // The answer has the flag but no count.
    local.api.faults.add(answers('/social/collections/toggle', { data: { isCollected: true } }));
    await open(FILM);
    // There is no "+ 1" here: with no count in the answer, the old number stays beside the new
    // flag.
    const collected = `已收藏 ${shownCount()}`;
    press(COLLECT);
    await screen.findByText(collected);
    refresh.resolve();
    // The new title proves that the refresh has arrived. Only then does the next check mean that
    // its isCollected: false was not taken over.
    await screen.findByRole('heading', { name: '新标题' });
    expect(screen.getByText(collected)).toBeInTheDocument();
  });

  // A refusal with a message shows that message, and one without it shows the general text. After
  // a 500 the alert also says that no result was received, since the toggle may or may not have
  // been carried out.
  it.each([
    [200, { success: false, message: '作品已下线' }, '作品已下线'],
    [200, { success: false }, '收存这段影像失败'],
    [500, { message: '维护中' }, expect.stringMatching(/^维护中 没有收到「.+」的处理结果/)],
  ])('keeps the state and says why after %i %j', async (status, body, message) => {
    local.api.faults.add(answers('/social/collections/toggle', body, status));
    await open(FILM);
    const before = screen.getByText(COLLECT).textContent;
    press(COLLECT);
    await expectAlerts(message);
    expect(screen.getByText(COLLECT)).toHaveTextContent(before);
  });

  it.each([FILM, STORY])('shows %s as collected also when the answer got lost', async (id) => {
    // The toggle is carried out but its answer never arrives. The screen can only learn of it by
    // loading the work again, which is how findToggled settles it.
    local.api.faults.add({ path: '/**', method: 'POST', answer: 'lost' });
    await open(id);
    const collected = `已收藏 ${shownCount() + 1}`;
    press(COLLECT);
    await screen.findByText(collected);
    expect(alerts).toEqual([]);
  });

  it('keeps the videos of a local preview session on the device, whatever the server says of them', async () => {
    useAuthStore.setState({ token: 'local-preview-token:1' });
    // The server keeps saying that the film is not collected, which must not override the
    // favourite on the device.
    local.api.faults.add(
      answers(`/videos/${FILM}`, { data: { video: { id: FILM, title: '新标题', isCollected: false } } }),
    );
    await open(FILM);
    press(COLLECT);
    // Checked without waiting, because the local path writes before the press returns.
    expect(readLocalFavorites()).toMatchObject([{ id: `video_${FILM}`, videoId: FILM, type: 'media' }]);
    fireEvent.click(screen.getByLabelText('返回'));
    await openCard(FILM);
    // Waits for the server's version of the film to be shown before pressing again. The pattern
    // below matches only the collected state.
    await screen.findByRole('heading', { name: '新标题' });
    press(/^已收藏/);
    expect(readLocalFavorites()).toEqual([]);
    expect(local.requests).not.toContainEqual(expect.stringContaining('toggle'));
  });
});

describe('reporting', () => {
  const REPORT = '投诉 / 屏蔽';

  it("sends the reason, and after a block the author's works are gone", async () => {
    // Only watches the calls; they still go through to the local API.
    const post = vi.spyOn(apiClient, 'post');
    await open(STORY);
    press(REPORT);
    await expectAlerts('已投诉并屏蔽该内容来源/作者。');
    // The order counts: the report goes out first, then the block. The reason arrives trimmed.
    expect(post.mock.calls).toEqual([
      ['/social/reports', { targetType: 'IMAGE_STORY', targetId: STORY, targetUserId: AUTHOR, reason: '内容不实' }],
      ['/social/blocks', { targetUserId: AUTHOR, reason: '投诉后拉黑' }],
    ]);
    await waitFor(() => expect([card(FILM), card(STORY), screen.queryByRole('dialog')]).toEqual([null, null, null]));
    // A film by someone else stays, so the feed was filtered and not emptied.
    expect(card('film-xunlu')).not.toBeNull();
  });

  // The first two cases fail at the report, the last two at the block. In the latter the alert
  // must still say that the report was received.
  it.each([
    [answers('/social/reports', { success: false, message: '请勿重复投诉' }), '请勿重复投诉'],
    [answers('/social/reports', { success: false }), '投诉失败，请稍后再试。'],
    [answers('/social/blocks', { success: false, message: '已达上限' }), '投诉已收到，但屏蔽没有成功：已达上限'],
    [answers('/social/blocks', { message: '维护中' }, 500), '投诉已收到，但屏蔽没有成功：维护中'],
  ])('tells what failed and removes nothing: %j', async (fault, message) => {
    local.api.faults.add(fault);
    await open(FILM);
    press(REPORT);
    await expectAlerts(message);
    // Both the card behind and the open dialog must still be there.
    expect([card(FILM), screen.queryByRole('dialog')]).not.toContain(null);
  });

  it('sends nothing without a reason, one report for a double press, and no block without a yes', async () => {
    await open(FILM);
    // Blank once, then the usual reason again: the first press sends nothing, and the two after it
    // make a single report.
    vi.mocked(window.prompt).mockReturnValueOnce('  ');
    vi.mocked(window.confirm).mockReturnValue(false);
    await act(async () => press(REPORT));
    press(REPORT);
    press(REPORT);
    await declineBlock();
    await expectAlerts('投诉已收到，平台会尽快核实处理。');
    // The exact list also shows that no request to block was sent.
    expect(local.requests.filter((request) => request.includes('/social/'))).toEqual(['POST /api/social/reports']);
  });

  it('brings the typed reason back after a session that ran out', async () => {
    // Only the first report meets the 401; later ones are answered normally.
    local.api.faults.add({ ...answers('/social/reports', {}, 401), once: true });
    vi.mocked(window.confirm).mockReturnValue(false);
    const { unmount } = await open(FILM);
    press(REPORT);
    await waitFor(() => expect(alerts).toHaveLength(1));
    unmount();
    await local.signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
    await open(FILM);
    for (const reports of [2, 3]) {
      press(REPORT);
      await declineBlock();
      await waitFor(() => expect(alerts).toHaveLength(reports));
    }
    // The second prompt offers the reason that the expired session kept from being sent. Once that
    // report has gone through, the third prompt starts empty again.
    expect(vi.mocked(window.prompt).mock.calls.map(([, preset]) => preset)).toEqual(['', '内容不实', '']);
  });

  it('gives up after fifteen seconds', async () => {
    await open(FILM);
    // A promise that never settles, so only the time limit can end the wait.
    vi.spyOn(apiClient, 'post').mockReturnValue(new Promise(() => {}));
    // Switched on after the work is open, since opening it waits on real timers. The hook below
    // restores them even if the test fails.
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    press(REPORT);
    await act(() => vi.advanceTimersByTimeAsync(15_000));
    expect(alerts).toEqual(['请求超时，请确认后台服务仍在运行']);
  });

  it('leaves a work alone that was opened while the block was on its way', async () => {
    const block = Promise.withResolvers<void>();
    // The block stays unanswered until the test releases it, which leaves time to open another
    // work.
    local.api.faults.add({ path: '/social/blocks', delay: block.promise });
    await open(FILM);
    press(REPORT);
    fireEvent.click(screen.getByLabelText('返回'));
    await openCard('film-xunlu');
    block.resolve();
    // The vanished card shows that the removal has run, so the dialog checked next has really
    // survived it.
    await waitFor(() => expect(card(FILM)).toBeNull());
    expect(screen.getByRole('dialog')).toBeInTheDocument();
  });
});

describe('sharing', () => {
  // Replaces navigator with an object without a prototype, so only the ways passed in exist:
  // offer({}) has neither a share sheet nor a clipboard.
  const offer = (ways: object) =>
    vi.stubGlobal('navigator', Object.assign(Object.create(null), { userAgent: '' }, ways));

  it.each([
    [FILM, false, `http://localhost/profile/${AUTHOR}`],
    [STORY, false, `http://localhost/guest/story/${STORY}`],
    [STORY, true, `https://site.example/guest/story/${STORY}`],
  ])('hands %s to the share sheet (in an app shell: %s)', async (id, isNative, url) => {
    buildWith({ OFFICIAL_WEB_DOMAIN: 'site.example' });
    await open(id);
    // An AbortError is what the share sheet gives when a person closes it, and that must not raise
    // an alert.
    const share = vi.fn().mockRejectedValue(new DOMException('', 'AbortError'));
    offer({ share });
    vi.spyOn(nativeBridge, 'isNativePlatform').mockReturnValue(isNative);
    await act(async () => press('分享'));
    expect(share).toHaveBeenCalledWith(expect.objectContaining({ url }));
    expect(alerts).toEqual([]);
  });

  it('says "copied" only after copying, and otherwise shows the link', async () => {
    const url = `http://localhost/guest/story/${STORY}`;
    await open(STORY);
    // With no way to share or copy, the link appears in a prompt and nothing claims that it was
    // copied.
    offer({});
    await act(async () => press('分享'));
    expect(window.prompt).toHaveBeenCalledWith(expect.any(String), url);
    expect(alerts).toEqual([]);

    const writeText = vi.fn().mockResolvedValue(undefined);
    offer({ clipboard: { writeText } });
    press('分享');
    await expectAlerts('回音链接已收入剪贴板');
    expect(writeText).toHaveBeenCalledWith(url);
  });
});

it('counts the comments, takes one to reply to, and says that likes are not open yet', async () => {
  // Renders the props as plain text and buttons, so the test checks what the feed hands to a story
  // view, apart from any real view.
  const Reader = ({ comments = [], commentCount, activeReplyComment, onReply, onToggleLike }: StoryProps) => (
    <>
      <button type="button" onClick={onToggleLike}>
        {`${commentCount} 条评论`}
      </button>
      {comments.map((comment) => (
        <button key={comment.id} type="button" onClick={() => onReply?.(comment)}>
          {comment.content}
        </button>
      ))}
      {activeReplyComment && `回复 ${activeReplyComment.author}`}
    </>
  );
  await open(STORY, <Feed StoryComponent={Reader} />);
  fireEvent.click(await screen.findByText('3 条评论'));
  expect(alerts).toEqual(['该功能暂未开放。']);
  press('账簿的前半本也想看。');
  expect(screen.getByText('回复 木棉')).toBeInTheDocument();
});

describe('leaving for another page', () => {
  it("gives the author's page what it shows first, and the way back", async () => {
    const { location } = await open(STORY);
    press('进入人物专题');
    // returnTo keeps the query, so the way back leads to the same address and not just the same
    // path.
    expect(location()).toMatchObject({
      pathname: `/profile/${AUTHOR}`,
      state: { author: '杨晚秋', ethnicityLabel: '侗族', returnTo: '/guest/feed?mobile=1', fromStory: STORY },
    });
  });

  // Outer spaces are trimmed and the site's own origin is cut off. The last three look like paths,
  // but URL parsing can turn each into one that starts with two slashes and so names another host;
  // the address then has to stay put.
  it.each([
    [' /profile/7?tab=a ', '/profile/7?tab=a'],
    [`${window.location.origin}/profile/7`, '/profile/7'],
    ['https://elsewhere.example/profile/7', '/guest/feed?mobile=1'],
    ['//elsewhere.example/profile/7', '/guest/feed?mobile=1'],
    ['/\\elsewhere.example/profile/7', '/guest/feed?mobile=1'],
    ['/.//elsewhere.example/profile/7', '/guest/feed?mobile=1'],
  ])('follows a reference to %s only inside the client', async (href, reached) => {
    const Reader = ({ onOpenReference }: StoryProps) => (
      <button type="button" onClick={() => onOpenReference?.({ href, displayText: '出处', referenceMode: 'CONTENT' })}>
        出处
      </button>
    );
    const { path } = await open(STORY, <Feed StoryComponent={Reader} />);
    press('出处');
    expect(path()).toBe(reached);
  });
});

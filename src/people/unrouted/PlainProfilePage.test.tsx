/*
 * Drives the plain person page through its visible buttons and texts, against a local API whose
 * faults, delays and answers the tests set themselves. Each page test starts that API before it
 * renders, since the page asks for its record as it opens. Route state stands for what an earlier
 * page handed over: a preview, a way back or a chapter to start on. The tests at the end call the
 * ratio, source and intro helpers directly, without a page.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import type { SummaryProps } from '#people/profileParts.ts';
import { buildWebSite } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { profilePlaybackSources, workAspectRatio } from './galleryWork.ts';
import { PlainProfilePage } from './PlainProfilePage.tsx';
import { trimIntroSentences } from './tourTexts.ts';

const openPage = (state?: unknown) =>
  renderScreen(<PlainProfilePage />, { at: { pathname: '/profile/duan-ruoxi', state }, route: '/profile/:id' });
/**
 * Waits for the button, so it can follow a render at once. A string must match the whole
 * accessible name: '关注' doesn't find a button that says '已关注'.
 */
const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }));

// The name is checked before the failed answer can arrive, so it must come from the route state.
// The bio holds a body and a fact list; while it is closed only the body shows, which is why 拜师 is
// absent until the press.
it('stays on its preview when the record fails, and shows career facts once the bio is opened', async () => {
  startLocalApi().api.faults.add({ path: '/profiles/*', fail: { status: 500 } });
  openPage({ author: '若溪', bio: '染布。\n\n履历词条：\n- 拜师' });
  expect(screen.getByRole('heading', { name: '若溪' })).toBeVisible();
  expect(await screen.findByText('作品暂时无法加载')).toBeVisible();
  expect(screen.queryByText(/拜师/)).toBeNull();
  await press('人物介绍');
  expect(screen.getByRole('listitem')).toHaveTextContent('拜师');
});

// The first row shows that the reel's id travels back as restoreReel, while the second returns to
// its path with no state at all.
it.each([
  [{ fromStory: 's1', fromReel: 'r1' }, '/guest/feed', { restoreReel: 'r1' }],
  [{ returnTo: '/guest/map' }, '/guest/map', null],
])('on a desktop, goes back from %j to %s', async (state, target, targetState) => {
  buildWebSite();
  startLocalApi();
  const { path, location } = openPage({ author: '若溪', ...state });
  await press('返回');
  expect([path(), location().state]).toEqual([target, targetState]);
});

// The long delay keeps the record pending, so the button pressed is the one in the loading view.
it('on a desktop, leaves its loading view for the feed when no page came before it', async () => {
  buildWebSite();
  startLocalApi().api.faults.add({ path: '/profiles/*', delay: 60_000 });
  const { path } = openPage();
  await press('返回');
  expect(path()).toBe('/guest/feed');
});

// The second page is a fresh mount, so its 已关注 has to come from what was stored. Pressing it takes
// the follow back, which leaves an empty list.
it('remembers a follow on this device', async () => {
  buildWebSite();
  await startLocalApi().signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  const { unmount } = openPage();
  await press('关注');
  unmount();
  openPage();
  await press('已关注');
  expect(localStorage.getItem('BRISEL_MOCK_FOLLOWS')).toBe('[]');
});

it('leads to the account once the subscription is known to run, and until then says that it is not open yet', async () => {
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  const { answerWith, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  // Held open by hand, so that the first press falls in the time when the subscription's state is
  // still unknown.
  const status = Promise.withResolvers();
  answerWith('/creators/duan-ruoxi/subscription-status', () => status.promise);
  const Summary = ({ onSubscription }: SummaryProps) => (
    <button type="button" onClick={onSubscription}>
      订阅
    </button>
  );
  const { path } = renderScreen(<PlainProfilePage presentation={{ Summary }} />, {
    at: '/profile/duan-ruoxi',
    route: '/profile/:id',
  });
  await press('订阅');
  expect(alert).toHaveBeenCalledWith('该功能暂未开放。');
  status.resolve({ activeSubscription: { id: 'subscription-1' } });
  // The click is repeated with the check, because the page learns of the answer some time after
  // the promise resolves and an earlier click wouldn't navigate.
  await waitFor(() => {
    fireEvent.click(screen.getByText('订阅'));
    expect(path()).toBe('/guest/me');
  });
});

// The chapter comes from the route state, so no tab is pressed first. It must also be in
// returnState, or the way back would lose the open chapter.
it.each([
  ['tours', /^查看详情：住进染坊/, '/guest/tour/route-cangshan-lan?hostUserId=duan-ruoxi'],
  ['goods', /Tavrin好物/, '/guest/showcase-gallery'],
])("opens from the chapter %s the app's own page", async (activeTab, name, target) => {
  startLocalApi();
  const { path, location } = openPage({ activeTab });
  await press(name);
  expect(path()).toBe(target);
  expect(location().state.returnState.activeTab).toBe(activeTab);
});

// A well-formed ratio is trimmed and beats isVertical; 'wide' is no ratio, so the type decides, in
// either letter case.
it.each([
  [{ mediaAspectRatioCss: ' 16 / 9 ', isVertical: true }, '16 / 9'],
  [{ mediaAspectRatioCss: 'wide', type: 'VLOG' }, '3 / 4'],
  [{}, '4 / 3'],
])('shows the work %j at %s', (work, ratio) => {
  expect(workAspectRatio(work)).toBe(ratio);
});

// ' /a ' equals '/a' once trimmed and is dropped, and url is tried before vid, so '/b' comes last.
it('tries each address of a film once', () => {
  expect(profilePlaybackSources({ vid: '/b', url: ' /a ', playbackUrl: '/a' })).toEqual(['/a', '/b']);
});

/**
 * The length includes the closing mark: sentence(60) is 59 characters and a 。
 */
const sentence = (length: number) => `${'山'.repeat(length - 1)}。`;

// 60 + 20 is over the limit of 72, so the middle sentence is skipped and 60 + 5 = 65 fits. A lone
// sentence of 80 is cut to 72 characters and an ellipsis.
it.each([
  [sentence(60) + sentence(20) + sentence(5), sentence(60) + sentence(5)],
  [sentence(80), `${'山'.repeat(72)}…`],
])('shortens intro %# to what fits over the picture', (intro, shown) => {
  expect(trimIntroSentences(intro)).toBe(shown);
});

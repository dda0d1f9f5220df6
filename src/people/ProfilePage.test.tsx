/*
 * Drives the profile page against a local API and checks what a visitor sees, where a press leads
 * and which history state goes along. The tests share openPage to render and press to act, and the
 * order of steps counts: the surface is chosen first, then the API is started, then somebody is
 * signed in if needed. A fault has to be added before the request that it is meant for, and one
 * marked `once` spoils a single answer, so that the next reading gets the real one.
 */
import { cleanup, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { describe, expect, it, vi } from 'vitest';
import type { LocalApi } from '#local-api/app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { buildWebSite, buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { GUIDE_STEPS } from '#ui/guide/unrouted/guideSteps.ts';
import { CreatorPageKit } from './kit/CreatorPageKit.ts';
import { ProfilePage } from './ProfilePage.tsx';

const PAGE = '/profile/yang-wanqiu';

/**
 * The state lands in the history entry, as a link from another page would leave it. The id is
 * optional in the route, so `/profile` renders the same page with nobody named in the address.
 */
const openPage = (state?: unknown, pathname = PAGE) =>
  renderScreen(<ProfilePage officialWebMode presentation={CreatorPageKit} />, {
    at: { pathname, state },
    route: '/profile/:id?',
  });
/**
 * Waits for the button to appear, so a press also waits for the page to load. A string has to
 * match the whole accessible name, which keeps 收藏人物 apart from 已收藏人物; a pattern may match a part
 * of it.
 */
const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }));

// The story that was left comes back under another key: `fromStory: 's1'` turns into
// `restoreStory: 's1'`. The last row starts with a slash like a path of the site, but
// `//elsewhere.example` names another host, so the page ignores it and goes to its default,
// `/shop`.
it.each([
  ['phone', { returnTo: '/guest/feed', fromStory: 's1' }, '/guest/feed', { restoreStory: 's1' }],
  ['phone', undefined, '/guest/feed?mobile=1&intro=done', {}],
  ['web site', { returnTo: '/stories/s1' }, '/stories/s1', null],
  ['web site', { returnTo: '//elsewhere.example' }, '/shop', null],
])('on the %s, goes back from %j to %s', async (surface, state, target, targetState) => {
  if (surface === 'web site') buildWebSite();
  startLocalApi();
  const { path, location } = openPage(state);
  await press('返回');
  expect([path(), location().state]).toEqual([target, targetState]);
});

it.each([
  ['phone', '/guest/content/film-gulou-wange'],
  ['web site', '/stories/film-gulou-wange'],
])('on the %s, opens a work at %s with the whole way back', async (surface, target) => {
  if (surface === 'web site') buildWebSite();
  startLocalApi();
  const { path, location } = openPage({ fromTheater: 'v1' });
  await press('观看：鼓楼下的晚歌');
  expect(path()).toBe(target);
  // The state that the page was opened with is kept inside `returnState`, next to the chapter to
  // come back to. Without it, `fromTheater` would be lost after a visit to the work.
  expect(location().state).toEqual({
    returnTo: PAGE,
    returnState: {
      fromTheater: 'v1',
      activeTab: 'creations',
      scrollAnchor: 'chapterNav',
      leftEntry: expect.any(String),
    },
  });
});

// An answer with status 200 counts as a failure too when it holds the wrong person: here the id is
// `other`, while `yang-wanqiu` was asked for.
it.each([
  ['a failure', { status: 500 }],
  ["somebody else's profile", { status: 200, body: { data: { profile: { id: 'other', nickname: '别人' } } } }],
])('offers to load again after %s', async (_, fail) => {
  startLocalApi().api.faults.add({ path: '/profiles/*', once: true, fail });
  openPage();
  // Read without waiting, since the loading text has to be there from the first render and is gone
  // once the answer arrives.
  expect(screen.getByRole('status')).toHaveTextContent('正在加载人物专题…');
  expect(await screen.findByText('人物资料暂时无法加载')).toBeVisible();
  await press('重新加载');
  expect(await screen.findByRole('heading', { name: '杨晚秋' })).toBeVisible();
});

it('says when there is no such person, and leads home', async () => {
  startLocalApi();
  const { path } = openPage(undefined, '/profile/nobody');
  expect(await screen.findByText(/没有找到这位人物/)).toBeVisible();
  await press('返回首页');
  expect(path()).toBe('/guest/feed?mobile=1&intro=done');
});

it('offers the login to a visitor who asks for their own page', async () => {
  startLocalApi();
  openPage(undefined, '/profile');
  expect(await screen.findByRole('button', { name: '去登录' })).toBeVisible();
});

it('without an id shows the author that it was opened for, else the user', async () => {
  await startLocalApi().signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  const { unmount } = openPage({ authorId: 'duan-ruoxi' }, '/profile');
  expect(await screen.findByRole('heading', { name: '段若溪' })).toBeVisible();
  // The next page has the same path and differs only in its state, so the first one is taken away
  // before the headings are looked up again.
  unmount();

  openPage(undefined, '/profile');
  expect(await screen.findByRole('heading', { name: '远山' })).toBeVisible();
  expect(screen.getByText('还没有公开的作品。')).toBeVisible();
});

it('gives somebody who is known by name only neither a request nor the id of the user', async () => {
  const { requests, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  const share = vi.fn();
  vi.stubGlobal('navigator', Object.create(navigator, { share: { value: share } }));
  openPage({ author: '过路的歌师' }, '/profile');
  await press('分享');
  // The address ends in `/profile` with no id. The signed-in user's id must not slip in, or the
  // link would present the user as the singer.
  expect(share).toHaveBeenCalledWith(expect.objectContaining({ url: `${window.location.origin}/profile` }));
  expect(screen.queryByRole('button', { name: /收藏|投诉/ })).toBeNull();
  expect(requests).toEqual([]);
});

it.each([PAGE, '/profile'])("lists one's uploads at one's own %s, and says when they can't be read", async (at) => {
  const { api, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.performer.phone, DEMO_PASSWORD);
  // Only the list of works fails here, not the profile, so the page stands and the chapter alone
  // offers to load again.
  api.faults.add({ path: '/content/user/*', once: true, fail: { status: 500 } });
  openPage(undefined, at);
  expect(await screen.findByText('作品暂时无法加载')).toBeVisible();
  await press('重新加载');
  expect(await screen.findByRole('button', { name: '观看：鼓楼下的晚歌' })).toBeVisible();
  expect(screen.getByRole('button', { name: '阅读：歌师的旧账簿' })).toBeVisible();
  expect(screen.queryByRole('button', { name: '投诉或屏蔽人物' })).toBeNull();
});

describe('signed in', () => {
  // Signs in before the page opens, so that it loads with a session and the actions need no login
  // on the way. The user is the traveller and the page somebody else's, which is why it can be
  // favoured and reported. The stubbed alert shows nothing and can be asserted on.
  async function openSignedIn() {
    const platform = startLocalApi();
    await platform.signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
    vi.spyOn(window, 'alert').mockImplementation(() => {});
    return { ...platform, ...openPage() };
  }

  it('the last of several quick presses on the favourite decides, however slow the first answer', async () => {
    const { api, requests, unmount } = await openSignedIn();
    api.faults.add({ path: '/social/favorites/toggle', once: true, delay: 500 });
    // Each name is the label that the button has before that press: favour, take back, favour
    // again. Three presses therefore end as a favourite.
    for (const name of ['收藏人物', '已收藏人物', '收藏人物']) await press(name);
    // All three requests have to be out before the page is closed. The page opened afterwards has
    // no memory of the presses and shows what was stored.
    await waitFor(() => expect(requests.filter((request) => request.endsWith('/toggle'))).toHaveLength(3));
    unmount();
    openPage();
    expect(await screen.findByRole('button', { name: '已收藏人物' })).toBePressed();
  });

  // `sent` counts the POST requests: the report is the first and the block the second. A blank
  // reason stops before both, and declining the block leaves one. A failed block still makes two,
  // but the visitor stays on the page instead of being led to the feed.
  it.each([
    { answers: 'a blank reason', reason: ' ', sent: 0, ends: PAGE },
    { answers: 'no block', blocks: false, sent: 1, ends: PAGE, told: '投诉已收到，平台会尽快核实处理。' },
    { answers: 'a block', sent: 2, ends: '/guest/feed', told: '已投诉并屏蔽该内容来源/作者。' },
    { answers: 'a block that fails', fails: true, sent: 2, ends: PAGE, told: expect.stringContaining('屏蔽没有成功') },
  ])('a report with $answers ends on $ends', async ({ reason = '冒用', blocks = true, fails, sent, ends, told }) => {
    const { api, requests, path } = await openSignedIn();
    // The status is 200 and only the body says that the block failed, so success has to be read
    // from the body. Without `once`, the fault holds for the rest of the test.
    if (fails) api.faults.add({ path: '/social/blocks', fail: { status: 200, body: { success: false } } });
    vi.spyOn(window, 'prompt').mockReturnValue(reason);
    vi.spyOn(window, 'confirm').mockReturnValue(blocks);
    await press('投诉或屏蔽人物');
    // The row with the blank reason expects no requests and no message, so without this wait its
    // checks could pass before the question was even put.
    await waitFor(() => expect(window.prompt).toHaveBeenCalled());
    if (!blocks) await press('取消');
    if (told) await waitFor(() => expect(window.alert).toHaveBeenCalledWith(told));
    expect(requests.filter((request) => request.startsWith('POST'))).toHaveLength(sent);
    await waitFor(() => expect(path()).toBe(ends));
  });
});

describe('the chapters', () => {
  const HOST = '/profile/duan-ruoxi';
  // Replaces the next profile answer with a minimal one, to which a test adds just the data that
  // it is about. The id has to be that of PAGE, since an answer about somebody else is refused.
  const answerWith = (api: LocalApi, data: object) =>
    api.faults.add({
      path: '/profiles/*',
      once: true,
      fail: {
        status: 200,
        body: { data: { profile: { id: 'yang-wanqiu', roles: ['ARTIST_BASIC'], territoryCode: '522600' }, ...data } },
      },
    });

  it('follow the arrow keys, and the history entry remembers the choice', async () => {
    startLocalApi();
    const { location } = openPage({ returnTo: '/guest/feed' });
    (await screen.findByRole('tab', { name: '专题' })).focus();
    // Focus and selection move together, from 专题 to 物产. The new chapter is added to the history
    // entry, and `returnTo` stays in it, so the way back survives a change of tab.
    await userEvent.keyboard('{ArrowLeft}');
    expect(screen.getByRole('tab', { name: /物产/, selected: true })).toHaveFocus();
    expect(location().state).toEqual({ returnTo: '/guest/feed', activeTab: 'goods', scrollAnchor: 'chapterNav' });
  });

  it('carry the marks that the first-visit guide points at', async () => {
    startLocalApi();
    openPage();
    // The first tab is left out of the comparison. The others have to match the guide's steps for
    // this surface in order as well as in name.
    const marks = (await screen.findAllByRole('tab')).slice(1).map((tab) => tab.dataset.onboardingTarget);
    expect(marks).toEqual(GUIDE_STEPS.filter(({ surface }) => surface === 'profile').map(({ target }) => target));
  });

  it("open a stay on its next free night, in its host's storefront", async () => {
    startLocalApi();
    const { path, location } = openPage({ activeTab: 'tours', returnState: { travelView: 'habitats' } }, HOST);
    await press(/^查看民宿：六缸小院/);
    // The night depends on the day that the test runs, so only the form of the date is checked,
    // while the stay and its host are fixed.
    expect(path()).toMatch(/^\/habitats\/stay-duan-ruoxi\?hostUserId=duan-ruoxi&selectedDate=\d{4}-\d\d-\d\d$/);
    expect(location().state).toMatchObject({
      returnTo: HOST,
      returnState: { activeTab: 'tours', travelView: 'habitats', scrollAnchor: 'travelViewNav' },
      storefrontHostUserId: 'duan-ruoxi',
    });
  });

  it('ask once for routes that did not come with the page, and one failed list leaves the other', async () => {
    const { api, requests } = startLocalApi();
    // No travel data comes with this answer, which makes the chapter read its lists itself.
    answerWith(api, {});
    api.faults.add({ path: '/travel-routes', once: true, fail: { status: 500 } });
    openPage({ activeTab: 'tours' });
    expect(await screen.findByText('线路暂时无法加载')).toBeVisible();
    expect(await screen.findByRole('tab', { name: '民宿 0' })).toBeVisible();
    // The dash stands for a count that is not known, unlike the 0 of the stays, whose list was
    // read and is empty.
    expect(screen.getByRole('tab', { name: '线路 —' })).toBeVisible();
    await press('重新加载');
    expect(await screen.findByRole('tab', { name: /^线路 \d/ })).toBeVisible();
    // One request that failed and one from the press on retry. A third would mean that the chapter
    // had asked again by itself.
    expect(requests.filter((request) => request.includes('/travel-routes'))).toHaveLength(2);
  });

  it('leave out the hidden stay', async () => {
    buildWith({ HIDDEN_STAY_ID: 'stay-duan-ruoxi' });
    startLocalApi();
    openPage({ activeTab: 'tours', travelView: 'habitats' }, HOST);
    expect(await screen.findByRole('tab', { name: '民宿 1' })).toBeVisible();
  });

  // The slash in `a/b` is encoded as `%2F`, or it would split the id into two path segments. The
  // second row shows that the route kind, not the id, leads to the catalogue.
  it.each([
    [{ productId: 'a/b' }, '/products/a%2Fb?hostUserId=yang-wanqiu'],
    [{ productId: 'p1', detailRouteKind: 'PHASE1_CATALOG' }, '/catalog/p1?hostUserId=yang-wanqiu'],
  ])('open the goods %j at %s, where a login leaves the host', async (item, target) => {
    answerWith(startLocalApi().api, { showcase: [{ ...item, product: { title: '糯米', categoryCode: 'FOOD_WIND' } }] });
    const { path, location } = openPage({ activeTab: 'showcase' });
    await press('查看详情');
    expect(path()).toBe(target);
    expect(location().state.returnState).toMatchObject({ activeTab: 'goods', goodsView: 'goods' });
  });

  it('lead to the published products of the region too', async () => {
    startLocalApi();
    const { path } = openPage({ activeTab: 'tours' }, HOST);
    await press('查看线路：苍山下，染一匹蓝');
    expect(path()).toBe('/catalog/cangshan-indigo-journey?hostUserId=duan-ruoxi');
    // Removes the first page from the document, so that the press below can find buttons of the
    // second one only.
    cleanup();
    const stays = openPage({ activeTab: 'tours', travelView: 'habitats' }, HOST);
    await press('查看民宿：喜洲稻田边的小院');
    expect(stays.path()).toBe('/guest/catalog/xizhou-courtyard?hostUserId=duan-ruoxi');
  });

  it("hold a supplier's goods, where a product leads back to", async () => {
    startLocalApi();
    openPage({ activeTab: 'goods' }, '/profile/user-supplier');
    expect(await screen.findByRole('heading', { name: '苍山西坡鲜菌' })).toBeVisible();
  });

  it("list only the shows of the person's own territory", async () => {
    // The first show matches although its code carries a prefix: `CN-522600` and the person's
    // `522600` are the same territory.
    const performancePage = [
      { id: 'near', title: '本地', originTerritoryCode: 'CN-522600' },
      { id: 'far', title: '远方', originTerritoryCode: '150700' },
    ];
    answerWith(startLocalApi().api, { performancePage });
    const { path } = openPage({ activeTab: 'shows' });
    const show = await screen.findByRole('button', { name: /^查看演出/ });
    // Checked only after the near show has appeared; on a page that was still loading, the far one
    // would be absent anyway.
    expect(screen.queryByText('远方')).toBeNull();
    await userEvent.click(show);
    expect(path()).toBe('/performances/near?via=yang-wanqiu');
  });

  it('read a reduced answer again, past the cache, when the shows are opened', async () => {
    const { api } = startLocalApi();
    answerWith(api, { isLite: true });
    openPage();
    const tab = await screen.findByRole('tab', { name: '演出' });
    // Added once the first answer is on screen, so it hits the second reading. The failure seen
    // below proves that opening the shows sends a new request instead of using the stored answer.
    api.faults.add({ path: '/profiles/*', once: true, fail: { status: 500 } });
    await userEvent.click(tab);
    expect(await screen.findByText('演出暂时无法加载')).toBeVisible();
    await press('重新加载');
    expect(await screen.findAllByRole('button', { name: /^查看演出/ })).not.toEqual([]);
  });
});

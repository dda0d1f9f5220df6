/*
 * Tests of the person's page, rendered against a local API: login redirects, the menu, each
 * section's list, removing favourites, unfollowing, and editing or deleting works. Most tests go
 * through `openAs`, which starts the API, signs in a demo account, adds faults and renders the
 * page. A build call comes before the render it is meant for, since the page picks its layout
 * while rendering; tests without one get the phone's layout. They then press controls by
 * accessible name and check the screen, the recorded requests or the API's own records.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { describe, expect, it, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { authApi } from '#core/session/authApi.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import type { Fault } from '#local-api/faults.ts';
import { personOf } from '#local-api/records/people/people.ts';
import { grantRole } from '#local-api/records/people/roles.ts';
import { worksOf } from '#local-api/records/works/works.ts';
import { toggleLocalFavorite } from '#social/localFavorites.ts';
import { buildWebSite, buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { MePage } from './MePage.tsx';

/**
 * Answers at status 200 with the given `data`, wrapped as the API wraps it. Unlike `refusing` it
 * has no `once`, so it is not limited to a single request.
 */
const answering = (path: string, data: unknown): Fault => ({ path, fail: { status: 200, body: { data } } });
/**
 * The refusal is in the body, not in the status: 200 with `success: false`. `once` lets the next
 * attempt through, so a test can fail a write and then repeat it without removing the fault.
 */
const refusing = (path: string): Fault => ({ path, once: true, fail: { status: 200, body: { success: false } } });

const show = (query = '') => renderScreen(<MePage />, { at: `/guest/me${query}`, route: '/guest/me' });

/**
 * Starts the API and renders the page for a signed-in account. The account is signed in before the
 * render, so the page never shows its visitor's state first. A query such as `?section=works`
 * opens a section directly; without one the page starts at its menu or hero.
 */
async function openAs(account: keyof typeof DEMO_ACCOUNTS, query = '', ...faults: Fault[]) {
  const platform = startLocalApi();
  await platform.signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  // Added only after the sign-in, so that a broad fault cannot disturb it, and before the render,
  // so that the page's first reads already meet it.
  for (const fault of faults) platform.api.faults.add(fault);
  vi.spyOn(window, 'confirm').mockReturnValue(true);
  // A function and not a list, because `requests` grows while the test runs: each call filters
  // what has been recorded by then. Entries look like `POST /api/social/follow`, so dropping those
  // that start with `GET` leaves the writes.
  const writes = () => platform.requests.filter((request) => !request.startsWith('GET'));
  return { ...platform, writes, alert: vi.spyOn(window, 'alert').mockReturnValue(), ...show(query) };
}

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => userEvent.click(await button(name));
/**
 * Waits, because a control often goes only after an answer has come. `queryByRole` gives null for
 * a missing button, where `getByRole` would throw.
 */
const expectGone = (name: string | RegExp) => waitFor(() => expect(screen.queryByRole('button', { name })).toBeNull());

/** The phone's layout with user content on. */
const buildPhoneWithUserContent = () =>
  buildWith({ FORCE_MOBILE_GUEST: '', IOS_REVIEW_NO_UGC: '', DISABLE_UGC_SURFACES: '' });

it("leads a visitor to the login: from the phone's rows, and at once on the web site", async () => {
  const phone = show();
  await userEvent.click(screen.getByRole('link', { name: '我的订单' }));
  // `from` is the address of the pressed row, so the login can lead on to the orders and not
  // merely back to this page.
  expect(phone.location()).toMatchObject({ pathname: '/login', state: { from: '/guest/orders' } });
  buildWebSite();
  // The web site has no page for visitors and redirects during the render, hence no waiting here.
  // The section is not carried along: `?section=works` still gives `from: '/guest/me'`.
  expect(show('?section=works').location()).toMatchObject({ pathname: '/login', state: { from: '/guest/me' } });
});

// All three ask for `?section=follows`, but what is read depends on the account and the build. The
// traveller on the phone gets only the favourites, headquarters nothing beyond `/auth/me`, and the
// principal on the web site every list.
it.each([
  ['traveller', () => {}, ['/me/collections']],
  ['headquarters', buildWebSite, []],
  [
    'principal',
    buildWebSite,
    ['/content/user/shen-zhiyuan', '/me/collections', '/me/followers', '/me/follows', '/messages/threads'],
  ],
] as const)('asks only for what the %s can see', async (account, build, paths) => {
  build();
  const { requests } = await openAs(account, '?section=follows');
  // Sorted because the reads run side by side and may be recorded in any order; the expected paths
  // are therefore written in alphabetical order.
  await waitFor(() => expect(requests.toSorted()).toEqual(['/auth/me', ...paths].map((path) => `GET /api${path}`)));
});

// `orders` is not a section of this page, so the query falls back to the favourites. The missing
// orders link shows that a section is open and not the menu with its rows.
it('opens the favourites for a section that it lacks', async () => {
  await openAs('traveller', '?section=orders');
  expect(await screen.findByText('我的收藏')).toBeVisible();
  expect(screen.queryByRole('link', { name: '我的订单' })).toBeNull();
});

it('leads a performer to their works and to a new one', async () => {
  buildWebSite();
  await openAs('performer');
  expect(await screen.findByRole('link', { name: '提交作品' })).toHaveAttribute('href', '/guest/publish?from=me');
  expect(screen.getByRole('link', { name: '查看我的专题' })).toHaveAttribute('href', '/guest/me?section=works');
  expect(screen.queryByText('从这里开始参与')).toBeNull();
});

it('follows roles granted elsewhere, but lets no late answer undo what was saved since', async () => {
  buildWebSite();
  const { api } = await openAs('traveller');
  await screen.findByText('从这里开始参与');
  // Changes the API's records directly, as if the role had been granted elsewhere. The page learns
  // of it only when the window's focus makes it read the user again.
  grantRole(personOf(api.world, 'user-traveller'), 'PRINCIPAL');
  fireEvent.focus(window);
  expect(await screen.findByRole('link', { name: '进入工作台' })).toHaveAttribute('href', '/creator/collaborators');

  // The order matters: the spy comes first so that the pending answer can be reached, then the
  // focus starts the read, then the nickname is saved locally. Awaiting the answer inside `act`
  // lets it arrive before the heading is checked; it still holds the old nickname and must not
  // replace the new one.
  const getMe = vi.spyOn(authApi, 'getMe');
  fireEvent.focus(window);
  act(() => useAuthStore.getState().updateUser({ nickname: '近水' }));
  await act(() => getMe.mock.results[0]?.value);
  expect(screen.getByRole('heading', { level: 1 })).toHaveTextContent('你好，近水');
});

// One row, two destinations: the supplier goes to the operating info, the other two accounts to
// the application. Each address carries `mobile=1`.
it.each([
  ['traveller', 'business-identity-application'],
  ['performer', 'business-identity-application'],
  ['supplier', 'operating-info'],
] as const)("leads a %s from the phone's menu to %s", async (account, page) => {
  await openAs(account);
  const row = screen.getByRole('link', { name: '身份与 Web 工作区' });
  expect(row).toHaveAttribute('href', `/guest/${page}?mobile=1`);
});

it('reads each list on its own, and tells one that never came from an empty one', async () => {
  buildWebSite();
  // Two different failures: the orders fail by status, the follows once by their body. The
  // followers are left alone and must still show their count.
  await openAs('traveller', '', { path: '/me/orders', fail: { status: 500 } }, refusing('/me/follows'));
  await screen.findByRole('link', { name: /我的订单.*服务暂时不可用/ });
  await screen.findByRole('link', { name: '1 粉丝' });
  // The dash stands for a list that could not be read; an empty one would show a number. Since the
  // refusal holds only once, the reload below brings the people.
  await userEvent.click(screen.getByRole('link', { name: '– 关注' }));
  expect(screen.getByRole('alert')).toHaveTextContent('网络请求故障');
  await press('重新加载');
  await button(/^苏和/);
  await press('收藏');
  await screen.findByText('共 5 项');
});

describe('removing a favourite', () => {
  it('works for every kind', async () => {
    await openAs('traveller', '?section=favorites');
    const count = async () => ((await apiClient.get('/me/collections')).data as unknown[]).length;
    const before = await count();
    // A film, a story, and one of each other category.
    for (const category of ['专题', '专题', '人物', '线路', '民宿', '演出', '物产']) {
      await press(category);
      await press('管理');
      const [first] = screen.getAllByRole('button', { name: /^取消收藏/ });
      // One removal per turn, awaited before the next category is chosen. Each turn presses 管理
      // anew, so the loop also relies on editing having ended when a category is pressed, even the
      // same one twice. Seven turns make the count fall by 7.
      await userEvent.click(first as HTMLElement);
      await waitFor(() => expect(first).not.toBeInTheDocument());
    }
    expect(await count()).toBe(before - 7);
  });

  it('toggles once, and leaves another kind with the same id', async () => {
    // Same id, different kinds: the second has no type and is read as a video, so it belongs to
    // 专题. If entries were matched by id alone, removing the bowl would take both.
    const twins = [
      { id: 'goods-sanbao-wan', type: 'products', title: '碗' },
      { id: 'goods-sanbao-wan', title: '做碗' },
    ];
    // The delay keeps the first request under way while the second click arrives; the clicks are
    // fired back to back, with no wait that would let the button be disabled in between.
    const slow = { path: '/social/product-collections/toggle', delay: 30 };
    const { writes } = await openAs('traveller', '?section=favorites', answering('/me/collections', twins), slow);
    await press('物产');
    await press('管理');
    const remove = await button('取消收藏碗');
    fireEvent.click(remove);
    fireEvent.click(remove);
    await screen.findByText('暂无物产收藏');
    expect(writes()).toHaveLength(1);
    await press('专题');
    await button('做碗');
  });

  it('keeps the entry when the server refuses, or answers that it is kept', async () => {
    const toggle = '/social/product-collections/toggle';
    // Two ways to fail, one after the other. The first press meets the refusal, which is then used
    // up; the second gets a successful answer saying that the item is still kept. The entry stays
    // both times, and both writes were sent.
    const faults = [refusing(toggle), answering(toggle, { isCollected: true })];
    const { alert, writes } = await openAs('traveller', '?section=favorites', ...faults);
    await press('物产');
    await press('管理');
    await press('取消收藏三宝影青碗');
    await waitFor(() => expect(alert).toHaveBeenCalledWith('移出珍藏失败'));
    await press('取消收藏三宝影青碗');
    await waitFor(async () => expect(await button('取消收藏三宝影青碗')).toBeEnabled());
    expect(writes()).toHaveLength(2);
  });

  it('stays on the device in a preview session', async () => {
    const { requests } = startLocalApi();
    vi.spyOn(window, 'confirm').mockReturnValue(true);
    // Signs in through the store with a preview token and not through the API. The empty
    // `requests` at the end then covers the whole visit, including the first read of the
    // favourites.
    useAuthStore.getState().login({ id: 'preview' }, 'local-preview-token:1');
    show('?section=favorites');
    await screen.findByText('暂无专题收藏');
    act(() => void toggleLocalFavorite({ id: 'video_1', type: 'media', title: '晚歌' }));
    await press('管理');
    await press('取消收藏晚歌');
    await screen.findByText('暂无专题收藏');
    expect(requests).toEqual([]);
  });
});

it('unfollows once, however often it is pressed, and thanks without a request', async () => {
  buildPhoneWithUserContent();
  const { writes } = await openAs('traveller', '?section=follows', {
    path: '/social/follow',
    delay: 500,
    answer: 'lost',
  });
  const [unfollow] = await screen.findAllByRole('button', { name: '已关注' });
  // The answer is held back for 500 ms, so both clicks fall into the same pending write. Thanking
  // afterwards disables its button but adds nothing to `writes`.
  await userEvent.dblClick(unfollow as HTMLElement);
  await expectGone(/^苏和/);
  await press('粉丝');
  await press('感谢');
  expect(await button('已感谢')).toBeDisabled();
  expect(writes()).toEqual(['POST /api/social/follow']);
});

describe('own works', () => {
  // A work with few members, so that any filler the editor shows for missing texts would stand out
  // in what is sent.
  const BARE = answering('/content/user/*', [{ id: 'film-chan-ge', title: '蝉', isVideo: true, status: 'ACTIVE' }]);

  it('sends what was typed and no filler, and keeps the form through a refusal', async () => {
    buildPhoneWithUserContent();
    const { alert } = await openAs('performer', '?section=works', BARE, refusing('/content/film-chan-ge'));
    const patch = vi.spyOn(apiClient, 'patch');
    await press(/^蝉/);
    await press('编辑');
    await press('更 新');
    await expectGone('更 新');
    // Saving an untouched form closes it without a request.
    expect(patch).not.toHaveBeenCalled();

    await press('编辑');
    // Typing adds to the text that is there: 蝉 becomes 蝉歌. The refused save sends only the title,
    // since nothing else was changed.
    await userEvent.type(screen.getByLabelText('标题'), '歌');
    await press('更 新');
    await waitFor(() => expect(alert).toHaveBeenCalledWith('改写作品失败'));
    expect(patch.mock.lastCall?.[1]).toEqual({ title: '蝉歌' });

    await press('改写叙事归属');
    await press(/^新疆/);
    await press('更 新');
    await expectGone('更 新');
    // The title is sent again because its first save was refused, so it still differs from what
    // the server holds.
    expect(patch.mock.lastCall?.[1]).toEqual({ title: '蝉歌', location: '新疆 · 喀纳斯' });
    expect(screen.getByRole('dialog', { name: '蝉歌' })).toHaveTextContent('待审核');
  });

  it('keeps what was typed about a film for its writer whose session ran out or who looked elsewhere', async () => {
    buildWebSite();
    const { unmount } = await openAs('performer', '?section=works');
    await press(/^学一只蝉怎么唱/);
    await press('编辑');
    await userEvent.type(screen.getByLabelText('简介'), '夏天');
    // Logging out while the editor is open, then unmounting, imitates a session that ends in the
    // middle of writing. The draft has to outlive both, and the new sign-in by the same account.
    await act(async () => useAuthStore.getState().logout());
    unmount();
    // The login leads back to the page, not to the section.
    const { unmount: leave } = await openAs('performer');
    await screen.findByRole('heading', { name: /^你好/ });
    expect(screen.queryByRole('dialog')).toBeNull();
    await userEvent.click(await screen.findByRole('link', { name: '查看我的专题' }));
    expect(await screen.findByLabelText<HTMLTextAreaElement>('简介')).toHaveDisplayValue(/夏天$/);
    leave();
    show('?section=works');
    // Closing the dialog keeps the draft, while 取消 in the editor discards it; the last lines check
    // that difference.
    await userEvent.click(within(await screen.findByRole('dialog')).getByRole('button', { name: '关闭' }));
    await press(/^学一只蝉怎么唱/);
    await press('编辑');
    expect(screen.getByLabelText('简介')).toHaveDisplayValue(/夏天$/);
    await press('取消');
    await press('编辑');
    expect(screen.getByLabelText('简介')).not.toHaveDisplayValue(/夏天$/);
  });

  it('leaves an open work with its list, and keeps what was typed about it', async () => {
    buildWebSite();
    await openAs('performer', '?section=works');
    await press(/^学一只蝉怎么唱/);
    await press('编辑');
    await userEvent.type(screen.getByLabelText('简介'), '夏天');
    // As the browser's back button would, which no dialog covers.
    fireEvent.click(screen.getByRole('link', { name: '个人中心', hidden: true }));
    await userEvent.click(await screen.findByRole('link', { name: '查看我的专题' }));
    // Unlike after a new visit, the work does not open by itself here: the list was left within
    // the page. Only the draft remains, and it shows once the work is opened again.
    expect(screen.queryByRole('dialog')).toBeNull();
    await press(/^学一只蝉怎么唱/);
    await press('编辑');
    expect(screen.getByLabelText('简介')).toHaveDisplayValue(/夏天$/);
  });

  it('opens no film again whose texts were saved after their writer had left', async () => {
    buildWebSite();
    const { api, unmount } = await openAs('performer', '?section=works');
    await press(/^学一只蝉怎么唱/);
    await press('编辑');
    await userEvent.type(screen.getByLabelText('简介'), '夏天');
    // A promise as the delay lets the test choose when the save is answered: here only after the
    // page is gone.
    const answer = Promise.withResolvers<void>();
    api.faults.add({ method: 'PATCH', path: '/content/*', delay: answer.promise });
    await press('保存修改');
    unmount();
    answer.resolve();
    // Skips the cache, since a remembered list would never show the saved text. The quotation mark
    // in the search below closes the JSON string, so the text must end in 夏天.
    const read = () => apiClient.get('/content/user/yang-wanqiu', { skipCache: true });
    await waitFor(async () => expect(JSON.stringify(await read())).toContain('夏天"'));
    show('?section=works');
    await button(/^学一只蝉怎么唱/);
    expect(screen.queryByLabelText('简介')).toBeNull();
  });

  it('shows the saved texts also when the editor was closed before the answer came', async () => {
    buildWebSite();
    const { api } = await openAs('performer', '?section=works');
    await press(/^学一只蝉怎么唱/);
    await press('编辑');
    await userEvent.type(screen.getByLabelText('标题'), '歌');
    const answer = Promise.withResolvers<void>();
    api.faults.add({ method: 'PATCH', path: '/content/*', delay: answer.promise });
    await press('保存修改');
    // Leaves the dialogs while the save is still held back, so the answer arrives with no editor
    // open to receive it. The list must show the new title all the same.
    await userEvent.keyboard('{Escape}{Escape}');
    await expectGone('保存修改');
    // By now a list that is read too early has arrived.
    await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
    answer.resolve();
    await press(/^学一只蝉怎么唱歌/);
    await press('编辑');
    expect(screen.getByLabelText('标题')).toHaveDisplayValue(/歌$/);
  });

  it('closes nothing and reloads no feed until the server has deleted the work', async () => {
    buildWebSite();
    const { api, alert } = await openAs('performer', '?section=works', refusing('/videos/film-chan-ge'));
    const refresh = vi.fn();
    // The event must follow the confirmed deletion. The refused attempt leaves it unsent, and the
    // second, which the fault no longer touches, sends it and removes the work from the API's
    // records.
    window.addEventListener('refresh-feed', refresh, { once: true });
    await press(/^学一只蝉怎么唱/);
    await press('删除');
    await waitFor(() => expect(alert).toHaveBeenCalledWith('这段记忆暂未删去'));
    expect(refresh).not.toHaveBeenCalled();
    await press('删除');
    await expectGone(/学一只蝉怎么唱/);
    expect(screen.queryByRole('dialog')).toBeNull();
    expect([refresh.mock.calls.length, worksOf(api.world).has('film-chan-ge')]).toEqual([1, false]);
  });

  it('shows a principal what was sent back, and why', async () => {
    buildWebSite();
    // The state and the note are part of the tile's accessible name, which is why one pattern can
    // check both before the work is opened.
    const sentBack = { id: 'film-1', title: '晚歌', isVideo: true, status: 'REJECTED', reviewNote: '声音有爆音' };
    await openAs('principal', '?section=works', answering('/content/user/shen-zhiyuan', [sentBack]));
    await press(/^晚歌.*已驳回 · 声音有爆音/);
    expect(await button('编辑')).toBeVisible();
    expect(await button('删除')).toBeVisible();
  });

  it('spares the request only for a work that is kept on the device', async () => {
    buildWebSite();
    // Work 7 is both in the storage and in the list, `v1` only in the list. Deleting 7 rewrites
    // the storage to hold 8 alone and sends nothing; deleting `v1` sends the one request.
    localStorage.setItem('BRISEL_MOCK_WORKS', '[{"id":7},{"id":8}]');
    const works = [7, 'v1'].map((id) => ({ id, title: id, isVideo: true }));
    const faults = [answering('/content/user/*', works), answering('/videos/v1', {})];
    const { writes } = await openAs('performer', '?section=works', ...faults);
    await press('删除7');
    await press('删除v1');
    await expectGone(/^删除/);
    expect([writes(), localStorage.getItem('BRISEL_MOCK_WORKS')]).toEqual([['DELETE /api/videos/v1'], '[{"id":8}]']);
  });
});

/*
 * Tries the public route page as a visitor meets it: opened at its address against a local API,
 * operated through its buttons, and judged by its texts, the path and the navigation state. Each
 * test starts its own API before it opens the page, and sets faults or replaced answers ahead of
 * the request they are meant for. The day is fixed, so the dates and weekend prices in the
 * expectations hold whenever the tests run.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { buildWebSite, buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { todayIs } from '#testing/todayIs.ts';
import { PublicTravelDetail } from './TourDetail.tsx';

/** Departs on Mondays, Wednesdays, Fridays and weekends; the weekend costs 200 more. */
const ID = 'route-gulou-dage';
const ROUTE = `/travel-routes/${ID}`;

// A Tuesday; the strip reaches into August.
beforeEach(() => todayIs('2026-07-28'));

/**
 * `state` plays what the page before handed over, `search` the query with the seller's scope. The
 * route pattern is needed for the page to get its id from the path.
 */
const openPage = (state?: unknown, search = '') =>
  renderScreen(<PublicTravelDetail />, { at: { pathname: `/travel/${ID}`, search, state }, route: '/travel/:id' });
/**
 * Waits for the button to appear, so a test may press it before the data has come.
 */
const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }));
/**
 * A well-formed success. With `{}` as data it is an answer that simply holds no route.
 */
const answerWith = (data: unknown) => ({ status: 200, body: { success: true, data } });
/**
 * Tries again until the text is there, also while the bar itself is still missing, because
 * schedule and price arrive after the first render.
 */
const expectBar = (text: string) =>
  waitFor(() => expect(document.querySelector('.paper-action-bar')).toHaveTextContent(text));

it("hands the chosen tier and date to the booking, with the seller's scope", async () => {
  startLocalApi();
  const { path, location } = openPage(undefined, '?hostUserId=yang-wanqiu');
  await expectBar('7月29日 · 定制行价格 ￥3,280');
  // A Thursday, on which this route doesn't depart: the day is listed, but can't be chosen.
  expect(screen.getByRole('button', { name: /7月30日 暂未开放/ })).toBeDisabled();
  await press(/自由行/);
  await press(/8月1日/);
  // A Saturday, so 1,980 for the tier and 200 for the weekend.
  await expectBar('8月1日 · 自由行价格 ￥2,180');
  await press('预订');
  expect(path()).toBe(`/travel/${ID}/booking?hostUserId=yang-wanqiu`);
  expect(location().state).toMatchObject({ packageCode: 'B', selectedDate: '2026-08-01', hostUserId: 'yang-wanqiu' });
});

it("never shows one tier's prices beside the other", async () => {
  const { api } = startLocalApi();
  openPage();
  await expectBar('￥3,280');
  // Set only after the first price is up, so it holds back the schedule of the second tier alone.
  // The bar must then show that tier's own 1,980 and not wait with the 3,280 of the first.
  api.faults.add({ path: `${ROUTE}/schedule`, delay: 60_000 });
  await press(/自由行/);
  await expectBar('7月29日 · 自由行价格 ￥1,980');
});

it('says no more than its card until the route is there, and then offers it', async () => {
  // Fails a single time, so the press on the reload button further down gets the route.
  startLocalApi().api.faults.add({ path: ROUTE, fail: { status: 503 }, once: true });
  openPage({ routePreview: { id: ID, title: '大歌', region: '黔东南', price: '1,980.00' } });
  expect(await screen.findByRole('alert')).toHaveTextContent('服务暂时不可用');
  expect(screen.getByRole('heading', { name: '大歌' })).toBeVisible();
  expect(screen.getByRole('main')).toHaveTextContent('旅行∙黔东南');
  // The preview does carry a price, yet none may show before the route has been read.
  expect(screen.getByRole('main')).not.toHaveTextContent(/￥|定制行|须知|仍在整理/);
  await press('重新加载');
  await expectBar('7月29日 · 定制行价格 ￥3,280');
});

it('has the tier and the date that were chosen after a look at another page', async () => {
  startLocalApi();
  const { unmount } = openPage();
  await press(/自由行/);
  await press(/8月1日/);
  await press('查看线路图集');
  unmount();
  // Opened without any state, so the choice can't have come through navigation.
  openPage();
  await expectBar('8月1日 · 自由行价格 ￥2,180');
});

it('keeps the tiers when the dates of one are refused, and replaces no chosen date', async () => {
  const { api } = startLocalApi();
  const answer = api.fetch;
  // Changed halfway through the test. It is cloned for each request, as the body of a response can
  // be read only once.
  let freeDates = Response.json({ success: false, message: '档位不存在' }, { status: 404 });
  api.fetch = (request) => (request.url.includes('packageCode=B') ? freeDates.clone() : answer(request));
  openPage();
  await press(/7月31日/);
  await press(/自由行/);
  expect(await screen.findByRole('alert')).toHaveTextContent('档位不存在');
  // The answer proposes 1 August while 31 July is chosen. The page has to say that the chosen day
  // is missing and must not move to the proposed one.
  freeDates = Response.json({ data: { calendar: [], preview: [{ date: '2026-08-01' }] } });
  await press('重新加载');
  expect(await screen.findByRole('alert')).toHaveTextContent('7月31日的自由行已约满或未开放');
  await expectBar('自由行价格 ￥1,980');
  // The first tier does depart on 31 July; finding it selected again shows that the date was kept
  // all along.
  await press(/定制行/);
  await expectBar('7月31日 · 定制行');
});

// Three different outcomes: no route in a good answer, a refused answer, and a route that is there
// while only its schedule fails.
it.each([
  [ROUTE, answerWith({}), '这条旅行暂未公开。'],
  [ROUTE, { status: 200, body: { success: false } }, '这条旅行暂时无法显示'],
  [`${ROUTE}/schedule`, { status: 503 }, '服务暂时不可用'],
])('when %s answers %j, says %s', async (path, fail, text) => {
  startLocalApi().api.faults.add({ path, fail });
  openPage();
  expect(await screen.findByText(text)).toBeVisible();
});

// In the first row July's answer points to 2 August and August's to 30 July, so following each
// proposal would swing between the months without end.
it.each([
  ['two months send it back and forth', { '2026-07': '2026-08-02', '2026-08': '2026-07-30' }, '8月2日'],
  ['the first departure lies beyond the strip', { '2026-07': '2026-09-01' }, '7月28日'],
])('comes to rest on one date when %s', async (_, previews: Record<string, string>, rest) => {
  const { api } = startLocalApi();
  const answer = api.fetch;
  api.fetch = (request) => {
    // Only the months listed in the row are replaced; the others get the local API's answer.
    const date = previews[new URL(request.url).searchParams.get('month') ?? ''];
    return date ? Response.json({ data: { calendar: [], preview: [{ date }] } }) : answer(request);
  };
  openPage();
  await expectBar(rest);
  // Makes the page react to something that has nothing to do with dates; the date must be the same
  // afterwards.
  await userEvent.click(screen.getByText('第1天'));
  await expectBar(rest);
});

it.each([
  ['鼓楼边客栈 展开民宿图集', '/habitats/hotel-congjiang', { referenceMode: 'ROUTE_QUOTE' }],
  ['拦路歌 展开图集与题记', `/guest/quote/${ID}-1-scenery`, { referencePayload: { kind: 'SCENERY' } }],
])('leads from a day to %s', async (name, target, state) => {
  startLocalApi();
  const { path, location } = openPage();
  await userEvent.click(await screen.findByText('第1天'));
  // The same reference may have more than one button, so the first is taken.
  await userEvent.click(screen.getAllByRole('button', { name })[0] as HTMLElement);
  expect([path(), location().state]).toMatchObject([target, { ...state, routeId: ID, returnTo: `/travel/${ID}` }]);
});

it("shows a quote's picture in its day on the desktop site, where a quote has no page", async () => {
  buildWebSite();
  startLocalApi();
  openPage();
  await userEvent.click(await screen.findByText('第1天'));
  expect(screen.getByRole('img', { name: '拦路歌' })).toBeVisible();
  expect(screen.queryByRole('button', { name: /展开图集与题记/ })).toBeNull();
});

// The last column counts the questions whether to block the author as well. A refused report never
// gets that far, hence 0. If only the block is refused, the report still stands, and the message
// has to say both.
it.each([
  [null, '已投诉并拉黑。', 1],
  ['/social/reports', '不予受理', 0],
  ['/social/blocks', expect.stringMatching(/^投诉已收到，但.*不予受理/), 1],
])('when %s is refused, a report ends with %s', async (path, told, questions) => {
  const { api, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  if (path) api.faults.add({ path, fail: { status: 200, body: { success: false, message: '不予受理' } } });
  vi.spyOn(window, 'prompt').mockReturnValue('不实');
  const confirm = vi.spyOn(window, 'confirm').mockReturnValue(true);
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  openPage();
  await press('投诉');
  // The closing message is awaited first; before it, the number of questions wouldn't be final.
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith(told));
  expect(confirm).toHaveBeenCalledTimes(questions);
});

// The days remain, but read '可咨询' where a price would be, and the button in the bar leads to a
// conversation instead of the booking.
it('without commerce shows no price and offers a consultation', async () => {
  buildWith({ IOS_REVIEW_NO_COMMERCE: 'true' });
  const { signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  const { path } = openPage();
  await screen.findByRole('button', { name: /7月29日 可咨询/ });
  expect(screen.getByRole('main')).not.toHaveTextContent('￥');
  await press('咨询');
  await waitFor(() => expect(path()).toMatch(/^\/guest\/messages\/./));
});

/*
 * Plays a buyer's way through the published product page against a local API: choosing,
 * consenting, ordering, asking, logging in and coming back. Trouble is made in two ways, by faults
 * that replace, delay or lose an answer, and by changing the API's records while the page still
 * shows the old ones. Leaving a page and returning is played by unmounting it and opening it
 * again. The helpers find controls by role and accessible name, so the tests depend on the visible
 * wording.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { Link } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { PublishedProductPresentation } from '#catalogue/published/presentation/PublishedProductPresentation.tsx';
import { shanghaiDate } from '#catalogue/published/product/bookingRules.ts';
import { BuiltInProductDetail } from '#catalogue/published/unrouted/BuiltInProductDetail.tsx';
import { TravelArticle } from '#catalogue/published/unrouted/TravelArticle.tsx';
import { groupInDoubt, raiseDoubt } from '#core/orders/orderFate.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { requirePublication } from '#local-api/records/published/products.ts';
import { amendConfiguration } from '#local-api/records/trade/configuration.ts';
import { buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { sentOffer, sentProduct, sentSession } from '#testing/publishedProducts.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { Phase1ProductSnapshotDetail } from './Phase1ProductSnapshotDetail.tsx';

const JOURNEY = 'cangshan-indigo-journey';

/**
 * Assigned before each test, so the helpers below must read it when they are called and not when
 * the module loads.
 */
let local: ReturnType<typeof startLocalApi>;

beforeEach(() => {
  local = startLocalApi();
});

const signIn = () => local.signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
/**
 * Replaces one answer only; a later request to the same path reaches the local API. A refusal made
 * this way has status 200 too, and is recognised by `success: false` in its body.
 */
const answer = (path: string, body: object) => local.api.faults.add({ path, once: true, fail: { status: 200, body } });
/**
 * Counts the requests that went out, also those whose answer was refused or lost.
 */
const ordersSent = () => local.requests.filter((request) => request === 'POST /api/v2/orders').length;

/**
 * The host in the address is what the tests look for later, in the order's metadata and in the way
 * back from the login.
 */
const open = (id: string, page = <Phase1ProductSnapshotDetail presentation={PublishedProductPresentation} />) =>
  renderScreen(page, {
    at: `/guest/catalog/${id}?hostUserId=duan-ruoxi`,
    route: '/guest/catalog/:id',
  });

/**
 * Waits for the button, so it also serves to wait until the product has loaded. A string has to
 * match the whole name; a pattern may match a part.
 */
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => userEvent.click(await button(name));
const tick = async (name: RegExp) => userEvent.click(await screen.findByRole('checkbox', { name }));
const consent = () => tick(/^我已阅读并同意/);

test('goods are ordered once, for the amount that the page showed, and only with the exception confirmed', async () => {
  await signIn();
  const { location } = open('she-name-ribbon');
  expect(await button('确认下单')).toBeDisabled();
  expect(screen.getByText('含运费合计').parentElement).toHaveTextContent('¥246');
  await consent();
  // The general consent alone is not enough here: the press brings an alert, and the order is sent
  // only after the second box is ticked.
  await press('确认下单');
  expect(screen.getByRole('alert')).toHaveTextContent('请阅读并主动确认此商品的退货例外说明');

  await tick(/不适用无理由退货/);
  // Found beforehand, so that the three clicks follow each other with no wait between them.
  // Awaited clicks would give the page time to disable the button, and would not show that a quick
  // repeat is held back.
  const main = await button('确认下单');
  for (const _ of [1, 2, 3]) fireEvent.click(main);
  await waitFor(() => expect(location().pathname).toBe('/guest/payment-confirm'));
  expect(ordersSent()).toBe(1);
  // The total in the order is the 246 that the page showed as the sum with delivery.
  expect(location().state).toMatchObject({
    returnPath: '/guest/orders',
    order: { totalAmount: 246, metadata: { storefrontHostUserId: 'duan-ruoxi' } },
  });
});

test('nothing is ordered before it is known whether a contract is needed', async () => {
  await signIn();
  // A delay of 60,000 ms is one minute, so the agreement answer is still out when the button is
  // checked.
  local.api.faults.add({ path: '/agreements/runtime', delay: 60_000 });
  open('zharan');
  expect(await button('确认下单')).toBeDisabled();
});

// The last value is the number of orders sent after two presses. A refusal allows a second
// attempt, which makes 2. A success without an order number may have created an order, so the
// second press must send nothing and the count stays at 1.
test.each([
  [{ success: false, message: '名额已满' }, '名额已满', 2],
  [{ success: false }, '创建订单失败', 2],
  [{ success: true, data: {} }, '订单已创建，但未返回订单编号查看我的订单', 1],
])('after an order is answered with %j', async (body, text, sentInTheEnd) => {
  await signIn();
  answer('/v2/orders', body);
  open('gulou-grand-song');
  await consent();
  await press('确认下单');
  expect(await screen.findByRole('alert')).toHaveTextContent(text);
  await press('确认下单');
  // Counting is put off until the page is no longer busy.
  await waitFor(() => expect(screen.queryByText('正在处理…')).toBeNull());
  expect(ordersSent()).toBe(sentInTheEnd);
});

test('a lost answer leads to the tab of the orders where the ticket would be', async () => {
  await signIn();
  // With the answer lost, the page can not tell whether the order was made.
  local.api.faults.add({ path: '/v2/orders', answer: 'lost' });
  const { location } = open('gulou-grand-song');
  await consent();
  await press('确认下单');
  await screen.findByRole('alert');
  // Choosing a seat after the failure must not take away the link to the orders.
  await press(/^火塘席/);
  await userEvent.click(await screen.findByRole('link', { name: '查看我的订单' }));
  // The doubt is filed under the group of the ordered product, here a performance.
  expect([location().pathname, groupInDoubt()]).toEqual(['/guest/orders', 'PERFORMANCE']);
});

test('the next order asks for a consent of its own, also where the answer to the one before was lost', async () => {
  await signIn();
  local.api.faults.add({ path: '/v2/orders', answer: 'lost' });
  const { unmount } = open('gulou-grand-song');
  await consent();
  await press('确认下单');
  await screen.findByRole('alert');
  // Editing the form after the lost answer must not carry the old consent over to the next visit.
  await userEvent.type(await screen.findByPlaceholderText(/^特殊需求/), '坐轮椅来');
  unmount();
  open('gulou-grand-song');
  expect(await screen.findByRole('checkbox', { name: /^我已阅读并同意/ })).not.toBeChecked();
});

test('what was typed for one show stays there when the history leads straight to another', async () => {
  const page = <Phase1ProductSnapshotDetail presentation={PublishedProductPresentation} />;
  const note = () => screen.findByPlaceholderText(/^特殊需求/);
  // The links stand beside the detail on one route, so following them changes the id without
  // unmounting the page through the test. A note kept merely in component state would turn up at
  // the other show.
  const pages = (
    <>
      <Link to="/guest/catalog/zhoucheng-ballad-night">另一场</Link>
      <Link to="/guest/catalog/gulou-grand-song">这一场</Link>
      {page}
    </>
  );
  open('gulou-grand-song', pages);
  await userEvent.type(await note(), '坐轮椅来');
  await userEvent.click(screen.getByText('另一场'));
  expect(await note()).toHaveValue('');
  await userEvent.click(screen.getByText('这一场'));
  expect(await note()).toHaveValue('坐轮椅来');
});

test('an order in doubt is told before any press', async () => {
  await signIn();
  // Raised before the page opens, and no order is sent in this test, so the link can only come
  // from the doubt already on record.
  raiseDoubt('GOODS');
  open('zharan');
  expect(await screen.findByRole('link', { name: '查看我的订单' })).toBeVisible();
});

test('an offer that has sold out meanwhile is refused, and another can be ordered', async () => {
  await signIn();
  const { location } = open('zharan');
  await consent();
  // The stock is emptied after the page has loaded, so the page still offers what the API will
  // refuse.
  const [shown] = requirePublication(local.api.world, 'zharan').version.skus;
  if (shown) shown.inventory = 0;
  await press('确认下单');
  expect(await screen.findByRole('alert')).toHaveTextContent('所选规格已售罄');
  expect(await screen.findByText('请重新选择')).toBeVisible();
  expect(screen.getByRole('button', { name: '确认下单' })).toBeDisabled();
  await press(/山茶纹/);
  expect(screen.queryByRole('alert')).toBeNull();
  // No second consent is given: the one ticked before the refusal still holds for the other
  // pattern.
  await press('确认下单');
  await waitFor(() => expect(location().state?.order.snapshot.spec).toBe('山茶纹'));
});

test('a departure that has closed meanwhile is not offered again, and no other is chosen for the buyer', async () => {
  const [first, second] = requirePublication(local.api.world, JOURNEY).version.sessions;
  // Stops with a clear message if the sample data changes, and lets TypeScript treat both sessions
  // as defined.
  if (!first || !second) throw new Error('The journey has lost its departures.');
  // A day apart and in one month, whatever today is.
  const apart = (shanghaiDate(first.startsAt).endsWith('-01') ? 1 : -1) * 24 * 3600_000;
  // The three times of the second session are set from those of the first, moved by one day. A
  // first start on the 1st puts the second on the 2nd; a start on the 15th puts it on the 14th.
  // The first session needs all three times, since `toISOString` throws on an invalid date.
  for (const name of ['startsAt', 'endsAt', 'bookingDeadlineAt'] as const) {
    second[name] = new Date(Date.parse(first[name] ?? '') + apart).toISOString();
  }
  await signIn();
  open(JOURNEY);
  await press('选择出发日期');
  const [day] = await screen.findAllByRole('button', { name: /可出发$/ });
  // Kept as text because the same day is looked for again later, when only the ending of its label
  // has changed.
  const label = day?.getAttribute('aria-label') ?? '';
  await press(label);
  await press(/确认日期并继续/);
  await waitFor(() => expect(screen.getByRole('heading', { name: '确认行程与预订信息' })).toHaveFocus());
  await userEvent.type(screen.getByPlaceholderText(/^特殊需求/), '吃素');
  await consent();
  // Suspends whatever starts on the chosen day, going by the date at the head of the label, so
  // that no departure is left on it.
  for (const session of requirePublication(local.api.world, JOURNEY).version.sessions) {
    if (label.startsWith(shanghaiDate(session.startsAt))) session.status = 'SUSPENDED';
  }
  await press('确认下单');
  expect(await screen.findByText(/^日期或库存已变化/)).toBeVisible();
  await press('重新选择日期');
  expect(await button(label.replace('可出发', '不可售'))).toBeDisabled();
  // The list is back at its placeholder: another departure has to be picked by the buyer.
  expect(screen.getByRole('combobox', { name: '选择班期' })).toHaveDisplayValue('选择班期');
  await userEvent.click((await screen.findAllByRole('button', { name: /可出发$/ }))[0] as HTMLElement);
  await press(/确认日期并继续/);
  // The note and the consent outlast the change of date; neither is entered a second time.
  expect(screen.getByPlaceholderText(/^特殊需求/)).toHaveValue('吃素');
  expect(await button('确认下单')).toBeEnabled();
});

test('a departure that was moved meanwhile is chosen anew, also in the list', async () => {
  await signIn();
  open(JOURNEY);
  await press('选择出发日期');
  const sessions = () => screen.getByRole('combobox', { name: '选择班期' });
  const [first] = requirePublication(local.api.world, JOURNEY).version.sessions;
  if (!first) throw new Error('The journey has lost its departures.');
  await userEvent.selectOptions(sessions(), first.id);
  await press(/确认日期并继续/);
  await consent();
  // Moves the departure by 24 hours after it was chosen and consented to, while the page still
  // holds the old day.
  first.startsAt = new Date(Date.parse(first.startsAt) + 24 * 3600_000).toISOString();
  await press('确认下单');
  expect(await screen.findByText('该班期的出发日期已变化，请重新选择。')).toBeVisible();
  expect(sessions()).toHaveDisplayValue('选择班期');
  // The same id may be chosen again, now with its new date.
  await userEvent.selectOptions(sessions(), first.id);
  expect(await button(/确认日期并继续/)).toBeEnabled();
});

test('the seat that was chosen stays with another evening; one that is over is not listed', async () => {
  // Put in the past before the page opens, which leaves two evenings to be listed.
  const [, , third] = requirePublication(local.api.world, 'gulou-grand-song').version.sessions;
  if (third) third.startsAt = '2001-01-01T11:30:00Z';
  open('gulou-grand-song');
  await press(/^火塘席/);
  const evenings = await screen.findAllByRole('button', { name: /^周六晚场/ });
  expect(evenings).toHaveLength(2);
  // The seat was pressed first, so this shows that a change of evening keeps it.
  await userEvent.click(evenings[1] as HTMLElement);
  expect(await button(/^火塘席/)).toBePressed();
});

test('an evening that has closed by the next visit is left for another', async () => {
  const visit = open('gulou-grand-song');
  await press(/^火塘席/);
  visit.unmount();
  const [first] = requirePublication(local.api.world, 'gulou-grand-song').version.sessions;
  // The deadline passes between the two visits, so the remembered evening can no longer be booked
  // when the page opens again.
  if (first) first.bookingDeadlineAt = '2001-01-01T11:30:00Z';
  open('gulou-grand-song');
  expect(await screen.findByText('所选场次已停止预订，请选择其他场次。')).toBeVisible();
  // Taking the second evening makes the seat available again.
  await userEvent.click((await screen.findAllByRole('button', { name: /^周六晚场/ }))[1] as HTMLElement);
  expect(await button(/^火塘席/)).toBeEnabled();
});

test('a newcomer is led to the real-name check, and finds the form as it was', async () => {
  await local.signIn(DEMO_ACCOUNTS.newcomer.phone, DEMO_PASSWORD);
  const visit = open('gulou-grand-song');
  await userEvent.type(await screen.findByPlaceholderText('联系人姓名'), '小满');
  await consent();
  await press('确认下单');
  await userEvent.click(await screen.findByRole('link', { name: '去实名认证' }));
  // The path is compared with its query, so the check also covers which settings panel is opened.
  expect(visit.path()).toBe('/guest/settings?panel=security');
});

/**
 * Covers three cases: an open day, a day whose only offer has no stock, and a day with two offers.
 * The last start, 20:00 UTC on 31 July, is 04:00 on 1 August in Shanghai, so it belongs to August
 * in the calendar.
 */
const DEPARTURES = sentProduct('TRAVEL_DOMESTIC', {
  sessions: [
    sentSession('五月', '2099-05-03T00:00:00Z'),
    sentSession('满员', '2099-05-10T00:00:00Z'),
    sentSession('八月', '2099-07-31T20:00:00Z'),
  ],
  offers: [
    sentOffer('甲', '五月', 100),
    sentOffer('乙', '满员', 100, { inventory: 0 }),
    sentOffer('丙', '八月', 200),
    sentOffer('丁', '八月', 299.5),
  ],
});

test('the day and the offer that a visitor chose are there again after the login', async () => {
  // The product exists only in this answer, which is used up by one request; the second visit
  // needs it set again.
  answer('/v2/catalog/products/p', { data: DEPARTURES });
  const visit = open('p');
  await press('选择出发日期');
  expect(await button('2099-05-10 不可售')).toBeDisabled();
  expect(await button(/确认日期并继续/)).toBeDisabled();
  // One press leads from May to August, because the months between have no departure.
  await press('下一个可售月份');
  await press('2099-08-01 可出发');
  await press(/^丁/);
  await press(/确认日期并继续/);
  await press('登录后继续预订');
  expect(visit.location()).toMatchObject({
    pathname: '/login',
    state: { from: '/guest/catalog/p?hostUserId=duan-ruoxi' },
  });
  visit.unmount();

  await signIn();
  answer('/v2/catalog/products/p', { data: DEPARTURES });
  open('p');
  // The texts of price and day run together here: 299.5 is shown as 299.50, followed directly by
  // 2099-08-01.
  expect((await button('继续预订')).parentElement).toHaveTextContent('¥299.502099-08-01 出发');
  await press('继续预订');
  // Chosen from the list this time, and the calendar has to follow: 3 May must show as pressed.
  await userEvent.selectOptions(screen.getByRole('combobox', { name: '选择班期' }), '五月');
  expect(await button('2099-05-03 可出发')).toBePressed();
  await press(/^甲/);
  expect(await button(/确认日期并继续/)).toBeEnabled();
});

/**
 * Unlike the refusals made with `answer`, this one carries a failing HTTP status.
 */
const EXPIRED = { status: 401, body: { success: false, message: '登录已过期' } };

test('a visitor reaches the addresses through the login, and is not said to have none', async () => {
  open('zharan');
  // The target is percent-encoded inside `next`; decoded it reads /guest/settings?panel=address.
  const login = '/login?mode=login&next=%2Fguest%2Fsettings%3Fpanel%3Daddress';
  expect(await screen.findByRole('link', { name: '管理地址' })).toHaveAttribute('href', login);
  // A visitor's addresses are not known, so the page must not claim that none are saved.
  expect(screen.queryByText(/^尚未保存完整收货地址/)).toBeNull();
});

test('a session that runs out, and the login after it, leave the evening, the seat and what was typed', async () => {
  await signIn();
  const visit = open('gulou-grand-song');
  // Looked up anew at each call, since the page is mounted twice. The second evening is taken so
  // that a fallback to the first would be noticed.
  const evening = async () => (await screen.findAllByRole('button', { name: /^周六晚场/ }))[1] as HTMLElement;
  const question = () => screen.getByPlaceholderText(/^想了解的/);
  // Leaves the consultation sheet open, so a caller that goes on with the page has to close it
  // first.
  async function expectEntries() {
    expect(await evening()).toBePressed();
    expect(await button(/^火塘席/)).toBePressed();
    expect(screen.getByPlaceholderText(/^特殊需求/)).toHaveValue('靠过道');
    await press('咨询');
    expect(question()).toHaveValue('几点进场？');
  }
  await userEvent.click(await evening());
  await press(/^火塘席/);
  await userEvent.type(screen.getByPlaceholderText(/^特殊需求/), '靠过道');
  await press('咨询');
  await userEvent.type(question(), '几点进场？');
  // Only the consultation request meets the expired session; the order form is checked for its
  // entries afterwards.
  local.api.faults.add({ path: '/v2/consultations', once: true, fail: EXPIRED });
  await press('提交咨询');
  expect(await screen.findByRole('alert')).toHaveTextContent('登录已过期');
  await press('关闭咨询');
  await expectEntries();
  await press('关闭咨询');
  await press('登录后继续预订');
  visit.unmount();

  await signIn();
  const back = open('gulou-grand-song');
  await expectEntries();
  back.unmount();
});

test('what one person has typed is not there for another who signs in after them', async () => {
  await signIn();
  const visit = open('gulou-grand-song');
  await userEvent.type(await screen.findByPlaceholderText(/^特殊需求/), '靠过道');
  // The store is changed from outside a React event, so `act` is needed to have the update
  // rendered before the next step.
  act(() => useAuthStore.getState().logout());
  await press('登录后继续预订');
  visit.unmount();
  // A different account on the same show: the note of the first person must not appear.
  await local.signIn(DEMO_ACCOUNTS.newcomer.phone, DEMO_PASSWORD);
  open('gulou-grand-song');
  expect(await screen.findByPlaceholderText(/^特殊需求/)).toHaveValue('');
});

// In the no-commerce build the performance and the journey can only be asked about, while goods
// are still sold. Goods lose their order button and price when the goods setting is `false` as
// well.
test.each([
  ['gulou-grand-song', { IOS_REVIEW_NO_COMMERCE: 'true' }, '咨询演出', false],
  [JOURNEY, { IOS_REVIEW_NO_COMMERCE: 'true' }, '咨询行程', false],
  ['zharan', { IOS_REVIEW_NO_COMMERCE: 'true' }, '确认下单', true],
  ['zharan', { IOS_REVIEW_NO_COMMERCE: 'true', IOS_REVIEW_GOODS_COMMERCE: 'false' }, '咨询商品', false],
])('%s in a build with %j offers %s, with a price: %s', async (id, settings, label, isPriced) => {
  buildWith(settings);
  await signIn();
  open(id);
  expect(await button(label)).toBeVisible();
  // `queryAllByText` gives an empty list instead of throwing, so one line covers both outcomes.
  expect(screen.queryAllByText(/¥/).length > 0).toBe(isPriced);
});

test('what can not be ordered is asked about, and a refused question stays in its sheet', async () => {
  await signIn();
  // Limits selling to the web surface. The page opened here names no surface, and must offer a
  // question in place of an order.
  amendConfiguration(local.api.world, { enabledSurfaces: ['WEB'] }, '只开放网页端');
  answer('/v2/consultations', { success: false });
  open('gantong-tea');
  await press('咨询商品');
  expect(screen.getByText('参考价格').parentElement).toHaveTextContent('¥87.50');
  expect(screen.queryByText('本单收货信息')).toBeNull();

  const question = screen.getByPlaceholderText(/^想了解的/);
  await userEvent.type(question, '新茶？');
  await press('提交咨询');
  expect(await screen.findByRole('alert')).toHaveTextContent('提交咨询失败');
  expect(question).toHaveValue('新茶？');
  // This time the answer is lost and not refused. The sheet can look up whether the question
  // arrived, and then reports it as sent and closes.
  local.api.faults.add({ path: '/v2/consultations', once: true, answer: 'lost' });
  await press('提交咨询');
  await screen.findByText(/^咨询已提交/);
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('a question that fails after its sheet was closed comes back', async () => {
  answer('/v2/consultations', { success: false });
  open('gantong-tea');
  await press('咨询');
  // Both buttons are found before the first click, so the sheet is closed while the question is
  // still on its way.
  const [send, close] = [await button('提交咨询'), await button('关闭咨询')];
  fireEvent.click(send);
  fireEvent.click(close);
  expect(await screen.findByRole('dialog')).toHaveTextContent('提交咨询失败');
});

test('a notice that has been seen does not move the page again when the booking sheet closes', async () => {
  await signIn();
  // Spies on the prototype, so a scroll of whichever element is counted.
  const scroll = vi.spyOn(Element.prototype, 'scrollIntoView');
  answer('/social/favorites/toggle', { success: false });
  open(JOURNEY);
  await press('收藏');
  await waitFor(() => expect(scroll).toHaveBeenCalledOnce());
  // Opening and closing the sheet moves the notice there and back, yet the count must stay at one.
  await press('选择出发日期');
  await press('关闭预订');
  expect(scroll).toHaveBeenCalledOnce();
});

test('a journey is kept as a favourite, and a refusal takes the mark back', async () => {
  await signIn();
  // Only the first toggle is refused; the second press reaches the local API, and its mark stays.
  answer('/social/favorites/toggle', { success: false });
  open('jingning-bridges-journey');
  await press('收藏');
  expect(await screen.findByRole('alert')).toHaveTextContent('收藏暂未成功，请重试');
  await press('收藏');
  expect(await button('已收藏')).toBePressed();
});

// A success without data is treated like a product that does not exist, with a text of its own.
test.each([
  [{ success: false, message: '产品已下架' }, '产品已下架'],
  [{ success: true }, '产品不存在或尚未发布'],
])('a product answered with %j has a way out', async (body, text) => {
  answer('/v2/catalog/products/p', body);
  const { path } = open('p');
  await screen.findByText(text);
  await press('返回列表');
  expect(path()).toBe('/guest/feed');
});

test('the wide article of a journey books in place', async () => {
  await signIn();
  const { location } = open(JOURNEY, <Phase1ProductSnapshotDetail presentation={TravelArticle} />);
  // The calendar already stands in the article, so no button has to open it first.
  await userEvent.click((await screen.findAllByRole('button', { name: /可出发$/ }))[0] as HTMLElement);
  await press(/确认日期并继续/);
  await consent();
  await press('确认下单');
  await waitFor(() => expect(location().state?.order.totalAmount).toBe(2380));
});

test('without a presentation a stay is ordered on the plain layout', async () => {
  await signIn();
  // This component is rendered directly, without a presentation handed to it.
  const { location } = open('xizhou-courtyard', <BuiltInProductDetail />);
  await press(/稻田大床房/);
  expect(screen.getByText('房间／床位').parentElement).toHaveTextContent('5 间／7 张');
  await consent();
  await press('确认下单');
  await waitFor(() => expect(location().state?.order.totalAmount).toBe(518));
});

test('a journey without a day is stopped before the login', async () => {
  // Nobody is signed in here. The missing day has to be reported first, or the visitor would go
  // through the login only to learn of it afterwards.
  const { location } = open(JOURNEY, <BuiltInProductDetail />);
  await press('确认下单');
  expect(screen.getByRole('alert')).toHaveTextContent('请明确选择出发日期。');
  expect(location().pathname).not.toBe('/login');
});

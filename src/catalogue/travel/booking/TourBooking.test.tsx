/*
 * Runs the tour booking page against a local API, from the choice of package and date to the
 * created order. Each test starts the API, may keep a choice or add a fault, renders the page, and
 * then checks both what is shown and what the API recorded. Faults and kept choices must be set at
 * the right moment: before rendering to affect the first load, after it to affect a later request.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, it, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { endOrder, keepChosen } from '#core/orders/offerMemory.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { currentOrders } from '#local-api/records/orders/orders.ts';
import { routesOf } from '#local-api/records/travel/routes.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { todayIs } from '#testing/todayIs.ts';
import { TourBooking } from './TourBooking.tsx';

/** Ten places, on Mondays, Wednesdays, Fridays and weekends; the weekend costs 200 more. */
const ID = 'route-gulou-dage';

// A Tuesday, so the first open departure is Wednesday the 15th, the date the tests expect when
// nothing was chosen. Saturday the 18th is their weekend date.
beforeEach(() => todayIs('2026-07-14'));

async function start() {
  const { api, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.performer.phone, DEMO_PASSWORD);
  // Reads the orders anew at each call, so it can be polled. It sees only this tour's orders by
  // the signed-in account.
  const bookings = () =>
    currentOrders(api.world).filter(
      ({ productId, buyerId }) => productId === ID && buyerId === DEMO_ACCOUNTS.performer.id,
    );
  return { api, bookings, alert: vi.spyOn(window, 'alert').mockReturnValue() };
}

/**
 * Stores a choice as if it had been made earlier, so it has to run before the page is rendered.
 */
const choose = (packageCode: string, selectedDate: string) =>
  keepChosen(`brisel:tour:${ID}`, { packageCode, selectedDate });

/** By a step back. */
async function openPage(state?: unknown) {
  const at = { pathname: `/guest/tour/${ID}/booking`, state };
  const view = renderScreen(<TourBooking />, { at, route: '/guest/tour/:id/booking' });
  // An enabled pay button means the schedule has loaded. Tests in which it stays disabled must
  // render the page themselves, or this wait would fail.
  await waitFor(() => expect(button('去支付')).toBeEnabled());
  return view;
}

const button = (name: string | RegExp) => screen.getByRole('button', { name });

/**
 * An empty text only clears the field, while blanks are really typed.
 */
async function fill(label: string, text: string) {
  await userEvent.clear(screen.getByLabelText(label));
  if (text) await userEvent.type(screen.getByLabelText(label), text);
}

/**
 * Paying takes two clicks: the first opens the notes, the second agrees to them.
 */
async function order() {
  await userEvent.click(button('去支付'));
  await userEvent.click(button('同意并去支付'));
}

// A fraction is cut, not rounded up: 2.5 travellers become 2 places.
it.each([
  ['2.5', 2],
  ['3', 3],
])('for "%s" travellers orders %i places, and hands the order to the payment', async (typed, count) => {
  const { bookings } = await start();
  choose('B', '2026-07-18');
  const { path, location } = await openPage();
  await fill('旅人人数', typed);
  await order();
  // The order id is read inside the callback, because the order may not exist yet at the first
  // try.
  await waitFor(() => expect(path()).toBe(`/guest/payment-confirm?orderId=${bookings()[0]?.id}`));
  // On Saturday one place costs 2180, so two make 4360 here, in yuan, and 436,000 in the order
  // below, in cents.
  expect(location().state).toMatchObject({
    title: '鼓楼下，学一首大歌 · 自由行',
    returnPath: '/guest/orders',
    agreedTotal: 2180 * count,
  });
  expect(bookings()).toMatchObject([
    {
      spec: '自由行',
      quantity: count,
      totalCents: 218_000 * count,
      metadata: { startDate: '2026-07-18', endDate: '2026-07-21' },
    },
  ]);
});

it("books nothing, and shows no old price, until the chosen package's schedule is there", async () => {
  const { api } = await start();
  await openPage();
  expect(screen.getByText('7月15日 · 定制行')).toBeVisible();
  // Added after the first load, so only the second package's schedule hangs, far longer than the
  // test runs.
  api.faults.add({ path: '/travel-routes/*/schedule', delay: 60_000 });
  await userEvent.click(button(/自由行/));
  expect(button('去支付')).toBeDisabled();
  // One match may remain; more would mean that prices of the package just left are still on show.
  expect(screen.getAllByText('¥3,280')).toHaveLength(1);
  await userEvent.click(button('查看须知'));
  // The notes can be opened while waiting, so their button needs the same lock.
  expect(button('同意并去支付')).toBeDisabled();
});

it('shows the price that will be asked, or none, where a date or a package has none of its own', async () => {
  const { api } = await start();
  // The null entry must be skipped without breaking the list, and the second package has no price
  // at all.
  const packages = [{ code: 'A', name: '定制行', priceValue: 3280 }, null, { code: 'B', name: '自由行' }];
  const data = { packages, calendar: [{ date: '2026-07-15', isBookable: true }] };
  // Despite its name, "fail" with status 200 gives a successful answer with this body.
  api.faults.add({ path: '/travel-routes/*/schedule', fail: { status: 200, body: { success: true, data } } });
  await openPage();
  // The day has no price, so it takes the 3280 of its package.
  expect(button(/^7月15日/)).toHaveTextContent('¥3,280');
  expect(screen.getAllByRole('button', { name: /行/ }).map(({ textContent }) => textContent)).toEqual([
    '定制行 ¥3,280',
    '自由行 ',
  ]);
});

it('keeps what was typed while the schedule of another package is asked for again', async () => {
  const { api } = await start();
  await openPage();
  await fill('补充说明', '有一位老人');
  // Fails a single time, so the reload button gets a real answer.
  api.faults.add({ path: '/travel-routes/*/schedule', once: true, fail: { status: 503 } });
  await userEvent.click(button(/自由行/));
  await userEvent.click(await screen.findByRole('button', { name: '重新加载' }));
  expect(await screen.findByLabelText('补充说明')).toHaveValue('有一位老人');
  expect(screen.getByText('7月15日 · 自由行')).toBeVisible();
});

it('offers no order for a tier that the route’s page made up and the platform doesn’t know', async () => {
  const { api } = await start();
  // Removes the last package, 自由行, before the page loads, while the kept choice still names it.
  routesOf(api.world).get(ID)?.packages.pop();
  choose('B', '2026-07-18');
  renderScreen(<TourBooking />, { at: `/guest/tour/${ID}/booking`, route: '/guest/tour/:id/booking' });
  expect(await screen.findByText('档位不存在')).toBeVisible();
  expect(button('去支付')).toBeDisabled();
  await userEvent.click(button(/定制行/));
  await waitFor(() => expect(button('去支付')).toBeEnabled());
});

it('has what a visitor chose and typed ready when they come back from the login', async () => {
  // No sign-in here: the visitor is sent to the login when trying to pay.
  const { signIn } = startLocalApi();
  choose('B', '2026-07-18');
  const { unmount, path } = await openPage();
  await fill('补充说明', '有一位老人');
  await userEvent.click(button('去支付'));
  expect(path()).toBe('/login');
  // Drops the component with its state, so whatever reappears below was stored outside it.
  unmount();
  await signIn(DEMO_ACCOUNTS.performer.phone, DEMO_PASSWORD);
  await openPage();
  expect(screen.getByText('7月18日 · 自由行')).toBeVisible();
  expect(screen.getByLabelText('补充说明')).toHaveValue('有一位老人');
  expect(screen.getByLabelText('联系人手机号')).toHaveValue(DEMO_ACCOUNTS.performer.phone);
});

it.each([
  ['旅人人数', '', '请填写旅人人数'],
  ['联系人姓名', '  ', '请补齐联系人姓名与手机号'],
])('with "%s" as "%s", says before the notes: %s', async (label, typed, words) => {
  const { alert } = await start();
  await openPage();
  await fill(label, typed);
  await userEvent.click(button('去支付'));
  expect(alert).toHaveBeenCalledWith(words);
  // Some web views have a silent alert.
  expect(screen.getByRole('alert')).toHaveTextContent(words);
  // The check comes before the notes, so no dialog may have opened.
  expect(screen.queryByRole('dialog')).toBeNull();
});

it('sells no more places than a departure has, and then asks for another date', async () => {
  const { alert, bookings } = await start();
  await openPage();
  await fill('补充说明', '有一位老人');
  await fill('旅人人数', '11');
  await order();
  // The refusal names the ten places left, as eleven were asked for.
  await waitFor(() => expect(alert).toHaveBeenCalledWith('该行期仅剩 10 个名额'));
  // Fills the departure behind the page's back, so the page still believes there are places.
  await apiClient.post('/travel-route-bookings', {
    routeId: ID,
    packageCode: 'A',
    startDate: '2026-07-15',
    guestCount: 10,
    contactName: '别人',
    contactPhone: '13900000000',
    policyConsentAccepted: true,
  });
  // The request above was made with the performer's login; handing the order to another buyer
  // makes it someone else's.
  for (const order of bookings()) order.buyerId = DEMO_ACCOUNTS.traveller.id;
  await fill('旅人人数', '2');
  await order();
  expect(await screen.findByText('7月15日的定制行已约满或未开放，请另选一天。')).toBeVisible();
  await userEvent.click(button(/自由行/));
  // The other package is full too, though all ten places were sold under the first: packages share
  // the places of a departure.
  expect(await screen.findByText('7月15日的自由行已约满或未开放，请另选一天。')).toBeVisible();
  expect(button('去支付')).toBeDisabled();
  expect(screen.getByLabelText('补充说明')).toHaveValue('有一位老人');
});

it('near the end of a month offers the dates of the next', async () => {
  // Overrides the day set before each test. The next day, a Saturday, is an open departure in
  // another month.
  todayIs('2026-07-31');
  await start();
  await openPage();
  expect(screen.getByText('8月1日')).toBeVisible();
});

it('has all that was chosen and typed for who comes back from the payment page, but not for the next order', async () => {
  const { bookings } = await start();
  const first = await openPage();
  await userEvent.click(button(/7月18日/));
  await fill('旅人人数', '4');
  await fill('补充说明', '有一位老人');
  await order();
  // The page may only be left once the order exists, or the return would not be one after
  // ordering.
  await waitFor(() => expect(bookings()).toHaveLength(1));
  first.unmount();

  const again = await openPage();
  expect(screen.getByText('7月18日 · 定制行')).toBeVisible();
  expect(screen.getByLabelText('旅人人数')).toHaveValue('4');
  expect(screen.getByLabelText('补充说明')).toHaveValue('有一位老人');
  again.unmount();

  // Ends the order, after which the choice and the typed text must be forgotten.
  endOrder(bookings()[0]?.id ?? '');
  // The navigation state still names the other package and date, but on a step back it must not
  // revive them.
  await openPage({ packageCode: 'B', selectedDate: '2026-07-18' });
  expect(screen.getByText('7月15日 · 定制行')).toBeVisible();
  expect(screen.getByLabelText('补充说明')).toHaveValue('');
});

it('says that a chosen day is over, and proposes no other', async () => {
  await start();
  choose('B', '2026-07-18');
  // Moves the clock past the chosen Saturday. Sunday the 19th is an open weekday for this tour,
  // yet the page must not switch to it.
  todayIs('2026-07-19');
  renderScreen(<TourBooking />, { at: `/guest/tour/${ID}/booking`, route: '/guest/tour/:id/booking' });
  expect(await screen.findByText('7月18日的自由行已约满或未开放，请另选一天。')).toBeVisible();
  expect(button('去支付')).toBeDisabled();
});

it('says that the order exists when the answer names none, and shows the way to the orders', async () => {
  const { api, alert } = await start();
  await openPage();
  // Success without an order id: there is nothing to pay for, but ordering again could make a
  // second order.
  api.faults.add({ path: '/travel-route-bookings', fail: { status: 200, body: { success: true, data: {} } } });
  await order();
  await screen.findByRole('link', { name: '查看我的订单' });
  expect(alert).toHaveBeenCalledWith('订单已创建，但暂时无法支付，请返回订单页重试。');
});

it('orders once when the answer is lost, and shows the way to the orders', async () => {
  const { api, bookings } = await start();
  await openPage();
  // The API records the order but its answer never arrives. The fault applies once, so a second
  // request would get through and show up in the count.
  api.faults.add({ path: '/travel-route-bookings', answer: 'lost', once: true });
  await order();
  await screen.findByRole('link', { name: '查看我的订单' });
  // Tries again on purpose; the page itself has to hold this attempt back.
  await order();
  expect(await screen.findByRole('alert')).toHaveTextContent('避免重复下单');
  expect(bookings()).toHaveLength(1);
});

/*
 * Runs the payment page against the local platform, with the cashier launch spied on so that
 * nothing leaves the page. `open` draws the page with a query and the state another screen would
 * hand over, `pressPay` and window focus events play the buyer, and changes to the stored order
 * play the provider and the platform. Between these steps `wait` moves the faked clock, as the
 * page learns of a change only by reading again. The tests then compare the heading, the number of
 * readings and writes, the session marker and the place navigated to.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { addAnnouncer } from '#core/announce.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { completePayment, openPayment } from '#local-api/records/orders/payments.ts';
import { asTraveller } from '#testing/asTraveller.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import * as cashier from './cashier.ts';
import { PaymentConfirmPage } from './PaymentConfirmPage.tsx';
import { paymentReturnKey } from './usePayment.ts';

const ORDER = 'order-courtyard';
const CONTEXT = '/orders/*/payment-context';

/**
 * Signed in afresh for each test. Its stored orders are changed in place to play what happens on
 * the server.
 */
let platform: Awaited<ReturnType<typeof asTraveller>>;
beforeEach(async () => {
  platform = await asTraveller();
  // Just these two are faked. `wait` needs a real `setImmediate`, or its promise would never
  // resolve.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
});
afterEach(() => vi.useRealTimers());

/** In small steps, each of which lets the answers arrive and the page draw. */
async function wait(ms = 0) {
  // The first round advances by 0 ms, so `wait()` still lets pending answers in. `wait(1500)`
  // makes 16 rounds and advances 1500 ms; a remainder below 100 is dropped.
  for (let passed = 0; passed <= ms; passed += 100) {
    await act(async () => {
      await vi.advanceTimersByTimeAsync(passed && 100);
      await new Promise((resolve) => setImmediate(resolve));
    });
  }
}

/**
 * The surface is a mobile one because the heading announces the checking there and not on the web.
 */
async function open(query = `orderId=${ORDER}`, state?: object) {
  const at = { pathname: '/pay', search: `?${query}`, state };
  const view = renderScreen(<PaymentConfirmPage surface="IOS" />, { at, route: '/pay' });
  await wait();
  return view;
}

const heading = () => screen.getByRole('heading', { level: 1 }).textContent;
/**
 * Null when there is no such button, and also while opening or checking, when the button bears
 * other words.
 */
const payButton = () => screen.queryByRole('button', { name: '确认无误，前往支付' });
const readings = () => platform.requests.filter((request) => request.endsWith('payment-context')).length;
const marker = () => sessionStorage.getItem(paymentReturnKey(ORDER));
/**
 * `opens` stands for the answer of `launchPaymentPayload`: whether there was anything to open.
 */
const watchCashier = (opens = true) => vi.spyOn(cashier, 'launchPaymentPayload').mockReturnValue(opens);

async function pressPay(times = 1) {
  const button = screen.getByRole('button', { name: '确认无误，前往支付' });
  act(() => {
    // The clicks fall within one `act`, before React can draw the disabled button, so a test can
    // prove that repeated presses pay once.
    for (let press = 0; press < times; press += 1) button.click();
  });
  await wait();
}

/**
 * Changes the stored records alone. The page isn't told and finds out at its next reading.
 */
function payAtProvider() {
  const order = platform.storedOrder(ORDER);
  completePayment(order, openPayment(order));
}

test('paying replaces a failed payment once, and coming back checks until the order is paid', async () => {
  const launch = watchCashier();
  // A failed payment is spent, so the press has to write a new one: hence one write below, against
  // none where the payment is still open.
  openPayment(platform.storedOrder(ORDER)).status = 'FAILED';
  const { location } = await open(`orderId=${ORDER}`, { returnPath: '/cart' });
  // Nobody has been at the cashier yet, so this focus must not start the checking. If it did,
  // `pressPay` wouldn't find its button.
  fireEvent.focus(window);
  await pressPay(3);
  expect([launch.mock.calls.length, platform.writes().length]).toEqual([1, 1]);
  expect(marker()).not.toBeNull();

  fireEvent.focus(window);
  await wait(1500);
  expect(heading()).toBe('正在确认付款结果');
  payAtProvider();
  await wait(1000);
  expect(heading()).toBe('付款成功');
  expect(marker()).toBeNull();
  // As long as the page stays after success before it leaves by itself.
  await wait(2200);
  expect(location()).toMatchObject({ pathname: '/cart', state: { paymentConfirmed: true, orderId: ORDER } });
});

test('checking ends after thirty checks, and the open payment is used again', async () => {
  const launch = watchCashier();
  openPayment(platform.storedOrder(ORDER));
  await open(`orderId=${ORDER}&paymentReturn=1`);
  await wait(34_000);
  // One reading as the page opened, then the thirty checks.
  expect(readings()).toBe(31);
  expect(screen.getByText(/^支付结果仍在同步/)).toBeVisible();
  await pressPay();
  expect([launch.mock.calls.length, platform.writes().length]).toEqual([1, 0]);
});

test('after the return, no kind of failed reading ends the checking or empties the page', async () => {
  const { faults } = platform.api;
  // With the marker set, even a lost first reading leads to checking instead of an error, and the
  // next check brings the amount.
  faults.add({ path: CONTEXT, once: true, answer: 'lost' });
  sessionStorage.setItem(paymentReturnKey(ORDER), '1');
  await open();
  await wait(400);
  expect(screen.getByText('¥518.00')).toBeVisible();

  // An answer without an order counts as a failed check. The page keeps the order it read before.
  faults.add({ path: CONTEXT, once: true, fail: { status: 200, body: { data: { paymentOrder: null } } } });
  // This answer would take 200 s, yet success is expected within 18.5 s, so the page has to give
  // up on a check that hangs.
  faults.add({ path: CONTEXT, once: true, delay: 200_000 });
  await wait(2500);
  expect(screen.getByText('¥518.00')).toBeVisible();
  payAtProvider();
  await wait(16_000);
  expect(heading()).toBe('付款成功');
});

test('a stay is shown with its days', async () => {
  platform.storedOrder(ORDER).metadata = { startDate: '2031-05-01', endDate: '2031-05-03' };
  await open();
  expect(screen.getByText('2031-05-01 — 2031-05-03')).toBeVisible();
});

test('an order that expires meanwhile ends the checking', async () => {
  await open(`orderId=${ORDER}&paymentReturn=1`);
  // The first reading found the order payable. The first check finds it expired, which makes two
  // readings and no more.
  platform.storedOrder(ORDER).payBy = '2020-01-01';
  await wait(3000);
  expect([heading(), readings(), payButton()]).toEqual(['已取消', 2, null]);
  expect(screen.queryByText('正在确认支付结果…')).toBeNull();
});

test('a buyer who comes back without a session is shown the login, which leads here again', async () => {
  useAuthStore.getState().logout();
  const { path } = await open(`orderId=${ORDER}&paymentReturn=1`);
  await wait(3000);
  // The refused first reading isn't followed by checks, though the address says that the buyer is
  // back from paying.
  expect(readings()).toBe(1);
  fireEvent.click(screen.getByRole('link', { name: '登录' }));
  expect(decodeURIComponent(path())).toBe(`/login?mode=login&next=/pay?orderId=${ORDER}&paymentReturn=1`);
});

test('a refunded order is no success, though its payment was one', async () => {
  const { path, location } = await open('orderId=order-plums&paymentReturn=1');
  // Longer than the 2200 ms after which a paid order would leave the page, so staying on `/pay`
  // shows that no such timer ran.
  await wait(3000);
  expect([heading(), readings(), payButton()]).toEqual(['已退款', 1, null]);
  expect(path()).toMatch(/^\/pay/);
  fireEvent.click(screen.getByRole('link', { name: '查看我的订单' }));
  expect(location().state).toEqual({ orderGroup: 'GOODS' });
});

test('what was handed over is neither an amount nor a payment', async () => {
  platform.api.faults.add({ path: CONTEXT, once: true, fail: { status: 500 } });
  // The handed order claims to be paid for and to cost 1. With the server's reading failed,
  // neither claim may reach the heading or the amount.
  await open('', { orderId: ORDER, order: { id: ORDER, status: 'TO_SHIP', totalAmount: 1 } });
  expect(screen.getByRole('alert')).toHaveTextContent('服务暂时不可用');
  expect([heading(), payButton(), screen.queryByText(/¥/)]).toEqual(['确认订单并付款', null, null]);

  fireEvent.click(screen.getByRole('button', { name: '重新读取' }));
  await wait();
  expect(payButton()).toBeEnabled();
});

test('a cashier that did not open is not waited for, and nobody hears that anything is done', async () => {
  onTestFinished(addAnnouncer(document.body));
  watchCashier(false);
  await open();
  await pressPay();
  fireEvent.focus(window);
  await wait(1000);
  expect(screen.getByRole('alert')).toHaveTextContent('支付页面暂未就绪，请稍后重试。');
  expect(screen.queryByText('操作完成')).toBeNull();
  // One as the page opened, one at the press.
  expect([marker(), readings()]).toEqual([null, 2]);
});

test('a payment that failed is told at once, and can be made again', async () => {
  const launch = watchCashier();
  await open();
  await pressPay();
  const [payment] = platform.storedOrder(ORDER).payments;
  // Set after the press, so that the check on coming back is the first to see the failure.
  Object.assign(payment ?? {}, { status: 'FAILED' });
  fireEvent.focus(window);
  await wait(400);
  expect(screen.getByRole('alert')).toHaveTextContent(/^本次支付未完成/);
  expect(marker()).toBeNull();
  await pressPay();
  // The failed payment ended the visit to the cashier, so the button is back and a second launch
  // is possible.
  expect(launch).toHaveBeenCalledTimes(2);
});

test.each([
  ['before the press', false],
  ['with a payment open', true],
])('an order that has expired %s shows that, and no cashier', async (_, isPaymentOpen) => {
  const launch = watchCashier();
  if (isPaymentOpen) openPayment(platform.storedOrder(ORDER));
  await open();
  // Expires after the page has read the order as payable. The press itself must notice it.
  platform.storedOrder(ORDER).payBy = '2020-01-01';
  await pressPay();
  expect([heading(), payButton(), launch.mock.calls.length]).toEqual(['已取消', null, 0]);
});

test('an answer to the payment that names only its order is enough', async () => {
  const launch = watchCashier();
  // No amount and no order status in this answer; what was read before has to do.
  const data = { order: { id: ORDER }, paymentOrder: { status: 'PENDING' } };
  platform.api.faults.add({ path: '/orders/*/pay', once: true, fail: { status: 200, body: { data } } });
  await open();
  await pressPay();
  expect(launch).toHaveBeenCalledOnce();
});

test('an order that costs something else than was agreed says so', async () => {
  // The stored order costs ¥518.00, as other tests here see, so 500 differs from it.
  await open(`orderId=${ORDER}`, { agreedTotal: 500 });
  expect(screen.getByRole('alert')).toHaveTextContent('下单时金额已由 ¥500 变为 ¥518，请核对');
});

test('who pays later finds the order on its tab', async () => {
  const { location } = await open();
  fireEvent.click(screen.getByRole('button', { name: '稍后支付' }));
  // No `returnPath` was handed over, so the page falls back to the orders, with the group of this
  // order as the tab.
  expect(location()).toMatchObject({ pathname: '/guest/orders', state: { orderGroup: 'TRAVEL' } });
});

test('an amount that has changed is shown before the cashier asks for it', async () => {
  const launch = watchCashier();
  await open();
  // In cents: 123,450 are ¥1,234.50. The first press only shows the new amount, the second one
  // accepts it.
  platform.storedOrder(ORDER).totalCents = 123_450;
  await pressPay();
  expect(screen.getByText('¥1,234.50')).toBeVisible();
  expect(launch).not.toHaveBeenCalled();
  await pressPay();
  expect(launch).toHaveBeenCalledOnce();
});

test('an order of the retired way of paying must be ordered anew', async () => {
  const data = { order: { id: ORDER, status: 'PENDING_PAY' }, directPayment: { type: 'supplier_direct_alipay' } };
  // Without `once` the fault stays, so any further reading gets the same answer.
  platform.api.faults.add({ path: CONTEXT, fail: { status: 200, body: { data } } });
  await open();
  expect(screen.getByRole('alert')).toHaveTextContent('支付方式已升级，请返回商品页重新下单。');
  expect(payButton()).toBeNull();
});

test('an order that comes without its amount is not said to cost nothing', async () => {
  const order = { id: ORDER, status: 'PENDING_PAY' };
  platform.api.faults.add({ path: CONTEXT, fail: { status: 200, body: { success: true, data: { order } } } });
  await open();
  // Label and amount share one paragraph, so its text is "应付金额" directly followed by "金额待确认".
  expect(screen.getByText('应付金额')).toHaveTextContent('应付金额金额待确认');
});

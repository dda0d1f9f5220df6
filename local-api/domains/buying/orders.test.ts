/*
 * Drives the local API with requests as the demo accounts and checks the answers as well as the
 * orders held in api.world. Several tests change an order directly to reach a state that requests
 * alone wouldn't bring about soon, such as a passed deadline or an old reminder. Each test gets a
 * new api from beforeEach, and postAs or signedInTo must sign in on that api before the protected
 * routes are called.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { addDays } from '#core/calendarDay.ts';
import { signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { type Order, ordersOf } from '../../records/orders/orders.ts';
import { amendConfiguration } from '../../records/trade/configuration.ts';
import { complaint } from '../../seed/orders/entries.ts';
import { delivery } from '../../seed/published/goods.ts';

const agreementCode = 'A11_TRANSACTION_ORDER_CONTRACT';
/**
 * Version and hash are read from the current template instead of being written down, so the orders
 * below keep a matching agreement when the template changes.
 */
const { templateVersion: agreementVersion, documentHash } = previewOf(agreementCode);
const orderAgreement = { accepted: true, agreementCode, agreementVersion, documentHash };

/**
 * A cancellation that the platform has yet to decide; the test of stages by date hangs it on a
 * copied order.
 */
const CANCELLATION = { status: 'PENDING_PLATFORM', requestType: 'CANCEL', reason: '去不了' } as const;

/** All three sacks that there are. */
const LAST_SACKS = { productId: 'goods-xianghe-nuo', spec: { skuId: '5kg', skuPrice: 1 }, quantity: 3, orderAgreement };

let api: LocalApi;
beforeEach(() => {
  api = createLocalApi();
});

/**
 * Signs in once and returns a function that sends the token with each later call. Answers come
 * back as parsed JSON whatever their status, so refusals are compared by code and don't throw.
 */
async function postAs(account: keyof typeof DEMO_ACCOUNTS) {
  const post = async (path: string, body: object, headers = {}) =>
    (await api.request(`/api${path}`, { method: 'POST', body: JSON.stringify(body), headers })).json();
  const { data } = await post('/auth/login', { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD });
  return (path: string, body: object = {}) => post(path, body, { Authorization: `Bearer ${data.token}` });
}

test('an unpaid order holds its stock until it expires; the bag holds none', async () => {
  const post = await postAs('traveller');
  // This order goes into the bag first and asks for all three sacks, yet the next order can still
  // have them.
  const inBag = (await post('/orders', { ...LAST_SACKS, mode: 'CART' })).data.order;
  const { order } = (await post('/orders', LAST_SACKS)).data;
  // The request names a skuPrice of 1, which would make 3 for three sacks; 504 shows that the sent
  // price isn't what is charged.
  expect(order.totalAmount).toBe(504);
  // The unpaid order now holds the three sacks, so paying for the bag finds none left.
  expect(await post(`/orders/${inBag.id}/pay`, { orderAgreement })).toMatchObject({ code: 'OUT_OF_STOCK' });

  const { id: paymentId } = (await post(`/orders/${order.id}/pay`)).data.paymentOrder;
  // Moves the payment deadline into the past, which frees the sacks: the same request for the bag
  // that was refused above now succeeds.
  Object.assign(ordersOf(api.world).get(order.id) ?? {}, { payBy: '2020-01-01' });
  expect(await post(`/orders/${inBag.id}/pay`, { orderAgreement })).toMatchObject({ success: true });

  // The buyer presses pay on the cashier page of the expired order. The sacks have gone to the
  // other order by now, so this late payment must not bring the first one back.
  await api.request(`/api/cashier/${paymentId}`, {
    method: 'POST',
    body: 'outcome=pay',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
  });
  expect(ordersOf(api.world).get(order.id)).toMatchObject({ status: 'CANCELLED', payments: [{ status: 'CLOSED' }] });
});

test('a seller who lets an order wait is reminded again the next day, and only once a day', async () => {
  const post = await postAs('traveller');
  const order = [...ordersOf(api.world).values()].find(
    ({ buyerId, status }) => buyerId === DEMO_ACCOUNTS.traveller.id && status === 'TO_SHIP',
  ) as Order;
  // This array is kept and its length read again later, so the test relies on it being the very
  // one that new notices are added to.
  const { messages } = openPlatformThread(api.world, order.sellerId);
  const before = messages.length;
  const remind = () => post(`/orders/${order.id}/remind-shipment`);
  await remind();
  await remind();
  expect(messages).toHaveLength(before + 1);
  // An old day stands in for yesterday. The two reminders above made one message; this makes the
  // next one count as a new day's first.
  order.remindedAt = '2020-01-01T00:00:00.000Z';
  await remind();
  expect(messages).toHaveLength(before + 2);
});

// Each case spoils one field of an order that would otherwise go through: no agreement, an
// agreement with an outdated hash, and an unknown address.
test.each([
  [{ orderAgreement: null }, 'AGREEMENT_REQUIRED'],
  [{ orderAgreement: { ...orderAgreement, documentHash: 'old' } }, 'AGREEMENT_VERSION_CHANGED'],
  [{ addressId: 'gone' }, 'VALIDATION_FAILED'],
])('an order with %j is refused and leaves nothing behind', async (change, code) => {
  const post = await postAs('traveller');
  const before = ordersOf(api.world).size;
  expect(await post('/orders', { ...LAST_SACKS, ...change })).toMatchObject({ code });
  // The number of orders stays the same, so the refusal came before anything was stored.
  expect(ordersOf(api.world).size).toBe(before);
});

// The first three write the same address with spaces, with brackets and a country code, and with
// nothing between name, phone and province; all must be read as Zhejiang. The last lies in
// Xinjiang, which this seller doesn't serve.
test.each([
  ['李远山 13800000001 浙江省杭州市桂花巷 18 号', { success: true }],
  ['李远山（+86 13800000001）浙江省杭州市桂花巷 18 号', { success: true }],
  ['李远山13800000001浙江省杭州市桂花巷 18 号', { success: true }],
  ['李远山 13800000001 新疆喀什市人民东路 12-3-1502', { code: 'DELIVERY_REGION_UNAVAILABLE' }],
])('a paid parcel moves to "%s" only if its seller delivers there', async (shippingAddress, answer) => {
  const ask = await signedInTo(api, 'traveller');
  const order = ordersOf(api.world).get('order-sold-packed') as Order;
  const { physicalCommerce: policy } = delivery({ deliveryProvinces: '浙江、云南' });
  // Makes the traveller the buyer, since only the buyer may change the address, and plants a quote
  // that delivers to Zhejiang and Yunnan only.
  Object.assign(order, { buyerId: DEMO_ACCOUNTS.traveller.id, metadata: { deliveryQuote: { policy } } });
  expect(await ask(`/orders/${order.id}/shipping-address`, { shippingAddress }, 'PATCH')).toMatchObject(answer);
  // Both sides are true for an accepted address and both false for a refused one, so a refusal
  // must also leave the former address in place.
  expect(order.recipient?.shippingAddress === shippingAddress).toBe('success' in answer);
});

// Days count from the order's start date, so -1 is the day before it. The first order is under way
// from day 0 to day 3 and awaits the buyer on day 4; the second stays ready through day 3, then
// awaits the buyer as well.
test.each([
  ['order-songs', -1, 'READY_FOR_FULFILLMENT'],
  ['order-songs', 0, 'IN_FULFILLMENT'],
  ['order-songs', 3, 'IN_FULFILLMENT'],
  ['order-songs', 4, 'AWAITING_BUYER_CONFIRMATION'],
  // Its host checks the guests in, unless that was forgotten.
  ['order-guest-2', 3, 'READY_FOR_FULFILLMENT'],
  ['order-guest-2', 4, 'AWAITING_BUYER_CONFIRMATION'],
])('what no desk of its seller moves follows its dates: %s after %i days is %s', async (id, days, stage) => {
  const order = ordersOf(api.world).get(id) as Order;
  // The copy is made before the stage is reset below, so it keeps the seeded one. With a
  // cancellation still open, it must stay ready on all of these days.
  const late = { ...structuredClone(order), id: 'late', afterSales: complaint('late', 0, CANCELLATION) };
  ordersOf(api.world).set(late.id, late);
  // As it was just paid.
  order.stage = 'PENDING_CONTACT_CONFIRMATION';
  // Ten in the morning with the offset of China written out, so the day doesn't depend on the time
  // zone of the machine.
  const now = new Date(`${addDays(String(order.metadata?.startDate), days)}T10:00+08:00`);
  // Only Date is faked; timers keep running, so requests that wait on them don't hang.
  vi.useFakeTimers({ toFake: ['Date'], now });
  // Registered before the expectations, so the real clock returns even when one of them fails.
  onTestFinished(() => void vi.useRealTimers());
  // Nothing but this sign-in happens between the reset and the check, so its requests are what
  // brings the stages up to date.
  await signedInTo(api, 'traveller');
  expect([order.stage, late.stage]).toEqual([stage, 'READY_FOR_FULFILLMENT']);
});

test.each([
  ['order-chorus', '地点：小黄侗寨鼓楼'],
  ['order-songs', '集合地点：从江站出站口'],
  ['order-indigo', '下午两点在大理站集合'],
])('the buyer of %s reads where it begins: %s', async (id, place) => {
  Object.assign(ordersOf(api.world).get(id) ?? {}, { stage: 'READY_FOR_FULFILLMENT' });
  const { data } = await (await signedInTo(api, 'traveller'))('/me/orders');
  expect(data.find((order: Order) => order.id === id).arrivalNote).toContain(place);
});

// The refusal is NOT_FOUND and not a forbidden, so the answer doesn't tell that the order or case
// exists.
test("nobody reaches another buyer's order or case", async () => {
  const post = await postAs('host');
  expect(await post('/orders/order-tea/confirm-receipt')).toMatchObject({ code: 'NOT_FOUND' });
  expect(await post('/after-sales/after-sales-ham/escalate', { note: '请介入' })).toMatchObject({ code: 'NOT_FOUND' });
});

// A configured 0 falls back to 24 hours and does not mean an immediate deadline.
test.each([
  [12, 12],
  [0, 24],
])(
  'a seller to whom headquarters gives %i hours has %i to answer a complaint',
  async (afterSalesResponseHours, given) => {
    const post = await postAs('traveller');
    amendConfiguration(api.world, { policies: { afterSalesResponseHours } }, '旺季加快答复');
    const request = { requestType: 'PARTIAL_REFUND', requestedAmount: 10, reason: '破损' };
    const { afterSales } = (await post('/orders/order-tea/after-sales', request)).data;
    // The difference is in milliseconds, 3,600,000 to the hour. Rounding absorbs the moment
    // between setting the two times.
    const hours = (Date.parse(afterSales.supplierDeadlineAt) - Date.parse(afterSales.createdAt)) / 3_600_000;
    expect(Math.round(hours)).toBe(given);
  },
);

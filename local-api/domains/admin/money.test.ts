/*
 * Tests how money moves between frozen, available and reversed pools as orders are confirmed,
 * refunded, disputed and released. Most checks read the reconciliation board of headquarters, some
 * against ledgers taken straight from the world, so that both accounts of the same money have to
 * agree. Tests about waiting periods move the clock and sign in again before they look. The last
 * ones cover differences and batches.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { addDays, dayInChina, todayInChina } from '#core/calendarDay.ts';
import { sumMoney, toCents } from '#core/money.ts';
import { type Ask, signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { PACKS } from '../../records/money/packs.ts';
import { ledgerOf, ledgerSummary } from '../../records/orders/ledger.ts';
import { type Order, ordersOf } from '../../records/orders/orders.ts';
import { peopleOf } from '../../records/people/people.ts';
import { complaint } from '../../seed/orders/entries.ts';

let api: LocalApi;
/**
 * The helpers below read this variable when they are called, so a test that assigns a new session
 * after moving the clock has them use it.
 */
let hq: Ask;
beforeEach(async () => {
  api = createLocalApi();
  hq = await signedInTo(api, 'headquarters');
});

const board = async () => (await hq('/admin/commerce/reconciliation')).data;
/**
 * Settlements are found by their order, as their ids are the order's id with a prefix. The board
 * is fetched anew each time, so every call sees the current state.
 */
const entryOf = async (orderId: string) =>
  (await board()).settlements.find(({ id }: { id: string }) => id === `settlement-${orderId}`);
const release = (orderId: string) => hq(`/admin/commerce/settlements/settlement-${orderId}/release`, {});

/**
 * Checks two things: each pool equals what all sellers hold in it plus the platform's fee, and the
 * three pools together equal what buyers paid. Money that was lost or counted twice would break
 * one of them.
 */
async function expectBooksToAgree() {
  const { summary, settlements } = await board();
  // Ledgers are kept by person, so those of everyone are joined. People who sell nothing do no
  // harm to the sums.
  const sellers = ledgerSummary([...peopleOf(api.world).keys()].flatMap((id) => ledgerOf(api.world, id)));
  expect([summary.frozenPool, summary.availablePool, summary.reversedPool].map(Number)).toEqual([
    sumMoney([sellers.frozenAmount, summary.frozenPlatformFee]),
    sumMoney([sellers.availableAmount, summary.settledPlatformFee]),
    sumMoney([sellers.reversedAmount, summary.reversedPlatformFee]),
  ]);
  const paid = sumMoney(settlements.map(({ totalAmount }: { totalAmount: string }) => totalAmount));
  expect(sumMoney([summary.frozenPool, summary.availablePool, summary.reversedPool])).toBe(paid);
}

test('a partial refund and a release keep pools, sellers and packs in agreement to the cent', async () => {
  const [buyer, supplier] = [await signedInTo(api, 'traveller'), await signedInTo(api, 'supplier')];
  await expectBooksToAgree();

  // ¥476 were paid for a base price of ¥340.
  const request = { requestType: 'PARTIAL_REFUND', requestedAmount: 33.33, reason: '破损' };
  const { afterSales } = (await buyer('/orders/order-tea/after-sales', request)).data;
  // While the complaint is open, nothing can be released, and the message says what has to happen
  // first.
  expect(await release('order-tea')).toMatchObject({ success: false, message: '售后结案后才能释放' });
  await supplier(`/supplier/after-sales/${afterSales.id}/approve`, {});
  // Of 476.00 paid, 33.33 go back and 442.67 remain. The seller's share is 442.67 × 340 / 476 =
  // 316.19, and the platform keeps the other 126.48.
  expect(await entryOf('order-tea')).toMatchObject({
    totalAmount: '476.00',
    actualPayout: '316.19',
    platformFee: '126.48',
  });

  // Compared in whole cents, where the difference is exact. Only the growth is checked, so what
  // the supplier already had does not matter.
  const available = async () => toCents((await supplier('/supplier/reconciliation')).data.summary.availableAmount);
  const before = await available();
  await release('order-tea');
  expect((await available()) - before).toBe(31_619);
  await expectBooksToAgree();
  expect(PACKS['tax-pack'].rowsOf(api.world)[1]?.slice(-3)).toEqual(['316.19', '0.00', '316.19']);

  expect(await release('order-tea')).toMatchObject({ code: 'SETTLEMENT_NOT_RELEASABLE' });
  // Three releases were asked for and two refused. Just the successful one may appear in the audit
  // trail.
  const { audits } = (await hq('/admin/commerce/operations')).data;
  expect(audits.filter(({ summary }: { summary: string }) => summary === '提前释放结算')).toHaveLength(1);
});

test("money released before the buyer's confirmation is not observed again after it", async () => {
  await release('order-indigo');
  const buyer = await signedInTo(api, 'traveller');
  // Confirming receipt must leave the settlement SETTLED instead of starting a new period of
  // observation.
  expect((await buyer('/orders/order-indigo/confirm-receipt', {})).data.order).toMatchObject({
    settlement: { status: 'SETTLED' },
    travelWorkflowSummary: { stage: 'SETTLED' },
  });
});

test('whose journey was settled early can still complain, as long as it would have been observed', async () => {
  const buyer = await signedInTo(api, 'traveller');
  // Takes the session as an argument, because the last check asks again with one opened after the
  // clock has moved.
  const optionsOf = async (ask: Ask) =>
    (await ask('/me/orders')).data.find(({ id }: { id: string }) => id === 'order-indigo').afterSalesOptions.length;
  await release('order-indigo');
  // Counts the options before and after the confirmation; neither the early release nor the
  // confirmation may take one away.
  expect(await optionsOf(buyer)).toBe(2);
  await buyer('/orders/order-indigo/confirm-receipt', {});
  expect(await optionsOf(buyer)).toBe(2);

  const { afterSales } = (
    await buyer('/orders/order-indigo/after-sales', {
      requestType: 'PARTIAL_REFUND',
      requestedAmount: 100,
      reason: '少了一餐',
    })
  ).data;
  // Money that was already settled goes back on hold for as long as the complaint is open.
  expect(await entryOf('order-indigo')).toMatchObject({ status: 'AFTER_SALES_HOLD' });
  // With the approval the order is settled again at once. Of the amount paid, 2840 remain after
  // the refund, and 2840 × 2100 / 2940 = 2028.57 is the seller's part.
  await (await signedInTo(api, 'supplier'))(`/supplier/after-sales/${afterSales.id}/approve`, {});
  // ¥2940 were paid for a base price of ¥2100.
  expect(await entryOf('order-indigo')).toMatchObject({ status: 'SETTLED', actualPayout: '2028.57' });
  await expectBooksToAgree();

  // Seven days and one second on, just past the end of the observation. Only Date is faked, so
  // timers keep running and requests can finish.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 7 * 86_400_000 + 1000 });
  // Registered as a cleanup, so the real clock returns even when an expectation below fails.
  onTestFinished(() => void vi.useRealTimers());
  expect(await optionsOf(await signedInTo(api, 'traveller'))).toBe(0);
});

test('a service is observed from the day on which its buyer confirms it', async () => {
  const buyer = await signedInTo(api, 'traveller');
  await buyer('/orders/order-indigo/confirm-receipt', {});
  const { observationAutoReleaseAt } = await entryOf('order-indigo');
  // Compares calendar days in China and not instants, since the time of day depends on when the
  // test runs.
  expect(dayInChina(observationAutoReleaseAt)).toBe(addDays(todayInChina(), 7));
});

test('a service is settled by itself once its observation has ended', async () => {
  const buyer = await signedInTo(api, 'traveller');
  await buyer('/orders/order-indigo/confirm-receipt', {});
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 7 * 86_400_000 + 1000 });
  onTestFinished(() => void vi.useRealTimers());
  hq = await signedInTo(api, 'headquarters');
  // Nobody has released anything here: after the clock has moved, reading the board is enough to
  // find the order settled, with no release date pending.
  expect(await entryOf('order-indigo')).toMatchObject({ status: 'SETTLED', observationAutoReleaseAt: null });
});

test('goods that their buyer never confirms count as received in the end, unless they are stuck, partly unsent or still to come', async () => {
  const orders = ['order-tea', 'order-sold-packed', 'order-zharan'];
  // The names follow the order of the ids above: tea has arrived, the packed order is sent in
  // part, and the third is slow.
  const [arrived, partlySent, slow] = orders.map((id) => ordersOf(api.world).get(id) as Order);
  // Serves as a template for the other two orders. It is copied by spreading, so the tea order
  // keeps its own parcel unchanged.
  const parcel = arrived?.shipments[1];
  const estimatedDeliveryAt = new Date(Date.now() + 12 * 86_400_000).toISOString();
  const sent = { status: 'SHIPPING', stage: 'SHIPPED' };
  // A single piece is in the parcel, fewer than were ordered, so the order must not count as
  // received.
  Object.assign(partlySent ?? {}, sent, { shipments: [{ ...parcel, itemCount: 1 }] });
  // This parcel is expected in 12 days and the clock moves by 11, so it is still to come by one
  // day.
  Object.assign(slow ?? {}, sent, { shipments: [{ ...parcel, estimatedDeliveryAt }] });
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 86_400_000 });
  onTestFinished(() => void vi.useRealTimers());
  hq = await signedInTo(api, 'headquarters');
  expect(await entryOf('order-tea')).toMatchObject({ status: 'SETTLED', order: { status: 'DELIVERED' } });
  // The stuck order is used as seeded; the other two were rebuilt above. All three keep their
  // money frozen.
  for (const id of ['order-sold-stuck', 'order-sold-packed', 'order-zharan']) {
    expect(await entryOf(id)).toMatchObject({ status: 'FROZEN', order: { status: 'SHIPPING' } });
  }
});

// The rows lie one cent apart around the limit. With 78.99 paid back the third piece is still
// owed; from 79.00 on, the two that were sent complete the order.
test.each([
  [7899, 'SHIPPING'],
  [7900, 'DELIVERED'],
])('of three pieces two were sent and %i cents paid back: in the end it is %s', async (refundCents, status) => {
  const order = ordersOf(api.world).get('order-sold-stuck') as Order;
  const [parcel] = order.shipments;
  // Changes the order's own parcel in place, since the API reads the same object from the world.
  Object.assign(parcel ?? {}, { status: 'IN_TRANSIT', itemCount: 2 });
  order.afterSales = complaint('short', 1, {
    status: 'COMPLETED',
    requestType: 'PARTIAL_REFUND',
    reason: '缺货一件',
    refundCents,
  });
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 86_400_000 });
  onTestFinished(() => void vi.useRealTimers());
  hq = await signedInTo(api, 'headquarters');
  expect(await entryOf(order.id)).toMatchObject({ order: { status } });
});

test.each(['order-zharan', 'order-sold-stuck', 'order-sold-travelling', 'order-plums'])(
  '%s is not released',
  async (orderId) => {
    // The pools are read before and after, to show that a refused release moves no money.
    const { summary } = await board();
    expect(await release(orderId)).toMatchObject({ code: 'SETTLEMENT_NOT_RELEASABLE' });
    expect((await board()).summary).toEqual(summary);
  },
);

test('a refund leaves the rest frozen as long as the statement differs', async () => {
  const buyer = await signedInTo(api, 'traveller');
  const { afterSales } = (await buyer('/orders/order-songs/after-sales', { requestType: 'CANCEL', reason: '去不了' }))
    .data;
  const dispute = `/admin/after-sales/${afterSales.id}`;
  // Approving sets the amount and the next request pays it out. The tests need both, as the payout
  // is only checked after the second.
  await hq(`${dispute}/approve`, { adminNotes: '按退改规则', approvedRefundAmount: 1000.33 });
  await hq(`${dispute}/execute-refund`, {});
  // The refund has been carried out, yet the remainder has no release date, because a difference
  // on this order is still open.
  expect(await entryOf('order-songs')).toMatchObject({ releasedAt: null, actualPayout: '4892.51' });
  expect(await release('order-songs')).toMatchObject({ message: '先复核并关闭这笔订单的对账差异' });

  const difference = '/admin/commerce/reconciliation-differences/difference-amount';
  await hq(`${difference}/resolve`, { resolutionNotes: '已补差' });
  // No second release is asked for. Closing the difference is enough to settle the rest, with the
  // payout unchanged.
  expect(await entryOf('order-songs')).toMatchObject({ status: 'SETTLED', actualPayout: '4892.51' });
  await expectBooksToAgree();
});

test('closing its last difference, once, matches a batch and clears the finding of its order', async () => {
  const resolve = () =>
    hq('/admin/commerce/reconciliation-differences/difference-amount/resolve', { resolutionNotes: '已补差' });
  // The seeded order starts with exactly one finding, so the empty list afterwards is the work of
  // closing the difference.
  expect((await entryOf('order-songs')).integrityIssues).toHaveLength(1);
  await resolve();
  expect((await entryOf('order-songs')).integrityIssues).toEqual([]);
  expect((await hq('/admin/commerce/reconciliation-batches')).data[0].status).toBe('MATCHED');
  // The second attempt has to be refused with a code of its own, and not pass as if it had closed
  // something.
  expect(await resolve()).toMatchObject({ code: 'DIFFERENCE_RESOLVED' });
});

test('a batch is made once, and only for a day that has begun', async () => {
  const codes = [];
  // Order matters, as today comes twice: the first request makes the batch and the second meets
  // it. Before them come a text that is no date and tomorrow, both invalid.
  for (const businessDate of ['昨天', addDays(todayInChina(), 1), todayInChina(), todayInChina()]) {
    const body = { businessDate, provider: 'YEEPAY', providerMode: 'MOCK' };
    codes.push((await hq('/admin/commerce/reconciliation-batches', body)).code);
  }
  // An undefined code stands for success, since only refusals carry one.
  expect(codes).toEqual(['VALIDATION_FAILED', 'VALIDATION_FAILED', undefined, 'BATCH_EXISTS']);
});

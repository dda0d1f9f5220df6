/*
 * Plays disputes between a buyer and a supplier up to headquarters' ruling, and checks the money,
 * the order and the notices that follow. `escalated` brings a case to the platform and
 * `watchLedger` measures what the supplier's money has done since, so a test states just the
 * ruling and its effect. The API and three sessions are new for each test, because rulings change
 * orders for good. Amounts in requests and replies are in yuan, those of the ledger in cents.
 */
import { beforeEach, expect, test } from 'vitest';
import { dayInChina } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import { type Ask, signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { auditOf } from '../../records/governance/audit.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { type Order, ordersOf } from '../../records/orders/orders.ts';

let api: LocalApi;
let buyer: Ask;
let supplier: Ask;
let hq: Ask;

beforeEach(async () => {
  api = createLocalApi();
  buyer = await signedInTo(api, 'traveller');
  supplier = await signedInTo(api, 'supplier');
  hq = await signedInTo(api, 'headquarters');
});

/**
 * Fetches the list again on each call, so it shows the present state. `name` allows a search by
 * another field, as for the ticket of a given case.
 */
const among = async (ask: Ask, path: string, id: string, name = 'id') =>
  (await ask(path)).data.find((record: Record<string, unknown>) => record[name] === id);

const lastNoticeTo = (personId: string) => openPlatformThread(api.world, personId).messages.at(-1)?.content;

const bought = (id: string) => among(buyer, '/me/orders', id);

/** Returns what decides on the case. */
async function escalated(orderId: string, request: object) {
  // The three steps build on one another: the buyer opens the case, the supplier refuses it, and
  // the buyer calls in the platform.
  const { id } = (await buyer(`/orders/${orderId}/after-sales`, { ...request, reason: '破损' })).data.afterSales;
  await supplier(`/supplier/after-sales/${id}/reject`, { supplierNotes: '不同意' });
  await buyer(`/after-sales/${id}/escalate`, { note: '请平台介入' });
  return (verb: string, body = {}) => hq(`/admin/after-sales/${id}/${verb}`, body);
}

/** Returns how the supplier's frozen, available and reversed cents have moved since. */
async function watchLedger() {
  async function pools() {
    const { summary } = (await supplier('/supplier/reconciliation')).data;
    return [summary.frozenAmount, summary.availableAmount, summary.reversedAmount].map(toCents);
  }
  const before = await pools();
  // Returns changes instead of totals, so the seeded balances do not matter. Whole cents can be
  // compared exactly, which fractions of a yuan cannot.
  return async () => (await pools()).map((cents, index) => cents - (before[index] ?? 0));
}

/** The traveller's unpaid night, paid and waiting to begin. */
function paidStay(): Order {
  const order = ordersOf(api.world).get('order-courtyard') as Order;
  const settlement = { status: 'FROZEN', updatedAt: order.createdAt };
  // `Object.assign` changes the order inside the world and returns that same object, so the routes
  // see it as paid.
  return Object.assign(order, { status: 'TO_SHIP', stage: 'READY_FOR_FULFILLMENT', settlement });
}

test('money moves when a ruling is executed, once, and the parts of a full refund come to the seller’s part', async () => {
  // ¥476 were paid for a base price of ¥340.
  const moved = await watchLedger();
  const first = await escalated('order-tea', { requestType: 'PARTIAL_REFUND', requestedAmount: 200 });
  const { afterSales } = (await first('approve', { adminNotes: '酌情退还', approvedRefundAmount: 100.01 })).data;
  // The refund is split in the ratio of base price to price paid: 100.01 × 340 / 476 is 71.44
  // after rounding, and the platform bears the remaining 28.57.
  expect(afterSales).toMatchObject({ supplierResponsibilityAmount: 71.44, platformResponsibilityAmount: 28.57 });
  // Approval alone moves nothing; the ledger changes at `execute-refund`.
  expect(await moved()).toEqual([0, 0, 0]);

  await first('execute-refund');
  expect(await first('execute-refund')).toMatchObject({ message: '这笔退款已经执行，不能重复退款' });
  // Checked after the repeated execution, so a second refund would show as a double amount.
  expect(await moved()).toEqual([-7144, 0, 7144]);
  expect(auditOf(api.world)[0]?.summary).toContain('退款已执行，已退款 ¥100.01');
  expect(await among(supplier, '/supplier/after-sales', afterSales.id)).toMatchObject({ adminNotes: '酌情退还' });
  expect(await bought('order-tea')).toMatchObject({
    status: 'SHIPPING',
    settlement: { status: 'FROZEN' },
    latestAfterSales: { status: 'COMPLETED', refundAmount: 100.01 },
  });

  // No amount is given, so the case covers what is left: 476 − 100.01 = 375.99. The supplier's
  // part is 340 − 71.44 = 268.56, which brings the two reversals to exactly 34,000 cents, with no
  // cent lost to rounding.
  const second = await escalated('order-tea', { requestType: 'REFUND_ONLY' });
  await second('approve');
  expect((await second('execute-refund')).data.afterSales).toMatchObject({
    requestedAmount: 375.99,
    refundAmount: 375.99,
    supplierResponsibilityAmount: 268.56,
    refunds: [{ status: 'SUCCEEDED' }],
    order: { status: 'REFUNDED', settlement: { status: 'REVERSED' } },
  });
  expect(await moved()).toEqual([-34_000, 0, 34_000]);
});

// Covers refused amounts, such as 0.005, which is less than a cent, as well as steps that do not
// fit the state of the case.
test.each([
  ['after-sales/after-sales-chipped/approve', { approvedRefundAmount: 192.01 }, 'VALIDATION_FAILED'],
  ['after-sales/after-sales-chipped/approve', { approvedRefundAmount: 0.005 }, 'VALIDATION_FAILED'],
  ['after-sales/after-sales-chipped/approve', {}, 'VALIDATION_FAILED'],
  ['after-sales/after-sales-chipped/execute-refund', {}, 'AFTER_SALES_CONFLICT'],
  ['after-sales/after-sales-chipped/complete', {}, 'AFTER_SALES_CONFLICT'],
  ['after-sales/after-sales-postponed/approve', { rescheduledSessionId: 'session-1' }, 'VALIDATION_FAILED'],
  ['after-sales/after-sales-cracked/approve', {}, 'AFTER_SALES_CONFLICT'],
  ['after-sales/after-sales-peeling/reject', { adminNotes: '改判' }, 'AFTER_SALES_CONFLICT'],
  ['after-sales/after-sales-peeling/complete', {}, 'AFTER_SALES_CONFLICT'],
  ['commerce/tickets/ticket-904/status', { status: 'CLOSED' }, 'AFTER_SALES_CONFLICT'],
])('%s with %j is refused, and changes nothing', async (path, body, code) => {
  // The whole list is compared before and after, so a change to any case in it is caught, not just
  // to the one addressed.
  const before = await hq('/admin/after-sales');
  expect(await hq(`/admin/${path}`, body)).toMatchObject({ code });
  expect(await hq('/admin/after-sales')).toEqual(before);
});

test('a dismissed case frees the money', async () => {
  const decide = await escalated('order-tea', { requestType: 'REFUND_ONLY' });
  await decide('reject', { adminNotes: '证据不足' });
  expect(await bought('order-tea')).toMatchObject({
    settlement: { status: 'FROZEN' },
    latestAfterSales: { status: 'REJECTED', adminNotes: '证据不足' },
  });
});

test('a cancellation that is refunded in part ends the booking, and the rest is the seller’s', async () => {
  const { id } = paidStay();
  const moved = await watchLedger();
  const decide = await escalated(id, { requestType: 'CANCEL' });
  await decide('approve', { approvedRefundAmount: 414.4 });
  await decide('execute-refund');
  expect(await bought(id)).toMatchObject({ status: 'REFUNDED', afterSalesOptions: [] });
  // The frozen 37,000 cents are divided completely: 29,600 are reversed with the refund and 7,400
  // become available to the seller. The three movements add up to zero.
  expect(await moved()).toEqual([-37_000, 7400, 29_600]);
});

test('a cancellation without a refund ends the booking, which is not called completed', async () => {
  const { id } = paidStay();
  const decide = await escalated(id, { requestType: 'CANCEL' });
  // Zero is a valid amount for a cancellation. As there is nothing to pay back, the case ends with
  // `complete` and not with `execute-refund`.
  await decide('approve', { approvedRefundAmount: 0 });
  await decide('complete');
  expect(await bought(id)).toMatchObject({
    status: 'CANCELLED',
    travelWorkflowSummary: { label: '已取消，履约终止' },
  });
});

test('completing a return refunds it, and completing an exchange sends a parcel', async () => {
  const waybill = { logisticsCarrier: '顺丰速运', logisticsNo: 'SF9' };
  const outcomes = [];
  // The exchange has to come first: it leaves the order `SHIPPING`, so a second case can be opened
  // on it, while the return ends it as `REFUNDED`.
  for (const requestType of ['EXCHANGE', 'RETURN_REFUND']) {
    const decide = await escalated('order-tea', { requestType });
    expect((await decide('approve')).data.afterSales.status).toBe('BUYER_SHIP_BACK');
    const { refundAmount, order } = (await decide('complete', waybill)).data.afterSales;
    outcomes.push([refundAmount, order.status, order.shipments[0].trackingNo]);
  }
  // The exchange has no refund amount at all. The return gives back the full 476, without a
  // separate `execute-refund`.
  expect(outcomes).toEqual([
    [undefined, 'SHIPPING', 'SF9'],
    [476, 'REFUNDED', 'SF9'],
  ]);
});

test('a show is moved to another published session, whose places it takes', async () => {
  const { id, order } = await among(hq, '/admin/after-sales', 'after-sales-postponed');
  const session = order.metadata.snapshot.sessions.at(-1);
  const { data } = await hq(`/admin/after-sales/${id}/approve`, { rescheduledSessionId: session.id });
  const { sessionId, snapshot, fulfillmentWorkflow } = data.afterSales.order.metadata;
  expect([sessionId, fulfillmentWorkflow.rescheduledStartAt]).toEqual([session.id, session.startsAt]);
  // The session was read before the ruling, so its capacity is the old one, and the moved order
  // must take two places from it.
  expect(snapshot.sessions.at(-1).remainingCapacity).toBe(session.remainingCapacity - 2);
  // The notice to the troupe gives the calendar day in China, which may differ from the day in the
  // UTC timestamp.
  expect(lastNoticeTo('user-gulou-troupe')).toContain(`· ${dayInChina(session.startsAt)} ·`);
});

test('an escalated ticket takes its case along, and an escalated case gets a ticket', async () => {
  // Only the ticket is escalated here; its case must follow to `PENDING_PLATFORM` without a
  // request of its own.
  await supplier('/supplier/tickets/ticket-902/status', { status: 'ESCALATED' });
  expect(await among(hq, '/admin/after-sales', 'after-sales-cracked')).toMatchObject({ status: 'PENDING_PLATFORM' });

  await buyer('/after-sales/after-sales-ham/escalate', { note: '请平台介入' });
  // The buyer escalated the case, not a ticket, so the ticket is looked up by `afterSalesId`.
  const { id } = await among(hq, '/admin/commerce/tickets', 'after-sales-ham', 'afterSalesId');
  // The status decides whose turn it is: `IN_PROGRESS` puts the ticket with the platform,
  // `WAITING_SUPPLIER` with the supplier. The platform's note must reach the supplier in the
  // summary both times.
  for (const [status, assignedRole] of [
    ['IN_PROGRESS', 'PLATFORM'],
    ['WAITING_SUPPLIER', 'SUPPLIER'],
  ]) {
    await hq(`/admin/commerce/tickets/${id}/status`, { status, note: '请补发' });
    const summary = expect.stringContaining('平台说明：请补发');
    expect(await among(supplier, '/supplier/tickets', id)).toMatchObject({ status, assignedRole, summary });
  }
  await supplier(`/supplier/tickets/${id}/status`, { status: 'WAITING_BUYER', note: '请补一张照片' });
  // When the supplier waits for the buyer, the buyer is told, with the product named ahead of the
  // note.
  expect(lastNoticeTo('user-traveller')).toMatch(/诺邓三年火腿.*请补一张照片/);
});

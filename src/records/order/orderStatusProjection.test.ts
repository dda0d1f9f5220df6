/*
 * Checks how an order, with or without a booking, a settlement or an after-sales request beside
 * it, turns into status axes, a notice and flags. Raw records pass through readOrder and
 * readAfterSales first, so the cases also pin how codes in small letters are read. The helpers cut
 * a projection down to short strings, so that one list stands for a whole result.
 */
import { expect, test } from 'vitest';
import { readAfterSales } from './afterSales.ts';
import { readOrder } from './order.ts';
import { type OrderStatusInput, projectOrderStatus } from './orderStatusProjection.ts';

const project = (order: object, beside: OrderStatusInput = {}) =>
  projectOrderStatus({ order: readOrder(order), ...beside });

const told = ({ axes }: ReturnType<typeof project>) =>
  axes.map(({ code, valueLabel, tone }) => `${code} ${valueLabel} ${tone}`);

/**
 * The headline flag is left out because it is true whenever the stage is neither
 * OBSERVATION_PERIOD nor SETTLED, even with no stage at all, and would clutter the lists.
 */
const raised = ({ flags }: ReturnType<typeof project>) =>
  Object.entries(flags).flatMap(([name, isSet]) => (isSet && name !== 'showBuyerWorkflowHeadline' ? name : []));

test('without anything known, every axis says so', () => {
  const projection = projectOrderStatus();
  expect(told(projection)).toEqual([
    'UNKNOWN -- neutral',
    'UNKNOWN -- neutral',
    'UNSETTLED 未入账 neutral',
    'NONE 无售后 neutral',
  ]);
  expect(projection.primaryAxis).toBe(projection.transaction);
  expect(raised(projection)).toEqual([]);
});

test('a paid stay stands on its fulfilment, and a strange status is shown as it came', () => {
  const stay = project({ type: 'phase1_habitat_stay', status: ' to_ship ' }, { reviewMode: true });
  expect(told(stay)).toEqual(['TO_SHIP 已付款 blue', 'UNKNOWN -- neutral', 'NONE 无售后 neutral']);
  expect(stay.fund.valueLabel).toBe('未冻结');
  expect(stay.primaryAxis).toBe(stay.fulfillment);
  // The code is tidied to HELD while the words keep the space they were sent with, hence two
  // spaces in a row.
  expect(told(project({ status: ' held' }))[0]).toBe('HELD  held neutral');
  expect(told(project({ status: 'refunding' }))[0]).toBe('REFUNDING 售后中 danger');
});

// An empty list counts as awaiting pickup, and an exchange parcel is filtered out, which leaves
// the same empty list. Parcel statuses are compared as sent, so "delivered" in small letters is
// not a delivery.
test.each([
  [[], 'AWAITING_PICKUP'],
  [[{ status: 'DELIVERED', shipmentScope: 'EXCHANGE' }], 'AWAITING_PICKUP'],
  [[{ status: 'DELIVERED' }, { status: 'CREATED' }], 'IN_TRANSIT'],
  [[{ status: 'delivered' }], 'IN_TRANSIT'],
  [[{ status: 'DELIVERED' }], 'AWAITING_BUYER_CONFIRMATION'],
  [[{ status: 'DELIVERED', exceptionCode: 'DAMAGED' }], 'LOGISTICS_EXCEPTION'],
])('goods under way with the packages %j are %s', (packages, code) => {
  // The scope stands before the spread so that a case can replace it, as the EXCHANGE one does.
  const shipments = packages.map((parcel) => ({ shipmentScope: 'ORDER_FULFILLMENT', ...parcel }));
  const order = { orderType: 'PHASE1_GOODS_PREPACKAGED_FOOD', status: 'SHIPPING', shipments };
  expect(project(order).fulfillment.code).toBe(code);
});

test('a finding of the ledger comes before everything else', () => {
  const order = { orderType: 'TRAVEL_ROUTE', travelWorkflowSummary: { stage: 'SETTLED', actionHint: '无需处理' } };
  expect(project(order)).toMatchObject({ workflowNotice: '无需处理', flags: { showBuyerWorkflowHeadline: false } });
  expect(project(order, { audience: 'hq' }).flags.showBuyerWorkflowHeadline).toBe(true);
  expect(
    project({ ...order, settlement: { status: 'FROZEN', integrityIssues: [{ message: '金额不平' }] } }),
  ).toMatchObject({
    workflowNotice: '金额不平',
    primaryAxis: { key: 'fund' },
    flags: { showBuyerWorkflowHeadline: true },
  });
});

// CLOSED has no sentence of its own and falls back to the notes, the supplier's before the
// platform's.
test.each([
  [{ status: 'COMPLETED', requestType: 'REFUND_ONLY', refundAmount: '12.50' }, false, '退款已完成，退款金额 ¥12.50。'],
  [{ status: 'COMPLETED', requestType: 'REFUND_ONLY', refundAmount: 0 }, false, '退款已完成。'],
  [{ status: 'approved', requestType: 'EXCHANGE' }, true, '售后已通过，正在换货处理。'],
  [{ status: 'CLOSED', supplierNotes: '已撤回', adminNotes: '关闭' }, false, '已撤回'],
])('the request %j', (request, active, detail) => {
  expect(projectOrderStatus({ afterSales: readAfterSales(request) }).afterSales).toMatchObject({ active, detail });
});

// The settled stay shows that settled money rules out a service request, and the last case takes
// its order type from the booking because the order has none.
test.each([
  [
    { orderType: 'PHASE1_PERFORMANCE_LIVE', status: 'SHIPPING' },
    {},
    ['canRequestStandardAfterSales', 'canRequestPhase1ServiceAfterSales'],
  ],
  [{ orderType: 'PHASE1_HABITAT_STAY', status: 'DELIVERED', settlement: { status: 'SETTLED' } }, {}, []],
  [{ status: 'SHIPPING', latestAfterSales: { status: 'APPROVED' } }, {}, ['hasActiveAfterSales']],
  [
    { status: 'TO_SHIP', travelWorkflowSummary: { stage: 'IN_FULFILLMENT' } },
    { status: 'checked_in', order: { orderType: 'TRAVEL_ROUTE' } },
    ['canManagerCompleteFulfillment', 'canRequestTravelRouteAfterSales'],
  ],
])('what may be done about %j', (order, booking, flags) => {
  expect(raised(project(order, { booking }))).toEqual(flags);
});

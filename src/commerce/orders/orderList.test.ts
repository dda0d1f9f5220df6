/*
 * Feeds raw orders through readOrder and checks what the buyer gets to see: the status word, the
 * line of what was ordered, a moved service, the buttons, the product's path and the fulfilling
 * party. Going through readOrder means that its normalising is tested along with the functions of
 * this folder.
 */
import { expect, test } from 'vitest';
import { readOrder } from '#records/order/order.ts';
import { productPathForOrder } from '#records/order/orderKinds.ts';
import { orderButtonsOf } from './orderButtons.ts';
import { describeOrderLine, describeRescheduling, statusWordOf } from './orderList.ts';

/**
 * The session's start lies in the snapshot, and sessionId has to point to it for the name and the
 * time to be found.
 */
const show = (startsAt: string) => ({ sessionId: 's', snapshot: { sessions: [{ id: 's', name: '夜场', startsAt }] } });

// The first row has neither type nor category and so counts as goods. A start of 16:30 UTC on 1
// May reads 00:30 on 2 May in China, while 23:30 without a zone stays as written. The Uyghur text
// comes wrapped in isolating marks, which keep its right-to-left run from reordering its
// neighbours. The last row has an end but no start, so no days are shown.
test.each([
  [{}, '待发货', '标准规格 · 数量 1'],
  [{ categoryCode: 'ticket', metadata: show('2026-05-01T16:30:00Z') }, '待演出', '夜场 · 2026-05-02 00:30 · 1\u00a0张'],
  [{ categoryCode: 'TICKET', metadata: show('2026-05-01T23:30') }, '待演出', '夜场 · 2026-05-01 23:30 · 1\u00a0张'],
  [
    { orderType: 'TRAVEL_HABITAT', metadata: { booking: { checkInDate: '2026-05-01' }, endDate: '2026-05-03' } },
    '待服务',
    '2026-05-01 — 2026-05-03 · 1\u00a0份预订',
  ],
  [
    { orderType: 'TRAVEL_ROUTE', snapshot: { spec: 'ئاتۇش' }, metadata: { startDate: '2026-05-01' } },
    '待服务',
    '\u2068ئاتۇش\u2069 · 2026-05-01 · 1\u00a0份预订',
  ],
  [{ quantity: 2, metadata: { categoryCode: 'LODGING', endDate: '2026-05-03' } }, '待服务', '2\u00a0份预订'],
])('the paid order %j', (sent, word, line) => {
  // The status is sent in lower case on purpose: it must be recognised all the same.
  const order = readOrder({ status: 'to_ship', ...sent });
  expect([statusWordOf(order), describeOrderLine(order)]).toEqual([word, line]);
});

// Plain days are joined as they are. A moment is formatted, so its row uses a pattern that leaves
// the separators and a leading zero of the month open.
test.each([
  ['2027-01-16', '2027-01-18', '2027-01-16 至 2027-01-18'],
  ['2027-01-16T19:30:00+08:00', '', /^2027\D0?1\D16 .*30/],
])('a service that was moved to %s and %s reads %s', (rescheduledStartAt, rescheduledEndAt, words) => {
  const order = readOrder({ metadata: { fulfillmentWorkflow: { rescheduledStartAt, rescheduledEndAt } } });
  expect(describeRescheduling(order)).toEqual(typeof words === 'string' ? words : expect.stringMatching(words));
});

const atStage = (stage: string) => ({ metadata: { fulfillmentWorkflow: { stage } } });
const awaitingBuyer = atStage('awaiting_buyer_confirmation');
/**
 * One option is always on offer here, so a missing 申请售后 can only come from the case being active.
 */
const withCase = (status: string, logisticsNo?: string) => ({
  latestAfterSales: { status, logisticsNo },
  afterSalesOptions: [{ type: 'CANCEL' }],
});

// Labels are joined in the order of the button table, so moving an entry there can break these
// rows. With SUPPLIER_REJECTED the buyer may escalate, BUYER_SHIP_BACK asks for the parcel's
// number or its correction, and COMPLETED allows a new case.
test.each([
  ['PHASE1_HABITAT_STAY', 'pending_pay', {}, '继续支付 取消订单'],
  ['STANDARD_PRODUCT', 'PENDING_PAY', {}, '继续支付 取消或修改请联系订单服务'],
  ['STANDARD_PRODUCT', 'TO_SHIP', { shipments: [{}] }, '提醒履约 修改收货信息 查看全部物流'],
  ['PHASE1_HABITAT_STAY', 'TO_SHIP', {}, '提醒履约'],
  ['PHASE1_PERFORMANCE_LIVE', 'SHIPPING', {}, ''],
  ['PHASE1_PERFORMANCE_LIVE', 'SHIPPING', awaitingBuyer, '确认服务完成'],
  ['TRAVEL_HABITAT', 'SHIPPING', atStage('IN_FULFILLMENT'), ''],
  ['TRAVEL_HABITAT', 'SHIPPING', awaitingBuyer, '确认服务完成'],
  ['TRAVEL_ROUTE', 'SHIPPING', {}, '确认收货'],
  ['TRAVEL_ROUTE', 'SHIPPING', atStage('ON_THE_ROAD'), '确认收货'],
  ['STANDARD_PRODUCT', 'SHIPPING', atStage('SHIPPED'), '查看全部物流 确认收货'],
  ['STANDARD_PRODUCT', 'CART', {}, '去结算'],
  ['TRAVEL_ROUTE', 'DELIVERED', withCase('SUPPLIER_REJECTED'), '申请平台介入'],
  ['TRAVEL_ROUTE', 'DELIVERED', withCase('BUYER_SHIP_BACK'), '登记回寄物流'],
  ['TRAVEL_ROUTE', 'DELIVERED', withCase('BUYER_SHIP_BACK', 'SF1'), '修改回寄物流'],
  ['TRAVEL_ROUTE', 'DELIVERED', withCase('APPROVED'), ''],
  ['TRAVEL_ROUTE', 'DELIVERED', withCase('COMPLETED'), '申请售后'],
])('%s in %s with %j offers "%s"', (orderType, status, rest, labels) => {
  const buttons = orderButtonsOf(readOrder({ orderType, status, ...rest }));
  expect(buttons.map(({ label }) => label).join(' ')).toBe(labels);
});

// The id becomes a single path segment, so the slash in "a b/c" must be escaped as well as the
// space. A goods order without an id has no path, and neither has a gift card, though it names a
// product.
test.each([
  [{ orderType: 'travel_route', itemId: 'a b/c' }, true, '/guest/tour/a%20b%2Fc'],
  [{ orderType: 'PHASE1_HABITAT_STAY', metadata: { productId: '1' } }, false, '/catalog/1'],
  [{ orderType: 'STANDARD_PRODUCT' }, false, null],
  [{ orderType: 'GIFT_CARD', productId: '1' }, false, null],
])('%j was bought (on a phone: %s) at %s', (sent, mobile, path) => {
  expect(productPathForOrder(readOrder(sent), mobile)).toBe(path);
});

// The operator's company name goes first and is trimmed. A display name alone doesn't outrank the
// principal entity, and a blank entity gives way to the general wording.
test.each([
  [{ principalEntityName: '主体', metadata: { snapshot: { operator: { companyName: ' 公司 ' } } } }, '公司'],
  [{ principalEntityName: '主体', metadata: { snapshot: { operator: { displayName: '字号' } } } }, '主体'],
  [{ principalEntityName: ' ' }, '平台已审核供应方'],
])('%j is fulfilled by %s', (sent, party) => {
  expect(readOrder(sent).fulfillmentParty).toBe(party);
});

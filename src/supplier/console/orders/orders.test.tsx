/*
 * Checks the supplier's order desk: a table for orderSteps, then whole runs through the page
 * against the local API. desk.press presses a button and answers its questions by a fragment of
 * their text; a question not mentioned keeps its preset or is accepted, and null declines it.
 * Tests change the orders in desk.api.world directly to stand for what buyers, colleagues or
 * headquarters do while the page is open. They then compare what was sent (desk.writes), what was
 * said (desk.alerts) and what the card shows.
 */
import { waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { todayInChina } from '#core/calendarDay.ts';
import { shipOrder } from '#local-api/records/orders/fulfilment.ts';
import { type Order, ordersOf } from '#local-api/records/orders/orders.ts';
import { atSupplierDesk, cardOf } from '#testing/supplierDesk.tsx';
import { orderSteps, readSupplierOrder } from './supplierOrder.ts';

const FOOD = 'PHASE1_GOODS_PREPACKAGED_FOOD';

// The lower-case row shows that a stage is recognised in either case. Prepackaged food must be
// accepted before it ships, so without a stage it offers nothing, while a standard product in
// TO_SHIP can be shipped even at PENDING_ACCEPTANCE. A route at an unlisted stage is treated as
// something to send.
test.each([
  [FOOD, 'TO_SHIP', '', []],
  [FOOD, 'TO_SHIP', 'pending_acceptance', ['accept']],
  [FOOD, 'TO_SHIP', 'READY_TO_SHIP', ['ship']],
  [FOOD, 'SHIPPING', 'SHIPPED', ['addPackage']],
  ['STANDARD_PRODUCT', 'TO_SHIP', 'PENDING_ACCEPTANCE', ['ship']],
  ['STANDARD_PRODUCT', 'PENDING_PAY', '', []],
  ['PHASE1_HABITAT_STAY', 'SHIPPING', 'AWAITING_BUYER_CONFIRMATION', []],
  ['TRAVEL_HABITAT', 'TO_SHIP', 'PENDING_CONTACT_CONFIRMATION', ['confirmContact']],
  ['TRAVEL_HABITAT', 'SHIPPING', 'AWAITING_BUYER_CONFIRMATION', []],
  ['TRAVEL_ROUTE', 'TO_SHIP', '', ['ship']],
  ['TRAVEL_ROUTE', 'SHIPPING', 'ON_THE_ROAD', ['addPackage']],
])('a %s order in %s at the stage "%s" offers %j', (type, status, stage, steps) => {
  expect(orderSteps(readSupplierOrder({ type, status, metadata: { fulfillmentWorkflow: { stage } } }))).toEqual(steps);
});

/**
 * Looked up at each use, so that an expectation sees the card as it stands after a reload. The
 * delivery promise in its quote tells this card from the others.
 */
const plums = () => cardOf('订单履约', '48 小时内发货');

test('a package is sent as typed, a second one needs its own number, and a waybill is corrected', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  const sold = ordersOf(desk.api.world).get('order-sold-packed');
  expect(plums()).toHaveTextContent(`订单号：${sold?.orderNo}`);
  // The spaces around the number reach the server untouched. Name, contents and quantity come from
  // the presets for a first package, and the declined delivery date becomes null.
  await desk.press('登记发货', plums(), { 物流单号: ' SF1 ', 预计送达: null });
  expect(desk.writes()).toEqual([
    [
      '/supplier/orders/order-sold-packed/ship',
      {
        logisticsCarrier: '顺丰速运',
        logisticsNo: ' SF1 ',
        packageLabel: '包裹 1',
        items: [{ summary: '洱源雕梅 × 2', quantity: 2 }],
        estimatedDeliveryAt: null,
      },
    ],
  ]);

  await desk.press('更正运单', plums(), { 物流单号: 'SF2' });
  expect(plums()).toHaveTextContent('已更正：原单号 SF1；录入时运单号填写有误');
  // A further package has no preset for its contents, so with no answers nothing is sent: the two
  // writes are still the shipment and the correction.
  await desk.press('新增包裹', plums());
  expect(desk.writes()).toHaveLength(2);
  const rest = { 所含商品: '洱源雕梅 × 1', 多少件: '1' };
  // The number is left at its preset, which the first package already has; the server refuses it,
  // and its message is shown. With SF3 the same answers go through.
  await desk.press('新增包裹', plums(), rest);
  expect(desk.alerts).toEqual(['该运单号已登记在本订单的另一个包裹上']);
  await desk.press('新增包裹', plums(), { 物流单号: 'SF3', ...rest });
  expect(plums()).toHaveTextContent('包裹 2顺丰速运 SF3');
});

test('a missing answer, a wrong quantity or a declined confirmation sends nothing', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  // Nothing is preset as the waybill number of an order not yet sent, so leaving it out ends the
  // questions silently.
  await desk.press('登记发货', plums());
  await desk.press('确认接单', document.body, { 接单吗: null });
  expect(desk.alerts).toEqual([]);
  // Each of these is refused with one message, the cancelled prompt (null) included, because it is
  // read as 0.
  const quantities = ['0', '1.5', '两', '', null];
  for (const 多少件 of quantities) await desk.press('登记发货', plums(), { 物流单号: 'SF1', 多少件 });
  expect(desk.alerts).toEqual(quantities.map(() => '请输入正整数数量'));
  expect(desk.writes()).toEqual([]);
});

/**
 * The status is missing on purpose: each test adds the one it needs. The const assertion keeps
 * requestType a literal instead of a plain string.
 */
const REFUND_REQUEST = {
  ...({ id: 'case', createdAt: '', requestType: 'REFUND_ONLY' } as const),
  ...{ reason: '买错花色了', details: '', evidenceUrls: [] },
};

test('a parcel whose buyer wants the money back leaves only on purpose', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  const { afterSales } = ordersOf(desk.api.world).get('order-sold-packed') ?? {};
  // The request arrives after the page was opened. The first press is therefore stopped by the
  // comparison and brings the card up to date, the second is declined at the warning, and only the
  // third, which accepts it, sends the parcel.
  afterSales?.push({ ...REFUND_REQUEST, status: 'PENDING_SUPPLIER' });
  await desk.press('登记发货', plums(), { 物流单号: 'SF1' });
  expect(desk.alerts).toEqual([expect.stringContaining('刚刚有了变化，这次操作没有提交')]);
  expect(plums()).toHaveTextContent('买家已申请仅退款：买错花色了。');
  await desk.press('登记发货', plums(), { 物流单号: 'SF1', 建议先处理售后: null });
  expect(desk.writes()).toEqual([]);
  await desk.press('登记发货', plums(), { 物流单号: 'SF1' });
  expect(plums()).toHaveTextContent('顺丰速运 SF1');
});

test('no parcel leaves once headquarters has granted its price back', async () => {
  const desk = await atSupplierDesk();
  const order = ordersOf(desk.api.world).get('order-sold-packed') as Order;
  order.afterSales = [{ ...REFUND_REQUEST, status: 'PENDING_PLATFORM' }];
  await desk.open();
  expect(plums()).toHaveTextContent('等待总部仲裁');
  // Granted behind the open page, the refund first stops the step as a change. On the second press
  // the card is current, so the request goes out and it is the server that refuses.
  order.afterSales = [{ ...REFUND_REQUEST, status: 'APPROVED' }];
  await desk.press('登记发货', plums(), { 物流单号: 'SF1' });
  expect(desk.writes()).toEqual([]);
  expect(plums()).toHaveTextContent('售后已通过，等待平台执行。');
  await desk.press('登记发货', plums(), { 物流单号: 'SF1' });
  expect(desk.alerts).toEqual([expect.stringContaining('刚刚有了变化'), '退款已通过，请勿再发货']);
});

// Each row gives a name, the text the card must then show, and the change itself. The pattern also
// demands that the recipient's row is gone, because the new address already names the person.
test.each([
  [
    'the buyer has moved',
    /^(?!.*收件人).*地址：王丽 13900000033 安吉路 9 号/,
    (order: Order) => Object.assign(order.recipient ?? {}, { shippingAddress: '王丽 13900000033 安吉路 9 号' }),
  ],
  [
    'a colleague has sent it',
    '包裹 1山海速运 SH9',
    (order: Order) => shipOrder(order, { carrier: '山海速运', trackingNo: 'SH9', packageLabel: '包裹 1' }),
  ],
])(
  'a parcel doesn’t leave once %s, and the card tells that also on a mere return to the window',
  async (_, news, change) => {
    const desk = await atSupplierDesk();
    await desk.open();
    const order = ordersOf(desk.api.world).get('order-sold-packed') as Order;
    // Copied before the change, so that the order can be put back without a press. The focus event
    // alone must then make the card load again and drop the news.
    const before = structuredClone(order);
    change(order);
    await desk.press('登记发货', plums(), { 物流单号: 'SF1' });
    expect(desk.writes()).toEqual([]);
    expect(desk.alerts).toEqual([expect.stringContaining('刚刚有了变化，这次操作没有提交')]);
    expect(plums()).toHaveTextContent(news);

    Object.assign(order, before);
    window.dispatchEvent(new Event('focus'));
    await waitFor(() => expect(plums()).not.toHaveTextContent(news));
  },
);

test('an order whose step was lost says so by name, unless it shows that the step was taken', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  const path = '/supplier/orders/*/ship';
  // Here the step fails and isn't carried out, so the order doesn't hold SF1 and the message names
  // the order to check.
  desk.api.faults.add({ path, once: true, fail: { status: 502, body: '' } });
  await desk.press('登记发货', plums(), { 物流单号: 'SF1' });
  expect(desk.alerts).toEqual([expect.stringMatching(/没有收到「洱源雕梅 .+」的处理结果，请先核对/)]);
  // This time the server takes the step and only its answer is lost. The order now holds SF1,
  // which it didn't before, so no second message appears.
  desk.api.faults.add({ path, once: true, answer: 'lost' });
  await desk.press('登记发货', plums(), { 物流单号: 'SF1' });
  expect(desk.alerts).toHaveLength(1);
  expect(plums()).toHaveTextContent('顺丰速运 SF1');
});

test('a card says what was bought, and for which days', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  expect(plums()).toHaveTextContent('所购内容：400 克一罐 · 数量 2');
  expect(cardOf('订单履约', '稻田边的小院')).toHaveTextContent(/稻田大床房 · 一晚 · \d{4}-\d\d-\d\d — \d{4}/);
});

test('a show goes from the first contact to the buyer’s confirmation', async () => {
  const desk = await atSupplierDesk('migratingSupplier');
  const sold = ordersOf(desk.api.world).get('order-sold-chorus');
  // Its evening has come.
  Object.assign(sold?.metadata ?? {}, { snapshot: {}, startDate: todayInChina() });
  await desk.open();
  const show = () => cardOf('订单履约', '林木棉');
  // Both summaries are answered with an empty text, which is sent as such. Starting asks for none
  // and has no body, hence the undefined between the two notes.
  for (const step of ['确认已联系顾客', '开始履约', '完成履约']) await desk.press(step, show(), { 摘要: '' });
  expect(desk.writes().map(([, body]) => body)).toEqual([{ note: '' }, undefined, { note: '' }]);
  expect(show()).toHaveTextContent('履约节点：服务已结束，等待买家确认');
  // The stage reached now has no entry among the supplier's steps, so no button is left: the next
  // move is the buyer's.
  expect(show().querySelector('button')).toBeNull();
});

test('an id stays one segment, and an answer that refuses is a failure without a reload', async () => {
  const desk = await atSupplierDesk();
  desk.answerWith('/supplier/orders', () => [
    { id: '../a/b', orderType: FOOD, travelWorkflowSummary: { stage: 'PENDING_ACCEPTANCE' } },
  ]);
  // The reply has status 200 but says success is false, and that must count as a failure.
  desk.api.faults.add({ path: '/supplier/orders/*/accept', fail: { status: 200, body: { success: false } } });
  await desk.open();
  await desk.press('确认接单');
  // The first GET opens the page and the second is the comparison before sending. A third after
  // the POST would mean a reload in spite of the refusal. The slashes in the id arrive encoded, so
  // it can't lead to another path.
  expect(desk.requests.filter((request) => request.includes('/supplier/orders'))).toEqual([
    'GET /api/supplier/orders',
    'GET /api/supplier/orders',
    'POST /api/supplier/orders/..%2Fa%2Fb/accept',
  ]);
  expect(desk.alerts).toEqual(['确认接单失败']);
});

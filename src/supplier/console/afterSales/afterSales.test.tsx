/*
 * Plays after-sales cases through the open console, from the buttons on a card to the writes,
 * alerts and changed cards that follow. Some tests replace the list of cases, others work on the
 * simulated records and see the effect in orders, tickets and ledger. Answers to prompts are given
 * with the press, keyed by a part of the question. Several tests change a record or lose an answer
 * midway, to check that an action neither acts on an outdated card nor claims a success that did
 * not happen.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { AfterSalesCase } from '#local-api/records/orders/afterSales.ts';
import { ordersOf } from '#local-api/records/orders/orders.ts';
import { signedInTo } from '#testing/signedInTo.ts';
import { atSupplierDesk, cardOf } from '#testing/supplierDesk.tsx';

const CASES = '售后与退换货';
/**
 * Gives the labels in page order, so the expectations fix the order of the buttons too.
 */
const buttonsOf = (card: HTMLElement) => [...card.querySelectorAll('button')].map(({ textContent }) => textContent);

test('each status and type has its own buttons', async () => {
  // Holds status, type and expected buttons. A type unknown to the console still gets the general
  // wording, 同意售后.
  const table = [
    ['PENDING_REVIEW', 'PRICE_ADJUSTMENT', ['同意处理', '驳回', '升级平台']],
    ['PENDING_SUPPLIER', 'RESCHEDULE', ['同意改期', '驳回', '升级平台']],
    ['PENDING_SUPPLIER', 'UNHEARD_OF', ['同意售后', '驳回', '升级平台']],
    ['BUYER_SHIP_BACK', 'RESEND', []],
    ['APPROVED', 'RESEND', ['登记补发']],
    ['APPROVED', 'REFUND_ONLY', []],
    ['SUPPLIER_REJECTED', 'EXCHANGE', []],
  ] as const;
  const desk = await atSupplierDesk();
  desk.answerWith('/supplier/after-sales', () =>
    table.map(([status, requestType], id) => ({ id, status, requestType, reason: `第${id}件`, refundAmount: 0 })),
  );
  await desk.open();
  await screen.findByText(/第6件/);
  expect(table.map((_, id) => buttonsOf(cardOf(CASES, `第${id}件`)))).toEqual(table.map((row) => row[2]));
  // A refund of 0 is an amount like any other and is shown as ¥0.00, not left out.
  expect(cardOf(CASES, '第0件')).toHaveTextContent('原因：第0件裁定退款：¥0.00');
});

test('a complaint tells of which order it is and all that the buyer has handed in, and its answer is proposed to suit', async () => {
  const desk = await atSupplierDesk();
  const told = { status: 'PENDING_SUPPLIER', details: '外箱也湿了', evidenceUrls: ['/uploads/jar.jpg'] };
  // Both are plain refunds and differ only in whether the order has been shipped, which is what
  // must change the proposed note.
  const cases = [
    { id: 'a', requestType: 'REFUND_ONLY', order: { orderNo: 'QT1', status: 'TO_SHIP' } },
    { id: 'b', requestType: 'REFUND_ONLY', order: { orderNo: 'QT2', status: 'SHIPPING' } },
  ];
  desk.answerWith('/supplier/after-sales', () => cases.map((request) => ({ ...told, ...request })));
  await desk.open();
  expect(within(cardOf(CASES, '订单号：QT1')).getByTitle('点击查看大图')).toBeVisible();
  expect(cardOf(CASES, '订单号：QT1')).toHaveTextContent('补充说明：外箱也湿了');
  for (const { order } of cases) await desk.press('同意处理', cardOf(CASES, order.orderNo));
  // The second argument is the text proposed in the prompt: cancelling before shipment for QT1,
  // the usual refund wording for QT2.
  expect(vi.mocked(window.prompt).mock.calls).toEqual([
    [expect.stringContaining('QT1'), '同意未发货取消订单，按原路退款。'],
    [expect.stringContaining('QT2'), '同意退款，按原路退回。'],
  ]);
});

test('an answer is sent only for what the card shows', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  const request = ordersOf(desk.api.world).get('order-sold-cracked')?.afterSales[0] as AfterSalesCase;
  // Changes the simulated record itself after the card was drawn. The press finds that the case no
  // longer matches, sends nothing, and the card comes back with the new reason.
  request.reason = '两罐都裂了。';
  await desk.press('同意售后', cardOf(CASES, '裂纹'));
  expect(desk.writes()).toEqual([]);
  expect(cardOf(CASES, '两罐都裂了')).toBeVisible();
});

test('a return that is agreed to and received takes its money out of the ledger', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  // The approval is carried out but its answer gets lost. The console has to find out from the
  // case itself that it went through, hence no alert below.
  desk.api.faults.add({ path: '/supplier/after-sales/*/approve', once: true, answer: 'lost' });
  await desk.press('同意售后', cardOf(CASES, '裂纹'));
  expect(window.prompt).toHaveBeenCalledWith(
    expect.stringMatching(/「苍山感通茶 QT\d+ 退货退款」\n请写明.+寄回地址/),
    expect.anything(),
  );
  expect(desk.alerts).toEqual([]);
  expect(cardOf(CASES, '裂纹')).toHaveTextContent('商家说明：同意退货退款，请买家先寄回商品。');
  // An empty remark is accepted here, unlike an empty reason for a rejection.
  await desk.press('确认收回', cardOf(CASES, '裂纹'), { 备注: '' });
  expect(cardOf(CASES, '裂纹')).toHaveTextContent('裁定退款：¥476.00');
  // One confirmation also shows on the order and settles the ticket about the same case.
  expect(cardOf('订单履约', '许知秋')).toHaveTextContent('最近退款单：已退款 / RF');
  expect(cardOf('服务工单', '裂纹')).toHaveTextContent('已解决');
  await desk.press('对账结算');
  expect(document.body).toHaveTextContent('回冲金额¥410.00');
});

test('an exchange is received and sent anew, which is no parcel of its order', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  await desk.press('确认收回', cardOf(CASES, '山茶纹'));
  await desk.press('补发换货', cardOf(CASES, '山茶纹'), { 换货物流单号: 'SF9', 换货备注: '' });
  // The carrier was not answered in the press, so the proposed one is sent; the empty remark goes
  // out as an empty string.
  expect(desk.writes().at(-1)?.[1]).toEqual({ logisticsCarrier: '顺丰速运', logisticsNo: 'SF9', supplierNotes: '' });
  expect(cardOf(CASES, '山茶纹')).toHaveTextContent('售后已完成');
  // The new parcel number belongs to the case and must not appear among the order's own parcels.
  expect(cardOf('订单履约', 'SH7304855120')).not.toHaveTextContent('SF9');
});

test('a replacement that was never registered is not told as sent because headquarters has closed its case', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  const headquarters = await signedInTo(desk.api, 'headquarters');
  await desk.press('确认收回', cardOf(CASES, '山茶纹'));
  // Keeps the failing answer back until headquarters has closed the case.
  const closed = Promise.withResolvers<void>();
  const path = '/supplier/after-sales/*/ship-exchange';
  desk.api.faults.add({ path, once: true, delay: closed.promise, fail: { status: 502 } });
  // Not awaited yet: the press cannot finish before the delayed answer is let go.
  const press = desk.press('补发换货', cardOf(CASES, '山茶纹'), { 换货物流单号: 'SF9' });
  // The first write is the confirmed return, the second the exchange now hanging.
  await waitFor(() => expect(desk.writes()).toHaveLength(2));
  // The case's id is the last but one part of the path, just before `ship-exchange`.
  const request = desk.writes().at(-1)?.[0].split('/').at(-2);
  await headquarters(`/admin/after-sales/${request}/complete`, { resolutionNotes: '结案' });
  closed.resolve();
  await press;
  // The case did change in the meantime, but through someone else, so the supplier is told to
  // check instead of being told that it was sent.
  expect(desk.alerts).toEqual([expect.stringMatching(/没有收到「.+」的处理结果，请先核对/)]);
});

test('rejecting and escalating need a reason', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  // Each press answers its question with an empty reason, so neither may lead to a write.
  for (const label of ['驳回', '升级平台']) await desk.press(label, cardOf(CASES, '裂纹'), { 原因: '' });
  expect(desk.writes()).toEqual([]);
  await desk.press('升级平台', cardOf(CASES, '裂纹'));
  expect(cardOf(CASES, '裂纹')).toHaveTextContent('等待总部仲裁');
});

test('a ticket keeps its buttons when it is resolved; one about a case cannot be resolved by hand', async () => {
  const desk = await atSupplierDesk();
  await desk.open();
  await desk.press('标记解决', cardOf('服务工单', '过寿'));
  expect(desk.writes()).toEqual([
    ['/supplier/tickets/ticket-901/status', { status: 'RESOLVED', note: '本轮问题已处理完成。' }],
  ]);
  // The resolved ticket still has all four buttons, while the one tied to a case lacks the button
  // to resolve it.
  expect(buttonsOf(cardOf('服务工单', '已解决'))).toHaveLength(4);
  expect(buttonsOf(cardOf('服务工单', '裂纹'))).toEqual(['开始处理', '升级平台']);
});

/*
 * Asks the code of the buyer's, the seller's and the headquarters' screens how they treat an order
 * of each type, and compares the answers with one line of words for each party. Three functions
 * build the orders and collect the answers in a fixed order, and the test at the end drops the
 * empty ones and joins the rest. A word that is absent from an expected line therefore claims just
 * as much as one that is there.
 */
import { expect, test, vi } from 'vitest';
import { alertableOrders, newOrderAlertText } from '#applications/orderAlert/orderAlerts.ts';
import { orderGroupOf } from '#commerce/orders/orderList.ts';
import { paidMessageForOrderType } from '#commerce/payment/PaymentConfirmPage.tsx';
import { readArbitrationCase } from '#hq/commerce/afterSales/arbitrationCase.ts';
import { askRuling } from '#hq/commerce/afterSales/ruling.ts';
import { releaseSettlementEarly } from '#hq/commerce/reconciliation/moneyActions.ts';
import type { SettlementEntry } from '#hq/commerce/reconciliation/settlements.ts';
import { readOrder } from '#records/order/order.ts';
import { endsAsService, isCancellablePendingOrder, isGoodsOrder, isServiceOrder } from '#records/order/orderKinds.ts';
import { projectOrderStatus } from '#records/order/orderStatusProjection.ts';
import { orderSteps, readSupplierOrder } from '#supplier/console/orders/supplierOrder.ts';

const paidAt = (stage: string, orderType: string) => ({
  orderType,
  status: 'TO_SHIP',
  metadata: { fulfillmentWorkflow: { stage } },
});

function forBuyer(orderType: string) {
  const order = readOrder({ orderType, status: 'PENDING_PAY' });
  // The order of these entries is the order of the words in the table. A trait that doesn't apply
  // leaves false, and the long message shrinks to the one word that tells the types apart.
  return [
    orderGroupOf(order).id,
    isGoodsOrder(order) && 'goods',
    isServiceOrder(order) && 'service',
    endsAsService(order) && 'ends as service',
    isCancellablePendingOrder(order) && 'cancellable',
    /旅行社|民宿|发货|最新/.exec(paidMessageForOrderType(orderType))?.[0],
  ];
}

function forSeller(orderType: string) {
  // The same paid order at two stages: "alert silent" means that its seller is alerted while the
  // contact is to be confirmed, but not while acceptance is awaited.
  const paid = ['PENDING_CONTACT_CONFIRMATION', 'PENDING_ACCEPTANCE'].map((stage) => paidAt(stage, orderType));
  // The steps of both stages run together without a mark, so a lone "confirmContact" doesn't tell
  // at which stage it was offered.
  return [
    ...paid.map((order) => (alertableOrders([order]).length > 0 ? 'alert' : 'silent')),
    /联系顾客|接单/.exec(newOrderAlertText({ orderType }))?.[0],
    ...paid.flatMap((order) => orderSteps(readSupplierOrder(order))),
  ];
}

function forHeadquarters(orderType: string) {
  const { fund, fulfillment, flags } = projectOrderStatus({ order: readOrder({ orderType, status: 'SHIPPING' }) });
  // Answered with no, as only the wording of the question is read here.
  const confirm = vi.spyOn(window, 'confirm').mockReturnValue(false);
  releaseSettlementEarly.ask?.({ id: '1', orderTypeAsSent: orderType } as SettlementEntry);
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  // Takes over a proposed answer where there is one, and otherwise cancels.
  const prompt = vi.spyOn(window, 'prompt').mockImplementation((_, preset) => preset || null);
  askRuling(readArbitrationCase({ requestType: 'RESCHEDULE', order: { orderType } }));
  // The ruling may speak through either dialog, so the words are looked for in both.
  const asked = [...prompt.mock.calls, ...alert.mock.calls].join();
  // The two captured groups of the confirmation are joined by a comma, which gives pairs such as
  // "旅行,提前结算".
  return [
    fund.valueLabel,
    fulfillment.code,
    flags.canRequestPhase1ServiceAfterSales && 'service case',
    /这笔(.+)订单执行(.+)？/.exec(confirm.mock.calls.join())?.slice(1).join(),
    /入住|出发|班期/.exec(asked)?.[0],
  ];
}

// The last two rows are types that the table of purchases doesn't know. They differ only by the
// prefix, and in their answers only by "cancellable".
test.each([
  [
    'PHASE1_TRAVEL_DOMESTIC',
    'TRAVEL service ends as service cancellable 旅行社',
    'alert silent 联系顾客 confirmContact',
    '未冻结 UNKNOWN service case 旅行,提前结算 班期',
  ],
  [
    'PHASE1_HABITAT_STAY',
    'TRAVEL service ends as service cancellable 民宿',
    'alert silent 联系顾客 confirmContact',
    '未冻结 UNKNOWN service case 民宿,提前结算 入住',
  ],
  [
    'PHASE1_PERFORMANCE_LIVE',
    'PERFORMANCE service ends as service cancellable 最新',
    'alert silent 接单 confirmContact',
    '未入账 SHIPPING service case 演出,提前结算 班期',
  ],
  [
    'PHASE1_GOODS_PREPACKAGED_FOOD',
    'GOODS goods cancellable 发货',
    'silent alert 接单 accept',
    '未入账 AWAITING_PICKUP 物产,提前结算',
  ],
  [
    'PHASE1_GOODS_CULTURAL_CREATIVE',
    'GOODS goods cancellable 发货',
    'silent alert 接单 accept',
    '未入账 AWAITING_PICKUP 物产,提前结算',
  ],
  ['STANDARD_PRODUCT', 'GOODS goods 最新', 'silent alert 接单 ship ship', '未入账 SHIPPING 物产,提前结算'],
  [
    'TRAVEL_HABITAT',
    'TRAVEL ends as service 最新',
    'silent silent 接单 confirmContact ship',
    '未冻结 UNKNOWN 民宿,提前分润 入住',
  ],
  [
    'TRAVEL_ROUTE',
    'TRAVEL ends as service 最新',
    'silent silent 接单 confirmContact ship',
    '未冻结 UNKNOWN 旅行,提前分润 出发',
  ],
  ['GIFT_CARD', 'GOODS 最新', 'silent silent 接单 ship ship', '未入账 SHIPPING 物产,提前结算'],
  ['PHASE1_GIFT_CARD', 'GOODS cancellable 最新', 'silent silent 接单 ship ship', '未入账 SHIPPING 物产,提前结算'],
])('an order of the type %s', (orderType, buyer, seller, headquarters) => {
  // For TRAVEL_HABITAT the buyer's answers are TRAVEL, false, false, "ends as service", false and
  // 最新, which become "TRAVEL ends as service 最新".
  const told = [forBuyer, forSeller, forHeadquarters].map((answers) => answers(orderType).filter(Boolean).join(' '));
  expect(told).toEqual([buyer, seller, headquarters]);
});

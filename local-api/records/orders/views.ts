/*
 * Turns orders, payments and after-sales cases into what clients receive: cents become yuan, and
 * status codes gain labels. The views build on each other: the seller's and headquarters' views
 * extend the buyer's order view, which contains the payment, the parcels and the latest case. They
 * compute on each call and leave the records unchanged. A case has to be passed as the same object
 * that stands in its order's `afterSales`, because its share and its refund number come from its
 * position there.
 */
import { formatMoney, formatPlainYuan, fromCents } from '#core/money.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { personOf } from '../people/people.ts';
import { afterSalesOptionsOf, CASE_STATUS_LABELS, refundsOf, TYPE_LABELS } from './afterSales.ts';
import { type Dispute, unrefundedCents } from './disputes.ts';
import { arrivalOf } from './guests.ts';
import type { Order, Settlement, Stage } from './orders.ts';
import type { Payment } from './payments.ts';
import { snapshotToChooseFrom } from './rescheduling.ts';
import { sellerRefundCentsOf } from './shares.ts';
import { shipmentView } from './shipments.ts';

/**
 * Typed by `Stage`, so a stage added there doesn't compile until it has a label here. The payment
 * and settlement labels work alike.
 */
export const STAGE_LABELS: Record<Stage, string> = {
  PENDING_ACCEPTANCE: '等待供应方接单',
  READY_TO_SHIP: '已接单，正在备货',
  SHIPPED: '已发货',
  PENDING_CONTACT_CONFIRMATION: '等待供应方联系确认',
  READY_FOR_FULFILLMENT: '已确认，等待开始',
  IN_FULFILLMENT: '服务进行中',
  AWAITING_BUYER_CONFIRMATION: '服务已结束，等待买家确认',
  OBSERVATION_PERIOD: '已完成，处于无争议观察期',
  SETTLED: '已完成',
  REVERSED: '已退款，履约终止',
};

const PAYMENT_LABELS: Record<Payment['status'], string> = {
  PENDING: '待支付',
  SUCCEEDED: '支付成功',
  FAILED: '支付失败',
  CLOSED: '已关闭',
};

export const SETTLEMENT_LABELS: Record<Settlement['status'], string> = {
  FROZEN: '待结算',
  AFTER_SALES_HOLD: '售后处理中',
  SETTLED: '可结算',
  REVERSED: '已扣回',
};

/** The latest payment of an order, or null. */
export function paymentView(order: Order): Fields | null {
  // Payments are appended, so the last one is the newest. Only a pending one gets a checkout
  // address; for the others there is nothing left to pay.
  const payment = order.payments.at(-1);
  if (!payment) return null;
  return {
    ...payment,
    orderId: order.id,
    provider: 'LOCAL_CASHIER',
    statusLabel: PAYMENT_LABELS[payment.status],
    ...(payment.status === 'PENDING' && { payload: { pagePayload: { checkoutUrl: `/api/cashier/${payment.id}` } } }),
  };
}

export function afterSalesView({ order, afterSales }: Dispute): Fields {
  // `refundFailure` is kept out of this view, which the buyer also gets; it appears in
  // `refundInstructionsOf`.
  const { requestedCents, refundCents, refundFailure: _, ...told } = afterSales;
  // Looks the case up by identity to add up the refunds before it, so a copy of the case would
  // give a wrong share.
  const sellerCents = sellerRefundCentsOf(order, afterSales);
  // Amounts are tested against undefined, not for truth, so that a ruling of 0 is still shown. The
  // platform's part is the remainder, which makes both parts add up exactly: of 1000 cents with
  // 900 for the seller, 100 are the platform's.
  return {
    ...told,
    statusLabel: CASE_STATUS_LABELS[told.status],
    requestTypeLabel: TYPE_LABELS[told.requestType],
    ...(requestedCents !== undefined && { requestedAmount: fromCents(requestedCents) }),
    ...(refundCents !== undefined && {
      refundAmount: fromCents(refundCents),
      supplierResponsibilityAmount: fromCents(sellerCents),
      platformResponsibilityAmount: fromCents(refundCents - sellerCents),
    }),
  };
}

/** What was done to a case, with its money. */
export function outcomeOf(done: string, { afterSales: { refundCents, status } }: Dispute): string {
  // No refund and a refund of 0 read the same: only what was done is told.
  if (!refundCents) return done;
  return `${done}，${status === 'COMPLETED' ? '已退款' : '待执行退款'} ${formatPlainYuan(fromCents(refundCents))}`;
}

/** What was sent to the payment provider for a case, the latest first. */
export function refundInstructionsOf({ order, afterSales }: Dispute) {
  const channel = { provider: 'LOCAL_CASHIER', providerMode: 'MOCK' };
  // Counted from 1 among the order's refunds. A case that isn't one of them gives -1 + 1 = 0,
  // which leaves the successful entry out below.
  const serial = refundsOf(order).indexOf(afterSales) + 1;
  const { refundFailure: failureReason } = afterSales;
  // The order number loses its two-letter prefix and gains the serial: the first refund of
  // QT202605180001 is RF2026051800011. A failure is listed after the success that followed it.
  return [
    ...(serial ? [{ ...channel, status: 'SUCCEEDED', gatewayRefundNo: `RF${order.orderNo.slice(2)}${serial}` }] : []),
    ...(failureReason ? [{ ...channel, status: 'FAILED', failureReason }] : []),
  ];
}

/** Paid, and not over. */
const isAhead = ({ status, stage }: Order) =>
  status === 'TO_SHIP' || (status === 'SHIPPING' && stage !== 'AWAITING_BUYER_CONFIRMATION');

/** An order as its buyer and its seller see it. */
export function orderView(world: World, order: Order): Fields {
  const { id, orderNo, orderType, status, createdAt, productId, sellerId, quantity, recipient } = order;
  const { title, cover, spec, stage, settlement } = order;
  const totalAmount = fromCents(order.totalCents);
  // Cancelled without a refund, it is settled, but nothing was done for its buyer.
  const workflow = stage ? { stage, label: status === 'CANCELLED' ? '已取消，履约终止' : STAGE_LABELS[stage] } : null;
  const latestCase = order.afterSales.at(-1);
  // The order of the metadata matters: the order's own `supplierName` wins over the nickname, and
  // the computed workflow wins over a stored one. A new time shows only inside the workflow, so
  // only for an order with a stage. The unit price is the total divided and rounded: 1000 cents
  // for 3 pieces give 3.33, which times 3 isn't the total. Parcels are mapped to a new array
  // first, so `reverse` doesn't touch the record.
  return {
    id,
    orderNo,
    orderType,
    status,
    createdAt,
    productId,
    sellerId,
    quantity,
    recipient,
    totalAmount,
    totalAmountLabel: formatMoney(totalAmount),
    refundableAmount: fromCents(unrefundedCents(order)),
    snapshot: { title, cover, spec, price: fromCents(Math.round(order.totalCents / quantity)) },
    metadata: {
      supplierName: personOf(world, sellerId).profile.nickname,
      ...order.metadata,
      fulfillmentWorkflow: workflow && { ...workflow, ...order.rescheduled },
    },
    travelWorkflowSummary: workflow,
    payment: paymentView(order),
    settlement: settlement ? { ...settlement, statusLabel: SETTLEMENT_LABELS[settlement.status] } : null,
    shipments: order.shipments.map(shipmentView).reverse(),
    latestAfterSales: latestCase ? afterSalesView({ order, afterSales: latestCase }) : null,
    afterSalesOptions: afterSalesOptionsOf(world, order),
    arrivalNote: isAhead(order) ? arrivalOf(world, order) : '',
  };
}

/** The seller also sees what they have agreed, the waybill in use and the refunds, the latest first. */
export function sellerOrderView(world: World, order: Order): Fields {
  // Parcels of an exchange are passed over, so the waybill in use stays that of the order's own
  // delivery.
  const latest = order.shipments.findLast(({ shipmentScope }) => shipmentScope === 'ORDER_FULFILLMENT');
  // `toReversed` copies; a plain `reverse` would reorder the cases in the record and upset the
  // shares and serials that depend on their order.
  return {
    ...orderView(world, order),
    agreed: order.agreed,
    logistics: latest
      ? { carrier: latest.carrier, trackingNo: latest.trackingNo, latestShipment: shipmentView(latest) }
      : null,
    refunds: order.afterSales.toReversed().flatMap((afterSales) => refundInstructionsOf({ order, afterSales })),
  };
}

/** An after-sales case as the seller sees it. */
export const disputeView = (world: World, { order, afterSales }: Dispute): Fields => ({
  ...afterSalesView({ order, afterSales }),
  buyer: { nickname: personOf(world, order.buyerId).profile.nickname },
  order: { id: order.id, orderNo: order.orderNo, status: order.status, snapshot: { title: order.title } },
});

/** Headquarters sees the whole order with it, and the sessions that it could be moved to. */
export function arbitrationView(world: World, dispute: Dispute): Fields {
  const { order, afterSales } = dispute;
  // For other kinds of case this is false, and spreading false adds nothing.
  const snapshot = afterSales.requestType === 'RESCHEDULE' && { snapshot: snapshotToChooseFrom(world, order) };
  // The full order replaces the short one from `disputeView`. Order and metadata are copied, so
  // the sessions to choose from never reach the record; the cases inside remain the same objects,
  // as the lookups by identity need.
  return {
    ...disputeView(world, dispute),
    order: orderView(world, { ...order, metadata: { ...order.metadata, ...snapshot } }),
    refunds: refundInstructionsOf(dispute),
  };
}

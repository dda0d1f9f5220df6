/*
 * Splits what buyers paid into the sellers' part and the platform's fee, and moves frozen
 * settlements on to the sellers. The split is worked out afresh from the order, its completed
 * refunds and its settlement status, and the pools and the settlement view both build on it. A
 * release by hand and the automatic one go through the same check and the same function, so an
 * open difference or an unfinished delivery stops both.
 */
import { conflict, type Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { refundsOf } from '../orders/afterSales.ts';
import { followDates } from '../orders/fulfilment.ts';
import { yuanOf } from '../orders/ledger.ts';
import { observedUntil } from '../orders/observation.ts';
import { currentOrders, type Order, type Settlement, setSettlement } from '../orders/orders.ts';
import { receiveOverdue } from '../orders/receipt.ts';
import { sellerCentsOf, sellerRefundCentsOf } from '../orders/shares.ts';
import { orderView } from '../orders/views.ts';
import { openDifferencesOf } from './batches.ts';
import { payoutRecordView } from './payees.ts';

/** The ledger from the platform's side: all that buyers paid, of which the sellers' ledgers show their part. */

export type PaidOrder = Order & { settlement: Settlement };

interface Share {
  /** The seller's part and the platform's fee together. */
  cents: number;
  /**
   * Already contained in the cents above, so the two must not be added.
   */
  sellerCents: number;
}

const total = (shares: Share[]): Share => ({
  cents: shares.reduce((sum, { cents }) => sum + cents, 0),
  sellerCents: shares.reduce((sum, { sellerCents }) => sum + sellerCents, 0),
});

/**
 * The fee is what remains, so fee and seller's part make up the whole without a rounding gap.
 */
export const feeCentsOf = ({ cents, sellerCents }: Share) => cents - sellerCents;

/** What went back to the buyer, and what is left to distribute. */
export function sharesOf(order: PaidOrder): { reversed: Share; kept: Share } {
  // Take 10000 cents with 9000 for the seller, and a completed refund of 2000 of which 1800 is the
  // seller's: 8000 and 7200 are kept, which leaves a fee of 800.
  const paid = { cents: order.totalCents, sellerCents: sellerCentsOf(order) };
  const refunds = refundsOf(order).map((refund) => ({
    cents: refund.refundCents ?? 0,
    sellerCents: sellerRefundCentsOf(order, refund),
  }));
  // A reversed settlement gives back everything, whatever its refunds say, so nothing is kept.
  const reversed = order.settlement.status === 'REVERSED' ? paid : total(refunds);
  const kept = { cents: paid.cents - reversed.cents, sellerCents: paid.sellerCents - reversed.sellerCents };
  return { reversed, kept };
}

/** The latest movement first. */
export const paidOrdersOf = (world: World) =>
  currentOrders(world)
    .filter((order): order is PaidOrder => order.settlement !== undefined)
    .sort((a, b) => b.settlement.updatedAt.localeCompare(a.settlement.updatedAt));

export function poolsOf(orders: PaidOrder[]) {
  const keptIn = (...statuses: Settlement['status'][]) =>
    total(orders.filter(({ settlement }) => statuses.includes(settlement.status)).map((order) => sharesOf(order).kept));
  const frozen = keptIn('FROZEN', 'AFTER_SALES_HOLD');
  const available = keptIn('SETTLED');
  // Taken over the orders of every status: a settled order with a partial refund adds to this pool
  // and, with the rest, to the available one.
  const reversed = total(orders.map((order) => sharesOf(order).reversed));
  return {
    frozenPool: yuanOf(frozen.cents),
    availablePool: yuanOf(available.cents),
    reversedPool: yuanOf(reversed.cents),
    frozenPlatformFee: yuanOf(feeCentsOf(frozen)),
    settledPlatformFee: yuanOf(feeCentsOf(available)),
    reversedPlatformFee: yuanOf(feeCentsOf(reversed)),
  };
}

/** What stands in the way of an early release; nothing where the money has moved on already. */
function obstacleOf(world: World, order: PaidOrder): string | null {
  const { status, stage, settlement, shipments } = order;
  // Has to come before the next check, which would answer null for this status and so give no
  // reason.
  if (settlement.status === 'AFTER_SALES_HOLD') return '售后结案后才能释放';
  // Null therefore means either that nothing is in the way or that there is nothing frozen to
  // release. Callers that need to know which must look at the status too, as isReleasable does.
  if (settlement.status !== 'FROZEN') return null;
  if (openDifferencesOf(world, order.id).length > 0) return '先复核并关闭这笔订单的对账差异';
  if (status === 'TO_SHIP' || stage === 'IN_FULFILLMENT') return '发货或履约完成后才能释放';
  return shipments.some((parcel) => parcel.status === 'EXCEPTION') ? '物流异常解决后才能释放' : null;
}

export const isReleasable = (world: World, order: PaidOrder) =>
  order.settlement.status === 'FROZEN' && !obstacleOf(world, order);

export function releaseEarly(world: World, order: PaidOrder): void {
  if (!isReleasable(world, order)) {
    // The second text is for a settlement that is no longer frozen, where there is no obstacle to
    // name.
    throw conflict('SETTLEMENT_NOT_RELEASABLE', obstacleOf(world, order) ?? '这笔结算已不在冻结中，请刷新后查看');
  }
  setSettlement(order, 'SETTLED');
  // Otherwise the buyer has yet to confirm.
  if (order.status === 'DELIVERED') order.stage = 'SETTLED';
}

function observationEndOf(world: World, order: PaidOrder): string | null {
  // Null means that no observation is running for frozen money; settleDue then goes by the order's
  // stage.
  if (order.stage !== 'OBSERVATION_PERIOD' || order.settlement.status !== 'FROZEN') return null;
  return new Date(observedUntil(world, order)).toISOString();
}

/**
 * What was observed without a dispute is the seller's, and so is what an order that is over has left, once the provider's
 * statement agrees.
 */
export function settleDue(world: World): void {
  // Dates and overdue receipts come first, since they can change what is due. The orders are read
  // again for each step, so the loop sees the outcome of both.
  followDates(world, paidOrdersOf(world));
  receiveOverdue(world, paidOrdersOf(world));
  for (const order of paidOrdersOf(world)) {
    const observedUntil = observationEndOf(world, order);
    // An observation that ends at this very moment is due. Without one, only an order whose stage
    // is over qualifies.
    const isDue = observedUntil
      ? Date.parse(observedUntil) <= Date.now()
      : order.stage === 'SETTLED' || order.stage === 'REVERSED';
    // releaseEarly throws for an order that can't be released, so asking first keeps one blocked
    // order from stopping the rest.
    if (isDue && isReleasable(world, order)) releaseEarly(world, order);
  }
}

export const settlementIdOf = ({ id }: Order) => `settlement-${id}`;

export function settlementView(world: World, order: PaidOrder): Fields {
  const { status, updatedAt } = order.settlement;
  const { kept } = sharesOf(order);
  // Takes the settlement out of the order's view: its fields go to the top level, where those set
  // after them win, and the nested order doesn't repeat them.
  const { settlement, ...seen } = orderView(world, order);
  // Tax and net follow from what the seller keeps after refunds, not from what was paid at first.
  const payout = payoutRecordView(world, order.sellerId, kept.sellerCents);
  return {
    ...(settlement as Fields),
    id: settlementIdOf(order),
    orderNo: order.orderNo,
    order: { ...seen, snapshotTitle: order.title },
    travelWorkflowSummary: seen.travelWorkflowSummary,
    totalAmount: yuanOf(order.totalCents),
    platformFee: yuanOf(feeCentsOf(kept)),
    actualPayout: yuanOf(kept.sellerCents),
    releasedAt: status === 'SETTLED' ? updatedAt : null,
    reversedAt: status === 'REVERSED' ? updatedAt : null,
    observationAutoReleaseAt: observationEndOf(world, order),
    integrityIssues: openDifferencesOf(world, order.id).map(({ externalRef }) => ({
      message: `机构账单 ${externalRef} 与平台订单金额不一致`,
    })),
    manualReleaseEligible: isReleasable(world, order),
    manualReleaseBlockedReason: obstacleOf(world, order),
    billingSummary:
      status === 'REVERSED'
        ? null
        : {
            payoutStatus: status === 'SETTLED' ? 'READY' : 'FROZEN',
            netPayoutTotal: payout.netPayoutAmount,
            withholdingTotal: payout.withholdingAmount,
            payoutRecords: [payout],
          },
  };
}

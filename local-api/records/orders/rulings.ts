/*
 * Takes a case from headquarters' ruling to its end. A case in PENDING_PLATFORM is upheld or
 * dismissed; an upheld one ends by having its refund executed or, when no refund was ruled, by
 * being concluded. What each kind of case needs comes from `kindOf`, and each status change goes
 * through `moveDispute` after the checks here have passed.
 */
import { amountOf, formatPlainYuan, fromCents, toCents } from '#core/money.ts';
import { type Fields, invalid, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { type AfterSalesCase, kindOf, TYPE_LABELS } from './afterSales.ts';
import {
  claimedCents,
  type Dispute,
  disputeConflict,
  moveDispute,
  requireStatus,
  unrefundedCents,
} from './disputes.ts';
import { addParcel } from './fulfilment.ts';
import { reschedule } from './rescheduling.ts';

/** What headquarters makes of a case. A ruling names the money; only its execution moves it. */

function ruledCents({ order }: Dispute, sent: unknown): number {
  // Zero is a valid ruling. The upper limit is compared in cents, against what the order has left
  // to refund.
  const amount = amountOf(sent);
  const left = unrefundedCents(order);
  if (amount === null || amount < 0 || toCents(amount) > left) {
    throw invalid('approvedRefundAmount', `裁定退款金额须在 0 与订单可退金额 ${formatPlainYuan(fromCents(left))} 之间`);
  }
  // An amount with more than two decimals, such as 12.345, doesn't survive the way to whole cents
  // and back.
  if (fromCents(toCents(amount)) !== amount) throw invalid('approvedRefundAmount', '裁定退款金额最多两位小数');
  return toCents(amount);
}

export function upholdDispute(world: World, dispute: Dispute, ruling: Fields): void {
  requireStatus(dispute, 'PENDING_PLATFORM');
  const { ruledByAmount, goodsGoBack, getsNewTime } = kindOf(dispute.afterSales);
  const facts: Partial<AfterSalesCase> = {
    adminNotes: textOf(ruling, 'adminNotes'),
    resolutionNotes: textOf(ruling, 'resolutionNotes'),
  };
  if (ruledByAmount) {
    // A `whole` kind takes the claimed sum and ignores any amount in the ruling; otherwise the
    // ruling has to name one.
    facts.refundCents =
      ruledByAmount === 'whole' ? claimedCents(dispute) : ruledCents(dispute, ruling.approvedRefundAmount);
  }
  // Must come before `moveDispute`: it throws when the new time isn't available, and the case then
  // still waits for a ruling.
  if (getsNewTime) reschedule(world, dispute.order, ruling);
  moveDispute(world, dispute, goodsGoBack ? 'BUYER_SHIP_BACK' : 'APPROVED', facts);
}

export function dismissDispute(world: World, dispute: Dispute, adminNotes: string): void {
  requireStatus(dispute, 'PENDING_PLATFORM');
  moveDispute(world, dispute, 'REJECTED', { adminNotes });
}

/**
 * Pays only what a ruling has fixed, so a missing or zero amount is refused. The check for
 * COMPLETED gives a repeated call its own message before the general status check would refuse it.
 */
export function executeRefund(world: World, dispute: Dispute): void {
  const { status, refundCents } = dispute.afterSales;
  if (!refundCents) throw disputeConflict('当前售后没有可执行的退款金额');
  if (status === 'COMPLETED') throw disputeConflict('这笔退款已经执行，不能重复退款');
  requireStatus(dispute, 'APPROVED');
  moveDispute(world, dispute, 'COMPLETED', {});
}

/** Ends a case in the seller's place: goods on their way back count as received, and an exchange as sent. */
export function concludeDispute(
  world: World,
  dispute: Dispute,
  resolutionNotes: string,
  waybill: { carrier: string; trackingNo: string },
): void {
  const { status, requestType, refundCents, logisticsNo } = dispute.afterSales;
  const { goodsGoBack, sentAgain } = kindOf(dispute.afterSales);
  // Only two statuses pass: goods on their way back, or an approved case.
  if (status !== 'BUYER_SHIP_BACK') requireStatus(dispute, 'APPROVED');
  // A ruled refund has to go through `executeRefund`; concluding here would skip that step.
  if (refundCents) throw disputeConflict('已裁定的退款尚未执行，不能直接完结');
  // The new parcel is recorded only when both carrier and number are given; without them the
  // exchange is concluded all the same.
  if (sentAgain && waybill.carrier && waybill.trackingNo) {
    const packageLabel = `${TYPE_LABELS[requestType]}包裹`;
    addParcel(dispute.order, { ...waybill, packageLabel, shipmentScope: 'AFTER_SALES_EXCHANGE' });
  }
  // `neverCameBack` marks a return for which no waybill was given. Goods that go back without a
  // replacement are refunded at the claimed sum, while an exchange gets no refund.
  moveDispute(world, dispute, 'COMPLETED', {
    resolutionNotes,
    neverCameBack: status === 'BUYER_SHIP_BACK' && !logisticsNo,
    ...(goodsGoBack && !sentAgain && { refundCents: claimedCents(dispute) }),
  });
}

import { PLATFORM_FEE_RATE } from '../agreements/operatingAgreements.ts';
import { type AfterSalesCase, refundsOf } from './afterSales.ts';
import type { Order } from './orders.ts';

/** A seller who has named no base price pays the fee of their agreement. */
export const sellerCentsOf = ({ totalCents, sellerCents }: Order) =>
  sellerCents ?? totalCents - Math.round(totalCents * PLATFORM_FEE_RATE);

/**
 * Seller and platform bear a refund as they shared the payment. The running total is what is rounded, so that the
 * parts of a full refund come to exactly the seller's part.
 */
export function sellerRefundCentsOf(order: Order, afterSales: AfterSalesCase): number {
  const earlier = refundsOf({ ...order, afterSales: order.afterSales.slice(0, order.afterSales.indexOf(afterSales)) });
  const before = earlier.reduce((cents, { refundCents = 0 }) => cents + refundCents, 0);
  const partOf = (cents: number) => Math.round((cents * sellerCentsOf(order)) / order.totalCents);
  return partOf(before + (afterSales.refundCents ?? 0)) - partOf(before);
}

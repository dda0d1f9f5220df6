/*
 * Decides from loosely typed server records whether an order is paid: an undone one never is,
 * otherwise a succeeded payment or a paid status is enough.
 */
import { codeOf, firstText, recordOf } from '#core/serverValues.ts';

export const PAID_ORDER_STATUSES: readonly string[] = ['TO_SHIP', 'SHIPPING', 'DELIVERED', 'COMPLETED'];

/** Their payment stays "SUCCEEDED", but the money is on its way back. */
const UNDONE_ORDER_STATUSES = ['CANCELLED', 'REFUNDING', 'REFUNDED'];

export const isOrderUndone = (order: unknown) => UNDONE_ORDER_STATUSES.includes(codeOf(recordOf(order).status));

export function isOrderPaid(order: unknown, paymentOrder: unknown = null): boolean {
  const { status, payment } = recordOf(order);
  if (isOrderUndone(order)) return false;
  // The payment order goes first: its FAILED outweighs a SUCCEEDED on the order.
  const paymentStatus = firstText(recordOf(paymentOrder).status, recordOf(payment).status);
  return codeOf(paymentStatus) === 'SUCCEEDED' || PAID_ORDER_STATUSES.includes(codeOf(status));
}

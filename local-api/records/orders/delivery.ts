import { PhysicalPolicyError, quoteShipping } from '#catalogue/published/product/physicalTradePolicy.ts';
import { conflict, isFields } from '../../replies.ts';
import type { Order, Recipient } from './orders.ts';

/** What it costs to send the goods there; refused where their seller doesn't deliver. */
export function quoteDelivery(policy: unknown, recipient: Recipient, goodsAmount: number) {
  try {
    return quoteShipping(policy, recipient, goodsAmount);
  } catch (error) {
    throw error instanceof PhysicalPolicyError ? conflict(error.code, error.message) : error;
  }
}

/** A buyer who moves a parcel writes name and phone before the address. */
const NAME_AND_PHONE = /^\D{1,40}(?:86[ -]?)?(?:1[3-9]\d[ -]?\d{4}[ -]?\d{4}|0\d{2,3}[ -]?\d{7,8})[\s\p{P}]*/u;

/** A parcel moves only within the delivery rules that it was sold under. */
export function sendTo(order: Order, recipient: Recipient): void {
  const quote = order.metadata?.deliveryQuote;
  const shippingAddress = recipient.shippingAddress?.replace(NAME_AND_PHONE, '');
  if (isFields(quote)) quoteDelivery(quote.policy, { ...recipient, shippingAddress }, 0);
  order.recipient = recipient;
}

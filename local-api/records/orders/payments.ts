import { randomUUID } from 'node:crypto';
import { Refusal } from '../../replies.ts';
import { isGoods, type Order, setSettlement } from './orders.ts';

/** One visit to the payment provider. Its id is all that the cashier asks for. */
export interface Payment {
  id: string;
  status: 'PENDING' | 'SUCCEEDED' | 'FAILED' | 'CLOSED';
  paidAt?: string;
}

/** An order has at most one open payment, so asking twice can't make it paid twice. */
export function openPayment(order: Order): Payment {
  if (order.status !== 'PENDING_PAY') throw new Refusal(409, 'ORDER_NOT_PAYABLE', '当前订单状态不可支付');
  const open = order.payments.find(({ status }) => status === 'PENDING');
  if (open) return open;
  const payment: Payment = { id: `pay-${randomUUID()}`, status: 'PENDING' };
  order.payments.push(payment);
  return payment;
}

export function completePayment(order: Order, payment: Payment): void {
  payment.status = 'SUCCEEDED';
  payment.paidAt = new Date().toISOString();
  order.status = 'TO_SHIP';
  order.stage = isGoods(order) ? 'PENDING_ACCEPTANCE' : 'PENDING_CONTACT_CONFIRMATION';
  setSettlement(order, 'FROZEN');
}

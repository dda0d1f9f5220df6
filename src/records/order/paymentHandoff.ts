import type { NavigateFunction } from 'react-router';

export const ORDERS_PATH = '/guest/orders';
export const CHECKOUT_PATH = '/guest/checkout';

/** What an order form tells the payment page. The records are the server's own, as they came. */
export interface PaymentHandoffState {
  orderId: string;
  order?: unknown;
  paymentOrder?: unknown;
  directPayment?: unknown;
  /** What the buyer was shown when they ordered, in yuan. The payment page tells if the order costs something else. */
  agreedTotal?: number | null;
  /** Where the buyer goes after paying, or to pay later; their orders by default. */
  returnPath?: string;
  title?: string;
}

const paymentPath = (orderId: string) => `/guest/payment-confirm?${new URLSearchParams({ orderId })}`;

export function goToPayment(navigate: NavigateFunction, state: PaymentHandoffState, { replace = false } = {}): void {
  navigate(paymentPath(state.orderId), { state, replace });
}

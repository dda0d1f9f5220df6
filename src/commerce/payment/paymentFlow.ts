import { isOrderPaid } from '#core/orders/orderPayment.ts';
import type { PaymentContext } from '#records/order/orderApi.ts';
import { isPayable } from '#records/order/orderKinds.ts';

export const PAYMENT_POLL_MAX_CHECKS = 30;

interface PaymentNotice {
  tone: 'error' | 'progress';
  text: string;
}

export interface PaymentFlow {
  /** "waiting" is for the buyer, "checking" for the provider's word that they have paid. */
  step: 'loading' | 'waiting' | 'opening' | 'checking';
  /** Only ever the server's own answer: what another screen handed over decides nothing here. */
  context: PaymentContext | null;
  /** The buyer has been at the cashier, so the order may be paid any moment. */
  wasAtCashier: boolean;
  /** A new object for each check to come. */
  nextCheck: { checksDone: number } | null;
  notice: PaymentNotice | null;
}

export type PaymentEvent =
  | { type: 'loadAskedAgain' }
  | { type: 'contextRead'; context: PaymentContext }
  | { type: 'loadFailed'; message: string }
  | { type: 'sessionRefused'; message: string }
  | { type: 'payPressed' }
  | { type: 'paymentPrepared'; context: PaymentContext }
  | { type: 'cashierOpened' }
  | { type: 'openingFailed'; message: string }
  | { type: 'cameBack'; hasMarker: boolean }
  /** Without a context, the check has failed. */
  | { type: 'checkEnded'; context: PaymentContext | null };

/** "closed": neither paid nor to be paid any more. "blocked": to be ordered anew. */
export type PaymentStanding = 'unknown' | 'paid' | 'closed' | 'blocked' | 'payable';

export function standingOf(context: PaymentContext | null): PaymentStanding {
  if (!context) return 'unknown';
  if (isOrderPaid(context.order, context.paymentOrder)) return 'paid';
  if (!isPayable(context.order)) return 'closed';
  return context.directPaymentType === 'SUPPLIER_DIRECT_ALIPAY' ? 'blocked' : 'payable';
}

/** "FAILED" and "CLOSED" payments are spent: no money will come of them, and another visit needs another one. */
export const isSpent = (context: PaymentContext | null) =>
  ['FAILED', 'CLOSED'].includes(context?.paymentOrder?.status ?? '');

const isDecided = (context: PaymentContext | null) => ['paid', 'closed'].includes(standingOf(context));

export function startPaymentFlow(wasAtCashier: boolean): PaymentFlow {
  return { step: 'loading', context: null, wasAtCashier, nextCheck: null, notice: null };
}

const waiting = (flow: PaymentFlow, notice: PaymentNotice | null = null): PaymentFlow => ({
  ...flow,
  step: 'waiting',
  nextCheck: null,
  notice,
});

function checking(flow: PaymentFlow, checksDone = 0): PaymentFlow {
  if (isDecided(flow.context)) return waiting(flow);
  if (checksDone >= PAYMENT_POLL_MAX_CHECKS) {
    const text = '支付结果仍在同步。若您刚刚完成付款，请不要重复支付，可先返回“我的订单”稍后查看。';
    return waiting(flow, { tone: 'progress', text });
  }
  const notice: PaymentNotice = { tone: 'progress', text: '正在确认支付结果…' };
  return { ...flow, step: 'checking', nextCheck: { checksDone }, notice };
}

/** What the platform has just said of the payment that the buyer is back from. */
function judged(flow: PaymentFlow, checksDone = 0): PaymentFlow {
  if (isDecided(flow.context) || !isSpent(flow.context)) return checking(flow, checksDone);
  const text = '本次支付未完成，订单尚未付款。如仍需购买，请重新支付。';
  return waiting({ ...flow, wasAtCashier: false }, { tone: 'error', text });
}

export function paymentFlow(flow: PaymentFlow, event: PaymentEvent): PaymentFlow {
  switch (event.type) {
    case 'loadAskedAgain':
      return startPaymentFlow(flow.wasAtCashier);
    case 'contextRead': {
      const read = { ...flow, context: event.context };
      return flow.wasAtCashier ? judged(read) : waiting(read);
    }
    case 'loadFailed':
      return flow.wasAtCashier ? checking(flow) : waiting(flow, { tone: 'error', text: event.message });
    case 'sessionRefused':
      return waiting({ ...flow, context: null }, { tone: 'error', text: event.message });
    case 'payPressed':
      return { ...waiting(flow), step: 'opening' };
    case 'paymentPrepared':
      return { ...flow, context: event.context };
    case 'cashierOpened':
      return waiting({ ...flow, wasAtCashier: true });
    case 'openingFailed':
      return waiting({ ...flow, wasAtCashier: false }, { tone: 'error', text: event.message });
    case 'cameBack': {
      if (flow.step === 'opening' || !(flow.wasAtCashier || event.hasMarker)) return flow;
      const returned = { ...flow, wasAtCashier: true };
      return flow.step === 'loading' ? returned : checking(returned);
    }
    case 'checkEnded':
      if (!flow.nextCheck) return flow;
      return judged({ ...flow, context: event.context ?? flow.context }, flow.nextCheck.checksDone + 1);
  }
}

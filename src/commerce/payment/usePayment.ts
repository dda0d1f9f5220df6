import { useEffect, useReducer } from 'react';
import { failureMessage, isApiError, isRefused } from '#core/api/types.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { WordedError } from '#core/WordedError.ts';
import { tabStorage } from '#platform/storage.ts';
import { type Order, readOrder } from '#records/order/order.ts';
import { loadPaymentContext, type PaymentContext, payOrder } from '#records/order/orderApi.ts';
import { explainPaymentError, launchPaymentPayload } from './cashier.ts';
import { isSpent, type PaymentEvent, paymentFlow, standingOf, startPaymentFlow } from './paymentFlow.ts';

const FIRST_CHECK_MS = 300;
export const PAYMENT_POLL_INTERVAL_MS = 1000;

const NOT_READY = '支付页面暂未就绪，请稍后重试。';

/** Opening the cashier leaves the page; this tells the next one that a payment was started in this tab. */
export const paymentReturnKey = (orderId: string) => `BRISEL_PAYMENT_RETURN_PENDING:${orderId}`;
const hasReturnMarker = (orderId: string) => Boolean(tabStorage.read(paymentReturnKey(orderId)));
const markPaymentReturn = (orderId: string) => tabStorage.write(paymentReturnKey(orderId), String(Date.now()));
const clearPaymentReturnMarker = (orderId: string) => tabStorage.write(paymentReturnKey(orderId), null);

/** The answer to a payment may tell no more of its order than the id. */
function withAnswer({ raw }: Order, answered: Order | null): Order {
  const told = Object.entries(answered?.raw ?? {}).filter(([, value]) => value !== null && value !== undefined);
  return readOrder({ ...raw, ...Object.fromEntries(told) });
}

/** A payment that is still open is used again; a spent one is replaced. */
async function withOpenPayment(orderId: string, context: PaymentContext): Promise<PaymentContext> {
  if (context.paymentOrder && !isSpent(context)) return context;
  const { order, paymentOrder } = await payOrder(orderId);
  return { order: withAnswer(context.order, order), paymentOrder, directPaymentType: '' };
}

/** A cashier may send the buyer back in a browser where they aren't signed in; no further check would change that. */
function unlessSignedOut(error: unknown, event: PaymentEvent): PaymentEvent {
  return isApiError(error) && error.status === 401 ? { type: 'sessionRefused', message: error.message } : event;
}

/** The payment of one order; another order needs another instance. */
export function usePayment(orderId: string, hasReturned: boolean) {
  const [flow, dispatch] = useReducer(paymentFlow, hasReturned || hasReturnMarker(orderId), startPaymentFlow);
  const { step, context, nextCheck } = flow;
  const standing = standingOf(context);
  const isLoading = step === 'loading';
  const isShown = useIsShown();

  useEffect(() => {
    if (!isLoading) return;
    const loading = new AbortController();
    const { signal } = loading;
    loadPaymentContext(orderId, signal).then(
      (read) => signal.aborted || dispatch({ type: 'contextRead', context: read }),
      (error) =>
        signal.aborted ||
        dispatch(unlessSignedOut(error, { type: 'loadFailed', message: failureMessage(error, '支付信息读取失败') })),
    );
    return () => loading.abort();
  }, [orderId, isLoading]);

  useEffect(() => {
    if (!nextCheck) return;
    const checking = new AbortController();
    async function check() {
      const event = await loadPaymentContext(orderId, checking.signal).then(
        (read): PaymentEvent => ({ type: 'checkEnded', context: read }),
        (error) => unlessSignedOut(error, { type: 'checkEnded', context: null }),
      );
      if (!checking.signal.aborted) dispatch(event);
    }
    const timer = setTimeout(check, nextCheck.checksDone === 0 ? FIRST_CHECK_MS : PAYMENT_POLL_INTERVAL_MS);
    return () => {
      clearTimeout(timer);
      checking.abort();
    };
  }, [orderId, nextCheck]);

  useEffect(() => {
    const page = new AbortController();
    const { signal } = page;
    function cameBack() {
      if (document.visibilityState === 'visible') dispatch({ type: 'cameBack', hasMarker: hasReturnMarker(orderId) });
    }
    window.addEventListener('focus', cameBack, { signal });
    window.addEventListener('pageshow', cameBack, { signal });
    document.addEventListener('visibilitychange', cameBack, { signal });
    return () => page.abort();
  }, [orderId]);

  const hasEnded = standing === 'paid' || standing === 'closed' || isSpent(context);
  useEffect(() => {
    if (hasEnded) clearPaymentReturnMarker(orderId);
  }, [orderId, hasEnded]);

  function show(prepared: PaymentContext) {
    dispatch({ type: 'paymentPrepared', context: prepared });
    // Who has chosen to pay later meanwhile is not pulled away from where they are now.
    if (!isShown.current || standingOf(prepared) !== 'payable') throw new WordedError(NOT_READY);
  }

  async function openCashier(shown: PaymentContext) {
    // The order may have expired or been paid since it was read, and its cashier would still take the money.
    const latest = await loadPaymentContext(orderId);
    show(latest);
    const prepared = await withOpenPayment(orderId, latest);
    show(prepared);
    if (prepared.order.totalAmount !== shown.order.totalAmount) {
      throw new WordedError('订单金额已变化，请核对后再前往支付。');
    }
    markPaymentReturn(orderId);
    if (!prepared.paymentOrder || !launchPaymentPayload(prepared.paymentOrder)) throw new WordedError(NOT_READY);
  }

  async function pay() {
    if (!context || standing !== 'payable') return;
    dispatch({ type: 'payPressed' });
    try {
      await openCashier(context);
      dispatch({ type: 'cashierOpened' });
    } catch (error) {
      clearPaymentReturnMarker(orderId);
      const context = isRefused(error) ? await loadPaymentContext(orderId).catch(() => null) : null;
      if (context) dispatch({ type: 'paymentPrepared', context });
      dispatch({ type: 'openingFailed', message: explainPaymentError(error) });
    }
  }
  const paying = useWrite(pay, { isSilent: true });

  return {
    ...flow,
    standing,
    pay: () => void paying.submit(),
    loadAgain: () => dispatch({ type: 'loadAskedAgain' }),
  };
}

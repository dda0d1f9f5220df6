import { useCallback, useEffect, useRef, useState } from 'react';
import { type ApiResponse, failureMessage, isApiError, refusal, UNREADABLE_ANSWER } from '#core/api/types.ts';
import { useOrderFate } from './orderFate.ts';

export interface WriteFailure {
  message: string;
  error: unknown;
  /** An order was sent and its answer got lost: it may exist. */
  isFateUnknown: boolean;
}

interface WriteOptions<R> {
  /**
   * The write places or pays an order. It stays locked after success, while the next screen is on its way
   * (`reset` opens it again), and after a lost answer until the person has looked at their orders.
   */
  isOrder?: boolean;
  /** Runs after success, also when the screen was left meanwhile. */
  onSuccess?: (response: R) => void;
  /** Shown when the failure brings no words of its own. */
  failure?: string;
}

export interface Write<Input extends unknown[], R> {
  /** Resolves with the answer, or with null when it failed or another press was first. */
  submit: (...input: Input) => Promise<R | null>;
  isPending: boolean;
  failure: WriteFailure | null;
  reset: () => void;
}

export const UNKNOWN_ORDER_MESSAGE = '网络中断，暂时无法确认订单是否已经提交。请先到“我的订单”查看，避免重复下单。';

/**
 * What a screen changes on the server. Locked from the first press on (not from the next drawing), sent
 * once, never repeated by itself; an answer with `success` false is a failure.
 */
export function useWrite<Input extends unknown[], R extends ApiResponse>(
  send: (...input: Input) => Promise<R>,
  { isOrder = false, onSuccess, failure: fallback }: WriteOptions<R> = {},
): Write<Input, R> {
  const phase = useRef<'open' | 'sending' | 'placed'>('open');
  const isMounted = useRef(true);
  const [isPending, setPending] = useState(false);
  const [failure, setFailure] = useState<WriteFailure | null>(null);
  const isSomeFateUnknown = useOrderFate((fate) => fate.isUnknown);

  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  const latest = useRef({ send, onSuccess, fallback });
  latest.current = { send, onSuccess, fallback };

  const submit = useCallback(
    async (...input: Input): Promise<R | null> => {
      if (phase.current !== 'open') return null;
      if (isOrder && useOrderFate.getState().isUnknown) {
        setFailure({ message: UNKNOWN_ORDER_MESSAGE, error: null, isFateUnknown: true });
        return null;
      }
      phase.current = 'sending';
      setPending(true);
      setFailure(null);
      if (isOrder) useOrderFate.getState().orderSent();
      let isFateUnknown = false;
      let answer: R | null = null;
      try {
        const response = await latest.current.send(...input);
        if (response.success === false) throw refusal(response, latest.current.fallback);
        answer = response;
      } catch (error) {
        isFateUnknown = isOrder && isLostAnswer(error);
        if (isMounted.current) {
          const message = isFateUnknown ? UNKNOWN_ORDER_MESSAGE : failureMessage(error, latest.current.fallback);
          setFailure({ message, error, isFateUnknown });
        }
      }
      if (isOrder && !isFateUnknown) useOrderFate.getState().orderAnswered();
      phase.current = answer && isOrder ? 'placed' : 'open';
      if (isMounted.current) setPending(phase.current === 'placed');
      if (answer) latest.current.onSuccess?.(answer);
      return answer;
    },
    [isOrder],
  );

  const reset = useCallback(() => {
    setFailure(null);
    if (phase.current !== 'placed') return;
    phase.current = 'open';
    setPending(false);
  }, []);

  const isSettled = failure?.isFateUnknown && !isSomeFateUnknown;
  return { submit, isPending, failure: isSettled ? null : failure, reset };
}

/** Sent, but no reply came back; a gateway's reply tells nothing of the order either. */
function isLostAnswer(error: unknown): boolean {
  if (!isApiError(error) || error.code === 'ANDROID_PREVIEW_WRITE_DISABLED') return false;
  return error.status === undefined || [502, 504].includes(error.status) || error.code === UNREADABLE_ANSWER.code;
}

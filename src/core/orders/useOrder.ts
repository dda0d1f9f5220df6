import { useCallback } from 'react';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { failureMessage, isRefused, unlessRefused } from '#core/api/types.ts';
import { useWrite, type Write, type WriteOptions, type WriteOutcome } from '#core/data/useWrite.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { WordedError } from '#core/WordedError.ts';
import { buyerOf, type OrderGroupId, raiseDoubt, useOrderFate } from './orderFate.ts';

/** The one request that places the order. An answer in which `read` finds no id counts as lost; `withoutId` tells of it. */
export type PlaceOrder = <Order extends { id: string }>(
  url: string,
  body: unknown,
  read: (data: unknown) => Order,
  withoutId?: string,
) => Promise<Order>;

export const UNKNOWN_ORDER_MESSAGE = '网络中断，暂时无法确认订单是否已经提交。请先到“我的订单”查看，避免重复下单。';

/** The form failed, but an order exists or may exist. */
class OrderInDoubt extends WordedError {}

const EARLIER_ORDER = { message: UNKNOWN_ORDER_MESSAGE, error: new OrderInDoubt(UNKNOWN_ORDER_MESSAGE) };

interface OrderOptions<Input extends unknown[], R> extends Pick<WriteOptions<Input, R>, 'failure'> {
  /** The tab of the orders screen on which this form's orders stand. */
  group: OrderGroupId;
  /** Only while the form is shown, so it may navigate. */
  onSuccess?: WriteOptions<Input, R>['onSuccess'];
}

export interface OrderWrite<Input extends unknown[], R>
  extends Pick<Write<Input, R>, 'isPending' | 'failure' | 'reset'> {
  submit: (...input: Input) => Promise<WriteOutcome<R>>;
  /** The failure asks the person to look at their orders: offer the way there. */
  isInDoubt: boolean;
}

/**
 * The write of a form that orders. `steps` may read and write what they like, but send the order itself through
 * `place`: its fate alone decides whether the form may order again. It may after a definite refusal, or when `place`
 * was never reached. After anything else no form of this user orders until they have looked (`lookAtOrders`).
 * Success keeps the form locked while the next screen is on its way. A buyer who has left the form before the answer
 * stays where they are; as they know nothing of the order, it stays in doubt.
 */
export function useOrder<Input extends unknown[], R>(
  steps: (place: PlaceOrder, ...input: Input) => Promise<R>,
  { group, ...options }: OrderOptions<Input, R>,
): OrderWrite<Input, R> {
  const isShown = useIsShown();
  const send = (...input: Input) =>
    runSteps(group, async (place) => {
      const result = await steps(place, ...input);
      if (!isShown.current) throw new WordedError('已离开下单页');
      return result;
    });
  const isSilent = () => !isShown.current;
  const { submit: write, isPending, failure, reset } = useWrite(send, { ...options, isFinal: true, isSilent });
  const submit = useCallback(
    async (...input: Input): Promise<WriteOutcome<R>> => {
      const outcome = await write(...input);
      // There is nothing to tell them where they are now.
      return outcome.failure && !isShown.current ? { status: 'left' } : outcome;
    },
    [write, isShown],
  );
  const buyer = useAuthStore(buyerOf);
  const hasDoubt = useOrderFate(({ doubts }) => doubts.has(buyer));
  // Told before any press: what reads as sold out may be held by that very order.
  const shown = failure ?? (isPending ? null : EARLIER_ORDER);
  const wasInDoubt = shown?.error instanceof OrderInDoubt;
  return {
    submit,
    isPending,
    reset,
    failure: wasInDoubt && !hasDoubt ? null : shown,
    isInDoubt: wasInDoubt && hasDoubt,
  };
}

async function runSteps<R>(group: OrderGroupId, steps: (place: PlaceOrder) => Promise<R>): Promise<R> {
  const order: { fate: 'none' | 'unknown' | 'placed'; settle?: () => void } = { fate: 'none' };
  let hasEnded = false;

  const place: PlaceOrder = async (url, body, read, withoutId = UNKNOWN_ORDER_MESSAGE) => {
    // Steps that were given up on may still get here, when the form is long open again.
    const doubt = hasEnded ? null : raiseDoubt(group);
    if (!doubt) throw new OrderInDoubt(UNKNOWN_ORDER_MESSAGE);
    order.fate = 'unknown';
    order.settle = doubt.settle;
    try {
      const placed = await dataOf(apiClient.post(url, body), read);
      if (!placed.id) throw new OrderInDoubt(withoutId);
      order.fate = 'placed';
      return placed;
    } catch (error) {
      if (isRefused(error)) {
        order.fate = 'none';
        doubt.settle();
      }
      throw error;
    } finally {
      doubt.requestEnded();
    }
  };

  try {
    const result = unlessRefused(await steps(place));
    if (order.fate === 'unknown') throw new OrderInDoubt(UNKNOWN_ORDER_MESSAGE);
    order.settle?.();
    return result;
  } catch (error) {
    if (order.fate === 'none' || (order.fate === 'unknown' && error instanceof OrderInDoubt)) throw error;
    const reason = failureMessage(error);
    const placed = `订单已提交，但后续步骤没有完成（${reason}）。请到“我的订单”继续，避免重复下单。`;
    throw new OrderInDoubt(order.fate === 'placed' ? placed : UNKNOWN_ORDER_MESSAGE, { cause: error });
  } finally {
    hasEnded = true;
  }
}

import { useState } from 'react';
import { amendLeft } from '#core/session/amendLeft.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import type { DialogDesk, OrderAction } from './useMyOrders.ts';

interface Unsent<Draft> {
  orderId: string;
  draft: Draft;
}

/**
 * What is typed about an order in the dialog `form`. It waits for a buyer whose session ran out, or who looked at another
 * page; who closes the dialog drops it.
 */
export function useUnsentDraft<Draft>(form: object, { order, isPageLeft, run }: DialogDesk, initial: Draft) {
  const [start] = useState(initial);
  const userId = useAuthStore(({ user }) => user?.id);
  const { resumed } = useInterruptedValues(
    form,
    userId,
    (): Unsent<Draft> | undefined => {
      const isInterrupted = isPageLeft() || !useAuthStore.getState().user;
      return isInterrupted && draft !== start ? { orderId: order.id, draft } : undefined;
    },
    { outlastsLeaving: true },
  );
  const unsent = resumed?.orderId === order.id ? resumed : undefined;
  const [draft, setDraft] = useState(unsent ? unsent.draft : start);
  return {
    draft,
    setDraft,
    isResumed: unsent !== undefined,
    async send(action: OrderAction) {
      if (await run(action)) amendLeft<Unsent<Draft>>(form, (left) => (left.draft === draft ? undefined : left));
    },
  };
}

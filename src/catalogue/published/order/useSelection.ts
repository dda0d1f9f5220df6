import { useEffect, useState } from 'react';
import type { ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import type { Day } from '#core/calendarDay.ts';
import { keepChosen, readChosen } from '#core/orders/offerMemory.ts';
import { useOffer } from '#core/orders/useOffer.ts';
import { currentUserId } from '#core/session/ownState.ts';
import { resolveSelection, restoreSelection, settleSelection, type TravelSelection } from './selection.ts';

export type SelectionControls = ReturnType<typeof useSelection>;

/** The session, offer and day chosen for one product, kept under the key `offer`. */
export function useSelection(product: ProductSnapshot, offer: string, onChosen: () => void) {
  useOffer(offer);
  const [proposed] = useState(() => restoreSelection(product, readChosen(offer)));
  const [wish, setWish] = useState(proposed);
  const selection = resolveSelection(product, wish);

  const { sessionId, startsAt, skuId, offerName } = wish;
  const { departureDate } = selection;
  const isPressed = wish !== proposed;
  useEffect(() => {
    // At the login, what a visitor has only looked at would replace what they had chosen.
    if (isPressed || currentUserId()) keepChosen(offer, { sessionId, startsAt, skuId, offerName, departureDate });
  }, [offer, isPressed, sessionId, startsAt, skuId, offerName, departureDate]);

  function choose(change: Partial<TravelSelection>) {
    setWish((before) => settleSelection(product, { ...before, ...change }));
    onChosen();
  }

  return {
    ...selection,
    /** Clears the day there and then, so that one that is set right after it stays. */
    onSession: (sessionId: string) => choose({ sessionId, startsAt: '', departureDate: '' }),
    onSku: (skuId: string) => choose({ skuId }),
    onDepartureDate: (departureDate: Day) => choose({ departureDate }),
  };
}

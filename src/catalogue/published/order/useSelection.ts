import { useEffect, useState } from 'react';
import { isTravel, type ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import type { Day } from '#core/calendarDay.ts';
import { tabStorage } from '#platform/storage.ts';
import { resolveSelection, restoreSelection, settleSelection, type TravelSelection } from './selection.ts';
import type { Buyer } from './useBuyer.ts';

export type SelectionControls = ReturnType<typeof useSelection>;

/** The session, offer and day chosen for one product; `id` is the product's id in the page's address. */
export function useSelection(id: string, product: ProductSnapshot, buyer: Buyer, onChosen: () => void) {
  const key = `brisel:travel-selection:${id}`;
  const [wish, setWish] = useState(() => restoreSelection(product, buyer.kept?.selection ?? tabStorage.readJson(key)));
  const selection = resolveSelection(product, wish);

  const { sessionId, skuId } = wish;
  const { departureDate } = selection;
  buyer.remember({ selection: { sessionId, skuId, departureDate } });
  const isRemembered = isTravel(product) && product.productId === id;
  useEffect(() => {
    if (isRemembered) tabStorage.writeJson(key, { sessionId, skuId, departureDate });
  }, [isRemembered, key, sessionId, skuId, departureDate]);

  function choose(change: Partial<TravelSelection>) {
    setWish((before) => settleSelection(product, { ...before, ...change }));
    onChosen();
  }

  return {
    ...selection,
    /** Clears the day there and then, so that one that is set right after it stays. */
    onSession: (sessionId: string) => choose({ sessionId, departureDate: '' }),
    onSku: (skuId: string) => choose({ skuId }),
    onDepartureDate: (departureDate: Day) => choose({ departureDate }),
  };
}

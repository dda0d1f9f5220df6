import { create } from 'zustand';
import { tabStorage } from '#platform/storage.ts';

const STORAGE_KEY = 'brisel:order-fate-unknown';

interface OrderFate {
  /** An order is on its way, or its answer got lost: it may exist. */
  isUnknown: boolean;
  orderSent: () => void;
  orderAnswered: () => void;
  /** The person has looked at their orders; the orders screen says so once it shows them. */
  ordersSeen: () => void;
}

function store(isUnknown: boolean): { isUnknown: boolean } {
  tabStorage.write(STORAGE_KEY, isUnknown ? '1' : null);
  return { isUnknown };
}

/** Outlives the form and a reload, also in the middle of an order: coming back doesn't place it a second time. */
export const useOrderFate = create<OrderFate>()((set) => ({
  isUnknown: tabStorage.read(STORAGE_KEY) === '1',
  orderSent: () => set(store(true)),
  orderAnswered: () => set(store(false)),
  ordersSeen: () => set(store(false)),
}));

import { create } from 'zustand';

const STORAGE_KEY = 'brisel:order-fate-unknown';

interface OrderFate {
  /** An order is on its way, or its answer got lost: it may exist. */
  isUnknown: boolean;
  orderSent: () => void;
  orderAnswered: () => void;
  /** The person has looked at their orders; the orders screen says so once it shows them. */
  ordersSeen: () => void;
}

function read(): boolean {
  try {
    return sessionStorage.getItem(STORAGE_KEY) === '1';
  } catch {
    return false;
  }
}

function store(isUnknown: boolean): { isUnknown: boolean } {
  try {
    if (isUnknown) sessionStorage.setItem(STORAGE_KEY, '1');
    else sessionStorage.removeItem(STORAGE_KEY);
  } catch {
    // Known for as long as the page lives.
  }
  return { isUnknown };
}

/** Outlives the form and a reload, also in the middle of an order: coming back doesn't place it a second time. */
export const useOrderFate = create<OrderFate>()((set) => ({
  isUnknown: read(),
  orderSent: () => set(store(true)),
  orderAnswered: () => set(store(false)),
  ordersSeen: () => set(store(false)),
}));

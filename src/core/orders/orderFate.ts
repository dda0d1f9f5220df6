import { create } from 'zustand';
import { listOf, textOf } from '#core/serverValues.ts';
import { type SessionState, useAuthStore } from '#core/session/sessionStore.ts';
import { tabStorage } from '#platform/storage.ts';

/** An order that may exist without its buyer knowing of it. While a user has one, they place no other. */
interface Doubt {
  /** Until its request has ended, the order may still be missing from any list. */
  isUnderWay: boolean;
}

const STORAGE_KEY = 'brisel:order-fate-unknown';

export const buyerOf = ({ user }: SessionState): string => user?.id ?? '';

function storedDoubts(): Map<string, Doubt> {
  return new Map(listOf(tabStorage.readJson(STORAGE_KEY)).map((buyer) => [textOf(buyer), { isUnderWay: false }]));
}

/** By user. They outlive the form and a reload, also in the middle of an order. */
export const useOrderFate = create(() => ({ doubts: storedDoubts() }));

const doubtOf = (buyer: string) => useOrderFate.getState().doubts.get(buyer);

function setDoubt(buyer: string, doubt: Doubt | null) {
  const doubts = new Map(useOrderFate.getState().doubts);
  if (doubt) doubts.set(buyer, doubt);
  else doubts.delete(buyer);
  tabStorage.writeJson(STORAGE_KEY, [...doubts.keys()]);
  useOrderFate.setState({ doubts });
}

/** Whoever holds a doubt can settle only that one, never the doubt about a later order. */
function settle(buyer: string, doubt: Doubt) {
  if (doubtOf(buyer) === doubt) setDoubt(buyer, null);
}

/** Call it before the order is sent. Null when this user has one in doubt already. */
export function raiseDoubt() {
  const buyer = buyerOf(useAuthStore.getState());
  if (doubtOf(buyer)) return null;
  const doubt = { isUnderWay: true };
  setDoubt(buyer, doubt);
  return {
    requestEnded() {
      doubt.isUnderWay = false;
    },
    settle: () => settle(buyer, doubt),
  };
}

/**
 * How the orders screen loads its list: `useServerData([], (signal) => lookAtOrders(loadOrders, signal))`.
 * A list that was asked for after the order's request had ended, and is shown, lets its user order again.
 */
export async function lookAtOrders<T>(load: () => Promise<T>, screenLeft: AbortSignal): Promise<T> {
  const buyer = buyerOf(useAuthStore.getState());
  const doubt = doubtOf(buyer);
  const mayTell = doubt && !doubt.isUnderWay;
  const orders = await load();
  if (mayTell && !screenLeft.aborted) settle(buyer, doubt);
  return orders;
}

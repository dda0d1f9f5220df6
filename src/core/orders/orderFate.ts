import { create } from 'zustand';
import { recordOf } from '#core/serverValues.ts';
import { type SessionState, useAuthStore } from '#core/session/sessionStore.ts';
import { tabStorage } from '#platform/storage.ts';
import { endOrder, noteFound, noteSending } from './offerMemory.ts';
import { isOrderPaid } from './orderPayment.ts';

/** The tabs of the orders screen. */
export type OrderGroupId = 'TRAVEL' | 'PERFORMANCE' | 'GOODS';

/** An order that may exist without its buyer knowing of it. While a user has one, they place no other. */
interface Doubt {
  /** Until its request has ended, the order may still be missing from any list. */
  isUnderWay: boolean;
  group: string;
  /** What was ordered before can't be it, but clocks differ by some seconds. */
  since: number;
}

const STORAGE_KEY = 'brisel:order-fate-unknown';

export const buyerOf = ({ user }: SessionState): string => user?.id ?? '';

function storedDoubts(): Map<string, Doubt> {
  const stored = Object.entries(recordOf(tabStorage.readJson(STORAGE_KEY)));
  return new Map(stored.map(([buyer, doubt]) => [buyer, { ...(doubt as Doubt), isUnderWay: false }]));
}

/** By user. They outlive the form and a reload, also in the middle of an order. */
export const useOrderFate = create(() => ({ doubts: storedDoubts() }));

const doubtOf = (buyer: string) => useOrderFate.getState().doubts.get(buyer);

/** Where the orders screen has to open: on any other tab, the buyer would miss the order and place it again. */
export const groupInDoubt = () => doubtOf(buyerOf(useAuthStore.getState()))?.group;

function setDoubt(buyer: string, doubt: Doubt | null) {
  const doubts = new Map(useOrderFate.getState().doubts);
  if (doubt) doubts.set(buyer, doubt);
  else doubts.delete(buyer);
  tabStorage.writeJson(STORAGE_KEY, Object.fromEntries(doubts));
  useOrderFate.setState({ doubts });
}

/** Whoever holds a doubt can settle only that one, never the doubt about a later order. */
function settle(buyer: string, doubt: Doubt) {
  if (doubtOf(buyer) === doubt) setDoubt(buyer, null);
}

/** Call it before the order is sent. Null when this user has one in doubt already. */
export function raiseDoubt(group: OrderGroupId) {
  const buyer = buyerOf(useAuthStore.getState());
  if (doubtOf(buyer)) return null;
  const doubt = { isUnderWay: true, group, since: noteSending() };
  setDoubt(buyer, doubt);
  return {
    requestEnded() {
      doubt.isUnderWay = false;
    },
    settle: () => settle(buyer, doubt),
  };
}

type Listed = Record<'id' | 'status' | 'productId' | 'createdAt', string>;

/**
 * How the orders screen loads its list: `useServerData([], (signal) => lookAtOrders(loadOrders, signal))`.
 * A list that was asked for after the order's request had ended, and is shown, lets its user order again. What it shows
 * as ordered, or as paid on another device, is not proposed for the next order.
 */
export async function lookAtOrders<T extends Listed>(load: () => Promise<T[]>, screenLeft: AbortSignal): Promise<T[]> {
  const buyer = buyerOf(useAuthStore.getState());
  const doubt = doubtOf(buyer);
  const mayTell = doubt && !doubt.isUnderWay;
  const orders = await load();
  if (screenLeft.aborted) return orders;
  if (mayTell) {
    settle(buyer, doubt);
    // The latest is what came of the form.
    const found = orders.find(({ createdAt }) => Date.parse(createdAt) > doubt.since - 10_000);
    if (found) noteFound(found.id, found.productId, doubt.since);
  }
  for (const order of orders) if (isOrderPaid(order)) endOrder(order.id);
  return orders;
}

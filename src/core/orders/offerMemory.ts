import { recordOf } from '#core/serverValues.ts';
import { currentUserId } from '#core/session/ownState.ts';
import { dropTyped } from '#core/session/useTyped.ts';
import { tabStorage } from '#platform/storage.ts';

/**
 * What a buyer has chosen and typed for an offer, be it a stay, a journey or a product. It stands after every way back
 * in this tab. Once it is ordered, that is so only for who comes back from the payment page: after paying, and wherever
 * the offer is opened anew, the next order begins afresh. Nobody else finds any of it.
 *
 * What was chosen is stored in the tab, under the offer's key, as paying leads through another site. What was typed
 * waits as in every form.
 */

interface Standing {
  /** The order that came of it. */
  orderId?: string;
  /** The seller's scope in which it was ordered. */
  scopeQuery?: string;
  /** Its buyer came back to change something. */
  isReopened?: boolean;
}

interface TabRecord {
  ownerId: string;
  offers: Record<string, Standing>;
  /** Of those whose session ran out before somebody else signed in, by their ids. */
  setAside: Record<string, { offers: TabRecord['offers']; chosen: Record<string, unknown> }>;
}

const TAB_KEY = 'brisel:offers';
/** What is typed for an offer, be it for a stay, a journey or a product. */
export const ORDER_FORM = 'order';

/** The orders placed since the page was loaded. */
const latestOrders = new Set<string>();

/** When somebody signs out. */
export function forgetOffers(): void {
  const { offers, setAside } = tabRecord();
  forgetChosen(offers);
  tabStorage.writeJson(TAB_KEY, { setAside });
}

function forgetChosen(offers: TabRecord['offers']) {
  for (const offer of Object.keys(offers)) tabStorage.write(offer, null);
}

/**
 * A session that runs out changes nothing: most likely the same person goes on. If it is somebody else, they begin
 * afresh, and the first one finds everything again after their next login.
 */
function tabRecord(): TabRecord {
  const stored: TabRecord = { ownerId: '', offers: {}, setAside: {}, ...recordOf(tabStorage.readJson(TAB_KEY)) };
  const { ownerId, offers } = stored;
  const userId = currentUserId() || ownerId;
  if (userId === ownerId) return stored;
  const { [userId]: own, ...setAside } = stored.setAside;
  if (!ownerId && !own) return { ...stored, ownerId: userId };
  if (ownerId) {
    const chosen = Object.fromEntries(Object.keys(offers).map((offer) => [offer, tabStorage.readJson(offer)]));
    setAside[ownerId] = { offers, chosen };
    forgetChosen(offers);
  }
  const visitors = ownerId ? {} : offers;
  for (const [offer, chosen] of Object.entries(own?.chosen ?? {})) {
    if (!visitors[offer]) tabStorage.writeJson(offer, chosen);
  }
  const record = { ownerId: userId, offers: { ...own?.offers, ...visitors }, setAside };
  tabStorage.writeJson(TAB_KEY, record);
  return record;
}

const mark = (offers: readonly string[], standing: Standing) => {
  const record = tabRecord();
  const marked = Object.fromEntries(offers.map((offer) => [offer, standing]));
  tabStorage.writeJson(TAB_KEY, { ...record, offers: { ...record.offers, ...marked } });
};

const offersOf = (orderId: string) =>
  Object.entries(tabRecord().offers).filter(([, standing]) => standing.orderId === orderId);

export function readChosen(offer: string): unknown {
  tabRecord();
  return tabStorage.readJson(offer);
}

export function keepChosen(offer: string, chosen: unknown): void {
  mark([offer], tabRecord().offers[offer] ?? {});
  tabStorage.writeJson(offer, chosen);
}

/** Where it is to be sent has a record of its own. */
export const addressKey = (offer: string) => `${offer}:address`;

/** One order may be of several offers: the room of one stay can be chosen in another's calendar. */
export function noteOrder(orderId: string, offers: readonly string[], scopeQuery: string): void {
  latestOrders.add(orderId);
  mark([...offers, ...offers.map(addressKey)], { orderId, scopeQuery });
}

/** An order that turned up after its answer was lost. Each offer's key names its product third. */
export function noteFound(orderId: string, productId: string): void {
  latestOrders.add(orderId);
  for (const [offer, standing] of Object.entries(tabRecord().offers)) {
    if (offer.split(/[:?]/)[2] === productId) mark([offer], { ...standing, orderId });
  }
}

/** For who goes back from its payment page. Gives the scope to return to, if it was ordered in this tab. */
export function reopenOrder(orderId: string): string {
  const ordered = offersOf(orderId);
  for (const [offer, standing] of ordered) mark([offer], { ...standing, isReopened: true });
  return ordered[0]?.[1].scopeQuery ?? '';
}

export function endOrder(orderId: string): void {
  const record = tabRecord();
  for (const [offer] of offersOf(orderId)) {
    delete record.offers[offer];
    tabStorage.write(offer, null);
    dropTyped(record.ownerId, ORDER_FORM, offer);
  }
  tabStorage.writeJson(TAB_KEY, record);
}

/** By a link or a typed address, neither again nor by a step in the history. */
function isLoadedAnew(): boolean {
  const [load] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return load?.type === 'navigate';
}

/** Before anything is read of an offer whose page is opened, or returned to. */
export function enterOffer(offer: string, isWayBack: boolean): void {
  const { orderId, isReopened } = tabRecord().offers[offer] ?? {};
  if (!orderId || isReopened) return;
  if (isWayBack && (latestOrders.has(orderId) || !isLoadedAnew())) reopenOrder(orderId);
  else endOrder(orderId);
}

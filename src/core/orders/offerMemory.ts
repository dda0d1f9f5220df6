import { isSame } from '#core/isSame.ts';
import { recordOf } from '#core/serverValues.ts';
import { currentUserId } from '#core/session/ownState.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { dropTyped } from '#core/session/useTyped.ts';
import { tabStorage } from '#platform/storage.ts';

/**
 * What a buyer has chosen and typed for an offer, be it a stay, a journey or a product. It stands after every way back
 * in this tab. Once it is ordered, that is so only for who comes back from the payment page: after paying, and wherever
 * the offer is opened anew, the next order begins afresh. Whoever comes back and changes anything has begun that one:
 * paying the first then takes nothing from it. Nobody else finds any of it.
 *
 * What was chosen is stored in the tab, as paying leads through another site; what stands for whoever is here now, under
 * the offer's key, too. What was typed waits as in every form.
 */

interface Standing {
  chosen?: unknown;
  /** The order that came of it. */
  orderId?: string;
  /** The seller's scope in which it was ordered. */
  scopeQuery?: string;
  /** Its buyer came back to change something. */
  isReopened?: boolean;
  /** When something was changed last; 0 once it is ordered. Changed since, all that stands is for the next order. */
  changedAt?: number;
}

interface TabRecord {
  /** Who is signed in, or was until their session ran out. */
  ownerId: string;
  /** By person and offer. A visitor's id is empty. */
  people: Record<string, Record<string, Standing>>;
}

const TAB_KEY = 'brisel:offers';
/** What is typed for an offer, be it for a stay, a journey or a product. */
export const ORDER_FORM = 'order';

/** The orders placed since the page was loaded. */
const latestOrders = new Set<string>();

function readTab(): TabRecord {
  const { ownerId = '', people = {} }: Partial<TabRecord> = recordOf(tabStorage.readJson(TAB_KEY));
  return { ownerId: currentUserId() || ownerId, people };
}

/** A session that runs out changes nothing, until a visitor chooses: most likely the same person goes on. */
const inSight = ({ ownerId, people }: TabRecord) => Object.entries({ ...people[ownerId], ...people[''] });

function writeTab(record: TabRecord) {
  for (const offer of Object.values(readTab().people).flatMap(Object.keys)) tabStorage.write(offer, null);
  for (const [offer, { chosen }] of inSight(record)) if (chosen) tabStorage.writeJson(offer, chosen);
  tabStorage.writeJson(TAB_KEY, record);
}

/** When somebody signs out. */
export function forgetOffers(): void {
  const { ownerId, people } = readTab();
  delete people[ownerId];
  delete people[''];
  writeTab({ ownerId: '', people });
}

/** What a visitor has chosen belongs to who signs in next, also if they ordered the same before. */
function handOver() {
  const { ownerId, people } = readTab();
  if (!currentUserId() || Object.keys(people).length === 0) return;
  const { '': visitors = {}, ...known } = people;
  writeTab({ ownerId, people: known });
  for (const [offer, standing] of Object.entries(visitors)) mark([offer], { ...standing, changedAt: Date.now() });
}

useAuthStore.subscribe(({ user }, before) => user?.id === before.user?.id || handOver());
handOver();

function mark(offers: readonly string[], standing: Standing, personId = readTab().ownerId) {
  const { ownerId, people } = readTab();
  const own = { ...people[personId] };
  for (const offer of offers) own[offer] = { ...own[offer], ...standing };
  writeTab({ ownerId, people: { ...people, [personId]: own } });
}

const ownOffers = ({ ownerId, people } = readTab()) => people[ownerId] ?? {};

const offersOf = (orderId: string) =>
  Object.entries(ownOffers()).flatMap(([offer, standing]) => (standing.orderId === orderId ? offer : []));

export const readChosen = (offer: string): unknown => tabStorage.readJson(offer);

export function keepChosen(offer: string, chosen: unknown): void {
  // A mere look changes nothing.
  if (isSame(readChosen(offer), chosen)) return;
  leaveOrder(offer);
  mark([offer], { chosen }, currentUserId());
}

let latestSending = Date.now();

export function noteSending(): number {
  latestSending = Date.now();
  return latestSending;
}

/** For who changes anything of an offer. Noted once after each sending, not with every key. */
export function leaveOrder(offer: string): void {
  const { orderId, changedAt = 0 } = ownOffers()[offer] ?? {};
  if (changedAt <= latestSending) mark(orderId ? offersOf(orderId) : [offer], { changedAt: Date.now() });
}

/** Where it is to be sent has a record of its own. */
export const addressKey = (offer: string) => `${offer}:address`;

/** One order may be of several offers: the room of one stay can be chosen in another's calendar. */
export function noteOrder(orderId: string, offers: readonly string[], scopeQuery: string): void {
  latestOrders.add(orderId);
  mark([...offers, ...offers.map(addressKey)], { orderId, scopeQuery, isReopened: false, changedAt: 0 });
}

/** An order that turned up after its answer was lost. Each offer's key names its product third. */
export function noteFound(orderId: string, productId: string, sentAt: number): void {
  latestOrders.add(orderId);
  const own = ownOffers();
  const offers = Object.keys(own).filter((offer) => offer.split(/[:?]/)[2] === productId);
  const changedAt = Math.max(...offers.map((offer) => own[offer]?.changedAt ?? 0));
  mark(offers, { orderId, isReopened: false, changedAt: changedAt > sentAt ? changedAt : 0 });
}

/** For who goes back from its payment page. Gives the scope to return to, if it was ordered in this tab. */
export function reopenOrder(orderId: string): string {
  const offers = offersOf(orderId);
  mark(offers, { isReopened: true });
  return ownOffers()[offers[0] ?? '']?.scopeQuery ?? '';
}

export function endOrder(orderId: string): void {
  const record = readTab();
  const own = ownOffers(record);
  for (const offer of offersOf(orderId)) {
    if (own[offer]?.changedAt) continue;
    delete own[offer];
    dropTyped(record.ownerId, ORDER_FORM, offer);
  }
  writeTab(record);
}

/** By a link or a typed address, neither again nor by a step in the history. */
function isLoadedAnew(): boolean {
  const [load] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return load?.type === 'navigate';
}

/** Before anything is read of an offer whose page is opened, or returned to. */
export function enterOffer(offer: string, isWayBack: boolean): void {
  const { orderId, isReopened, changedAt } = ownOffers()[offer] ?? {};
  if (!orderId || isReopened || changedAt) return;
  if (isWayBack && (latestOrders.has(orderId) || !isLoadedAnew())) reopenOrder(orderId);
  else endOrder(orderId);
}

import { offerBefore } from './offerBefore.ts';
import type { StoredSku } from './storedVersion.ts';
import { emptySession, type OfferDraft, type ProductVersionDraft } from './versionDraft.ts';

export type Sold = Pick<ProductVersionDraft, 'sessions' | 'offers'>;

const isTaken = ({ sessions }: Sold, key: string) => sessions.some(({ clientKey }) => clientKey === key);

function freeKey(draft: Sold, number: number): string {
  return isTaken(draft, `session-${number}`) ? freeKey(draft, number + 1) : `session-${number}`;
}

export function addBlankSession(draft: Sold, now: number): Sold {
  const blank = emptySession(draft.sessions.length);
  const clientKey = isTaken(draft, blank.clientKey) ? freeKey(draft, now) : blank.clientKey;
  return { sessions: [...draft.sessions, { ...blank, clientKey }], offers: draft.offers };
}

/** What is left of an offer, and what its orders hold. */
function wholeStockOf(offer: OfferDraft, { offers }: Sold, onSale: readonly StoredSku[]): string {
  const stored = onSale.map((sku) => ({ ...sku, sessionKey: sku.sessionId }));
  const held = offerBefore(offer, offers, stored)?.heldQuantity;
  return held ? String(Number(offer.inventory) + held) : offer.inventory;
}

/** Another date with the same venue, papers and offers, of which nothing is sold yet. */
export function copyLastSession(draft: Sold, now: number, onSale: readonly StoredSku[] = []): Sold {
  const { sessions, offers } = draft;
  const last = sessions.at(-1);
  if (!last) return draft;
  const clientKey = freeKey(draft, now);
  const name = last.name ? `${last.name}（新班期）` : '新班期';
  const own = offers.filter(({ sessionKey }) => sessionKey === last.clientKey);
  const copies = own.map((offer, index) => ({
    ...offer,
    sessionKey: clientKey,
    skuCode: offer.skuCode && `${offer.skuCode}-NEW-${sessions.length + 1}-${index + 1}`,
    // An only offer has all places of the new date. Several may each have seats of their own.
    inventory: (own.length === 1 && last.capacity) || wholeStockOf(offer, draft, onSale),
  }));
  return {
    sessions: [...sessions, { ...last, clientKey, name, startsAt: '', endsAt: '', bookingDeadlineAt: '' }],
    offers: [...offers, ...copies],
  };
}

/** A date that is on sale, where it was before it fell out of the draft: under its id it keeps what is sold. */
export function putBackSession({ sessions, offers }: Sold, onSale: Sold, key: string): Sold {
  const [session, ...later] = onSale.sessions.slice(onSale.sessions.findIndex(({ clientKey }) => clientKey === key));
  const next = sessions.findIndex(({ clientKey }) => later.some((other) => other.clientKey === clientKey));
  return {
    sessions: session ? sessions.toSpliced(next < 0 ? sessions.length : next, 0, session) : sessions,
    offers: [...offers, ...onSale.offers.filter(({ sessionKey }) => sessionKey === key)],
  };
}

export const removeSession = ({ sessions, offers }: Sold, key: string): Sold => ({
  sessions: sessions.filter(({ clientKey }) => clientKey !== key),
  offers: offers.filter(({ sessionKey }) => sessionKey !== key),
});

/*
 * Adds, copies and removes the dates of a draft together with the offers tied to them by
 * `sessionKey`. No function changes the draft it is given, so the caller must take over the
 * result.
 */
import { emptySession, type ProductVersionDraft } from './versionDraft.ts';

export type Sold = Pick<ProductVersionDraft, 'sessions' | 'offers'>;

const isTaken = ({ sessions }: Sold, key: string) => sessions.some(({ clientKey }) => clientKey === key);

function freeKey(draft: Sold, number: number): string {
  return isTaken(draft, `session-${number}`) ? freeKey(draft, number + 1) : `session-${number}`;
}

export function addBlankSession(draft: Sold, now: number): Sold {
  const blank = emptySession(draft.sessions.length);
  // If only 'session-2' is left, the next blank would be 'session-2' as well; counting on from a
  // `now` of 2 gives 'session-3'.
  const clientKey = isTaken(draft, blank.clientKey) ? freeKey(draft, now) : blank.clientKey;
  return { sessions: [...draft.sessions, { ...blank, clientKey }], offers: draft.offers };
}

/** Another date with the same venue, papers and offers. */
export function copyLastSession(draft: Sold, now: number): Sold {
  const { sessions, offers } = draft;
  const last = sessions.at(-1);
  if (!last) return draft;
  const clientKey = freeKey(draft, now);
  const name = last.name ? `${last.name}（新班期）` : '新班期';
  const own = offers.filter(({ sessionKey }) => sessionKey === last.clientKey);
  // In a draft with two sessions, the code 'T1' is copied as 'T1-NEW-3-1', while a blank code
  // stays blank. Stock starts from the capacity of the copied date, if it has one.
  const copies = own.map((offer, index) => ({
    ...offer,
    sessionKey: clientKey,
    skuCode: offer.skuCode && `${offer.skuCode}-NEW-${sessions.length + 1}-${index + 1}`,
    inventory: last.capacity || offer.inventory,
  }));
  return {
    sessions: [...sessions, { ...last, clientKey, name, startsAt: '', endsAt: '', bookingDeadlineAt: '' }],
    offers: [...offers, ...copies],
  };
}

export const removeSession = ({ sessions, offers }: Sold, key: string): Sold => ({
  sessions: sessions.filter(({ clientKey }) => clientKey !== key),
  offers: offers.filter(({ sessionKey }) => sessionKey !== key),
});

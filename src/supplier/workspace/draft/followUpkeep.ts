import { offerBefore } from './offerBefore.ts';
import type { Sold } from './sessions.ts';
import type { ProductVersionDraft } from './versionDraft.ts';

/**
 * Upkeep reaches a stored draft too, also while it is open; saved as it was opened, it would put the old price or date
 * back. What was retyped stays as it is in both, so that the save asks about it.
 */
export const followUpkeep = (opened: ProductVersionDraft, typed: ProductVersionDraft, stored: Sold) => ({
  opened: { ...opened, ...followed(opened, typed, stored) },
  typed: { ...typed, ...followed(typed, opened, stored) },
});

const followed = (draft: Sold, other: Sold, stored: Sold): Sold => ({
  sessions: draft.sessions.map((session) => {
    const [was, is] = [other, stored].map(({ sessions }) =>
      sessions.find(({ clientKey }) => clientKey === session.clientKey),
    );
    return withUntouched(session, was, is, ['startsAt', 'endsAt', 'bookingDeadlineAt', 'capacity']);
  }),
  offers: draft.offers.map((offer) => {
    const [was, is] = [other, stored].map(({ offers }) => offerBefore(offer, draft.offers, offers));
    return withUntouched(offer, was, is, ['settlementBasePrice', 'inventory']);
  }),
});

function withUntouched<Row>(row: Row, was: Row | undefined, is: Row | undefined, fields: (keyof Row)[]): Row {
  if (!was || !is) return row;
  const untouched = fields.filter((field) => row[field] === was[field]);
  return { ...row, ...Object.fromEntries(untouched.map((field) => [field, is[field]])) };
}

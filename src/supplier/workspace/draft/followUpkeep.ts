import type { ProductVersionDraft } from './versionDraft.ts';

type Sold = Pick<ProductVersionDraft, 'sessions' | 'offers'>;

/**
 * Upkeep reaches a stored draft too, also while it is open; saved as it was opened, it would put the old price or date
 * back. `before` and `after` are the stored draft. What the supplier has retyped meanwhile stays.
 */
export function followUpkeep(draft: Sold, before: Sold, after: Sold): Sold {
  return {
    sessions: draft.sessions.map((session) =>
      followed(session, before.sessions, after.sessions, 'clientKey', [
        'startsAt',
        'endsAt',
        'bookingDeadlineAt',
        'capacity',
      ]),
    ),
    offers: draft.offers.map((offer) =>
      followed(offer, before.offers, after.offers, 'skuCode', ['settlementBasePrice', 'inventory']),
    ),
  };
}

function followed<Row>(row: Row, before: Row[], after: Row[], key: keyof Row, fields: (keyof Row)[]): Row {
  const [was, is] = [before, after].map((rows) => rows.find((stored) => stored[key] === row[key]));
  if (!was || !is) return row;
  const untouched = fields.filter((field) => row[field] === was[field]);
  return { ...row, ...Object.fromEntries(untouched.map((field) => [field, is[field]])) };
}

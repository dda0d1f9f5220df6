/** A listing goes on selling while it is decided on. */
const CHANGING = [
  'inventory',
  'stockQuantity',
  'remainingCapacity',
  'showcaseCount',
  'pendingPaymentLocks',
  'confirmedStayLocks',
  'routeLocks',
  'todayStatusLabel',
  'updatedAt',
];

/** What a listing says and costs: all that it shows but what changes by itself. */
export const termsOfListing = (listing: unknown): string =>
  JSON.stringify(listing, (name, value) => (CHANGING.includes(name) ? undefined : value));

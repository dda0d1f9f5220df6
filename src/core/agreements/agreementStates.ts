/** What the status of an agreement requirement means. Any status that isn't here is still under way. */

/** The document binds. A relation also needs the platform's registration: see `RELATION_IN_FORCE`. */
export const SIGNED_AGREEMENT_STATUSES: readonly string[] = ['SIGNED', 'BOTH_SIGNED', 'PLATFORM_REVIEWED', 'EFFECTIVE'];

/** Over, and nothing binds: only a new requirement can be signed. */
export const REDO_AGREEMENT_STATUSES: readonly string[] = [
  'REJECTED',
  'CANCELLED',
  'EXPIRED',
  'SUPERSEDED',
  'TERMINATED',
];

/** The two documents of a relation, each with the status in which it is in force. */
export const RELATION_IN_FORCE: ReadonlyMap<string, string> = new Map([
  ['A06_QUENLO_PRINCIPAL_RELATION', 'EFFECTIVE'],
  ['A12_RELATION_TERMINATION', 'EFFECTIVE_AT_FIXED'],
]);

/** No signature is waited for any more. */
export const SIGNED_LIKE_STATUSES: readonly string[] = [
  ...SIGNED_AGREEMENT_STATUSES,
  ...RELATION_IN_FORCE.values(),
  ...REDO_AGREEMENT_STATUSES,
];

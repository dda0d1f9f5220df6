interface Offered {
  skuCode: string;
  name: string;
  /** Its date, where it is sold by date. */
  sessionKey?: unknown;
}

/**
 * An offer as it was `before`: found by its code or, where its supplier has changed that, by its name and date. `now` are
 * all offers of its draft.
 */
export const offerBefore = <Offer extends Offered>(offer: Offered, now: readonly Offered[], before: readonly Offer[]) =>
  before.find(({ skuCode }) => skuCode === offer.skuCode) ??
  before.find(
    ({ skuCode, name, sessionKey }) =>
      name === offer.name && sessionKey === offer.sessionKey && !now.some((other) => other.skuCode === skuCode),
  );

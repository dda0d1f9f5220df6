import { fromCents, toCents } from '#core/money.ts';

/** The supplier names what they are paid; what the buyer pays follows from it. */
const SUPPLIER_PRICING_MODEL = Object.freeze({
  version: 'BASE_PRICE_MARKUP_TWO_PARTY_V2',
  retailMarkupBasisPoints: 4000,
  externalSettlementModel: 'SUPPLIER_PLATFORM_TWO_PARTY',
  providerFeeBearer: 'PLATFORM',
});

const WHOLE = 10_000;
const MARKUP = SUPPLIER_PRICING_MODEL.retailMarkupBasisPoints;

type Price = number | string | null;

/** An empty price counts as 0; a negative one, or no number, gives none. */
function convert(price: Price, ofCents: (cents: number) => number): number | null {
  const yuan = Number(price);
  return Number.isFinite(yuan) && yuan >= 0 ? fromCents(ofCents(toCents(yuan))) : null;
}

export const retailFromSettlementBase = (base: Price) =>
  convert(base, (cents) => cents + Math.round((cents * MARKUP) / WHOLE));

export const settlementBaseFromRetail = (retail: Price) =>
  convert(retail, (cents) => Math.round((cents * WHOLE) / (WHOLE + MARKUP)));

interface StoredPrices {
  settlementBasePrice: number | null;
  retailPrice: number | null;
}

/** Older offers carry only their retail price. */
export function settlementBaseOf({ settlementBasePrice, retailPrice }: StoredPrices): number | null {
  if (settlementBasePrice !== null && settlementBasePrice > 0) return settlementBasePrice;
  return retailPrice === null ? null : settlementBaseFromRetail(retailPrice);
}

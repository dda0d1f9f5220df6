import type { CategoryCode } from '#core/phase1Categories.ts';

export type Purchase = 'JOURNEY' | 'STAY' | 'SHOW' | 'GOODS';

const PUBLISHED = {
  PHASE1_TRAVEL_DOMESTIC: 'JOURNEY',
  PHASE1_HABITAT_STAY: 'STAY',
  PHASE1_PERFORMANCE_LIVE: 'SHOW',
  PHASE1_GOODS_PREPACKAGED_FOOD: 'GOODS',
  PHASE1_GOODS_CULTURAL_CREATIVE: 'GOODS',
} satisfies Record<`PHASE1_${CategoryCode}`, Purchase>;

const PURCHASES: ReadonlyMap<string, Purchase> = new Map([
  ...Object.entries(PUBLISHED),
  ['STANDARD_PRODUCT', 'GOODS'],
  ['TRAVEL_HABITAT', 'STAY'],
  ['TRAVEL_ROUTE', 'JOURNEY'],
]);

export const ORDER_TYPES: readonly string[] = [...PURCHASES.keys()];

/** What an order's type, a code in capitals, tells of it. An unknown type is neither goods nor a service. */
export function orderTypeOf(code: string) {
  const purchase = PURCHASES.get(code);
  const isGoods = purchase === 'GOODS';
  const isPublished = code.startsWith('PHASE1_');
  return {
    purchase,
    isGoods,
    /** Its seller contacts the buyer first. Of the older stays and journeys some have such steps. */
    isService: purchase !== undefined && !isGoods && isPublished,
    isTravel: purchase === 'JOURNEY' || purchase === 'STAY',
    /** Bought in the published catalogue. Only such goods are accepted before they leave. */
    isPublished,
  };
}

/*
 * Turns a price strategy into displayable tiers and a price text into a label; both give way when
 * commerce is disabled.
 */
import { recordOf, textOf } from '#core/serverValues.ts';
import { isCommerceDisabled } from '#platform/surface.ts';

export type PriceTier = readonly [label: string, price: string, note: string];

const TIERS = {
  base: [
    ['早鸟票', 'early', '提前15天购买'],
    ['正价票', 'regular', '开演前购买'],
    ['现场票', 'onsite', '当日或现场余票'],
  ],
  peak: [
    ['旺季早鸟', 'early', '7-8月提前15天'],
    ['旺季正价', 'regular', '7-8月开演前'],
    ['旺季现场', 'onsite', '7-8月当日余票'],
  ],
} as const;

/** The tiers of a season that have a price; none while no ticket can be bought. */
export function priceTiers(priceStrategy: unknown, season: keyof typeof TIERS): PriceTier[] {
  if (isCommerceDisabled()) return [];
  // A missing strategy or season leaves no prices, and so no tiers.
  const prices = recordOf(recordOf(priceStrategy)[season]);
  return TIERS[season]
    .map(([label, tier, note]) => [label, textOf(prices[tier]), note] as const)
    .filter(([, price]) => Number(price) > 0);
}

/**
 * Points are kept as they come: ¥328起 gives 328, but 1.2.3 stays as it is, Number makes it NaN,
 * and ticketPriceLabel answers 票价待公布.
 */
export const priceDigits = (price: string) => price.replace(/[^\d.]/g, '');

export function ticketPriceLabel(price: string): string {
  if (isCommerceDisabled()) return '可咨询';
  return Number(priceDigits(price)) > 0 ? price : '票价待公布';
}

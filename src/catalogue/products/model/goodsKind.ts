/*
 * Sorts a product into goods or craft. A known category decides first, and the archetype is asked
 * only when the category is not in the map.
 */
import { textOf } from '#core/serverValues.ts';
import { type LocalProduct, styleCategoryOf } from './localProduct.ts';
import { CRAFT_CATEGORIES } from './productEditorial.ts';

/** What is eaten or drunk, and what is made by hand. */
export type GoodsKind = 'goods' | 'craft';

const KIND_BY_CATEGORY = new Map<string, GoodsKind>([
  ['GOODS_PREPACKAGED_FOOD', 'goods'],
  ['FOOD_WIND', 'goods'],
  ['GOODS_CULTURAL_CREATIVE', 'craft'],
  ...CRAFT_CATEGORIES.map((category) => [category, 'craft'] as const),
]);

export function goodsKind(record: { product?: LocalProduct; archetype?: string; categoryCode?: string }): GoodsKind {
  // A record without a product inside is read as the product itself.
  const product: LocalProduct = record.product ?? record;
  const isConsumed = record.archetype === 'FOOD_PROVISION' || record.archetype === 'DRINK_SOURCE';
  const category = textOf(product.categoryCode) || styleCategoryOf(product);
  // A FOOD_PROVISION record in the category GOODS_CULTURAL_CREATIVE is therefore craft; with an
  // unlisted category it would be goods.
  return KIND_BY_CATEGORY.get(category) ?? (isConsumed ? 'goods' : 'craft');
}

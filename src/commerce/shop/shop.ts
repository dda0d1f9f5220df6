/*
 * Holds the shop's categories and turns loosely typed product fields into text that is ready to
 * show. Missing or unusable values end in a fixed fallback, so the pages need few checks of their
 * own.
 */
import type { LocalProduct } from '#catalogue/products/model/localProduct.ts';
import { publicProductPath } from '#catalogue/products/productPaths.ts';
import { intakeCategoryOf } from '#commerce/intakeCategory.ts';
import { addressOrNull } from '#core/address.ts';
import { amountOf, formatYuan } from '#core/money.ts';
import { codeOf, countOf, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { cleanText, dotted, firstCleanText } from '#core/texts.ts';

/**
 * Insertion order is the order of the menu.
 */
export const SHOP_CATEGORIES = new Map([
  ['FRESH', '生鲜肉类'],
  ['FOOD', '食品 / 食材'],
  ['DRINK', '饮品 / 水源'],
  ['ALCOHOL', '酒水'],
  ['HANDCRAFT', '手工艺 / 器物'],
  ['TEXTILE', '服饰 / 织物'],
  ['GIFT', '礼品 / 组合'],
  ['OTHER', '其它商品'],
]);

export const shopProductPath = (id: string) => addressOrNull(() => publicProductPath(id));

/**
 * Thousands separators go first: "1,280" is read as 1280. A price of zero counts as not announced.
 */
export function formatShopPrice(value: unknown): string {
  const price = amountOf(textOf(value).replaceAll(',', ''));
  return price ? formatYuan(price) : '价格待公布';
}

export const productCoverOf = ({ images, mediaUrls }: LocalProduct) =>
  firstCleanText(listOf(images)[0], listOf(mediaUrls)[0]);

/**
 * An unlisted category becomes OTHER, so a lookup of the result can't miss.
 */
export function productCategoryOf(product: LocalProduct): string {
  const category = intakeCategoryOf(product);
  return SHOP_CATEGORIES.has(category) ? category : 'OTHER';
}

export function productOriginText({ originProvinceName, originCityName, shippingOrigin }: LocalProduct): string {
  const origin = dotted(cleanText(originProvinceName), cleanText(originCityName));
  return firstCleanText(origin, shippingOrigin, '产地信息待补充');
}

/**
 * If a code comes twice, the later count replaces the earlier one.
 */
export const countsByCategory = (categories: readonly unknown[]) =>
  new Map(categories.map(recordOf).map(({ value, count }) => [codeOf(value), countOf(count)]));

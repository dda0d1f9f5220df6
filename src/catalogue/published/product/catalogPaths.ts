/*
 * Builds a product's path, under `/guest` unless official web mode is on.
 */
import { address } from '#core/address.ts';

export const publishedProductPath = (productId: string, officialWebMode = false) =>
  officialWebMode ? address`/catalog/${productId}` : address`/guest/catalog/${productId}`;

/*
 * Makes the requests about products and checks the answers it reads. loadProduct and peekProduct
 * share address and payload reading, so a cached answer is judged like a fresh one, except that
 * loading throws where peeking gives undefined. Collecting, reserving and the bag are plain posts.
 */
import { address, addressOrNull } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, recordOf, requireList, requireRecord, type ServerRecord } from '#core/serverValues.ts';
import { readFavoriteState } from '#social/favoriteApi.ts';
import type { LocalProduct } from './localProduct.ts';
import { buildProductCard, type LocalProductCard } from './productCard.ts';

export interface ProductPayload {
  product: LocalProduct;
}

/** Through whose shop window the product is seen. */
export type SellerScope = { sellerId: string; storefrontHostUserId?: string };

/**
 * One place for the path, since a cached answer is looked up by path and parameters and both must
 * match the request.
 */
const productAddress = (id: string) => address`/products/${id}`;

/**
 * Takes any value; whatever has no record under product yields undefined, and other fields beside
 * it are dropped.
 */
export function payloadIn(data: unknown): ProductPayload | undefined {
  const { product } = recordOf(data);
  return isRecord(product) ? { product } : undefined;
}

export async function loadProduct(id: string, params?: SellerScope): Promise<ProductPayload> {
  return dataOf(apiClient.get(productAddress(id), { params }), (data) => {
    const payload = payloadIn(data);
    // An answer without a product becomes an error here, so callers can rely on the payload.
    if (!payload) throw new TypeError('Unreadable answer: the product is missing.');
    return payload;
  });
}

/** The answer of a moment ago, without a request. */
export function peekProduct(id: string, params: SellerScope): ProductPayload | undefined {
  // An id that makes no valid address gives no path, and the cache is not asked.
  const path = addressOrNull(() => productAddress(id));
  return path ? payloadIn(apiClient.peekGetCache(path, { params })?.data) : undefined;
}

export async function loadShowcase(profileId: string): Promise<LocalProductCard[]> {
  return dataOf(apiClient.get(address`/profiles/${profileId}`), (data) =>
    requireList(requireRecord(data).showcase).map(buildProductCard),
  );
}

export const toggleProductCollection = (productId: string) =>
  dataOf(apiClient.post('/social/product-collections/toggle', { productId }), readFavoriteState);

export const sendFreshReservation = (productId: string, sku: { skuId: string; skuName: string }) =>
  apiClient.post(address`/products/${productId}/fresh-reservations`, sku);

/** A line in the bag is an order that nobody has placed yet. */
export const addToBag = (line: ServerRecord) => apiClient.post('/orders', { ...line, mode: 'CART' });

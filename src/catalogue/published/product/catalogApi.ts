/*
 * Fetches published products and commerce capabilities from the server and sends a buyer's
 * consultation. The reads skip the cache and go through `dataOf` with a function that shapes the
 * answer, whereas the consultation goes through `unlessRefused` for its message. A list is only
 * half read at first: the ids are taken at once, and the full snapshot of an entry when its `read`
 * is called.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { unlessRefused } from '#core/api/types.ts';
import { recordOf, requireList } from '#core/serverValues.ts';
import type { CommerceCapabilities, CommerceSurface } from '#platform/surface.ts';
import { type ProductSnapshot, readProductId, readProductSnapshot } from './productSnapshot.ts';

/** One of a list that may hold hundreds, which is read when it is shown. */
export interface ListedProduct {
  productId: string;
  /**
   * Each call parses the sent data again and returns a new object, so keep the result if it is
   * needed repeatedly.
   */
  read: () => ProductSnapshot;
}

/** Without a category, those of all five. */
export function loadPublishedProducts(surface: CommerceSurface, categoryCode = ''): Promise<ListedProduct[]> {
  // An empty category adds no parameter at all, because spreading an empty text yields no keys.
  const params = { surface, ...(categoryCode && { categoryCode }) };
  return dataOf(apiClient.get('/v2/catalog/products', { params, skipCache: true }), (data) =>
    requireList(data)
      .map((sent) => ({ productId: readProductId(sent), read: () => readProductSnapshot(sent) }))
      .filter(({ productId }) => productId),
  );
}

/** Null when the answer holds none. */
export async function loadPublishedProduct(id: string, surface: CommerceSurface): Promise<ProductSnapshot | null> {
  const request = apiClient.get(address`/v2/catalog/products/${id}`, { params: { surface }, skipCache: true });
  // The reader accepts any data, so an answer without a product shows only as an empty
  // `productId`.
  const product = await dataOf(request, readProductSnapshot);
  return product.productId ? product : null;
}

export const loadCommerceCapabilities = (): Promise<CommerceCapabilities> =>
  dataOf(apiClient.get('/v2/platform-commerce-capabilities', { skipCache: true }), recordOf);

/**
 * Posted as it stands, so the field names are those the server receives.
 */
export interface ConsultationRequest {
  productId: string;
  skuId: string | null;
  sessionId: string | null;
  contactName: string;
  contactPhone: string;
  message: string;
}

/** Resolves with the server's words. */
export const sendConsultation = async (request: ConsultationRequest): Promise<string> =>
  unlessRefused(await apiClient.post('/v2/consultations', request)).message;

import { publishedProductPath } from '#catalogue/published/product/catalogPaths.ts';
import { address, addressOrNull } from '#core/address.ts';
import { cleanText } from '#core/texts.ts';

export const routePath = (id: string, officialWebMode = false) =>
  officialWebMode ? address`/travel/${id}` : address`/guest/tour/${id}`;

/** On the phone, too, a route may have been opened at either. */
export const routePaths = (id: string, query = '') => [routePath(id) + query, routePath(id, true) + query] as const;

export const volumePath = (key: string) => address`/guest/volume/${key}`;

export const quotePath = (id: string) => address`/guest/quote/${id}`;

export interface RouteLink {
  id: string;
  kind: 'PUBLISHED_PRODUCT' | 'LEGACY_ROUTE';
  path: string;
}

/** A route that is also a published product leads to the product. Null when it can't be opened. */
export function resolveRouteLink(
  route: { id?: unknown; publishedProductId?: unknown } | null | undefined,
  { officialWebMode = false } = {},
): RouteLink | null {
  const productId = cleanText(route?.publishedProductId);
  const id = productId || cleanText(route?.id);
  const path = addressOrNull(() => (productId ? publishedProductPath : routePath)(id, officialWebMode));
  return path ? { id, kind: productId ? 'PUBLISHED_PRODUCT' : 'LEGACY_ROUTE', path } : null;
}

/*
 * Reads the user's favourites and toggles one of them. Entries that aren't records are dropped
 * from the list and the rest normalized, so `sendToggle` can rely on a known `type` and a
 * filled-in `targetId`.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, requireList } from '#core/serverValues.ts';
import { type FavoriteState, readFavoriteState } from '#social/favoriteApi.ts';
import { type FavoriteItem, normalizeFavorite } from './favoriteItem.ts';

export const loadMyFavorites = (signal: AbortSignal): Promise<FavoriteItem[]> =>
  dataOf(apiClient.get('/me/collections', { signal }), (data) =>
    requireList(data).filter(isRecord).map(normalizeFavorite),
  );

/**
 * Three kinds have their own endpoint; the rest share one and are told apart by `targetType`. A
 * product kept as `tea` sends `{ productId: 'tea' }`.
 */
function sendToggle({ type, targetType, targetId }: FavoriteItem) {
  if (type === 'videos') return apiClient.post('/social/collections/toggle', { videoId: targetId });
  if (type === 'imageStories') return apiClient.post(address`/image-stories/${targetId}/collections/toggle`);
  if (type === 'products') return apiClient.post('/social/product-collections/toggle', { productId: targetId });
  return apiClient.post('/social/favorites/toggle', { targetType, targetId });
}

/** The server knows no "remove": an item that it had already let go is kept again, which the answer tells. */
export const toggleMyFavorite = (item: FavoriteItem): Promise<FavoriteState> =>
  dataOf(sendToggle(item), readFavoriteState);

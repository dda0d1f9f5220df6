import { apiClient } from '#core/api/apiClient.ts';
import type { ApiResponse } from '#core/api/types.ts';
import type { FeedFilter } from './feedPage.ts';

interface FeedHomeOptions {
  page?: number;
  seed?: string;
  skipCache?: boolean;
  cacheTtlMs?: number;
}

/** The one form of the feed's request, so that the opening's warm-up and the feed share a cache entry. */
export function getFeedHome(
  { filter, provinceCode, cityCode }: Partial<FeedFilter> = {},
  { page = 1, seed, ...caching }: FeedHomeOptions = {},
): Promise<ApiResponse> {
  const params = {
    ...(filter && { filter }),
    ...(provinceCode && { provinceCode }),
    ...(cityCode && { cityCode }),
    page,
    ...(seed && { seed }),
  };
  return apiClient.get('/feed/home', { params, timeout: 15_000, ...caching });
}

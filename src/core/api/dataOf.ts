import { clearGetCache } from './getCache.ts';
import { type ApiResponse, unlessRefused } from './types.ts';

/** The data of an answered request. It fails when `success` is false, and when `read` finds it unreadable. */
export async function dataOf<T>(request: Promise<ApiResponse>, read: (data: unknown) => T): Promise<T> {
  const { data } = unlessRefused(await request);
  try {
    return read(data);
  } catch (error) {
    // The next reader must not be served the same nonsense.
    clearGetCache();
    throw error;
  }
}

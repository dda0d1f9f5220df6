import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import type { ApiResponse } from '#core/api/types.ts';
import { listOf, recordOf, textOf } from '#core/serverValues.ts';

/** The device's clock and the server's may differ. */
const CLOCKS_APART_MS = 5 * 60_000;

/** The author's works, if one with this title has come in since then. */
export async function findNewWork(authorId: string, title: string, since: number): Promise<ApiResponse | undefined> {
  const works = await apiClient.get(address`/content/user/${authorId}`, { skipCache: true }).catch(() => null);
  const isThere = listOf(works?.data)
    .map(recordOf)
    .some((work) => work.title === title && Date.parse(textOf(work.createdAt)) > since - CLOCKS_APART_MS);
  return works && isThere ? works : undefined;
}

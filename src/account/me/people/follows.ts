/*
 * Reads the user's follows and followers and toggles a follow on the server. Both reads share
 * readPeople, which builds each person field by field from unknown data, so nothing else the
 * server sends gets through. The signal lets the caller cancel a read; the toggle takes none.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { firstText, isRecord, recordOf, requireList, textOf } from '#core/serverValues.ts';

export interface ListedPerson {
  id: string;
  name: string;
  avatar: string;
  /** Counts, as the server writes them. */
  followers: string;
  worksCount: string;
  /** Known to this page alone. */
  hasThanked?: boolean;
}

/**
 * Entries that are not records are dropped without an error. A count that yields no text becomes
 * '0', and hasThanked is left unset, as it never comes from the server.
 */
const readPeople = (data: unknown): ListedPerson[] =>
  requireList(data)
    .filter(isRecord)
    .map(({ id, name, avatar, followers, worksCount }) => ({
      id: textOf(id),
      name: textOf(name),
      avatar: textOf(avatar),
      followers: firstText(followers) ?? '0',
      worksCount: firstText(worksCount) ?? '0',
    }));

export const loadMyFollows = (signal: AbortSignal) => dataOf(apiClient.get('/me/follows', { signal }), readPeople);

export const loadMyFollowers = (signal: AbortSignal) => dataOf(apiClient.get('/me/followers', { signal }), readPeople);

/** Resolves with whether the user follows that person afterwards. */
export const toggleFollow = (followerId: string, followingId: string): Promise<boolean> =>
  dataOf(apiClient.post('/social/follow', { followerId, followingId }), (data) => recordOf(data).isFollowing === true);

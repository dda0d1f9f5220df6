/*
 * Asks the server whether a target is a favourite, and toggles it. Both requests first translate
 * the kind into one agreed code and trim the id, so that a question and a toggle mean the same
 * target. Both answers go through readFavoriteState, which gives callers one shape.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, countOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';

/** Favourites of the kinds that have no address of their own: journeys, stays, shows and people. */

export interface FavoriteTarget {
  targetType: string;
  targetId?: string;
  id?: string;
  /** These travel along, so that the server can list the favourite later. */
  url?: string;
  title?: string;
  desc?: string;
  img?: string;
  metadata?: ServerRecord;
}

export interface FavoriteState {
  isCollected: boolean;
  collectionCount: number;
}

const OTHER_NAMES = {
  TRAVEL_ROUTE: ['TOUR', 'ROUTE', 'TRAVEL'],
  HABITAT: ['ROOM', 'HOTEL', 'STAY'],
  PERFORMANCE: ['SHOW', 'PERFORMANCE_EVENT'],
  PROFILE: ['AUTHOR', 'USER'],
};

function normalizeFavoriteTargetType(kind: unknown): string {
  const code = codeOf(kind);
  // For 'stay' the code 'STAY' is found in the HABITAT list, so HABITAT is sent. A code in none of
  // the lists is sent unchanged.
  return Object.entries(OTHER_NAMES).find(([, names]) => names.includes(code))?.[0] ?? code;
}

export function readFavoriteState(data: unknown): FavoriteState {
  const { isCollected, collectionCount } = recordOf(data);
  return { isCollected: Boolean(isCollected), collectionCount: countOf(collectionCount) };
}

export async function getFavoriteState(kind: string, id: unknown): Promise<FavoriteState> {
  const params = { targetType: normalizeFavoriteTargetType(kind), targetId: textOf(id).trim() };
  // With no kind or no id nothing is requested, and the target reads as not collected.
  if (!params.targetType || !params.targetId) return readFavoriteState(null);
  return dataOf(apiClient.get('/social/favorites/state', { params }), readFavoriteState);
}

export function toggleFavorite(target: FavoriteTarget): Promise<FavoriteState> {
  // The cleaned fields must follow the spread, or the raw ones would overwrite them.
  const body = {
    ...target,
    targetType: normalizeFavoriteTargetType(target.targetType),
    targetId: textOf(target.targetId || target.id).trim(),
  };
  // A toggle isn't repeatable: sending it again after it was carried out undoes it.
  return dataOf(apiClient.post('/social/favorites/toggle', body), readFavoriteState);
}

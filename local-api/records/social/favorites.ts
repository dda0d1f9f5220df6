/*
 * Holds the favorites of all users in one map and answers from it who keeps what. Reading,
 * toggling and forgetting all go through that map by user id, and a target is identified by its
 * type and id together. Users without an entry count as keeping nothing.
 */
import type { Fields } from '../../replies.ts';
import { FAVORITES } from '../../seed/people/keepsakes.ts';
import { part, type World } from '../../world.ts';
import type { Person } from '../people/people.ts';

interface Favorite extends Fields {
  targetType: string;
  targetId: string;
}

/** What each user keeps, newest first, by their id. */
const favoritesOf = part(
  () =>
    new Map<string, Favorite[]>(
      Object.entries(FAVORITES).map(([id, kept]) => [
        id,
        kept.map(([targetType, targetId]) => ({ targetType, targetId })),
      ]),
    ),
);

export const keptBy = (world: World, { id }: Person) => favoritesOf(world).get(id) ?? [];

/** `othersCount`: how many users outside this world keep the same. */
export function favoriteState(
  world: World,
  viewer: Person | undefined,
  targetType: string,
  targetId: string,
  othersCount = 0,
) {
  const keepers = [...favoritesOf(world)]
    .filter(([, kept]) => kept.some((favorite) => favorite.targetType === targetType && favorite.targetId === targetId))
    .map(([personId]) => personId);
  return {
    isCollected: viewer !== undefined && keepers.includes(viewer.id),
    collectionCount: othersCount + keepers.length,
  };
}

export function toggleFavorite(world: World, { id }: Person, favorite: Favorite): void {
  const kept = favoritesOf(world).get(id) ?? [];
  const others = kept.filter(
    ({ targetType, targetId }) => targetType !== favorite.targetType || targetId !== favorite.targetId,
  );
  // An unchanged length means that nothing was taken out. With 3 kept and 3 left the favorite is
  // new and goes in front; with 2 left it was there, and this call removes it.
  const isNew = others.length === kept.length;
  // The time stands after the spread, so it replaces any createdAt sent along.
  favoritesOf(world).set(id, isNew ? [{ ...favorite, createdAt: new Date().toISOString() }, ...others] : others);
}

export function forgetFavorites(world: World, { id }: Person): void {
  favoritesOf(world).delete(id);
}

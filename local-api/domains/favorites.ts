/*
 * Keeps each account's favourites in the world and reports who keeps what. Toggling replaces the
 * account's list, and favoriteState then searches all lists to count keepers, so the toggle route
 * changes first and reads afterwards.
 */
import type { Hono } from 'hono';
import { type Fields, readBody, reply, requireText } from '../replies.ts';
import { part, type World } from '../world.ts';
import { type Account, requireUser, visitor } from './accounts.ts';

interface Favorite extends Fields {
  targetType: string;
  targetId: string;
}

/** What each user keeps, newest first, by account id. */
const favoritesOf = part(() => new Map<string, Favorite[]>());

/** `othersCount`: how many users outside this world keep the same. */
export function favoriteState(
  world: World,
  viewer: Account | undefined,
  targetType: string,
  targetId: string,
  othersCount = 0,
) {
  // An account appears here at most once, however long its list. With 12 outside keepers and 2
  // accounts here, collectionCount is 14.
  const keepers = [...favoritesOf(world)]
    .filter(([, kept]) => kept.some((favorite) => favorite.targetType === targetType && favorite.targetId === targetId))
    .map(([accountId]) => accountId);
  return {
    isCollected: viewer !== undefined && keepers.includes(viewer.id),
    collectionCount: othersCount + keepers.length,
  };
}

export function toggleFavorite(world: World, { id }: Account, favorite: Favorite): void {
  const kept = favoritesOf(world).get(id) ?? [];
  const others = kept.filter(
    ({ targetType, targetId }) => targetType !== favorite.targetType || targetId !== favorite.targetId,
  );
  // If filtering removed nothing, the favourite was not there and is put in front; otherwise the
  // shorter list is stored, which removes it. createdAt follows the spread, so a value sent by the
  // client is overwritten.
  const isNew = others.length === kept.length;
  favoritesOf(world).set(id, isNew ? [{ ...favorite, createdAt: new Date().toISOString() }, ...others] : others);
}

export function addFavoriteRoutes(api: Hono, world: World) {
  api.get('/social/favorites/state', (c) => {
    const { targetType = '', targetId = '' } = c.req.query();
    return reply(c, favoriteState(world, visitor(c, world), targetType, targetId));
  });

  api.post('/social/favorites/toggle', async (c) => {
    const account = requireUser(c, world);
    const body = await readBody(c);
    const targetType = requireText(body, 'targetType', '缺少收藏类型');
    const targetId = requireText(body, 'targetId', '缺少收藏对象');
    // The checked type and id come after the body, so they replace its raw values while other sent
    // fields are kept.
    toggleFavorite(world, account, { ...body, targetType, targetId });
    return reply(c, favoriteState(world, account, targetType, targetId));
  });
}

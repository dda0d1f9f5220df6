/*
 * Tells whether something is a favourite and switches that on or off. Reading works through
 * visitor and takes missing parameters as empty, while toggling requires a user and both texts;
 * both answer with the same state.
 */
import type { Hono } from 'hono';
import { requireUser, visitor } from '../../records/people/sessions.ts';
import { favoriteState, toggleFavorite } from '../../records/social/favorites.ts';
import { readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addFavoriteRoutes(api: Hono, world: World) {
  api.get('/social/favorites/state', (c) => {
    const { targetType = '', targetId = '' } = c.req.query();
    return reply(c, favoriteState(world, visitor(c, world), targetType, targetId));
  });

  api.post('/social/favorites/toggle', async (c) => {
    const person = requireUser(c, world);
    const body = await readBody(c);
    const targetType = requireText(body, 'targetType', '缺少收藏类型');
    const targetId = requireText(body, 'targetId', '缺少收藏对象');
    // The checked texts come after the body, so they replace whatever it held under those names.
    toggleFavorite(world, person, { ...body, targetType, targetId });
    return reply(c, favoriteState(world, person, targetType, targetId));
  });
}

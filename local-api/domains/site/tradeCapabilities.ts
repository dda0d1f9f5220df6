import type { Hono } from 'hono';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

/** Headquarters has published no wording or switch of its own, so every screen keeps its built-in ones. */
export function addTradeCapabilityRoutes(api: Hono, _world: World) {
  api.get('/commerce/capabilities', (c) => reply(c, { supplierOnboarding: {}, naturalPersonPayout: {} }));
}

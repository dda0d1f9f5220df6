/*
 * Shows a signed-in person their payment merchant entities and brings the underlying profiles up
 * to date on request.
 */
import type { Hono } from 'hono';
import {
  merchantEntitiesView,
  merchantProfilesFor,
  syncMerchantProfile,
} from '../../records/merchants/merchantProfiles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addMerchantProfileRoutes(api: Hono, world: World) {
  api.get('/me/payment-merchant-profiles', (c) => reply(c, merchantEntitiesView(world, requireUser(c, world))));

  api.post('/me/payment-merchant-profiles/sync', (c) => {
    const person = requireUser(c, world);
    // Every profile is synced before the view is built, so the reply already shows the outcome and
    // needs no second request.
    for (const profile of merchantProfilesFor(world, person)) syncMerchantProfile(world, profile);
    return reply(c, merchantEntitiesView(world, person));
  });
}

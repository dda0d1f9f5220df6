import type { Hono } from 'hono';
import { findPayoutProfile, payoutProfileView } from '../../records/payouts/payoutProfiles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addPayoutProfileRoutes(api: Hono, world: World) {
  api.get('/identity/natural-payout-profile', (c) => {
    const profile = findPayoutProfile(world, requireUser(c, world).id);
    return reply(c, { required: Boolean(profile), profile: profile ? payoutProfileView(profile) : null });
  });
}

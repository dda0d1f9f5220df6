import type { Hono } from 'hono';
import { capabilitiesOf } from '../../records/trade/configuration.ts';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addTradeCapabilityRoutes(api: Hono, world: World) {
  // Anybody may ask, so the whitelist and the provider's terms stay at headquarters.
  api.get('/commerce/capabilities', (c) => {
    const { whitelist, limits, supplierOnboarding, ...open } = capabilitiesOf(world);
    const wording = Object.entries(supplierOnboarding).filter(([name]) => !name.endsWith('Json'));
    return reply(c, { ...open, supplierOnboarding: Object.fromEntries(wording) });
  });
}

/*
 * Registers the routes where signed-in people read their standing with headquarters and ask for
 * more of it. Each handler identifies the person from the request, passes the world and that
 * person to the records functions, and wraps the result in a reply. The reading routes accept any
 * signed-in user. The two supplier applications go through a stricter check first, and both answer
 * with null, so a client has to read the governance view again to see what changed.
 */
import type { Context, Hono } from 'hono';
import {
  confirmRoleTerritory,
  roleTerritoriesHeldBy,
  roleTerritoryView,
} from '../../records/governance/roleTerritories.ts';
import {
  capabilitiesView,
  proposeSupplierTerritory,
  requestCapability,
  requireSupplier,
  territoriesView,
} from '../../records/governance/suppliers.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { operatingSystemView } from '../../records/people/views.ts';
import { operatorsOf } from '../../records/published/operators.ts';
import { Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/** What role holders ask of headquarters: where they work, and what a supplier may sell. */
export function addGovernanceRoutes(api: Hono, world: World) {
  // Being a supplier is not enough to apply: an entry under the supplier's id must also stand
  // among the operators. Without one the answer is 409, not a refusal of the role.
  function establishedSupplier(c: Context) {
    const supplier = requireSupplier(c, world);
    if (!operatorsOf(world).has(supplier.id)) throw new Refusal(409, 'NO_SUPPLIER_PROFILE', '总部尚未建立供应商主体');
    return supplier;
  }

  api.get('/me/operating-system-v2', (c) => reply(c, operatingSystemView(world, requireUser(c, world))));

  api.get('/me/operating-governance', (c) => {
    const person = requireUser(c, world);
    return reply(c, {
      roleTerritories: roleTerritoriesHeldBy(world, person.id).map(roleTerritoryView),
      supplierProfileId: operatorsOf(world).get(person.id)?.id ?? null,
      supplierCapabilities: capabilitiesView(world, person),
      supplierTerritories: territoriesView(world, person),
    });
  });

  api.post('/me/role-territories/:id/confirm', (c) =>
    reply(c, roleTerritoryView(confirmRoleTerritory(world, requireUser(c, world), c.req.param('id')))),
  );

  api.post('/me/supplier-capabilities/:code/request', async (c) => {
    // The supplier is settled before the body is read, so a missing profile is reported ahead of a
    // missing reason.
    const supplier = establishedSupplier(c);
    const reason = requireText(await readBody(c), 'reason', '请填写能力申请说明');
    requestCapability(world, supplier, c.req.param('code'), reason);
    return reply(c, null);
  });

  api.post('/me/supplier-territories/propose', async (c) => {
    const supplier = establishedSupplier(c);
    const body = await readBody(c);
    // An empty capabilityCode is passed on as undefined, so no capability is named at all.
    proposeSupplierTerritory(world, supplier, {
      territoryCode: textOf(body, 'territoryCode'),
      capabilityCode: textOf(body, 'capabilityCode') || undefined,
      reason: requireText(body, 'reason', '请填写经营地域申请说明'),
    });
    return reply(c, null);
  });
}

import type { Context, Hono } from 'hono';
import {
  governanceQueue,
  hostMatchPool,
  principalRecruitingPool,
  territoryLibrary,
} from '../../records/governance/cluster.ts';
import { decideRoleTerritory } from '../../records/governance/roleTerritories.ts';
import {
  activateSupplier,
  decideSupplierTerritory,
  grantCapability,
  rejectCapability,
} from '../../records/governance/suppliers.ts';
import { type Fields, invalid, readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

const VERDICTS = [
  ['approve', 'ACTIVE', '已认定'],
  ['reject', 'REVOKED', '已驳回'],
] as const;

/** Territories, the pools of hosts and principals, and what role holders have asked headquarters to confirm. */
export function addClusterRoutes(api: Hono, world: World) {
  api.get('/admin/territories', (c) => reply(c, territoryLibrary(world)));
  api.get('/admin/host-match-pool', (c) => reply(c, hostMatchPool(world)));
  api.get('/admin/principal-recruiting-pool', (c) => reply(c, principalRecruitingPool(world)));
  api.get('/admin/operating-governance/review-queue', (c) => reply(c, governanceQueue(world)));

  /** None is taken without a reason. */
  function decision(path: string, message: string, decide: (param: (name: string) => string, body: Fields) => void) {
    api.post(path, async (c: Context) => {
      const body = await readBody(c);
      requireText(body, 'reason', '请填写处理原因');
      decide((name) => c.req.param(name) ?? '', body);
      audit(c, { summary: message });
      return reply(c, null, message);
    });
  }

  for (const [step, verdict, outcome] of VERDICTS) {
    decision(`/admin/role-territories/:id/${step}`, `主运营地域${outcome}`, (param) =>
      decideRoleTerritory(world, param('id'), verdict),
    );
    decision(`/admin/suppliers/:supplierId/territories/:id/${step}`, `经营地域${outcome}`, (param) =>
      decideSupplierTerritory(world, param('supplierId'), param('id'), verdict),
    );
  }
  decision('/admin/suppliers/:supplierId/capabilities/:code/grant', '经营能力已授权', (param) =>
    grantCapability(world, param('supplierId'), param('code')),
  );
  decision('/admin/suppliers/:supplierId/capabilities/:code/reject', '经营能力申请已驳回', (param) =>
    rejectCapability(world, param('supplierId'), param('code')),
  );
  decision('/admin/suppliers/:supplierId/operating-status', '正式供应商权限已启用', (param, body) => {
    if (body.operatingStatus !== 'ACTIVE') throw invalid('operatingStatus', '只能切换为正式经营状态');
    activateSupplier(world, param('supplierId'));
  });
}

/*
 * Gives headquarters the reading views on territories, pools and pending confirmations, and the
 * routes that decide on them. The decision routes are built by one helper, `decision`, which
 * demands a reason, runs the decision, notifies the person and reports to the audit, in that
 * order. What differs between them is a callback that makes the change and says whom it concerns.
 */
import type { Context, Hono } from 'hono';
import { supplierCapabilityLabel } from '#core/session/operatingSystem.ts';
import { joinTexts } from '#core/texts.ts';
import {
  governanceQueue,
  hostMatchPool,
  principalRecruitingPool,
  territoryLibrary,
} from '../../records/governance/cluster.ts';
import { decideRoleTerritory, territoryNameOf } from '../../records/governance/roleTerritories.ts';
import {
  activateSupplier,
  decideSupplierTerritory,
  grantCapability,
  rejectCapability,
} from '../../records/governance/suppliers.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { type Fields, invalid, readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

/**
 * Each row holds the last path segment, the status to store and the words for the message. `as
 * const` keeps the literal types, so the status can be passed on as one of the permitted values.
 */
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

  /** None is taken without a reason, which is told to whom it concerns. */
  function decision(
    path: string,
    message: string,
    decide: (param: (name: string) => string, body: Fields) => { personId: string; subject?: string },
  ) {
    api.post(path, async (c: Context) => {
      const body = await readBody(c);
      const reason = requireText(body, 'reason', '请填写处理原因');
      // Runs before the notice and the audit, so a decision that throws tells nobody and is not
      // recorded. The callback gets `param` and the body instead of the whole request.
      const { personId, subject } = decide((name) => c.req.param(name) ?? '', body);
      // For an approved main territory the person reads `主运营地域已认定：`, then the territory's name,
      // `。` and the reason. The bare message goes back to the operator.
      postNotice(world, personId, `${joinTexts([message, subject], '：')}。${reason}`);
      audit(c, { summary: message });
      return reply(c, null, message);
    });
  }

  // Two verdicts for two kinds of territory make four routes. The role territory is found by its
  // own id, the supplier's by supplier and id together.
  for (const [step, verdict, outcome] of VERDICTS) {
    decision(`/admin/role-territories/:id/${step}`, `主运营地域${outcome}`, (param) => {
      const { personId, territoryCode } = decideRoleTerritory(world, param('id'), verdict);
      return { personId, subject: territoryNameOf(territoryCode) };
    });
    decision(`/admin/suppliers/:supplierId/territories/:id/${step}`, `经营地域${outcome}`, (param) => {
      const { supplierId, territoryCode } = decideSupplierTerritory(world, param('supplierId'), param('id'), verdict);
      return { personId: supplierId, subject: territoryNameOf(territoryCode) };
    });
  }
  // Here `decide` is the record function itself. It is not asked for a result, so the person and
  // the subject are taken from the path.
  for (const [step, decide, message] of [
    ['grant', grantCapability, '经营能力已授权'],
    ['reject', rejectCapability, '经营能力申请已驳回'],
  ] as const) {
    decision(`/admin/suppliers/:supplierId/capabilities/:code/${step}`, message, (param) => {
      decide(world, param('supplierId'), param('code'));
      return { personId: param('supplierId'), subject: supplierCapabilityLabel(param('code')) };
    });
  }
  decision('/admin/suppliers/:supplierId/operating-status', '正式供应商权限已启用', (param, body) => {
    // The one route here whose callback needs the body. It works in one direction: a value other
    // than `ACTIVE` is refused before anything changes.
    if (body.operatingStatus !== 'ACTIVE') throw invalid('operatingStatus', '只能切换为正式经营状态');
    activateSupplier(world, param('supplierId'));
    return { personId: param('supplierId') };
  });
}

/*
 * Gives headquarters its endpoints for the trade configuration: reading it, taking a draft through
 * approval to publication, rolling back, and opening or closing trade with one switch. A
 * configuration moves from DRAFT to APPROVED to PUBLISHED, and each step accepts only the status
 * before it. Every POST ends in `replyWith`, which writes the audit entry and then answers with
 * the configuration. The configurations themselves live in the `World` behind the record
 * functions.
 */
import type { Context, Hono } from 'hono';
import {
  activeConfiguration,
  amendConfiguration,
  type Configuration,
  capabilitiesOf,
  configurationsOf,
  draftConfiguration,
  publishConfiguration,
  requireCapabilities,
  requireConfiguration,
} from '../../records/trade/configuration.ts';
import { launchReadinessView } from '../../records/trade/readiness.ts';
import { conflict, invalid, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

const CONFIGS = '/admin/commerce/capability-configs';
const SHORTEST_REASON = 8;

function replyWith(c: Context, done: string, configuration: Configuration) {
  const { id, version, changeReason } = configuration;
  audit(c, {
    summary: `${done}（配置 v${version}）`,
    domainType: 'TRADE_CONFIG',
    domainRefId: id,
    detail: changeReason,
  });
  return reply(c, configuration);
}

export function addTradeConfigurationRoutes(api: Hono, world: World) {
  api.get(CONFIGS, (c) =>
    reply(c, {
      active: activeConfiguration(world),
      effectiveCapabilities: capabilitiesOf(world),
      configs: configurationsOf(world),
    }),
  );

  api.post(CONFIGS, async (c) => {
    const body = await readBody(c);
    const changeReason = textOf(body, 'changeReason');
    if (changeReason.length < SHORTEST_REASON) throw invalid('changeReason', '变更原因至少需要 8 个字');
    // The payload is checked before anything is stored, so a refused one leaves neither a draft
    // nor an audit entry.
    return replyWith(c, '创建交易配置草稿', draftConfiguration(world, requireCapabilities(body.payload), changeReason));
  });

  api.post(`${CONFIGS}/:id/approve`, (c) => {
    const configuration = requireConfiguration(world, c.req.param('id'), 'DRAFT');
    // Changes the stored configuration in place; a second approval then finds no DRAFT and is
    // refused.
    configuration.status = 'APPROVED';
    return replyWith(c, '批准交易配置', configuration);
  });

  api.post(`${CONFIGS}/:id/publish`, (c) =>
    replyWith(
      c,
      '发布交易配置',
      publishConfiguration(world, requireConfiguration(world, c.req.param('id'), 'APPROVED')),
    ),
  );

  api.post(`${CONFIGS}/:id/rollback`, async (c) => {
    const changeReason = requireText(await readBody(c), 'changeReason', '请填写回滚原因');
    const { version, payload } = requireConfiguration(world, c.req.param('id'), 'PUBLISHED', 'SUPERSEDED');
    // The old payload goes into a new draft that is published at once, without a separate
    // approval.
    const restored = publishConfiguration(world, draftConfiguration(world, payload, changeReason));
    return replyWith(c, `回滚交易配置到 v${version} 的内容`, restored);
  });

  api.post('/admin/commerce/transaction-switch', async (c) => {
    const { enabled } = await readBody(c);
    if (typeof enabled !== 'boolean') throw invalid('enabled', '请说明开放还是关闭交易');
    // Only LIVE counts as open, so `enabled: true` is accepted under PAUSED and under WHITELIST,
    // and sets LIVE.
    if (enabled === (capabilitiesOf(world).runtimeMode === 'LIVE')) {
      throw conflict('SWITCH_UNCHANGED', enabled ? '交易已经开放，请刷新' : '交易已经关闭，请刷新');
    }
    const done = enabled ? '向所有用户开放交易' : '关闭新交易';
    const runtimeMode = enabled ? 'LIVE' : 'PAUSED';
    // Only `runtimeMode` is passed on as a change, and it takes effect without a draft.
    return replyWith(c, done, amendConfiguration(world, { runtimeMode }, `交易总开关：${done}`));
  });

  api.get('/admin/commerce/launch-readiness', (c) => reply(c, launchReadinessView(world)));
}

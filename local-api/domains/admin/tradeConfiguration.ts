import type { Hono } from 'hono';
import {
  activeConfiguration,
  amendConfiguration,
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

const CONFIGS = '/admin/commerce/capability-configs';
const SHORTEST_REASON = 8;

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
    return reply(c, draftConfiguration(world, requireCapabilities(body.payload), changeReason));
  });

  api.post(`${CONFIGS}/:id/approve`, (c) => {
    const configuration = requireConfiguration(world, c.req.param('id'), 'DRAFT');
    configuration.status = 'APPROVED';
    return reply(c, configuration);
  });

  api.post(`${CONFIGS}/:id/publish`, (c) =>
    reply(c, publishConfiguration(world, requireConfiguration(world, c.req.param('id'), 'APPROVED'))),
  );

  api.post(`${CONFIGS}/:id/rollback`, async (c) => {
    const changeReason = requireText(await readBody(c), 'changeReason', '请填写回滚原因');
    const { payload } = requireConfiguration(world, c.req.param('id'), 'PUBLISHED', 'SUPERSEDED');
    return reply(c, publishConfiguration(world, draftConfiguration(world, payload, changeReason)));
  });

  api.post('/admin/commerce/transaction-switch', async (c) => {
    const { enabled } = await readBody(c);
    if (typeof enabled !== 'boolean') throw invalid('enabled', '请说明开放还是关闭交易');
    if (enabled === (capabilitiesOf(world).runtimeMode === 'LIVE')) {
      throw conflict('SWITCH_UNCHANGED', enabled ? '交易已经开放，请刷新' : '交易已经关闭，请刷新');
    }
    const changeReason = enabled ? '交易总开关：向所有用户开放交易' : '交易总开关：关闭新交易';
    return reply(c, amendConfiguration(world, { runtimeMode: enabled ? 'LIVE' : 'PAUSED' }, changeReason));
  });

  api.get('/admin/commerce/launch-readiness', (c) => reply(c, launchReadinessView(world)));
}

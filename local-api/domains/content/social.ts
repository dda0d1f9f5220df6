/*
 * Takes in reports and blocks from a user, who must pass requireUser before the body is read.
 * Reports collect in a list that belongs to the world, while blocks are handed to the records.
 */
import type { Hono } from 'hono';
import { requireUser } from '../../records/people/sessions.ts';
import { block } from '../../records/social/blocks.ts';
import { type Fields, invalid, readBody, reply, requireText, textOf } from '../../replies.ts';
import { part, type World } from '../../world.ts';

const reportsOf = part(() => [] as Fields[]);

export function addSocialRoutes(api: Hono, world: World) {
  api.post('/social/reports', async (c) => {
    const person = requireUser(c, world);
    const body = await readBody(c);
    // The arguments are evaluated before push runs, so a missing reason or target throws and
    // leaves no partial report. The reporter comes from the session, not from the body.
    reportsOf(world).push({
      by: person.id,
      reason: requireText(body, 'reason', '请填写投诉原因'),
      targetType: requireText(body, 'targetType', '缺少投诉类型'),
      targetId: requireText(body, 'targetId', '缺少投诉对象'),
      targetUserId: textOf(body, 'targetUserId'),
    });
    return reply(c, null, '投诉已收到，平台会尽快核实处理。');
  });

  api.post('/social/blocks', async (c) => {
    const person = requireUser(c, world);
    const targetUserId = requireText(await readBody(c), 'targetUserId', '缺少屏蔽对象');
    if (targetUserId === person.id) throw invalid('targetUserId', '不能屏蔽自己');
    block(world, person, targetUserId);
    return reply(c, null, '已屏蔽');
  });
}

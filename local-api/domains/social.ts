/*
 * Lets signed-in users report content and block authors. Both routes identify the account first
 * and then write to collections held per world, and hasBlocked reads the blocks back for other
 * code.
 */
import type { Hono } from 'hono';
import { type Fields, invalid, readBody, reply, requireText, textOf } from '../replies.ts';
import { part, type World } from '../world.ts';
import { type Account, requireUser } from './accounts.ts';

/** The authors that a user no longer wants to see, by account id. */
const blocksOf = part(() => new Map<string, Set<string>>());
const reportsOf = part(() => [] as Fields[]);

/**
 * A visitor without an account has blocked nobody, and the comparison with true turns a missing
 * set into false.
 */
export const hasBlocked = (world: World, viewer: Account | undefined, authorId: string) =>
  viewer !== undefined && blocksOf(world).get(viewer.id)?.has(authorId) === true;

export function addSocialRoutes(api: Hono, world: World) {
  api.post('/social/reports', async (c) => {
    const account = requireUser(c, world);
    const body = await readBody(c);
    reportsOf(world).push({
      by: account.id,
      reason: requireText(body, 'reason', '请填写投诉原因'),
      targetType: requireText(body, 'targetType', '缺少投诉类型'),
      targetId: requireText(body, 'targetId', '缺少投诉对象'),
      targetUserId: textOf(body, 'targetUserId'),
    });
    return reply(c, null, '投诉已收到，平台会尽快核实处理。');
  });

  api.post('/social/blocks', async (c) => {
    const account = requireUser(c, world);
    const targetUserId = requireText(await readBody(c), 'targetUserId', '缺少屏蔽对象');
    if (targetUserId === account.id) throw invalid('targetUserId', '不能屏蔽自己');
    // Blocking the same author twice changes nothing, as a Set keeps one entry. The set is stored
    // again because a first block has just created it.
    const blocked = blocksOf(world).get(account.id) ?? new Set();
    blocksOf(world).set(account.id, blocked.add(targetUserId));
    return reply(c, null, '已屏蔽');
  });
}

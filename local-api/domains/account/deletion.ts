/*
 * Closes a signed-in person's account in two requests. The precheck stores a random id for the
 * person and returns it with the agreement, the obligations and the active roles. The deletion
 * then demands that id, a second confirmation and the accepted agreement, in this order, before it
 * changes anything.
 */
import { randomUUID } from 'node:crypto';
import type { Hono } from 'hono';
import { isAccepted, previewOf } from '../../records/agreements/templates.ts';
import { closeAccount, obligationsOf } from '../../records/people/deletion.ts';
import { activeRolesOf } from '../../records/people/roles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { invalid, Refusal, readBody, reply, requireText } from '../../replies.ts';
import { part, type World } from '../../world.ts';

const AGREEMENT = 'A14_ACCOUNT_DELETION';

/** The last precheck of each person. */
const requestIdsOf = part(() => new Map<string, string>());

export function addDeletionRoutes(api: Hono, world: World) {
  api.get('/auth/delete-account/precheck', (c) => {
    const person = requireUser(c, world);
    const requestId = `deletion-${randomUUID()}`;
    // A repeated precheck replaces the id, so one from an earlier precheck is answered with 409.
    requestIdsOf(world).set(person.id, requestId);
    return reply(c, {
      requestId,
      agreement: previewOf(AGREEMENT),
      obligations: obligationsOf(world, person),
      professionalRoles: activeRolesOf(person),
    });
  });

  api.post('/auth/delete-account', async (c) => {
    const person = requireUser(c, world);
    const body = await readBody(c);
    if (requireText(body, 'requestId', '缺少注销申请编号') !== requestIdsOf(world).get(person.id)) {
      throw new Refusal(409, 'DELETION_REQUEST_EXPIRED', '注销申请已失效，请重新发起');
    }
    if (body.secondConfirmation !== true) throw invalid('secondConfirmation', '请再次确认注销');
    if (!isAccepted(body.agreementAcceptances, AGREEMENT)) {
      throw new Refusal(400, 'AGREEMENT_REQUIRED', '请先阅读最新的账号注销须知');
    }
    closeAccount(world, person);
    // Read only after `closeAccount`, since the message depends on the outcome: any status but
    // `DELETED` tells the person that the closing is still under way.
    const status = person.accountStatus;
    return reply(
      c,
      { status },
      status === 'DELETED' ? '' : '注销申请已提交，账号已停止登录；相关事项处理完成后即完成注销。',
    );
  });
}

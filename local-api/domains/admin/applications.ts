/*
 * Answers the two routes by which headquarters approve or reject a role application. Both begin
 * with `decisionOn`, which finds the waiting application, reports the decision to the audit and
 * returns helpers bound to the applicant. The record functions then carry out the change, and the
 * governance log is written after they return, so a decision that throws leaves no entry there.
 */
import type { Context, Hono } from 'hono';
import { isRetirement, requireWaitingApplication } from '../../records/applications/applications.ts';
import { advanceApplication, turnDownApplication } from '../../records/applications/decisions.ts';
import { type GovernanceEntry, logGovernance } from '../../records/people/governanceLog.ts';
import { personOf } from '../../records/people/people.ts';
import { hasRole } from '../../records/people/roles.ts';
import { type Fields, readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit, operatorOf } from './guard.ts';

export function addApplicationDecisionRoutes(api: Hono, world: World) {
  function decisionOn(c: Context, verb: string) {
    const application = requireWaitingApplication(world, c.req.param('id') ?? '');
    const { id, applicantId: personId, targetRole } = application;
    const person = personOf(world, personId);
    audit(c, {
      summary: `${verb}身份申请：${person.profile.nickname}`,
      domainType: 'ROLE_APPLICATION',
      domainRefId: id,
    });
    const log = (actionType: GovernanceEntry['actionType'], reason: string, metadata?: Fields) =>
      logGovernance(world, { personId, targetRole, actionType, reason, metadata, operatorId: operatorOf(c, world).id });
    // `holdsRole` is a function and not a value, because approval has to ask twice, before and
    // after the change.
    return { application, log, holdsRole: () => hasRole(person, targetRole) };
  }

  api.post('/admin/role-applications/:id/approve', (c) => {
    const { application, log, holdsRole } = decisionOn(c, '批准');
    // Must be read before `advanceApplication`, which may grant the role. A grant is logged only
    // when the answer goes from false to true: an approval that merely moves a batch to signing
    // logs none, nor does a payee application of someone who already holds the role.
    const heldRole = holdsRole();
    const { message, ...advance } = advanceApplication(world, application);
    if (isRetirement(application)) log('TERMINATE_ROLE', '本人申请停用身份', { applicationId: application.id });
    else if (!heldRole && holdsRole()) log('GRANT_ROLE', '本人申请通过审核');
    return reply(c, advance, message);
  });

  api.post('/admin/role-applications/:id/reject', async (c) => {
    // The reason is required first, so a request without one is refused before the application is
    // looked up or the audit is told.
    const adminNotes = requireText(await readBody(c), 'adminNotes', '请填写驳回原因');
    const { application, log } = decisionOn(c, '驳回');
    turnDownApplication(world, application, adminNotes);
    log('REJECT_ROLE_APPLICATION', adminNotes);
    return reply(c, { id: application.id }, '申请已驳回，申请人将看到原因');
  });
}

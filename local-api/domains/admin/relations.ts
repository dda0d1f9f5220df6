/*
 * Lets headquarters list agreement requirements and decide on those that set up or end a
 * collaboration between two people. Executing and rejecting are left to the collaboration records,
 * which give back the requirement. Both then end in one shared step that notifies the people
 * concerned, audits the decision and replies.
 */
import type { Context, Hono } from 'hono';
import { type Requirement, requirementsOf, requirementView } from '../../records/agreements/requirements.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { executeRelationRequirement, rejectRelationRequirement } from '../../records/people/collaborations.ts';
import { readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

/**
 * Unsigned sides are dropped, then the later of the two is taken. The sort compares text, so it
 * relies on timestamps whose text order is their order in time. With no signature the result is
 * undefined.
 */
const lastSignedAt = ({ subjectSignedAt, secondarySignedAt }: Requirement) =>
  [subjectSignedAt, secondarySignedAt].filter(Boolean).sort().at(-1);

export function addRelationAdminRoutes(api: Hono, world: World) {
  api.get('/admin/agreement-requirements', (c) => {
    const { status, scope } = c.req.query();
    // A missing status filters nothing, and RELATION is the only scope that narrows the list, to
    // requirements with a second subject.
    const items = requirementsOf(world)
      .filter((requirement) => !status || requirement.status === status)
      .filter(({ secondarySubjectId }) => scope !== 'RELATION' || secondarySubjectId)
      .map((requirement) => ({ ...requirementView(world, requirement), updatedAt: lastSignedAt(requirement) }));
    return reply(c, { items });
  });

  function announce(c: Context, requirement: Requirement, summary: string) {
    const { subjectId, secondarySubjectId = subjectId, rejectionReason = '' } = requirement;
    // Without a second subject the default repeats the first, and the Set merges the two, so one
    // person gets one notice and not two. The rejection reason is empty text unless there is one.
    for (const id of new Set([subjectId, secondarySubjectId])) postNotice(world, id, `${summary}。${rejectionReason}`);
    audit(c, { summary, domainType: 'AGREEMENT_REQUIREMENT' });
    return reply(c, { requirement: requirementView(world, requirement) }, summary);
  }

  api.post('/admin/agreement-requirements/:id/execute', (c) => {
    const requirement = executeRelationRequirement(world, c.req.param('id'));
    // A requirement that carries a relationId is about ending that relation; without one it is
    // about setting up a new relation.
    return announce(c, requirement, requirement.relationId ? '协作关系已正式解除' : '协作关系已正式建立');
  });

  api.post('/admin/agreement-requirements/:id/reject', async (c) => {
    const reason = requireText(await readBody(c), 'reason', '请填写驳回原因');
    const requirement = rejectRelationRequirement(world, c.req.param('id'), reason);
    return announce(c, requirement, requirement.relationId ? '解除协作关系的申请已驳回' : '建立协作关系的申请已驳回');
  });
}

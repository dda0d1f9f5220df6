/*
 * Shows which of a person's roles still lack a payee and files the answer for them: a role is
 * either bound to an operating entity or retired. Both routes start from outstandingPayeeRoles, so
 * a role that is no longer outstanding cannot be filed again. All the role checks run before the
 * first application is filed.
 */
import type { Hono } from 'hono';
import { codeOf, listOf } from '#core/serverValues.ts';
import { fileApplication, requireApplicant } from '../../records/applications/applications.ts';
import { entitiesFor, entityView, settleEntity } from '../../records/applications/entities.ts';
import { withRecipient } from '../../records/merchants/merchantProfiles.ts';
import { outstandingPayeeRoles, pendingPayeeActions } from '../../records/payouts/payeeRoles.ts';
import { activeRolesOf } from '../../records/people/roles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { invalid, Refusal, readBody, reply } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addPayeeRoleRoutes(api: Hono, world: World) {
  api.get('/identity/yeepay-recipient/requirement', (c) => {
    const person = requireUser(c, world);
    const outstandingRoles = outstandingPayeeRoles(world, person);
    return reply(c, {
      required: outstandingRoles.length > 0,
      operatingEntities: entitiesFor(world, person).map((entity) =>
        entityView(world, person, withRecipient(world, entity)),
      ),
      outstandingRoles,
      actionableOutstandingRoles: outstandingRoles,
      pendingActions: pendingPayeeActions(world, person),
      activeRoles: activeRolesOf(person),
      verifiedRealName: person.isRealNameVerified ? person.identity?.realName : null,
    });
  });

  api.post('/identity/yeepay-recipient', async (c) => {
    const person = requireUser(c, world);
    const body = await readBody(c);
    const outstanding = outstandingPayeeRoles(world, person);
    // Filters the outstanding roles by the sent list, not the other way round, so unknown and
    // repeated names vanish here and show up only in the count below.
    const named = (list: unknown) => outstanding.filter((role) => listOf(list).map(codeOf).includes(role));
    const [bound, retired] = [named(body.roles), named(body.retireRoles)];
    const askedCount = listOf(body.roles).length + listOf(body.retireRoles).length;
    if (askedCount === 0) throw invalid('roles', '请至少处理一个身份');
    // Fewer distinct roles than asked means that one was not outstanding, was repeated or stood in
    // both lists. Binding A and B while retiring B asks for 3 but leaves 2, and is refused.
    if (new Set([...bound, ...retired]).size < askedCount) {
      throw new Refusal(409, 'ROLE_ALREADY_SUBMITTED', '所选身份已经提交，请刷新后查看');
    }
    if (retired.length > 0 && body.retirementConfirmed !== true) throw invalid('retirementConfirmed', '请确认停用身份');
    // A separate loop, so that one refused role stops the request before an entity is settled or
    // another role is filed.
    for (const role of [...bound, ...retired]) requireApplicant(world, person, role);

    // One entity serves all bound roles. A request that only retires roles needs none, and the
    // reply then carries null.
    const entity = bound.length > 0 ? settleEntity(world, person, body.operatingEntitySettlement) : undefined;
    for (const role of bound)
      fileApplication(world, person, role, { workflowType: 'OPERATING_ENTITY_BINDING' }, entity);
    for (const role of retired)
      fileApplication(world, person, role, {
        workflowType: 'IDENTITY_ROLE_RETIREMENT',
        preserveHistoricalRecords: true,
      });
    return reply(c, { account: { submittedOperatingEntityId: entity?.id ?? null } }, '已提交总部审核');
  });
}

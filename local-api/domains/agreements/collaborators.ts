/*
 * Lets a principal see their collaborators, invite performers, ask to end a relation and propose a
 * territory for a performer. A relation is a signed requirement with the performer as subject and
 * the principal as second party. Its view combines the requirement's status, the performer's
 * present role and account, and a termination under way. Handlers check the role and signature
 * first, then change the records, then send a notice where one is due, and the first three routes
 * answer with the state as rebuilt.
 */
import type { Context, Hono } from 'hono';
import type { Requirement } from '../../records/agreements/requirements.ts';
import { requireSignatureOf } from '../../records/agreements/templates.ts';
import { proposeRoleTerritory, territoryNameOf } from '../../records/governance/roleTerritories.ts';
import { postNotice } from '../../records/messages/threads.ts';
import {
  candidatesOf,
  invitePerformer,
  isInRole,
  mayEnd,
  RELATION_CODE,
  relationsOf,
  requestRelationEnd,
  TERMINATION_CODE,
  terminationOf,
  whatEndAwaits,
} from '../../records/people/collaborations.ts';
import { type Person, personOf } from '../../records/people/people.ts';
import { CREATOR_ROLES, creatorRolesOf } from '../../records/people/roles.ts';
import { requireRole } from '../../records/people/sessions.ts';
import { type Fields, invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/** A relation's status by that of its confirmation, and both in words. */
const RELATION_STATES: Record<string, [status: string, label: string, agreementLabel: string]> = {
  SECONDARY_SIGNED: ['PENDING_HOST_CONFIRMATION', '等待对方确认', '您已确认协作关系确认书，等待Quenlo本人确认'],
  BOTH_SIGNED: ['PENDING_PLATFORM_REVIEW', '等待平台审核', '双方已确认，等待平台核验并登记'],
  EFFECTIVE: ['ACTIVE', '协作中', '协作关系确认书已生效'],
  REJECTED: ['HOST_REJECTED', '未通过', '协作关系未建立'],
  TERMINATED: ['TERMINATED', '已解除', '协作关系已解除，历史作品与记录保留'],
};

/** They can neither work together nor sign any more. */
const CLOSED_ACCOUNTS: Partial<Record<Person['accountStatus'], string>> = {
  BANNED: '对方账号已封禁',
  DELETION_PENDING: '对方账号注销中',
  DELETED: '对方账号已注销',
};

/**
 * Builds what the principal sees of one relation. A performer who is no longer in role makes an
 * active relation read as TERMINATED, though the stored status stays EFFECTIVE.
 */
function relationView(world: World, relation: Requirement): Fields {
  const performer = personOf(world, relation.subjectId);
  // A status outside the table is passed on as it is, with no labels.
  const [state, stateLabel, agreementLabel] = RELATION_STATES[relation.status] ?? [relation.status];
  const isActive = state === 'ACTIVE';
  const isThere = isInRole(performer, 'ARTIST_BASIC');
  // An account's closure names the cause if there is one; otherwise the role itself has ended.
  // Relations that aren't active keep their own label.
  const gone = isActive && !isThere ? (CLOSED_ACCOUNTS[performer.accountStatus] ?? '对方身份已解除') : undefined;
  // Falsy for a relation that isn't active or has no termination, which leaves endingLabel falsy
  // too.
  const ending = isActive && terminationOf(world, relation);
  const endingLabel =
    ending && (ending.status === 'BOTH_SIGNED' ? '双方已确认解除，等待平台登记' : '解除申请已发出，等待双方确认');
  // A termination under way takes the place of the agreement label. Otherwise a rejection reason
  // is appended, as in "协作关系未建立：今年排满了".
  return {
    id: relation.id,
    relationType: 'QUENLO_PRINCIPAL_RELATION',
    status: gone ? 'TERMINATED' : state,
    statusLabel: gone ?? stateLabel,
    agreementStatusLabel: endingLabel || [agreementLabel, relation.rejectionReason].filter(Boolean).join('：'),
    requiresAgreementResign: false,
    canSubmitMaterials: isActive && isThere,
    canUnbind: mayEnd(world, relation),
    targetUser: {
      id: performer.id,
      nickname: performer.profile.nickname,
      roles: creatorRolesOf(performer),
      locationLabel: performer.profile.locationLabel,
    },
  };
}

function collaboratorState(world: World, principal: Person): Fields {
  const { territoryCode = null } = principal.profile;
  // Relations are sorted by the principal's signing time, newest first, with unsigned ones last.
  // toSorted works on a copy, so the order of the source list is left alone.
  return {
    territoryCode,
    canInvite: territoryCode !== null,
    blockedReason: territoryCode ? '' : '请先完成主理人的地域认定，再邀请当地的Quenlo人物。',
    candidates: candidatesOf(world, principal).map((candidate) => ({
      userId: candidate.id,
      displayName: candidate.profile.nickname,
      roleLabels: creatorRolesOf(candidate).map((role) => CREATOR_ROLES[role].label),
      serviceNotes: candidate.profile.signature,
    })),
    relations: relationsOf(world, principal)
      .toSorted((a, b) => (b.secondarySignedAt ?? '').localeCompare(a.secondarySignedAt ?? ''))
      .map((relation) => relationView(world, relation)),
  };
}

export function addCollaboratorRoutes(api: Hono, world: World) {
  const principalOf = (c: Context) => requireRole(c, world, 'PRINCIPAL');

  api.get('/me/principal-collaborators', (c) => reply(c, collaboratorState(world, principalOf(c))));

  api.post('/me/principal-collaborators/invitations', async (c) => {
    const principal = principalOf(c);
    const body = await readBody(c);
    // Checked before the invitation is made, because inviting already counts as the principal's
    // own signature.
    requireSignatureOf(RELATION_CODE, body);
    const { subjectId } = invitePerformer(world, principal, textOf(body, 'targetUserId'));
    postNotice(world, subjectId, `主理人“${principal.profile.nickname}”向你发出协作邀约，请到协议中心查看并确认。`);
    return reply(c, collaboratorState(world, principal));
  });

  api.post('/me/principal-collaborators/:id/unbind', async (c) => {
    const principal = principalOf(c);
    // Looks only among this principal's relations, so the id of someone else's is not found.
    const relation = relationsOf(world, principal).find(({ id }) => id === c.req.param('id'));
    if (!relation) throw notFound('协作关系不存在');
    const body = await readBody(c);
    requireSignatureOf(TERMINATION_CODE, body);
    const termination = requestRelationEnd(
      world,
      relation,
      principal.id,
      requireText(body, 'reason', '请填写解除原因'),
    );
    // The state is built after the request was recorded, so canUnbind and the labels already
    // reflect it. The message tells what the termination still waits for.
    return reply(c, collaboratorState(world, principal), whatEndAwaits(termination));
  });

  api.post('/me/principal-collaborators/:userId/role-territories/propose', async (c) => {
    const principal = principalOf(c);
    const personId = c.req.param('userId');
    // The performer must be in an EFFECTIVE relation with this principal; an invitation that is
    // merely confirmed by both doesn't count yet.
    if (
      !relationsOf(world, principal).some(({ subjectId, status }) => subjectId === personId && status === 'EFFECTIVE')
    ) {
      throw notFound('协作关系生效后，才能向对方提出地域建议');
    }
    const body = await readBody(c);
    const territoryCode = textOf(body, 'territoryCode');
    // The territory is sent by the client but must equal the principal's own, so a page showing an
    // outdated one is refused.
    if (territoryCode !== principal.profile.territoryCode) throw invalid('territoryCode', '只能建议主理人自己的地域');
    const evidence = requireText(body, 'reason', '请填写建议依据');
    const proposal = {
      personId,
      roleCode: 'ARTIST_BASIC',
      territoryCode,
      evidence,
      proposedById: principal.id,
    } as const;
    const { id } = proposeRoleTerritory(world, proposal);
    const place = territoryNameOf(territoryCode);
    // Sent only once the proposal is recorded. It asks the performer to confirm, as the proposal
    // alone doesn't settle the territory.
    postNotice(
      world,
      personId,
      `主理人“${principal.profile.nickname}”建议把${place}定为你的主运营地域：${evidence}。请到“身份与经营申请”确认。`,
    );
    return reply(c, { id });
  });
}

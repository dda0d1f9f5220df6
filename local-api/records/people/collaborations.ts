import { conflict, notFound, Refusal } from '../../replies.ts';
import type { World } from '../../world.ts';
import {
  addRequirement,
  isOver,
  type Requirement,
  requirementsFor,
  requirementsOf,
  signRequirement,
} from '../agreements/requirements.ts';
import { postNotice } from '../messages/threads.ts';
import { isPublicPerson, type Person, peopleOf, personOf } from './people.ts';
import { CREATOR_ROLES, hasRole, type Role } from './roles.ts';

/**
 * A performer lets a principal hand in works for them. The relation is its confirmation: both sign it and headquarters
 * executes it. It ends the same way, by a second document.
 */

export const RELATION_CODE = 'A06_QUENLO_PRINCIPAL_RELATION';
export const TERMINATION_CODE = 'A12_RELATION_TERMINATION';

/** Whose role has ended or whose account has closed neither works with anybody nor signs for it any more. */
export const isInRole = (person: Person, role: Role) => isPublicPerson(person) && hasRole(person, role);

const isPerformerThere = (world: World, { subjectId }: Requirement) =>
  isInRole(personOf(world, subjectId), 'ARTIST_BASIC');
const isPrincipalThere = (world: World, { secondarySubjectId = '' }: Requirement) =>
  isInRole(personOf(world, secondarySubjectId), 'PRINCIPAL');

const allRelations = (world: World) =>
  requirementsOf(world).filter(({ agreementCode }) => agreementCode === RELATION_CODE);

export const relationsOf = (world: World, principal: Person) =>
  allRelations(world).filter(({ secondarySubjectId }) => secondarySubjectId === principal.id);

export const collaboratorsOf = (world: World, principal: Person): Person[] =>
  relationsOf(world, principal)
    .filter(({ status }) => status === 'EFFECTIVE')
    .filter((relation) => isPerformerThere(world, relation))
    .map(({ subjectId }) => personOf(world, subjectId));

/** The certified performers of a principal's territory who are neither bound nor asked by anyone. */
export function candidatesOf(world: World, principal: Person): Person[] {
  const { territoryCode } = principal.profile;
  const taken = allRelations(world).flatMap((relation) => (isOver(relation) ? [] : relation.subjectId));
  return [...peopleOf(world).values()]
    .filter((person) => territoryCode && person.profile.territoryCode === territoryCode && person !== principal)
    .filter((person) => person.isRealNameVerified && isInRole(person, 'ARTIST_BASIC'))
    .filter(({ id }) => !taken.includes(id));
}

/** Not in force before both have signed, and headquarters agrees. */
export const addRelation = (world: World, principalId: string, performerId: string): Requirement =>
  addRequirement(world, {
    agreementCode: RELATION_CODE,
    contextType: 'QUENLO_PRINCIPAL_RELATION',
    subjectId: performerId,
    secondarySubjectId: principalId,
  });

export function invitePerformer(world: World, principal: Person, performerId: string): Requirement {
  if (!candidatesOf(world, principal).some(({ id }) => id === performerId)) {
    throw new Refusal(409, 'NOT_A_CANDIDATE', '该Quenlo不在当前地域，或已有协作关系');
  }
  const relation = addRelation(world, principal.id, performerId);
  signRequirement(relation, principal.id);
  return relation;
}

/** The termination that is under way or done. */
export const terminationOf = (world: World, relation: Requirement) =>
  requirementsOf(world).find((other) => other.relationId === relation.id && !isOver(other));

function waitsInVain(world: World, termination: Requirement): boolean {
  if (termination.status === 'SECONDARY_SIGNED') return !isPerformerThere(world, termination);
  return termination.status === 'SUBJECT_SIGNED' && !isPrincipalThere(world, termination);
}

/** In force, and no end of it is under way that could still be signed by all. */
export function mayEnd(world: World, relation: Requirement): boolean {
  const termination = terminationOf(world, relation);
  return relation.status === 'EFFECTIVE' && (!termination || waitsInVain(world, termination));
}

/** Either side may ask; who isn't there any more isn't waited for. */
export function requestRelationEnd(world: World, relation: Requirement, personId: string, reason: string): Requirement {
  if (relation.status !== 'EFFECTIVE') throw new Refusal(409, 'RELATION_NOT_EFFECTIVE', '协作关系尚未生效，无需解除');
  if (!mayEnd(world, relation)) throw new Refusal(409, 'TERMINATION_PENDING', '这项关系已有解除申请在处理中');
  const termination = terminationOf(world, relation) ?? signedTermination(world, relation, personId, reason);
  if (waitsInVain(world, termination)) Object.assign(termination, { status: 'BOTH_SIGNED', reason });
  return termination;
}

/** Nothing while the other side is asked: the client has words for that. */
export const whatEndAwaits = ({ status }: Requirement) =>
  status === 'BOTH_SIGNED' ? '解除申请已提交，等待平台审核' : undefined;

export const otherSideOf = ({ subjectId, secondarySubjectId = '' }: Requirement, personId: string) =>
  personId === subjectId ? secondarySubjectId : subjectId;

function signedTermination(world: World, relation: Requirement, personId: string, reason: string): Requirement {
  const termination = addRequirement(world, {
    agreementCode: TERMINATION_CODE,
    contextType: 'QUENLO_PRINCIPAL_RELATION_TERMINATION',
    subjectId: relation.subjectId,
    secondarySubjectId: relation.secondarySubjectId,
    relationId: relation.id,
    reason,
  });
  signRequirement(termination, personId);
  const { nickname } = personOf(world, personId).profile;
  if (!waitsInVain(world, termination)) {
    postNotice(
      world,
      otherSideOf(relation, personId),
      `“${nickname}”申请解除与你的协作关系：${reason}。请到协议中心查看并确认。`,
    );
  }
  return termination;
}

function requireBothSigned(world: World, id: string): Requirement {
  const requirement = requirementsOf(world).find((candidate) => candidate.id === id);
  if (!requirement) throw notFound('协作关系申请不存在');
  if (requirement.status === 'BOTH_SIGNED') return requirement;
  const isDecided = isOver(requirement) || requirement.status.startsWith('EFFECTIVE');
  throw new Refusal(409, 'NOT_BOTH_SIGNED', isDecided ? '这项申请已经处理，请刷新后查看' : '双方尚未全部确认');
}

/** A relation whose end is refused goes on. */
export const rejectRelationRequirement = (world: World, id: string, rejectionReason: string): Requirement =>
  Object.assign(requireBothSigned(world, id), { status: 'REJECTED', rejectionReason });

/** Either side's role may have ended since they signed. */
function requireRoleHolders(world: World, relation: Requirement): void {
  if (!isPerformerThere(world, relation) || !isPrincipalThere(world, relation)) {
    throw conflict('ROLE_NOT_ACTIVE', '其中一方的身份已解除或账号已关闭，不能建立协作关系');
  }
}

/** Headquarters registers a relation, or its end, that both sides have signed. */
export function executeRelationRequirement(world: World, id: string): Requirement {
  const requirement = requireBothSigned(world, id);
  const ended = allRelations(world).find((relation) => relation.id === requirement.relationId);
  if (!ended) requireRoleHolders(world, requirement);
  requirement.status = ended ? 'EFFECTIVE_AT_FIXED' : 'EFFECTIVE';
  if (ended) ended.status = 'TERMINATED';
  return requirement;
}

/** With a role go the invitations that wait for a signature; whoever works with that person may leave alone. */
export function leaveCollaborators(world: World, person: Person, role: Role): void {
  if (role !== 'PRINCIPAL' && role !== 'ARTIST_BASIC') return;
  const side = role === 'PRINCIPAL' ? 'secondarySubjectId' : 'subjectId';
  const ended = `“${person.profile.nickname}”的${CREATOR_ROLES[role].label}身份已解除`;
  for (const relation of requirementsFor(world, person)) {
    if (relation.agreementCode !== RELATION_CODE || relation[side] !== person.id) continue;
    const tell = (outcome: string) => postNotice(world, otherSideOf(relation, person.id), `${ended}，${outcome}。`);
    if (relation.status === 'EFFECTIVE') tell('你们不能再协作。你可以在协议中心申请解除关系，无需对方确认');
    if (relation.status !== 'SECONDARY_SIGNED') continue;
    Object.assign(relation, { status: 'REJECTED', rejectionReason: ended });
    tell('协作邀约已失效');
  }
}

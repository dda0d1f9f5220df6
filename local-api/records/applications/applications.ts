import { randomUUID } from 'node:crypto';
import { type Fields, notFound, Refusal, textOf } from '../../replies.ts';
import { ROLE_APPLICATIONS } from '../../seed/applications/applications.ts';
import { byId, part, type World } from '../../world.ts';
import { giveCardBack, releaseCard } from '../payouts/payoutProfiles.ts';
import { leaveCollaborators } from '../people/collaborations.ts';
import { wasEndedByHeadquarters } from '../people/governanceLog.ts';
import { type Person, personOf, settleIn } from '../people/people.ts';
import { endRole, grantRole, type Role } from '../people/roles.ts';
import { findRegion } from '../regions.ts';
import { entitiesFor, entitiesOf, type OperatingEntity } from './entities.ts';

/** What a person asks of headquarters about a role: to take it, to add to its file, or to give it up. */
export interface RoleApplication {
  id: string;
  applicantId: string;
  targetRole: Role;
  /** A principal's collaborators sign between headquarters' first approval and its last. */
  status: 'PENDING' | 'PENDING_FORMAL_SIGNATURES' | 'APPROVED' | 'REJECTED';
  adminNotes: string | null;
  operatingEntityId: string | null;
  createdAt: string;
  updatedAt: string;
  /** What was submitted, its files as addresses. `workflowType` marks all but a first application. */
  materials: Fields;
}

export const applicationsOf = part(() => byId(ROLE_APPLICATIONS));

/** The newest first. */
export const applicationsFor = (world: World, { id }: Person) =>
  [...applicationsOf(world).values()]
    .filter(({ applicantId }) => applicantId === id)
    .reverse()
    .sort((one, other) => other.createdAt.localeCompare(one.createdAt));

export const isRetirement = ({ materials }: RoleApplication) => materials.workflowType === 'IDENTITY_ROLE_RETIREMENT';

export const isCollaborationBatch = ({ materials }: RoleApplication) =>
  materials.workflowType === 'PRINCIPAL_COLLABORATION_BATCH';

/** For a role that is held already: it names who is paid for it. */
export const isEntityBinding = ({ materials }: RoleApplication) =>
  materials.workflowType === 'OPERATING_ENTITY_BINDING';

export const isWaiting = ({ status }: RoleApplication) => status.startsWith('PENDING');

/**
 * Verified, without another application for the role under review, and never shut out of it. Ask before anything is
 * changed.
 */
export function requireApplicant(world: World, person: Person, role: Role): void {
  if (!person.isRealNameVerified) throw new Refusal(403, 'REAL_NAME_REQUIRED', '请先完成实名认证');
  if (applicationsFor(world, person).some(({ targetRole, status }) => targetRole === role && status === 'PENDING')) {
    throw new Refusal(409, 'APPLICATION_PENDING', '已有申请正在审核，请勿重复提交');
  }
  if (wasEndedByHeadquarters(world, person, role)) {
    throw new Refusal(409, 'ROLE_TERMINATED', '平台已解除这项合作，不能重新申请。如需恢复，请联系平台客服');
  }
}

export function fileApplication(
  world: World,
  person: Person,
  targetRole: Role,
  materials: Fields,
  entity?: OperatingEntity,
): RoleApplication {
  const now = new Date().toISOString();
  const application: RoleApplication = {
    id: `application-${randomUUID()}`,
    applicantId: person.id,
    targetRole,
    status: 'PENDING',
    adminNotes: null,
    operatingEntityId: entity?.id ?? null,
    createdAt: now,
    updatedAt: now,
    materials: {
      ...materials,
      submissionSource: 'WEB_SELF_APPLICATION',
      ...(entity && { operatingEntitySettlementSnapshot: snapshotOf(entity) }),
    },
  };
  if (entity) entity.roles[targetRole] ??= 'PENDING';
  applicationsOf(world).set(application.id, application);
  return application;
}

const snapshotOf = ({ entityType, legalName, relationshipType }: OperatingEntity) => ({
  entityType,
  legalName,
  relationshipType,
});

export function requireWaitingApplication(world: World, id: string): RoleApplication {
  const application = applicationsOf(world).get(id);
  if (!application) throw notFound('申请不存在');
  if (!isWaiting(application)) throw new Refusal(409, 'APPLICATION_DECIDED', '这份申请已经审核过');
  return application;
}

function decide(world: World, id: string, status: 'APPROVED' | 'REJECTED', adminNotes: string | null) {
  const application = requireWaitingApplication(world, id);
  Object.assign(application, { status, adminNotes, updatedAt: new Date().toISOString() });
  return { application, entity: entitiesOf(world).get(application.operatingEntityId ?? '') };
}

/** The public finds a creator by the people and the city that the application names. */
function takeOverOrigin(person: Person, { targetRole, materials }: RoleApplication): void {
  if (textOf(materials, 'ethnicityLabel')) {
    person.ethnicityLabel = textOf(materials, 'ethnicityLabel');
    person.ethnicCommunityLabel = textOf(materials, 'ethnicCommunityLabel');
  }
  const territoryCode = textOf(materials, 'territoryCode');
  // A supplier's application names the seat of the business, not a home.
  if (targetRole !== 'SUPPLIER' && findRegion(territoryCode)) settleIn(person, territoryCode);
}

export function approveApplication(world: World, id: string, adminNotes: string | null = null): RoleApplication {
  const { application, entity } = decide(world, id, 'APPROVED', adminNotes);
  const { applicantId, targetRole } = application;
  const person = personOf(world, applicantId);
  // A role is paid to one entity at most.
  if (entity || isRetirement(application)) for (const { roles } of entitiesFor(world, person)) delete roles[targetRole];
  if (isRetirement(application)) {
    endRole(person, targetRole);
    leaveCollaborators(world, person, targetRole);
    return application;
  }
  // Neither further collaborators nor a payee give back a role that was ended meanwhile.
  if (!isCollaborationBatch(application) && !isEntityBinding(application)) grantRole(person, targetRole);
  takeOverOrigin(person, application);
  if (entity) {
    entity.verificationStatus = 'VERIFIED';
    entity.roles[targetRole] = 'ACTIVE';
    releaseCard(world, entity);
  }
  return application;
}

export function rejectApplication(world: World, id: string, adminNotes: string): RoleApplication {
  const { application, entity } = decide(world, id, 'REJECTED', adminNotes);
  if (entity?.roles[application.targetRole] === 'PENDING') delete entity.roles[application.targetRole];
  if (entity) releaseCard(world, entity);
  // Who was refused a role may apply again, with the card that waits.
  if (entity && isEntityBinding(application)) giveCardBack(world, entity, adminNotes);
  return application;
}

export function forgetApplications(world: World, person: Person): void {
  for (const { id } of applicationsFor(world, person)) applicationsOf(world).delete(id);
  for (const { id } of entitiesFor(world, person)) entitiesOf(world).delete(id);
}

/** As its applicant sees it. */
export const applicationView = ({ applicantId, ...application }: RoleApplication): Fields => application;

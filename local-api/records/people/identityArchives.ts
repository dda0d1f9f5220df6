/*
 * Opens identities to people at the initiative of headquarters and keeps the application that each
 * one rests on. fileInvitation stores a waiting application; approveInvitation later checks the
 * person again, has it approved and fills in what the role needs on the person or in the
 * operators' records. rewriteArchive changes the materials of an identity in force and carries
 * them over to home, labels or business. New applications go through fileFor into the world's map,
 * and the kind stamped on their materials is what archivesOf finds them by.
 */
import { randomUUID } from 'node:crypto';
import { isHqSeedChannel } from '#applications/record/applicationFlow.ts';
import { conflict, type Fields, invalid, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import {
  applicationsFor,
  applicationsOf,
  approveApplication,
  isRetirement,
  type RoleApplication,
} from '../applications/applications.ts';
import { operatorsOf } from '../published/operators.ts';
import { findRegion } from '../regions.ts';
import {
  announceRole,
  type Decision,
  governedRegionOf,
  isCompanion,
  logDecision,
  requireOpenAccount,
} from './governance.ts';
import { type Person, settleIn } from './people.ts';
import { hasRole, type Role } from './roles.ts';

/** Identities that headquarters opens by invitation, and their archives: the materials of an approved application. */

export const ROLE_OF_KIND = {
  ARTIST: 'ARTIST_BASIC',
  PRINCIPAL_CONTENT: 'PRINCIPAL',
  TAVRIN: 'SUPPLIER',
  SUPPLIER: 'SUPPLIER',
} satisfies Record<string, Role>;

export type IdentityKind = keyof typeof ROLE_OF_KIND;

/** A city under all the names that materials give it. */
export function requirePlace(territoryCode: string) {
  const region = findRegion(territoryCode);
  if (!region) throw invalid('territoryCode', '请从地区目录中选择城市');
  const { provinceCode, provinceName, cityName } = region;
  return { territoryCode, provinceCode, provinceName, cityName };
}

const isInvitation = ({ materials }: RoleApplication) => isHqSeedChannel(materials.submissionSource);

/**
 * The facts are spread over the defaults, so a caller can file something that is already approved
 * or dated back. The materials are written after that spread, so the kind given here replaces one
 * that they may bring along.
 */
function fileFor(world: World, person: Person, kind: IdentityKind, facts: Partial<RoleApplication>): RoleApplication {
  const now = new Date().toISOString();
  const application: RoleApplication = {
    id: `application-${randomUUID()}`,
    applicantId: person.id,
    targetRole: ROLE_OF_KIND[kind],
    status: 'PENDING',
    adminNotes: null,
    operatingEntityId: null,
    createdAt: now,
    updatedAt: now,
    ...facts,
    materials: { ...facts.materials, applicationKind: kind },
  };
  applicationsOf(world).set(application.id, application);
  return application;
}

/**
 * Runs when an invitation is filed and again when it is approved, since account, roles and
 * applications may change in between. A TERMINATED role counts as held too, because the test is
 * for an entry and not for ACTIVE. An application of the person's own blocks the invitation
 * whatever its status.
 */
function requireInvitable(world: World, person: Person, role: Role): void {
  requireOpenAccount(person);
  if (!person.isRealNameVerified) throw conflict('REAL_NAME_REQUIRED', '该用户尚未完成实名认证');
  if (person.roles[role]) throw conflict('ROLE_HELD', '该身份已经授予过；已解除的请使用恢复合作');
  if (applicationsFor(world, person).some((own) => own.targetRole === role && !isInvitation(own))) {
    throw conflict('OWN_APPLICATION', '该用户已有本人提交的申请，请在审核队列处理');
  }
}

/** It takes the place of an earlier one that still waits, under a new id: what was read before can't be approved. */
export function fileInvitation(world: World, person: Person, kind: IdentityKind, materials: Fields): RoleApplication {
  const role = ROLE_OF_KIND[kind];
  // Stands before the loop, so a refusal leaves a waiting invitation in place, and the loop can't
  // meet an application of the person's own. The loop matches by role, not by kind: a new SUPPLIER
  // invitation also replaces a waiting TAVRIN one.
  requireInvitable(world, person, role);
  for (const { id, targetRole, status } of applicationsFor(world, person)) {
    if (targetRole === role && status === 'PENDING') applicationsOf(world).delete(id);
  }
  return fileFor(world, person, kind, {
    materials: { ...materials, realName: person.identity?.realName, submissionSource: 'HQ_SEED_ONBOARDING' },
  });
}

function settlePerformer(person: Person, materials: Fields): void {
  settleIn(person, textOf(materials, 'territoryCode'));
  person.ethnicityLabel = textOf(materials, 'ethnicityLabel');
  person.ethnicCommunityLabel = textOf(materials, 'ethnicCommunityLabel') || undefined;
}

export function approveInvitation(decision: Decision, application: RoleApplication): void {
  const { world, person, reason } = decision;
  const { id, targetRole, materials } = application;
  if (!isInvitation(application)) throw conflict('OWN_APPLICATION', '本人提交的申请请在审核队列处理');
  requireInvitable(world, person, targetRole);
  approveApplication(world, id, reason);
  if (targetRole === 'ARTIST_BASIC') settlePerformer(person, materials);
  if (targetRole === 'SUPPLIER') {
    // An invited supplier asks for each capability afterwards.
    person.supplierCapabilities = [];
    const { nickname: companyName, territoryCode = '' } = person.profile;
    // An operator record that exists already is spread last and keeps its values; nickname and
    // home only fill in the keys that it lacks.
    operatorsOf(world).set(person.id, {
      id: person.id,
      companyName,
      territoryCode,
      ...operatorsOf(world).get(person.id),
    });
  }
  logDecision(decision, 'GRANT_ROLE', { targetRole });
  announceRole(world, person.id, targetRole);
}

/**
 * Two kinds share the SUPPLIER role, so an active role isn't enough to go by. For a companion the
 * comparison is true with TAVRIN and false with SUPPLIER; for other suppliers it is the other way
 * round.
 */
function holds(world: World, person: Person, kind: IdentityKind): boolean {
  const role = ROLE_OF_KIND[kind];
  return hasRole(person, role) && (role !== 'SUPPLIER' || isCompanion(world, person) === (kind === 'TAVRIN'));
}

/** The newest first. */
export const archivesOf = (world: World, person: Person, kind: IdentityKind) =>
  applicationsFor(world, person).filter(
    (application) =>
      application.status === 'APPROVED' && application.materials.applicationKind === kind && !isRetirement(application),
  );

export function rewriteArchive(decision: Decision, kind: IdentityKind, changes: Fields): void {
  const { world, person } = decision;
  if (!holds(world, person, kind)) throw conflict('ROLE_NOT_ACTIVE', '该身份当前不在合作中');
  // A role from before applications were kept gets its archive now, dated like the account.
  const { createdAt } = person;
  const archives = archivesOf(world, person, kind);
  const newest = archives[0] ?? fileFor(world, person, kind, { status: 'APPROVED', createdAt, updatedAt: createdAt });
  // Has to be read before the materials are overwritten, as do the two sides of the log entry:
  // Object.assign below changes the very objects that they are taken from.
  const stoodIn = textOf(newest.materials, 'territoryCode') || governedRegionOf(world, person)?.cityCode;
  const isChanged = ([name, value]: [string, unknown]) => written(value) !== written(newest.materials[name]);
  // Only real differences reach the log. With companyName 'A' stored and { companyName: 'B',
  // displayName: '' } sent, after is { companyName: 'B' } and before is { companyName: 'A' },
  // since a missing name and an empty one count as equal.
  const after = Object.fromEntries(Object.entries(changes).filter(isChanged));
  const before = Object.fromEntries(Object.keys(after).map((name) => [name, newest.materials[name] ?? null]));
  for (const { materials } of [newest, ...archives]) Object.assign(materials, changes);

  // The seat of a business need not be its holder's home, so only a move is taken over.
  if (changes.territoryCode !== stoodIn) settleIn(person, textOf(changes, 'territoryCode'));
  if (kind === 'ARTIST') settlePerformer(person, changes);
  if (ROLE_OF_KIND[kind] === 'SUPPLIER') rewriteBusiness(world, person, changes);
  logDecision(decision, 'UPDATE_IDENTITY_PROFILE', { targetRole: ROLE_OF_KIND[kind], metadata: { before, after } });
}

/** Nothing, the empty text and the empty list are the same. */
const written = (value: unknown) => (String(value ?? '') === '' ? '' : JSON.stringify(value));

/** The territory that it was admitted for stays. */
function rewriteBusiness(world: World, { id }: Person, changes: Fields): void {
  const optional = (name: string) => textOf(changes, name) || undefined;
  // The place around the spread decides which value wins: territoryCode stands before it and
  // counts only if no record has one, while the fields after it replace what was stored. An
  // optional text that was emptied thus becomes undefined instead of keeping its old value.
  operatorsOf(world).set(id, {
    id,
    territoryCode: textOf(changes, 'territoryCode'),
    ...operatorsOf(world).get(id),
    companyName: textOf(changes, 'companyName'),
    displayName: optional('displayName'),
    contactPhone: optional('contactPhone'),
    businessCode: optional('businessCode'),
    entityType: optional('entityType'),
    complianceDocs: [changes.complianceDocs].flat(),
  });
}

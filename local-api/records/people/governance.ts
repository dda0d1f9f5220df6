/*
 * Carries out headquarters' decisions about a person: bans, ended and restored roles, stars and
 * the last step of a deletion. A decision is checked first, then applied to the person, then
 * logged, so a refused one throws a conflict and leaves neither a change nor an entry. Roles are
 * looked up among those ever granted, and hasRole tells which of them are in force. Ending one
 * also goes through the collaborations, which lapse or are announced there.
 */
import { normalizeRoles, professionalRoleLabels } from '#core/session/roles.ts';
import { conflict } from '../../replies.ts';
import type { World } from '../../world.ts';
import { postNotice } from '../messages/threads.ts';
import { operatorsOf } from '../published/operators.ts';
import { findRegion } from '../regions.ts';
import { leaveCollaborators } from './collaborations.ts';
import { closeAccount, obligationsOf } from './deletion.ts';
import { type GovernanceEntry, logGovernance } from './governanceLog.ts';
import { homeRegionOf, type Person } from './people.ts';
import { activeRolesOf, endRole, grantedRolesOf, grantRole, hasRole, type Role } from './roles.ts';

/** What headquarters decides about an account and its roles. */

export interface Decision {
  world: World;
  person: Person;
  operator: Person;
  reason: string;
}

export function logDecision(
  { world, person, operator, reason }: Decision,
  actionType: GovernanceEntry['actionType'],
  facts: Pick<GovernanceEntry, 'targetRole' | 'metadata'> = {},
): void {
  logGovernance(world, { personId: person.id, operatorId: operator.id, actionType, reason, ...facts });
}

/** Working at headquarters is no cooperation, and is neither given nor ended here. */
export const cooperationsOf = (person: Person) => grantedRolesOf(person).filter((role) => role !== 'ADMIN');

export function requireOpenAccount({ accountStatus }: Person): void {
  if (accountStatus !== 'ACTIVE') throw conflict('ACCOUNT_NOT_ACTIVE', '账号已封禁或已提交注销，不能办理这项操作');
}

/**
 * Only an active account can be banned, so a second ban is refused, and so is one during a pending
 * deletion, whose status it would overwrite.
 */
export function banAccount(decision: Decision): void {
  const { person } = decision;
  if (hasRole(person, 'ADMIN')) throw conflict('OPERATOR_ACCOUNT', '总部账号不能在这里封禁');
  requireOpenAccount(person);
  person.accountStatus = 'BANNED';
  logDecision(decision, 'BAN');
}

export function unbanAccount(decision: Decision): void {
  if (decision.person.accountStatus !== 'BANNED') throw conflict('ACCOUNT_NOT_BANNED', '该账号当前没有被封禁');
  decision.person.accountStatus = 'ACTIVE';
  logDecision(decision, 'UNBAN');
}

/**
 * It writes no log entry itself, so that ending several roles at once leaves a single one. The
 * frozen flag is what the village view of a principal shows as FROZEN.
 */
function endCooperation({ world, person }: Decision, role: Role): void {
  endRole(person, role);
  leaveCollaborators(world, person, role);
  if (role === 'PRINCIPAL') person.isVillageFrozen = true;
}

export function terminateRole(decision: Decision, code: string): void {
  const { person } = decision;
  // The search turns a free string into a known role and keeps ADMIN out. A granted role may have
  // ended already, hence the second check with hasRole.
  const role = cooperationsOf(person).find((granted) => granted === code);
  if (!role || !hasRole(person, role)) throw conflict('ROLE_NOT_ACTIVE', '该身份当前不在合作中');
  endCooperation(decision, role);
  logDecision(decision, 'TERMINATE_ROLE', { targetRole: role });
}

export function terminateAllRoles(decision: Decision): void {
  const { person } = decision;
  // The list is drawn up before the loop, because afterwards hasRole no longer tells which roles
  // this decision ended. The log keeps it in the metadata, where later lookups by role find it.
  const roles = cooperationsOf(person).filter((role) => hasRole(person, role));
  if (roles.length === 0) throw conflict('ROLE_NOT_ACTIVE', '该用户没有仍在合作中的身份');
  for (const role of roles) endCooperation(decision, role);
  logDecision(decision, 'TERMINATE_ALL_PRO_ROLES', { metadata: { roles } });
}

export function restoreRole(decision: Decision, code: string): void {
  const { person } = decision;
  const role = cooperationsOf(person).find((granted) => granted === code);
  // The reverse of the check for ending: the role must have been granted and no longer be in
  // force. Unlike ending, restoring also needs an open account, so a banned person can lose a role
  // but not get one back.
  if (!role || hasRole(person, role)) throw conflict('ROLE_NOT_TERMINATED', '该身份没有被解除，无需恢复');
  requireOpenAccount(person);
  grantRole(person, role);
  logDecision(decision, 'RESTORE_ROLE', { targetRole: role });
}

/** Who never asked for a role wouldn't look for it. */
export function announceRole(world: World, personId: string, role: Role): void {
  const [label] = professionalRoleLabels(normalizeRoles(role));
  postNotice(world, personId, `总部已为你开通${label}身份，可在“身份与经营申请”查看。`);
}

/**
 * Somebody without a business record is no companion.
 */
export const isCompanion = (world: World, { id }: Person) => operatorsOf(world).get(id)?.supplierType === 'TAVRIN';

/** Where somebody lives, else where their business is. */
export const governedRegionOf = (world: World, person: Person) =>
  homeRegionOf(person) ?? findRegion(operatorsOf(world).get(person.id)?.territoryCode ?? '');

export function setIdentityStar(decision: Decision, identityKey: string, starred: boolean): void {
  const { world, person } = decision;
  const held = {
    ARTIST_BASIC: hasRole(person, 'ARTIST_BASIC'),
    PRINCIPAL: hasRole(person, 'PRINCIPAL'),
    TAVRIN: hasRole(person, 'SUPPLIER') && isCompanion(world, person),
  };
  const key = identityKey as keyof typeof held;
  // The cast above checks nothing; this comparison does. An unknown key gives undefined and an
  // inherited one such as "toString" gives a function, and neither is true.
  if (held[key] !== true) throw conflict('ROLE_NOT_ACTIVE', '该身份当前不在合作中');
  // A star that was never set counts as false, so taking it away is refused as no change.
  if (Boolean(person.identityStars?.[key]) === starred)
    throw conflict('STAR_UNCHANGED', 'S 级状态已变化，请刷新后再试');
  // The other stars are copied over, and a person without any starts from an empty object.
  person.identityStars = { ...person.identityStars, [key]: starred };
  logDecision(decision, 'SET_IDENTITY_STAR', { targetRole: key, metadata: { starred } });
}

export function finalizeDeletion(decision: Decision): void {
  const { world, person } = decision;
  // closeAccount tests roles and obligations too, but would quietly leave the account pending.
  // Testing them here first gives the operator the reason, and means that the entry below is
  // written only for an account that was really emptied.
  if (person.accountStatus !== 'DELETION_PENDING') throw conflict('NO_DELETION_PENDING', '该账号没有待完成的注销申请');
  if (activeRolesOf(person).length > 0) throw conflict('ROLES_ACTIVE', '该账号仍有专业身份，请先解除合作再完成注销');
  if (Object.values(obligationsOf(world, person)).some(Boolean)) {
    throw conflict('OBLIGATIONS_OPEN', '该账号仍有未完成的订单、售后或预订，暂不能完成注销');
  }
  closeAccount(world, person);
  logDecision(decision, 'FINALIZE_ACCOUNT_DELETION');
}

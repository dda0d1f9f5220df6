import { randomUUID } from 'node:crypto';
import { listOf } from '#core/serverValues.ts';
import type { Fields } from '../../replies.ts';
import { GOVERNANCE_LOG } from '../../seed/people/governanceLog.ts';
import { part, type World } from '../../world.ts';
import type { Person } from './people.ts';
import { hasRole, type Role } from './roles.ts';

/** One decision of headquarters about a person. */
export interface GovernanceEntry {
  id: string;
  personId: string;
  actionType:
    | 'BAN'
    | 'UNBAN'
    | 'GRANT_ROLE'
    | 'TERMINATE_ROLE'
    | 'RESTORE_ROLE'
    | 'TERMINATE_ALL_PRO_ROLES'
    | 'REJECT_ROLE_APPLICATION'
    | 'SET_IDENTITY_STAR'
    | 'UPDATE_IDENTITY_PROFILE'
    | 'DELETE_VIDEO'
    | 'FINALIZE_ACCOUNT_DELETION';
  /** A role, or the key of a star. */
  targetRole?: Role | 'TAVRIN';
  reason: string;
  metadata?: Fields;
  /** Without one, the platform did it by itself. */
  operatorId?: string;
  createdAt: string;
}

/** The oldest first. */
const governanceLogOf = part(() => GOVERNANCE_LOG);

export function logGovernance(world: World, entry: Omit<GovernanceEntry, 'id' | 'createdAt'>): void {
  governanceLogOf(world).push({ ...entry, id: `governance-${randomUUID()}`, createdAt: new Date().toISOString() });
}

/** The newest first. */
export const governanceLogFor = (world: World, { id }: Person) =>
  governanceLogOf(world)
    .filter(({ personId }) => personId === id)
    .reverse();

/**
 * Such a role comes back when headquarters restores it, not because its former holder asks for it once more. Who gave it
 * up by an application may.
 */
export function wasEndedByHeadquarters(world: World, person: Person, role: Role): boolean {
  const last = governanceLogFor(world, person).find(({ actionType, targetRole, metadata }) =>
    actionType === 'TERMINATE_ALL_PRO_ROLES'
      ? listOf(metadata?.roles).includes(role)
      : targetRole === role && ['TERMINATE_ROLE', 'RESTORE_ROLE'].includes(actionType),
  );
  const isEnded = last !== undefined && last.actionType !== 'RESTORE_ROLE' && !last.metadata?.applicationId;
  return isEnded && !hasRole(person, role);
}

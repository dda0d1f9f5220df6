import type { World } from '../../world.ts';
import { applicationsFor, isRetirement } from '../applications/applications.ts';
import { entitiesFor, type OperatingEntity } from '../applications/entities.ts';
import type { Person } from '../people/people.ts';
import { hasRole } from '../people/roles.ts';

/** Paid a personal share; those who sell are paid as merchants. */
const PAYEE_ROLES = ['ARTIST_BASIC', 'PRINCIPAL'] as const;

export const pendingPayeeActions = (world: World, person: Person) =>
  applicationsFor(world, person)
    .filter(({ status, targetRole }) => status === 'PENDING' && PAYEE_ROLES.some((role) => role === targetRole))
    .filter((application) => application.operatingEntityId || isRetirement(application))
    .map((application) => ({
      role: application.targetRole,
      action: isRetirement(application) ? 'RETIRE' : 'BIND',
      applicationId: application.id,
    }));

/** In force, but paid to nobody, and nothing has been asked about them. */
export const outstandingPayeeRoles = (world: World, person: Person) =>
  PAYEE_ROLES.filter(
    (role) =>
      hasRole(person, role) &&
      !entitiesFor(world, person).some(({ roles }) => roles[role]) &&
      !pendingPayeeActions(world, person).some((action) => action.role === role),
  );

/** The person as their own payee: the entity that needs a card. */
export const naturalPayeeOf = (world: World, person: Person) =>
  entitiesFor(world, person).find(
    ({ entityType, roles }) => entityType === 'PERSONAL' && PAYEE_ROLES.some((role) => roles[role]),
  );

export const isUnderReview = ({ roles }: OperatingEntity) => Object.values(roles).includes('PENDING');

import { randomUUID } from 'node:crypto';
import {
  isValidCreditCode,
  maskCreditCode,
  type OperatingEntityRelationship,
  type OperatingEntityType,
  validateOperatingEntity,
} from '#applications/entity/operatingEntitySettlement.ts';
import { type Fields, notFound, Refusal } from '../../replies.ts';
import { OPERATING_ENTITIES } from '../../seed/applications/entities.ts';
import { byId, part, type World } from '../../world.ts';
import type { Person } from '../people/people.ts';
import { hasRole, type Role } from '../people/roles.ts';
import { isProviderStepDone } from './providerPages.ts';

/** Who is paid for a person's roles: the person, or a business that they act for. */
export interface OperatingEntity {
  id: string;
  holderId: string;
  entityType: OperatingEntityType;
  relationshipType: OperatingEntityRelationship;
  legalName: string;
  /** Empty for a natural person. It leaves the platform masked. */
  registrationNo: string;
  verificationStatus: 'PENDING' | 'VERIFIED';
  /** The payment provider's number for it, once it can be paid. */
  recipientReference?: string;
  roles: Partial<Record<Role, 'PENDING' | 'ACTIVE'>>;
}

export const entitiesOf = part(() => byId(OPERATING_ENTITIES));

export const entitiesFor = (world: World, { id }: Person) =>
  [...entitiesOf(world).values()].filter(({ holderId }) => holderId === id);

/** What a licence verification is kept under: it comes before the entity does. */
export const licenceSubjectOf = ({ id }: Person, registrationNo: string) => `${id}:${registrationNo}`;

/** The provider's page may be finished after the application was sent. */
export const isLicenceVerified = (
  world: World,
  person: Person,
  entity: Pick<OperatingEntity, 'registrationNo' | 'verificationStatus'>,
) =>
  entity.verificationStatus === 'VERIFIED' ||
  isProviderStepDone(world, 'LICENCE', licenceSubjectOf(person, entity.registrationNo));

/**
 * The entity that a request's `operatingEntitySettlement` names or declares. One that is declared again is the same
 * entity; until a business is verified, its code can be put right.
 */
export function settleEntity(world: World, person: Person, settlement: unknown): OperatingEntity {
  const { value, issues } = validateOperatingEntity(settlement, { verifiedRealName: person.identity?.realName });
  if (issues[0]) throw new Refusal(400, issues[0].code, issues[0].message);
  const held = entitiesFor(world, person);
  if (value.mode === 'REUSE') {
    const entity = held.find(({ id }) => id === value.operatingEntityId);
    if (!entity) throw notFound('经营主体不存在');
    const isOpen = entity.entityType !== 'PERSONAL' && entity.verificationStatus !== 'VERIFIED';
    if (isOpen && isValidCreditCode(value.registrationNo)) entity.registrationNo = value.registrationNo;
    return entity;
  }

  const entityType = value.entityType ?? 'PERSONAL';
  const registrationNo = entityType === 'PERSONAL' ? '' : value.registrationNo;
  const before = held.find((entity) => entity.registrationNo === registrationNo);
  if (before?.verificationStatus === 'VERIFIED') return before;
  const isVerified = isProviderStepDone(world, 'LICENCE', licenceSubjectOf(person, registrationNo));
  const entity: OperatingEntity = {
    id: `entity-${randomUUID()}`,
    holderId: person.id,
    roles: {},
    ...before,
    entityType,
    relationshipType: value.relationshipType ?? 'SELF',
    legalName: value.legalName,
    registrationNo,
    verificationStatus: isVerified ? 'VERIFIED' : 'PENDING',
  };
  entitiesOf(world).set(entity.id, entity);
  return entity;
}

/** As its holder reads it. A role that has ended is paid to nobody. */
export function entityView(world: World, person: Person, entity: OperatingEntity): Fields {
  const { id, entityType, legalName, relationshipType, verificationStatus, recipientReference } = entity;
  const roles = Object.entries(entity.roles).filter(
    ([role, status]) => status === 'PENDING' || hasRole(person, role as Role),
  );
  return {
    id,
    entityType,
    legalName,
    registrationNoMasked: maskCreditCode(entity.registrationNo),
    relationship: { relationshipType },
    verificationStatus: isLicenceVerified(world, person, entity) ? 'VERIFIED' : verificationStatus,
    account: recipientReference
      ? {
          onboardingStatus: 'VERIFIED',
          recipientReferenceMasked: `****${recipientReference.slice(-4)}`,
          recipientName: legalName,
        }
      : { onboardingStatus: 'NOT_STARTED' },
    roles: roles.map(([role, status]) => ({ role, status })),
  };
}

import { randomUUID } from 'node:crypto';
import { REDO_AGREEMENT_STATUSES, SIGNED_AGREEMENT_STATUSES } from '#core/agreements/agreementStates.ts';
import { type Fields, Refusal } from '../../replies.ts';
import { AGREEMENT_REQUIREMENTS } from '../../seed/agreements/requirements.ts';
import { part, type World } from '../../world.ts';
import { type Person, personOf } from '../people/people.ts';
import { previewOf } from './templates.ts';

/** A document that one person, or the two sides of a relation, are asked to sign. */
export interface Requirement {
  id: string;
  agreementCode: string;
  contextType: string;
  status: string;
  /** For a relation the performer. */
  subjectId: string;
  subjectSignedAt?: string;
  /** For a relation the principal. */
  secondarySubjectId?: string;
  secondarySignedAt?: string;
  /** For a termination: the relation that is to end, and why. */
  relationId?: string;
  reason?: string;
  /** Why the other side or headquarters said no. */
  rejectionReason?: string;
  /** The list leaves the document to a request of its own. */
  isWithoutText?: boolean;
}

export const requirementsOf = part((): Requirement[] => AGREEMENT_REQUIREMENTS);

export const isOver = ({ status }: Requirement) => REDO_AGREEMENT_STATUSES.includes(status);

/** Those that a person signs, on either side. */
export const requirementsFor = (world: World, { id }: Pick<Person, 'id'>) =>
  requirementsOf(world).filter(({ subjectId, secondarySubjectId }) => subjectId === id || secondarySubjectId === id);

export function addRequirement(world: World, facts: Omit<Requirement, 'id' | 'status'>): Requirement {
  const requirement = { ...facts, id: `requirement-${randomUUID()}`, status: 'REQUIRED' };
  requirementsOf(world).push(requirement);
  return requirement;
}

export const currentRequirement = (world: World, personId: string, code: string) =>
  requirementsFor(world, { id: personId }).find((own) => own.agreementCode === code && !isOver(own));

/** Asks a person to sign a document, unless they have been asked already. */
export const requireSignature = (world: World, personId: string, agreementCode: string, contextType: string) =>
  currentRequirement(world, personId, agreementCode) ??
  addRequirement(world, { agreementCode, contextType, subjectId: personId });

export const hasSigned = (world: World, personId: string, code: string) =>
  SIGNED_AGREEMENT_STATUSES.includes(currentRequirement(world, personId, code)?.status ?? '');

/** The side on which a person still has to answer. */
function openSideOf(requirement: Requirement, personId: string) {
  const side = requirement.subjectId === personId ? 'subjectSignedAt' : 'secondarySignedAt';
  if (requirement[side]) throw new Refusal(409, 'ALREADY_SIGNED', '您已签署过这份协议');
  if (isOver(requirement)) throw new Refusal(409, 'REQUIREMENT_CLOSED', '这份协议已终止，无需再处理');
  return side;
}

export function signRequirement(requirement: Requirement, personId: string): void {
  requirement[openSideOf(requirement, personId)] = new Date().toISOString();
  const { secondarySubjectId, subjectSignedAt, secondarySignedAt } = requirement;
  if (!secondarySubjectId) requirement.status = 'SIGNED';
  else if (subjectSignedAt && secondarySignedAt) requirement.status = 'BOTH_SIGNED';
  else requirement.status = subjectSignedAt ? 'SUBJECT_SIGNED' : 'SECONDARY_SIGNED';
}

export function declineRequirement(requirement: Requirement, personId: string, reason: string): void {
  if (!requirement.secondarySubjectId) throw new Refusal(409, 'NOT_A_RELATION', '只有协作关系协议可以拒绝');
  openSideOf(requirement, personId);
  Object.assign(requirement, { status: 'REJECTED', rejectionReason: reason });
}

function relationMetadata(world: World, principalId: string, { subjectId, reason, rejectionReason }: Requirement) {
  const [principalName, quenloName] = [principalId, subjectId].map((id) => personOf(world, id).profile.nickname);
  const lines = [
    `主理人“${principalName}”与Quenlo“${quenloName}”的协作关系。`,
    reason && `解除原因：${reason}`,
    rejectionReason && `未通过原因：${rejectionReason}`,
  ];
  return { businessSnapshot: { principalName, quenloName, reason }, limitedAction: lines.filter(Boolean).join('\n') };
}

export function requirementView(world: World, requirement: Requirement): Fields {
  const { isWithoutText, reason, ...told } = requirement;
  const agreement = previewOf(requirement.agreementCode);
  return {
    ...told,
    agreementVersion: agreement.templateVersion,
    label: agreement.displayTitle,
    subjectType: 'USER',
    ...(told.secondarySubjectId && {
      secondarySubjectType: 'USER',
      metadata: relationMetadata(world, told.secondarySubjectId, requirement),
    }),
    isCurrentVersion: true,
    ...(!isWithoutText && { agreement }),
  };
}

/*
 * Turns the server's answer into requirements with a fixed shape and decides which of them still
 * wait for a user. readRequirements takes the items out of the answer and passes each through
 * readRequirement, so later code compares plain text and never meets a missing field.
 * isOpenRequirement then weighs context, status, deferral and both parties' signatures, using the
 * lists declared here.
 */
import { codeOf, recordOf, requireList, type ServerRecord, textOf } from '#core/serverValues.ts';

/** A document that waits for the user's signature. */
export interface AgreementRequirement {
  id: string;
  agreementCode: string;
  /** The template version to be signed. */
  agreementVersion: string;
  label: string;
  status: string;
  /** Why it is asked for. */
  contextType: string;
  subjectType: string;
  subjectId: string;
  /**
   * Empty text means that this party hasn't signed; isOpenRequirement relies on that.
   */
  subjectSignedAt: string;
  /** The second party, for relations. */
  secondarySubjectType: string;
  secondarySubjectId: string;
  secondarySignedAt: string;
  businessSnapshot: ServerRecord;
  /** The document's text as the server sent it along, if it did. */
  agreement: unknown;
  temporaryTestSupplierAgreementDeferred: boolean;
  isCurrentVersion: boolean;
}

/**
 * The two flags have opposite defaults: a missing temporaryTestSupplierAgreementDeferred reads as
 * false, a missing isCurrentVersion as true. The snapshot is lifted out of metadata, so readers
 * needn't know that level.
 */
function readRequirement(value: unknown): AgreementRequirement {
  const requirement = recordOf(value);
  return {
    id: textOf(requirement.id),
    agreementCode: textOf(requirement.agreementCode),
    agreementVersion: textOf(requirement.agreementVersion),
    label: textOf(requirement.label),
    status: codeOf(requirement.status),
    contextType: codeOf(requirement.contextType),
    subjectType: codeOf(requirement.subjectType),
    subjectId: textOf(requirement.subjectId),
    subjectSignedAt: textOf(requirement.subjectSignedAt),
    secondarySubjectType: codeOf(requirement.secondarySubjectType),
    secondarySubjectId: textOf(requirement.secondarySubjectId),
    secondarySignedAt: textOf(requirement.secondarySignedAt),
    businessSnapshot: recordOf(recordOf(requirement.metadata).businessSnapshot),
    agreement: requirement.agreement,
    temporaryTestSupplierAgreementDeferred: requirement.temporaryTestSupplierAgreementDeferred === true,
    isCurrentVersion: requirement.isCurrentVersion !== false,
  };
}

export const readRequirements = (data: unknown): AgreementRequirement[] =>
  requireList(recordOf(data).items).map(readRequirement);

/**
 * Either gate is enough, but only a real true counts: { gates: { formalRelation: true } } is
 * active, the text "true" is not.
 */
export function isGateActive(runtime: unknown): boolean {
  const { existingUserConfirmation, formalRelation } = recordOf(recordOf(runtime).gates);
  return existingUserConfirmation === true || formalRelation === true;
}

/**
 * Holds more than signatures: a rejected, expired or cancelled requirement is closed as well and
 * must not ask for one.
 */
export const SIGNED_LIKE_STATUSES: readonly string[] = [
  'SIGNED',
  'BOTH_SIGNED',
  'PLATFORM_REVIEWED',
  'EFFECTIVE',
  'EFFECTIVE_AT_FIXED',
  'TERMINATED',
  'CANCELLED',
  'EXPIRED',
  'REJECTED',
  'SUPERSEDED',
];

export const RELATION_CONTEXTS = ['QUENLO_PRINCIPAL_RELATION', 'QUENLO_PRINCIPAL_RELATION_TERMINATION'];
export const SUPPLIER_CONTEXTS = ['SUPPLIER_OPERATION_CATEGORY', 'REVENUE_SETTLEMENT'];

/**
 * Acts as an allowlist: a requirement with a context that isn't named here is never open.
 */
export const GATED_REQUIREMENT_CONTEXTS: readonly string[] = [
  'EXISTING_USER_CONFIRMATION',
  ...SUPPLIER_CONTEXTS,
  ...RELATION_CONTEXTS,
];

/** Whether it waits for this user now. */
export function isOpenRequirement(requirement: AgreementRequirement, userId: string): boolean {
  // Each signature counts only for its own party. If the user is the subject and just the
  // secondary party has signed, this stays false and the document still waits.
  const hasSigned =
    (requirement.subjectId === userId && requirement.subjectSignedAt !== '') ||
    (requirement.secondarySubjectId === userId && requirement.secondarySignedAt !== '');
  return (
    GATED_REQUIREMENT_CONTEXTS.includes(requirement.contextType) &&
    !requirement.temporaryTestSupplierAgreementDeferred &&
    !SIGNED_LIKE_STATUSES.includes(requirement.status) &&
    !hasSigned
  );
}

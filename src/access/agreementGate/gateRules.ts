/*
 * Decides whether agreements are asked for at all and whether one requirement is open for a given
 * user. The context lists are shared with the sheet's wording, so a context added to one of them
 * is both let through here and worded there.
 */
import type { AgreementRequirement } from '#core/agreements/agreementRequirements.ts';
import { SIGNED_LIKE_STATUSES } from '#core/agreements/agreementStates.ts';
import { recordOf } from '#core/serverValues.ts';

/**
 * Missing or malformed gates count as closed, since only a literal true opens one.
 */
export function isGateActive(runtime: unknown): boolean {
  const { existingUserConfirmation, formalRelation } = recordOf(recordOf(runtime).gates);
  return existingUserConfirmation === true || formalRelation === true;
}

export const RELATION_CONTEXTS = ['QUENLO_PRINCIPAL_RELATION', 'QUENLO_PRINCIPAL_RELATION_TERMINATION'];
export const SUPPLIER_CONTEXTS = ['SUPPLIER_OPERATION_CATEGORY', 'REVENUE_SETTLEMENT'];

const GATED_REQUIREMENT_CONTEXTS: readonly string[] = [
  'EXISTING_USER_CONFIRMATION',
  ...SUPPLIER_CONTEXTS,
  ...RELATION_CONTEXTS,
];

/** Whether it waits for this user now. */
export function isOpenRequirement(requirement: AgreementRequirement, userId: string): boolean {
  // Compares ids before signatures, so the other party's signature never closes the document for
  // this user.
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

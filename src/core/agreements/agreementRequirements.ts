import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, recordOf, requireList, requireRecord, type ServerRecord, textOf } from '#core/serverValues.ts';

/** A document that the user was asked to sign, and what came of it. */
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
  subjectSignedAt: string;
  /** The second party, for relations. */
  secondarySubjectType: string;
  secondarySubjectId: string;
  secondarySignedAt: string;
  businessSnapshot: ServerRecord;
  /** What stays closed until it is signed, in words. */
  limitedAction: string;
  /** The document's text as the server sent it along, if it did. */
  agreement: unknown;
  temporaryTestSupplierAgreementDeferred: boolean;
  isCurrentVersion: boolean;
}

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
    limitedAction: textOf(recordOf(requirement.metadata).limitedAction),
    agreement: requirement.agreement,
    temporaryTestSupplierAgreementDeferred: requirement.temporaryTestSupplierAgreementDeferred === true,
    isCurrentVersion: requirement.isCurrentVersion !== false,
  };
}

export const readRequirements = (data: unknown): AgreementRequirement[] =>
  requireList(requireRecord(data).items).map(readRequirement);

export const loadMyRequirements = (signal?: AbortSignal): Promise<AgreementRequirement[]> =>
  dataOf(apiClient.get('/agreements/requirements/mine', { skipCache: true, signal }), readRequirements);

export const requirementSignPath = (id: string) => address`/agreements/requirements/${id}/sign`;

export const REQUIREMENTS_CHANGED_EVENT = 'agreements:requirements-changed';

/** Has the agreement gate read again. */
export const announceRequirementsChanged = () => void window.dispatchEvent(new Event(REQUIREMENTS_CHANGED_EVENT));

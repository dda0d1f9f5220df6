import { codeOf, isRecord, listOf, parseJsonValue, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { qualificationKey } from '#core/suppliers/businessScopes.ts';
import { uniqueTextList } from '#core/texts.ts';

export const BUSINESS_LICENSE = 'BUSINESS_LICENSE';

/** Made online, from the form's fields: it has a scope in place of documents. */
export const DECLARATION = 'CATEGORY_GOVERNANCE_DECLARATION';

/** A qualification on file, or one that an application carries. */
export interface QualificationEntry {
  categoryCode: string;
  qualificationType: string;
  documentUrls: string[];
  licenseNo?: string;
  scope?: ServerRecord;
}

/** Members that the server sends beside those of the type pass through. */
export function normalizeQualificationEntry(value: unknown): QualificationEntry {
  const entry = recordOf(value);
  const scope = isRecord(entry.scope) ? entry.scope : parseJsonValue(entry.scopePayload, null);
  return {
    ...entry,
    categoryCode: codeOf(entry.categoryCode),
    qualificationType: codeOf(entry.qualificationType),
    documentUrls: uniqueTextList(entry.documentUrls),
    licenseNo: textOf(entry.licenseNo),
    scope: isRecord(scope) ? scope : undefined,
  };
}

/** The first approved one of each slot. */
export function approvedQualifications(entries: unknown): QualificationEntry[] {
  return listOf(entries)
    .filter((entry) => codeOf(recordOf(entry).status) === 'APPROVED')
    .map(normalizeQualificationEntry)
    .filter((entry) => entry.categoryCode && entry.qualificationType)
    .filter(
      (entry, index, all) => all.findIndex((other) => qualificationKey(other) === qualificationKey(entry)) === index,
    );
}

export interface AgentAuthorizationStatus {
  applicantRelationship: string;
  authorizationDocumentUrls: string[];
  authorizationDocumentCount: number;
  required: boolean;
  pending: boolean;
}

/** Whether somebody who applied on a business's behalf still owes the proof that they may. */
export function agentAuthorizationStatus(materials: unknown): AgentAuthorizationStatus {
  const { applicantRelationship, onboardingQualifications } = recordOf(parseJsonValue(materials, {}));
  const scopes = listOf(onboardingQualifications)
    .map(normalizeQualificationEntry)
    .flatMap(({ qualificationType, scope }) => (qualificationType === DECLARATION && scope ? [scope] : []));
  const documents = uniqueTextList(scopes.flatMap((scope) => listOf(scope.authorizationDocumentUrls)));
  const isDeferred = scopes.some(
    (scope) => scope.authorizationDeferred === true || codeOf(scope.authorizationStatus) === 'PENDING_SUPPLEMENT',
  );
  const required = codeOf(applicantRelationship) === 'AUTHORIZED_AGENT';
  return {
    applicantRelationship: codeOf(applicantRelationship),
    authorizationDocumentUrls: documents,
    authorizationDocumentCount: documents.length,
    required,
    pending: required && (isDeferred || documents.length === 0),
  };
}

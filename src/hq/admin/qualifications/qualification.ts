/*
 * Reads qualification records from the server into one even shape and sends back what headquarters
 * decides on them. The queue passes each record through readQualification, and the reports and
 * cards build on its result, so gaps and odd formats are dealt with here. Reviews and
 * reclassifications go out as separate requests that change nothing in records already read.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { unlessRefused } from '#core/api/types.ts';
import {
  codeOf,
  firstText,
  listOf,
  parseJsonValue,
  recordOf,
  type ServerRecord,
  textListOf,
  textOf,
  textsOf,
} from '#core/serverValues.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';

/** A licence, filing or declaration as headquarters reviews it. */
export type SupplierQualification = ReturnType<typeof readQualification>;

export function readQualification(sent: ServerRecord) {
  // Read first, since its id also serves records that carry no supplierProfileId of their own.
  const supplierProfile = textsOf(recordOf(sent.supplierProfile), ['id', 'companyName', 'displayName', 'contactPhone']);
  // The payload may come as JSON text. Text that can't be parsed becomes null and ends as an empty
  // list of names, not as an error.
  const names = listOf(recordOf(parseJsonValue(sent.sensitivePayload, null)).documentNames);
  // Codes are evened out, so " performance_live" and "approved" meet the upper-case constants they
  // are compared with. The time is that of the last update, else of submission, else of creation,
  // and decides which record of a type is current.
  return {
    ...textsOf(sent, ['id', 'qualificationType', 'holderName', 'licenseNo', 'expiresAt', 'reviewNote']),
    supplierProfileId: (textOf(sent.supplierProfileId) || supplierProfile.id).trim(),
    supplierProfile,
    categoryCode: codeOf(sent.categoryCode),
    status: codeOf(sent.status),
    documentUrls: textListOf(parseJsonValue(sent.documentUrls, [])),
    /** By the documents' positions; any may be missing. */
    documentNames: names.map(textOf),
    time: firstText(sent.updatedAt, sent.submittedAt, sent.createdAt),
  };
}

/**
 * Asks for every status, because a report also needs the approved and rejected records to tell
 * what is in force or missing.
 */
export const loadQualificationQueue = (signal: AbortSignal) =>
  readAdmin('/admin/v2/qualifications/review-queue', asList(readQualification), { signal, params: { status: 'ALL' } });

export type Decision = 'APPROVED' | 'CHANGES_REQUIRED' | 'REJECTED';

export const reviewQualification = (id: string, decision: Decision, note: string) =>
  apiClient.post(address`/admin/v2/qualifications/${id}/review`, { decision, note });

/** Some documents of a record, filed anew under another type. */
export interface MaterialClassificationForm {
  /**
   * The record the documents come from. Its id goes into the path and the rest of it isn't sent;
   * isClassified takes the supplier and category from it.
   */
  item: SupplierQualification;
  qualificationType: string;
  documentUrls: string[];
  holderName: string;
  licenseNo: string;
  issuedAt: string;
  expiresAt: string;
  reason: string;
}

/** Resolves with the server's word on it. */
export async function submitMaterialClassification({ item, ...form }: MaterialClassificationForm): Promise<string> {
  const path = address`/admin/v2/qualifications/${item.id}/material-classification`;
  // Fields left blank are sent as null, so that an empty text isn't taken for a number or a date.
  const reply = await apiClient.post(path, {
    ...form,
    licenseNo: form.licenseNo || null,
    issuedAt: form.issuedAt || null,
    expiresAt: form.expiresAt || null,
  });
  return unlessRefused(reply).message;
}

/** Whether what the form asks for has come into the queue since. */
export const isClassified = (
  { item, qualificationType }: MaterialClassificationForm,
  before: readonly SupplierQualification[],
  now: readonly SupplierQualification[],
) =>
  now.some(
    (record) =>
      record.supplierProfileId === item.supplierProfileId &&
      record.categoryCode === item.categoryCode &&
      record.qualificationType === qualificationType &&
      !before.some(({ id }) => id === record.id),
  );

/*
 * Reads the operating agreement of a supplier or host from an unknown server value and puts its
 * status into words. The terms are kept twice, read for display and as the raw snapshot.
 */
import { codeOf, isRecord, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { type AgreementTerms, readAgreementTerms } from './agreementTerms.ts';

/** The agreement under which a supplier or a host operates: they sign, headquarters confirms. */
export interface OperatingAgreement {
  /** In capitals. */
  status: string;
  agreementNo: string;
  version: string;
  /** The template, before anything is signed. */
  isPreview: boolean;
  signedAt: string;
  reviewedAt: string;
  adminNotes: string;
  terms: AgreementTerms;
  termsSnapshot: ServerRecord;
}

/**
 * Anything but a record, such as a missing agreement, gives null. Within a record, missing fields
 * do not fail.
 */
export function readOperatingAgreement(agreement: unknown): OperatingAgreement | null {
  if (!isRecord(agreement)) return null;
  return {
    status: codeOf(agreement.status),
    agreementNo: textOf(agreement.agreementNo),
    version: textOf(agreement.version),
    isPreview: agreement.isPreview === true,
    signedAt: textOf(agreement.signedAt),
    reviewedAt: textOf(agreement.reviewedAt),
    adminNotes: textOf(agreement.adminNotes),
    terms: readAgreementTerms(agreement.termsSnapshot),
    termsSnapshot: recordOf(agreement.termsSnapshot),
  };
}

/** Of an agreement on file. */
export const AGREEMENT_STATUS_LABELS = new Map([
  ['PENDING_REVIEW', '待平台审核'],
  ['ACTIVE', '已生效'],
  ['TERMINATION_PENDING_REVIEW', '解除待平台确认'],
  ['REJECTED', '已驳回'],
  ['TERMINATED', '已解除'],
  ['SUSPENDED_BY_BINDING', '托管中暂停'],
  ['SUSPENDED', '已暂停'],
]);

/**
 * Adds the two preview states, which the exported map leaves out.
 */
const STATUS_LABELS = new Map([
  ...AGREEMENT_STATUS_LABELS,
  ['PUBLIC_BETA_PREVIEW', '公测文件预览，待正式签署'],
  ['UNSIGNED_PREVIEW', '签约前预览'],
]);

/**
 * The lookup goes through codeOf, but an unknown status is shown just as it was passed. An empty
 * or missing one reads '未签署'.
 */
export const operatingAgreementStatusLabel = (status = ''): string =>
  STATUS_LABELS.get(codeOf(status)) ?? (status || '未签署');

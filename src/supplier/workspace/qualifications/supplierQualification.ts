/*
 * Reads the papers a supplier has on file, judges them by category, and builds, checks and sends
 * the form for a new one. The judging functions expect a list already narrowed to one category and
 * rely on its order, as the first record of a type stands for that type. A form starts in
 * `emptyQualificationForm`, whose return type defines its shape, and goes out through
 * `saveQualification`; handing it in is a second request that needs the id of the saved record.
 */
import {
  CONDITIONAL_QUALIFICATION_QUESTIONS,
  CONTINUING_OBLIGATIONS_BY_CATEGORY,
} from '#catalogue/published/governance/declaration.ts';
import {
  countingPapers,
  missingQualifications,
  QUALIFICATION_SETS_BY_CATEGORY,
  qualificationKind,
} from '#catalogue/published/governance/qualificationSets.ts';
import { QUALIFICATION_TYPES_BY_CATEGORY, qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import { reviewStatusLabel } from '#catalogue/published/governance/reviewStatus.ts';
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isSame } from '#core/isSame.ts';
import { recordOf, requireList, textOf } from '#core/serverValues.ts';

/** A licence, filing or declaration on file. */
export type SupplierQualification = ReturnType<typeof readQualification>;

/**
 * `SupplierQualification` is derived from what this returns, so a field the server sends must be
 * read here before other code can use it.
 */
function readQualification(value: unknown) {
  const sent = recordOf(value);
  return {
    id: textOf(sent.id),
    categoryCode: textOf(sent.categoryCode),
    qualificationType: textOf(sent.qualificationType),
    holderName: textOf(sent.holderName),
    status: textOf(sent.status),
    reviewNote: textOf(sent.reviewNote),
  };
}

/**
 * Skips the cache, so that a reload after a save or a submission reads the list from the server
 * again.
 */
export const loadSupplierQualifications = () =>
  dataOf(apiClient.get('/supplier/v2/qualifications', { skipCache: true }), (data) =>
    requireList(data).map(readQualification),
  );

/** Of several of one type, the first in the list counts. */
export const qualificationOfType = (inCategory: readonly SupplierQualification[], type: string) =>
  inCategory.find(({ qualificationType }) => qualificationType === type);

/**
 * A paper in one of these states still has its record but is not in force.
 */
const LAPSED = ['EXPIRED', 'SUSPENDED'];

/** Of the paper without which nothing of the category may be sold any longer. */
export function lapsedPaperTexts(inCategory: readonly SupplierQualification[], categoryCode: string) {
  // The judgement takes two steps: first whether the papers in force leave a gap in the category,
  // then which lapsed paper explains that gap.
  const papers = countingPapers(inCategory);
  const inForce = papers.filter(({ status }) => !LAPSED.includes(status)).map((paper) => paper.qualificationType);
  // A lapsed paper alone is not reported: if the papers still in force satisfy the category, there
  // is nothing to warn of.
  if (missingQualifications(categoryCode, inForce).length === 0) return undefined;
  // Papers of another kind are skipped, as their lapse is not what stops the sale. Of several
  // lapsed ones the first in the list is named.
  const lapsed = papers.find(
    ({ status, qualificationType: type }) =>
      LAPSED.includes(status) && ['REQUIRED', 'ALTERNATIVE'].includes(qualificationKind(categoryCode, type)),
  );
  // The gap may come from a paper that was never filed; that is no lapse, so nothing is said here.
  if (!lapsed) return undefined;
  const label = qualificationLabel(categoryCode, lapsed.qualificationType);
  // Looks in the whole list and not in `papers`, so that a renewal still waiting for review is
  // found. If it stands first of its type, the advice is to wait instead of to update.
  const isRenewed = qualificationOfType(inCategory, lapsed.qualificationType)?.status === 'PENDING_REVIEW';
  return {
    standing: `${label}${reviewStatusLabel(lapsed.status)}`,
    nextStep: isRenewed ? `等待平台核验新提交的${label}` : `在“资质与账户”更新${label}`,
  };
}

/**
 * `PENDING_REVIEW` is not among these, so a paper counts towards progress before it has been
 * approved.
 */
const NOT_ON_FILE = ['', 'REJECTED', 'EXPIRED', 'SUSPENDED'];

/** The alternatives count as one; a draft counts as on file, and a licence in force also while its renewal was refused. */
export function qualificationProgress(inCategory: readonly SupplierQualification[], categoryCode: string) {
  // A category without a set has no needs and yields 0 of 0, so a caller that divides by `total`
  // must expect zero.
  const { required = [], alternatives = [] } = QUALIFICATION_SETS_BY_CATEGORY[categoryCode] ?? {};
  const isLive = (type: string) =>
    [inCategory, countingPapers(inCategory)].some(
      (papers) => !NOT_ON_FILE.includes(qualificationOfType(papers, type)?.status ?? ''),
    );
  // With two required types of which one is live, and three alternatives of which one is live,
  // this is [true, false, true]: 2 of 3 completed.
  const needs = [...required.map(isLive), ...(alternatives.length > 0 ? [alternatives.some(isLive)] : [])];
  return { completed: needs.filter(Boolean).length, total: needs.length };
}

/** The form in which it is typed, and by its type what is typed there. */
export const QUALIFICATION = 'qualification';
/**
 * Category and type together make the key, so what is typed for one type is kept apart from the
 * same type in another category.
 */
export const kindOf = ({
  categoryCode,
  qualificationType,
}: Pick<QualificationForm, 'categoryCode' | 'qualificationType'>) => `${categoryCode} ${qualificationType}`;

/**
 * The questions and obligations depend on the category, so a form can't be moved to another
 * category by changing its code alone: it has to be built anew. Without a type, the first one
 * listed for the category is taken.
 */
export function emptyQualificationForm(categoryCode = 'TRAVEL_DOMESTIC', type = '') {
  const questions = CONDITIONAL_QUALIFICATION_QUESTIONS[categoryCode] ?? [];
  const obligations = CONTINUING_OBLIGATIONS_BY_CATEGORY[categoryCode] ?? [];
  return {
    categoryCode,
    qualificationType: type || (QUALIFICATION_TYPES_BY_CATEGORY[categoryCode]?.[0]?.[0] ?? ''),
    holderName: '',
    licenseNo: '',
    publicSummary: '',
    issuedAt: '',
    expiresAt: '',
    documentUrls: [] as string[],
    documentNames: [] as string[],
    sameCredentialConfirmed: false,
    /** What a supplier declares about one category. */
    governanceScope: {
      schemaVersion: 1,
      actualOperatingAddress: '',
      responsibleContact: '',
      complaintContact: '',
      emergencyContact: '',
      informationConfirmed: false,
      applicableMaterials: Object.fromEntries(questions.map(([code]) => [code, { decision: '', reason: '' }])),
      ongoingCommitments: Object.fromEntries(obligations.map(([code]) => [code, false])),
    },
  };
}

export type QualificationForm = ReturnType<typeof emptyQualificationForm>;

export type GovernanceScope = QualificationForm['governanceScope'];

/**
 * Compared with an empty form of the same category and type, so merely choosing these two does not
 * count as typing.
 */
export const isUntouched = (form: QualificationForm) =>
  form.documentUrls.length === 0 && isSame(form, emptyQualificationForm(form.categoryCode, form.qualificationType));

export const isDeclaration = (form: QualificationForm) => form.qualificationType === 'CATEGORY_GOVERNANCE_DECLARATION';

/**
 * The confirmation matters from the second file on: with one file this is true without a tick,
 * with two it needs one.
 */
export const isOneCredential = (form: QualificationForm) =>
  form.documentUrls.length <= 1 || form.sameCredentialConfirmed;

/** Every save makes a new record. */
export function saveQualification(form: QualificationForm) {
  // These three are taken out of the spread because they don't go out at the top level: the first
  // two travel under `sensitive`, and the scope is sent for a declaration only, else as null.
  const { documentNames, sameCredentialConfirmed, governanceScope, ...typed } = form;
  // Dates left blank are sent as null, overriding the values spread from the form.
  return apiClient.post('/supplier/v2/qualifications', {
    ...typed,
    issuedAt: form.issuedAt || null,
    expiresAt: form.expiresAt || null,
    sensitive: { documentNames, sameCredentialConfirmed: isOneCredential(form) },
    scope: isDeclaration(form) ? governanceScope : null,
  });
}

/**
 * Needs a record that is already saved, as only the id is sent and nothing from the form.
 */
export const submitQualification = (id: string) => apiClient.post(address`/supplier/v2/qualifications/${id}/submit`);

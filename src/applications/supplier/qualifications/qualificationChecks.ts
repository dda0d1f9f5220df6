/*
 * Checks the entries of an application against the requirements of the chosen scopes and lists
 * what still stands in the way. `validateOnboardingQualifications` looks first at the scopes and
 * at entries in the wrong place. Then, for each category, it looks at the documents, the facts and
 * merchant record in the declaration, and the answers. Entries are looked up by category and type,
 * and the declaration's scope is normalised before it is read, so a missing declaration shows up
 * as empty fields. Repeated issues are removed at the end.
 */
import { QUALIFICATION_TYPES_BY_CATEGORY } from '#catalogue/published/governance/qualifications.ts';
import { codeOf } from '#core/serverValues.ts';
import {
  hasQualificationDocuments,
  normalizeBusinessScopes,
  qualificationCategoriesForScopes,
  qualificationKey,
} from '#core/suppliers/businessScopes.ts';
import { type CommonGovernance, normalizeCategory, normalizeGovernance, slotKey } from './intake.ts';
import { type Check, type Fault, faultsOf, validateYeepayMerchantApplication } from './merchantChecks.ts';
import { DECLARATION, type QualificationEntry } from './qualificationEntry.ts';
import { type QualificationRequirementSet, qualificationRequirements, qualificationTypeLabel } from './requirements.ts';

export interface QualificationIssue extends Fault {
  /**
   * Absent from issues about the application as a whole. Together with the type it also decides
   * which issues count as the same.
   */
  categoryCode?: string;
  qualificationType?: string;
}

export const SCOPES_FIELD = 'requestedBusinessScopes';

export const alternativeField = (category: string) => `${category}.alternativeType`;
export const answerField = (category: string, type: string, part: 'decision' | 'reason') =>
  `${category}.${type}.${part}`;

// biome-ignore format: one check a line
const GOVERNANCE_CHECKS: Check<CommonGovernance>[] = [
  ['LEGAL_REPRESENTATIVE_REQUIRED', 'legalRepresentativeName', '请填写法定代表人或个体经营者姓名'],
  ['REGISTERED_ADDRESS_REQUIRED', 'registeredAddress', '请填写营业执照登记地址'],
  ['OPERATING_ADDRESS_REQUIRED', 'actualOperatingAddress', '请填写实际经营地址'],
  ['RESPONSIBLE_CONTACT_NAME_REQUIRED', 'responsibleContactName', '请填写业务联系人姓名'],
  ['RESPONSIBLE_CONTACT_MOBILE_REQUIRED', 'responsibleContactMobile', '请填写业务联系人手机号'],
  ['RESPONSIBLE_CONTACT_EMAIL_REQUIRED', 'responsibleContactEmail', '请填写业务联系人邮箱'],
  ['INFORMATION_CONFIRMATION_REQUIRED', 'informationConfirmed', '请确认本次申请信息真实、完整'],
  ['YEEPAY_APPLICATION_CONSENT_REQUIRED', 'yeepayApplicationConsentConfirmed', '请阅读专项告知，并同意平台加密保存及向易宝提供本次首次进件所需资料'],
];

/**
 * For issues that have no field of their own; they lead to the choice of scopes.
 */
const scopeIssue = (code: string, message: string): QualificationIssue => ({ code, field: SCOPES_FIELD, message });

function placeIssues(entry: QualificationEntry, categories: readonly string[]): QualificationIssue[] {
  const category = codeOf(entry.categoryCode);
  // A category that wasn't chosen ends the check, so one entry never gives both issues. Neither
  // issue names its category, so several misplaced entries are told once for each code.
  if (!categories.includes(category)) {
    return [scopeIssue('QUALIFICATION_CATEGORY_NOT_SELECTED', '资质材料与所选经营类目不一致')];
  }
  const isListed = QUALIFICATION_TYPES_BY_CATEGORY[category]?.some(
    ([type]) => type === codeOf(entry.qualificationType),
  );
  return isListed ? [] : [scopeIssue('QUALIFICATION_TYPE_NOT_ALLOWED', '资质材料放入了错误的证照位置')];
}

type EntryOf = (type: string) => QualificationEntry | undefined;

function documentIssues(requirements: QualificationRequirementSet, entryOf: EntryOf, scopes: readonly string[]) {
  const { categoryCode, required, alternatives } = requirements;
  const labelOf = (type: string) => qualificationTypeLabel(categoryCode, type, scopes);
  const issues = required.flatMap((type): QualificationIssue[] => {
    const place = { qualificationType: type, field: slotKey(categoryCode, type) };
    // A missing entry and an entry without pages get different codes, though both lead to the same
    // slot.
    if (!entryOf(type))
      return [{ ...place, code: 'REQUIRED_QUALIFICATION_MISSING', message: `请补齐${labelOf(type)}` }];
    // The declaration carries its facts in `scope` and has no pages, so its presence is enough
    // here; its content is checked elsewhere.
    if (type === DECLARATION || hasQualificationDocuments(entryOf(type))) return [];
    return [{ ...place, code: 'REQUIRED_QUALIFICATION_DOCUMENT_MISSING', message: `请上传${labelOf(type)}` }];
  });
  // One alternative with pages is enough, and it needn't be the one the applicant chose.
  if (alternatives.length > 0 && !alternatives.map(entryOf).some(hasQualificationDocuments)) {
    // An alternative may be listed without pages, which is how a choice without an upload arrives.
    // The issue then leads to that slot; without any choice it leads to the choice itself.
    const chosen = alternatives.find(entryOf);
    issues.push({
      code: 'ALTERNATIVE_QUALIFICATION_MISSING',
      field: chosen ? slotKey(categoryCode, chosen) : alternativeField(categoryCode),
      message: `请在“${alternatives.map(labelOf).join('／')}”中至少上传一项`,
    });
  }
  return issues;
}

function answerIssues(requirements: QualificationRequirementSet, entryOf: EntryOf): QualificationIssue[] {
  const { categoryCode, applicabilityItems, commitments } = requirements;
  // Without a declaration this is an empty entry, so each question counts as unanswered and each
  // commitment as unconfirmed.
  const { applicableMaterials, ongoingCommitments } = normalizeCategory(entryOf(DECLARATION)?.scope);
  const unanswered = applicabilityItems.flatMap(([type, question]) => {
    const { decision = '', reason = '' } = applicableMaterials[type] ?? {};
    const issue = (code: string, field: string, message: string) => [{ code, field, message, qualificationType: type }];
    // Each question raises at most one issue. An applicable material needs pages, and a reason
    // doesn't replace them.
    if (decision === 'APPLICABLE') {
      if (hasQualificationDocuments(entryOf(type))) return [];
      return issue(
        'APPLICABLE_DOCUMENT_REQUIRED',
        slotKey(categoryCode, type),
        `“${question}”已选择适用，请上传对应材料`,
      );
    }
    // Both answers excuse the applicant from uploading, so a reason of more than blanks is asked
    // for in return.
    if (decision === 'NOT_APPLICABLE' || decision === 'COVERED_BY_PRIMARY_BASIS') {
      const field = answerField(categoryCode, type, 'reason');
      return reason.trim()
        ? []
        : issue('APPLICABILITY_REASON_REQUIRED', field, `请说明“${question}”不适用或已被覆盖的理由`);
    }
    // Reached by an empty decision and also by any value other than the three above.
    const field = answerField(categoryCode, type, 'decision');
    return issue('APPLICABILITY_DECISION_REQUIRED', field, `请判断“${question}”是否适用`);
  });
  // The code of the commitment goes into `qualificationType`. All of these issues share one code,
  // so without it only the first unconfirmed commitment would outlast the removal of duplicates.
  const unconfirmed = commitments
    .filter(([code]) => !ongoingCommitments[code])
    .map(([code, text]) => ({
      ...scopeIssue('GOVERNANCE_COMMITMENT_REQUIRED', `请确认“${text}”`),
      qualificationType: code,
    }));
  return [...unanswered, ...unconfirmed];
}

/** All that stands in the way of sending these qualifications, in the order in which it is told. */
export function validateOnboardingQualifications(
  businessScopes: readonly string[],
  qualifications: readonly QualificationEntry[],
): QualificationIssue[] {
  const scopes = normalizeBusinessScopes(businessScopes);
  // Without a scope there are no requirements to check against, so this issue stands alone, even
  // if entries were sent.
  if (scopes.length === 0) return [scopeIssue('BUSINESS_SCOPE_REQUIRED', '请至少选择一个经营类目')];
  const categories = qualificationCategoriesForScopes(scopes);
  // If two entries share a category and type, the later one is checked. `placeIssues` still sees
  // both.
  const bySlot = new Map(qualifications.map((entry) => [qualificationKey(entry), entry]));

  function categoryIssues(categoryCode: string) {
    const requirements = qualificationRequirements(categoryCode);
    const entryOf: EntryOf = (qualificationType) => bySlot.get(qualificationKey({ categoryCode, qualificationType }));
    // Each category has its own declaration, so the common facts are checked for each of them. A
    // name missing from two declarations gives two issues, told apart by the category added below.
    const governance = normalizeGovernance(entryOf(DECLARATION)?.scope);
    return [
      ...documentIssues(requirements, entryOf, scopes),
      ...faultsOf(governance, GOVERNANCE_CHECKS),
      ...validateYeepayMerchantApplication(governance.yeepayMerchantApplication),
      ...answerIssues(requirements, entryOf),
    ].map((issue) => ({ ...issue, categoryCode }));
  }

  // Compares the distinct codes sent with those that were kept: two sent and one kept means that a
  // scope was dropped. If none is kept, the early return above has already answered.
  const hasClosedScope = new Set(businessScopes.map(codeOf)).size > scopes.length;
  const issues: QualificationIssue[] = [
    ...(hasClosedScope ? [scopeIssue('BUSINESS_SCOPE_INVALID', '申请中包含当前不开放的经营类目')] : []),
    ...qualifications.flatMap((entry) => placeIssues(entry, categories)),
    ...categories.flatMap(categoryIssues),
  ];
  const keys = issues.map((issue) => `${issue.code}::${qualificationKey(issue)}`);
  // Keeps the first issue for each key. Field and message aren't part of the key, so of issues
  // with the same code, category and type only the earliest is told.
  return issues.filter((_, index) => keys.indexOf(keys[index] ?? '') === index);
}

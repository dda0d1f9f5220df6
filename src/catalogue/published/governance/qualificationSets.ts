import type { CategoryCode } from '#core/phase1Categories.ts';
import { type ByCategory, QUALIFICATION_TYPES_BY_CATEGORY } from './qualifications.ts';

interface QualificationSets {
  required: readonly string[];
  /** Any one of them will do. */
  alternatives: readonly string[];
  /** Never stands in the way of an approval. */
  optional?: readonly string[];
}

/** A document that is in none of the sets is conditional. */
export const QUALIFICATION_SETS_BY_CATEGORY: ByCategory<QualificationSets> = {
  TRAVEL_DOMESTIC: {
    required: ['BUSINESS_LICENSE', 'TRAVEL_AGENCY_BUSINESS_LICENSE', 'CATEGORY_GOVERNANCE_DECLARATION'],
    alternatives: [],
    optional: [
      'TRAVEL_AGENCY_LIABILITY_INSURANCE',
      'TRAVEL_QUALITY_GUARANTEE_COMPLIANCE',
      'SETTLEMENT_BANK_ACCOUNT_PROOF',
    ],
  },
  PERFORMANCE_LIVE: {
    required: ['BUSINESS_LICENSE'],
    alternatives: ['COMMERCIAL_PERFORMANCE_LICENSE', 'PERFORMANCE_VENUE_FILING'],
  },
  HABITAT_STAY: {
    required: ['BUSINESS_LICENSE', 'CATEGORY_GOVERNANCE_DECLARATION'],
    alternatives: ['HABITAT_OPERATION_FILING', 'SPECIAL_INDUSTRY_LICENSE', 'LOCAL_LODGING_OPERATION_BASIS'],
  },
  GOODS_PREPACKAGED_FOOD: {
    required: [
      'BUSINESS_LICENSE',
      'FOOD_PRODUCTION_LICENSE',
      'FOOD_PRODUCTION_SCOPE',
      'CATEGORY_GOVERNANCE_DECLARATION',
    ],
    alternatives: [],
  },
  GOODS_CULTURAL_CREATIVE: {
    required: ['BUSINESS_LICENSE', 'INTELLECTUAL_PROPERTY_RIGHTS', 'CATEGORY_GOVERNANCE_DECLARATION'],
    alternatives: [],
  },
} satisfies Record<CategoryCode, QualificationSets>;

/** What a supplier must have beyond the types `held`. Of the alternatives, the first stands for all. */
export function missingQualifications(categoryCode: string, held: readonly string[]): string[] {
  const { required = [], alternatives = [] } = QUALIFICATION_SETS_BY_CATEGORY[categoryCode] ?? {};
  const oneOf = alternatives.some((type) => held.includes(type)) ? [] : alternatives.slice(0, 1);
  return [...required.filter((type) => !held.includes(type)), ...oneOf];
}

/** All of them were approved once. */
const DECIDED_STATUSES = ['APPROVED', 'EXPIRED', 'SUSPENDED', 'REVERIFICATION_DUE'];

/** Of several papers of one type the latest counts. One that is under review, or was refused, replaces none. */
export function countingPapers<Paper extends { qualificationType: string; status: string }>(
  latestFirst: readonly Paper[],
): Paper[] {
  const decided = latestFirst.filter(({ status }) => DECIDED_STATUSES.includes(status));
  return decided.filter(
    ({ qualificationType: type }, index) =>
      decided.findIndex(({ qualificationType }) => qualificationType === type) === index,
  );
}

export type QualificationKind = 'REQUIRED' | 'ALTERNATIVE' | 'OPTIONAL' | 'CONDITIONAL';

export function qualificationKind(categoryCode: string, type: string): QualificationKind {
  const sets = QUALIFICATION_SETS_BY_CATEGORY[categoryCode];
  if (sets?.required.includes(type)) return 'REQUIRED';
  if (sets?.alternatives.includes(type)) return 'ALTERNATIVE';
  return sets?.optional?.includes(type) ? 'OPTIONAL' : 'CONDITIONAL';
}

export const qualificationRows = (categoryCode: string) =>
  (QUALIFICATION_TYPES_BY_CATEGORY[categoryCode] ?? []).map(([qualificationType, label]) => ({
    categoryCode,
    qualificationType,
    label,
    kind: qualificationKind(categoryCode, qualificationType),
  }));

/*
 * Finds which of a supplier's agreement requirements counts for a code and words its standing for
 * display. The code comes from the table by category or is the settlement constant; what
 * `currentRequirement` returns, `undefined` included, is just what `agreementRequirementState`
 * takes.
 */
import type { AgreementRequirement } from '#core/agreements/agreementRequirements.ts';
import { REDO_AGREEMENT_STATUSES, SIGNED_AGREEMENT_STATUSES } from '#core/agreements/agreementStates.ts';
import type { CategoryCode } from '#core/phase1Categories.ts';

/** Signed once, each covers all of a supplier's products in its category. */
export const CATEGORY_AGREEMENT_CODES: Readonly<Partial<Record<string, string>>> = {
  TRAVEL_DOMESTIC: 'A09_1_TRAVEL_OPERATION',
  HABITAT_STAY: 'A09_2_LODGING_OPERATION',
  PERFORMANCE_LIVE: 'A09_3_LIVE_EVENT_OPERATION',
  GOODS_PREPACKAGED_FOOD: 'A09_4_FOOD_OPERATION',
  GOODS_CULTURAL_CREATIVE: 'A09_5_CULTURAL_GOODS_OPERATION',
} satisfies Record<CategoryCode, string>;

export const SETTLEMENT_AGREEMENT_CODE = 'A10_REVENUE_SETTLEMENT_TAX';

/**
 * A requirement whose status is among the redo statuses is passed over even if its version is
 * current, so the caller gets `undefined`, the same as when there is none.
 */
export const currentRequirement = (requirements: readonly AgreementRequirement[], code: string | undefined) =>
  requirements.find(
    ({ agreementCode, status, isCurrentVersion }) =>
      agreementCode === code && isCurrentVersion && !REDO_AGREEMENT_STATUSES.includes(status),
  );

export function agreementRequirementState(requirement: AgreementRequirement | undefined, fallbackLabel: string) {
  // A missing requirement counts as unsigned, and the caller supplies the words, since only it
  // knows why there may be none.
  if (!requirement) return { label: fallbackLabel, tone: 'gold', signed: false };
  return SIGNED_AGREEMENT_STATUSES.includes(requirement.status)
    ? { label: '已签署并留档', tone: 'green', signed: true }
    : { label: '待主体签署', tone: 'gold', signed: false };
}

/*
 * Builds the form value for a newly chosen entity, lists the relationships its kind may pick, and
 * turns the state of the picker into at most one finding for the form. A fresh settlement starts
 * from `createOperatingEntitySettlement`; the finding comes from `validateOperatingEntity`, but is
 * asked for only once the entities have been read.
 */
import type { Finding } from '#ui/form/findings.ts';
import {
  createOperatingEntitySettlement,
  type OperatingEntitySettlement,
  type OperatingEntityType,
  RELATIONSHIP_OPTIONS,
  validateOperatingEntity,
} from './operatingEntitySettlement.ts';

/** The path by which findings lead to the picker; its fields stand below it. */
export const ENTITY_FIELD = 'operatingEntitySettlement';

export const ENTITY_READ_FAILURE = '经营主体状态读取失败';

/**
 * Each pair passes the relationship checks of `validateOperatingEntity`, so a fresh settlement
 * doesn't open with a relationship that is refused.
 */
const USUAL_RELATIONSHIPS = {
  PERSONAL: 'SELF',
  INDIVIDUAL_BUSINESS: 'INDIVIDUAL_OPERATOR',
  ENTERPRISE: 'LEGAL_REPRESENTATIVE',
};

/** A new entity whose kind has just been chosen. */
export function freshSettlement(
  entityType: OperatingEntityType,
  verifiedRealName: string | null | undefined,
): OperatingEntitySettlement {
  const legalName = entityType === 'PERSONAL' ? verifiedRealName : '';
  // The relationship has to follow the spread: the created settlement leaves it empty for both
  // kinds of business.
  return {
    ...createOperatingEntitySettlement({ entityType, legalName }),
    relationshipType: USUAL_RELATIONSHIPS[entityType],
  };
}

/**
 * 'SELF' is not on offer, and an enterprise also loses 'INDIVIDUAL_OPERATOR', which validation
 * refuses for it. That leaves an enterprise two choices under the blank one, and an individual
 * business three.
 */
export const relationshipOptionsOf = (entityType: OperatingEntityType) => [
  { value: '', label: '请选择' },
  ...RELATIONSHIP_OPTIONS.filter(
    ({ value }) => value !== 'SELF' && !(entityType === 'ENTERPRISE' && value === 'INDIVIDUAL_OPERATOR'),
  ),
];

/** `areEntitiesRead` is what the picker last reported, or null before it has. */
export function entityFinding(
  settlement: OperatingEntitySettlement,
  areEntitiesRead: boolean | null,
  verifiedRealName: string | null | undefined,
  waitingText = '正在核验经营主体，请稍后再提交。',
): Finding | null {
  // Null and false both hold the form back, with different words: null is still waiting, false is
  // a failed read.
  if (!areEntitiesRead) {
    return { path: ENTITY_FIELD, message: areEntitiesRead === null ? waitingText : ENTITY_READ_FAILURE };
  }
  // Only the first issue is shown, so the order of the checks in `checksOf` decides what the user
  // is told first.
  const [issue] = validateOperatingEntity(settlement, { verifiedRealName }).issues;
  if (!issue) return null;
  // These two fields are settled in the picker itself. An issue on `registrationNo` goes to
  // 'operatingEntitySettlement.registrationNo' instead.
  const isAboutChoice = issue.field === 'operatingEntityId' || issue.field === 'entityType';
  return { path: isAboutChoice ? ENTITY_FIELD : `${ENTITY_FIELD}.${issue.field}`, message: issue.message };
}

/*
 * Keeps the governance tables in step with each other: the declaration's questions have to match
 * the conditional documents, and codes have to turn into labels with a sensible fallback.
 */
import { expect, test } from 'vitest';
import { PHASE1_CATEGORIES } from '#core/phase1Categories.ts';
import { CONDITIONAL_QUALIFICATION_QUESTIONS } from './declaration.ts';
import { qualificationRows } from './qualificationSets.ts';
import { qualificationLabel } from './qualifications.ts';
import { reviewStatusLabel } from './reviewStatus.ts';

test.each(PHASE1_CATEGORIES)('the declaration of $code asks about exactly its conditional documents', ({ code }) => {
  const conditional = qualificationRows(code).filter(({ kind }) => kind === 'CONDITIONAL');
  // A category without questions counts as asking nothing, which fits `PERFORMANCE_LIVE`, whose
  // documents are all required or alternatives. Sorting below leaves order out, but a missing,
  // extra or repeated code fails.
  const asked = (CONDITIONAL_QUALIFICATION_QUESTIONS[code] ?? []).map(([type]) => type);
  expect(conditional.map(({ qualificationType }) => qualificationType).sort()).toEqual(asked.sort());
});

test.each([
  [qualificationLabel('GOODS_CULTURAL_CREATIVE', 'INTELLECTUAL_PROPERTY_RIGHTS'), '知识产权权属／授权材料'],
  [qualificationLabel('NEW_CATEGORY', 'BUSINESS_LICENSE'), 'BUSINESS_LICENSE'],
  [qualificationLabel('HABITAT_STAY'), '资质材料'],
  [reviewStatusLabel('pending_review'), '待审核'],
  [reviewStatusLabel('ARCHIVED'), 'ARCHIVED'],
  [reviewStatusLabel(''), '未知'],
])('a code is shown by its label, else as it is: %s', (label, expected) => {
  expect(label).toBe(expected);
});

/*
 * Checks the settlement rules with tables of cases: which fields are complained of, what record is
 * sent, and which code a reused entity carries. Most inputs are a small change to a valid person
 * or company, so that a failing row points to the one rule it touches.
 */
import { expect, it } from 'vitest';
import {
  assertOperatingEntity,
  normalizeOperatingEntitySettlement,
  reuseOperatingEntitySettlement,
  validateOperatingEntity,
} from './operatingEntitySettlement.ts';

/**
 * 18 characters without I, O, S, V or Z, as `isValidCreditCode` wants. The first digit, 9, also
 * keeps it from looking like a person's number.
 */
const CODE = '91530100MA6K3T8W1D';
const OTHER_CODE = '92530702MA6N5R7X2E';
/**
 * The blanks round the name and the lower-case type are deliberate: both must be normalised before
 * the name can equal the verified one.
 */
const PERSON = { entityType: 'individual', legalName: ' 李远山 ', yeepayOnboardingConfirmed: true };
/**
 * Keeps the person's name, which needn't match here, as the comparison with the verified name is
 * for 'PERSONAL' only.
 */
const COMPANY = { ...PERSON, entityType: 'company', registrationNo: CODE, relationshipType: 'legal_representative' };

// Each row gives a title, a settlement and the fields at fault, in the order of the checks. The
// same field may come twice: with mode 'other' the id doesn't make a reuse, so the empty name is
// both too short and different from the verified one.
it.each([
  ['nothing', {}, ['entityType', 'legalName', 'yeepayOnboardingConfirmed']],
  ['the verified person', PERSON, []],
  ['another person', { ...PERSON, legalName: '李远' }, ['legalName']],
  ['a confirmation as text', { ...PERSON, yeepayOnboardingConfirmed: 'true' }, ['yeepayOnboardingConfirmed']],
  ['a code in lower case, with blanks', { ...COMPANY, registrationNo: '9153 0100　ma6k3t8w1d' }, []],
  ['a code with an O', { ...COMPANY, registrationNo: CODE.replace('0', 'O') }, ['registrationNo']],
  ["a person's number for a code", { ...COMPANY, registrationNo: '11010519491231002X' }, ['registrationNo']],
  ['a code of digits alone', { ...COMPANY, registrationNo: '914403001922038216' }, []],
  ['a short code', { ...COMPANY, registrationNo: CODE.slice(1) }, ['registrationNo']],
  ['a name of 100 characters', { ...COMPANY, legalName: '山'.repeat(100) }, []],
  ['a name of 101', { ...COMPANY, legalName: '山'.repeat(101) }, ['legalName']],
  ['a company without a relationship', { ...COMPANY, relationshipType: '' }, ['relationshipType']],
  ['a company run by its operator', { ...COMPANY, relationshipType: 'INDIVIDUAL_OPERATOR' }, ['relationshipType']],
  ['a company as oneself', { ...COMPANY, relationshipType: 'SELF' }, []],
  ['a shop as oneself', { ...COMPANY, entityType: 'sole_trader', relationshipType: 'SELF' }, ['relationshipType']],
  ['an id alone', { operatingEntityId: 'e1' }, []],
  [
    'an id on a new entity',
    { ...PERSON, legalName: '', mode: 'other', operatingEntityId: 'e1' },
    ['legalName', 'legalName'],
  ],
  ['a reuse without an id', { ...PERSON, mode: 'reuse' }, ['operatingEntityId']],
])('checks %s', (_, settlement, fields) => {
  const { issues } = validateOperatingEntity(settlement, { verifiedRealName: '李远山' });
  expect(issues.map(({ field }) => field)).toEqual(fields);
});

it('sends exactly the normalised record, or throws the first issue', () => {
  // `extra` must be gone, and the relationship, which was not given, becomes 'SELF' because the
  // type is personal. No applicant is passed, so the name is not compared with a verified one.
  expect(assertOperatingEntity({ ...PERSON, extra: 1 })).toEqual({
    mode: 'NEW',
    operatingEntityId: null,
    entityType: 'PERSONAL',
    relationshipType: 'SELF',
    legalName: '李远山',
    registrationNo: '',
    yeepayOnboardingConfirmed: true,
  });
  expect(() => assertOperatingEntity({})).toThrow(
    expect.objectContaining({ statusCode: 400, code: 'OPERATING_ENTITY_TYPE_REQUIRED' }),
  );
});

// In turn: a valid preferred code wins, an invalid one gives way to the code already held for the
// same entity, and a change to another entity drops that code.
it.each([
  ['e1', OTHER_CODE, OTHER_CODE],
  ['e1', 'not a code', CODE],
  ['e2', '', ''],
])('reusing %s with the known code "%s" carries "%s"', (id, preferredRegistrationNo, carried) => {
  const currentValue = { operatingEntityId: 'e1', registrationNo: CODE };
  const reused = reuseOperatingEntitySettlement({ currentValue, operatingEntity: { id }, preferredRegistrationNo });
  expect(normalizeOperatingEntitySettlement(reused)).toMatchObject({ operatingEntityId: id, registrationNo: carried });
});

/*
 * Pins the payout rules that are easy to break: how a profile's status is worded, how a test
 * reference is built, and which payee a test belongs to.
 */
import { expect, test } from 'vitest';
import { type NaturalPayoutOrder, readPayoutProfile } from './naturalPayout.ts';
import { isTestFor, naturalPayoutProfileStatusLabel, testReferenceOf } from './payoutRules.ts';

// The first status has a leading blank and small letters and is still recognized. SUCCESS without
// an externalRecipientId doesn't count as an established profile.
test.each([
  [{ applicationStatus: ' hq_reviewing', hqReviewComplete: true }, '总部已通过，待提交易宝'],
  [{ applicationStatus: 'SUCCESS' }, '易宝处理中（SUCCESS）'],
  [{ applicationStatus: 'DRAFT' }, '易宝处理中（DRAFT）'],
  [{}, '尚未提交易宝'],
])('the status of %j', (sent, label) => {
  expect(naturalPayoutProfileStatusLabel(readPayoutProfile(sent))).toBe(label);
});

test('a test reference holds only the plain start of the id', () => {
  // Colon, slash and the Chinese character go, which leaves 'abcd-' and 30 x. The cut at 24 keeps
  // 5 + 19 characters.
  expect(testReferenceOf(`ab:c/d-甲${'x'.repeat(30)}`, 17)).toBe(`HQ_abcd-${'x'.repeat(19)}_17`);
});

test('a test belongs to its payee, not to a namesake', () => {
  const test = { name: '杨晚秋', testReference: testReferenceOf('payout-7', 17) } as NaturalPayoutOrder;
  // One id is the beginning of the other, so comparing by prefix alone would wrongly match both.
  const payees = ['payout-7', 'payout-71'].map((id) => readPayoutProfile({ id, user: { realName: '杨晚秋' } }));
  expect(payees.map((payee) => isTestFor(payee, test))).toEqual([true, false]);
});

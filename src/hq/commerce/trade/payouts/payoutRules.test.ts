import { expect, test } from 'vitest';
import { readPayoutProfile } from './naturalPayout.ts';
import { naturalPayoutProfileStatusLabel, testReferenceOf } from './payoutRules.ts';

test.each([
  [{ applicationStatus: ' hq_reviewing', hqReviewComplete: true }, '总部已通过，待提交易宝'],
  [{ applicationStatus: 'SUCCESS' }, '易宝处理中（SUCCESS）'],
  [{ applicationStatus: 'DRAFT' }, '易宝处理中（DRAFT）'],
  [{}, '尚未提交易宝'],
])('the status of %j', (sent, label) => {
  expect(naturalPayoutProfileStatusLabel(readPayoutProfile(sent))).toBe(label);
});

test('a test reference holds only the plain start of the id', () => {
  expect(testReferenceOf(`ab:c/d-甲${'x'.repeat(30)}`, 17)).toBe(`HQ_abcd-${'x'.repeat(19)}_17`);
});

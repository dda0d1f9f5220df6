/*
 * Checks how submit issues are worded and grouped, passing raw server values through
 * `readSubmitIssue` first.
 */
import { expect, test } from 'vitest';
import { describeSubmitIssue, groupSubmitIssues, readSubmitIssue } from './submitIssues.ts';

// The second row guards the order of replacement: with the shorter code replaced first, the longer
// would end up as TRAVEL_AGENCY_营业执照.
test.each([
  [{ qualificationType: 'BUSINESS_LICENSE', code: 'MISSING' }, '缺少已通过的经营许可／合规材料：营业执照'],
  [{ message: 'TRAVEL_AGENCY_BUSINESS_LICENSE、BUSINESS_LICENSE' }, '旅行社业务经营许可证、营业执照'],
  [{ message: 'TRAVEL_BRANCH_FILING' }, '旅行社分社备案（设立时适用）'],
  [{}, '请补充对应信息'],
])('%j reads %s', (issue, text) => expect(describeSubmitIssue(readSubmitIssue(issue), 'TRAVEL_DOMESTIC')).toBe(text));

test('groups stand in the order of their first issue', () => {
  // The issue without a group falls under product content, while the unknown group keeps its own
  // place and gets the general title.
  const groups = groupSubmitIssues(
    [{ group: 'MEDIA' }, {}, { group: 'OTHER' }, { group: 'MEDIA' }].map(readSubmitIssue),
  );
  expect(groups.map(({ title, issues }) => `${title} ${issues.length}`)).toEqual([
    '图片素材 2',
    '产品内容 1',
    '产品信息 1',
  ]);
});

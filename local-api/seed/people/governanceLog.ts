/*
 * Records the decisions headquarters took about people, as a constant list built on load. Entries
 * refer to people by id, and those about stars and ended roles have to agree with what the
 * people's own records say.
 */
import type { GovernanceEntry } from '../../records/people/governanceLog.ts';
import { daysAgo } from '../daysAgo.ts';

/**
 * The id is made of person and days, so two entries for one person need different days, as the two
 * rejections at 8 and 5 have.
 */
const entry = (
  days: number,
  personId: string,
  actionType: GovernanceEntry['actionType'],
  reason: string,
  facts: Partial<GovernanceEntry> = {},
): GovernanceEntry => ({
  id: `governance-${personId}-${days}`,
  personId,
  actionType,
  reason,
  operatorId: 'user-headquarters',
  createdAt: daysAgo(days),
  ...facts,
});

/** The oldest first. */
export const GOVERNANCE_LOG: GovernanceEntry[] = [
  entry(279, 'yang-wanqiu', 'GRANT_ROLE', '样片与证书核验无误。', { targetRole: 'ARTIST_BASIC' }),
  entry(120, 'user-companion', 'SET_IDENTITY_STAR', '连续两季没有投诉，住客回访评价很高。', {
    targetRole: 'TAVRIN',
    metadata: { starred: true },
  }),
  entry(60, 'yang-wanqiu', 'SET_IDENTITY_STAR', '作品的歌词、出处和传承关系都记录完整，编辑部一致推荐。', {
    targetRole: 'ARTIST_BASIC',
    metadata: { starred: true },
  }),
  entry(21, 'user-terminated', 'TERMINATE_ROLE', '两次把别人的演出录像当作本人作品提交，经核实属实。', {
    targetRole: 'ARTIST_BASIC',
  }),
  entry(12, 'user-banned', 'BAN', '多次在评论区发布站外交易链接，提醒后仍未停止。'),
  entry(
    8,
    'user-applicant-returned',
    'REJECT_ROLE_APPLICATION',
    '请写明已经在合作的人物，并补一份对方同意协作的证明。',
    {
      targetRole: 'PRINCIPAL',
    },
  ),
  entry(5, 'user-applicant-returned', 'REJECT_ROLE_APPLICATION', '证书照片看不清姓名和发证单位，请重新拍一张完整的。', {
    targetRole: 'ARTIST_BASIC',
  }),
];

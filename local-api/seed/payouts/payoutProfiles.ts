/*
 * Lists the bank cards that payees have registered, at different points of the application for
 * payouts. Times are computed once, when the module loads.
 */
import type { PayoutProfile } from '../../records/payouts/payoutProfiles.ts';
import { daysAgo } from '../daysAgo.ts';

type Progress = Pick<PayoutProfile, 'applicationStatus' | 'externalRecipientId' | 'failureReason' | 'submittedAt'>;

/**
 * A given progress replaces the successful default as a whole and isn't merged with it. Passing
 * just HQ_REVIEWING therefore leaves the card without an external recipient id and without a
 * submission time.
 */
const card = (ownerId: string, bankName: string, lastDigits: string, progress?: Progress): PayoutProfile => ({
  id: `payout-${ownerId}`,
  ownerId,
  operatingEntityId: `entity-${ownerId}`,
  bankName,
  bankAccountMasked: `**** ${lastDigits}`,
  ...(progress ?? {
    applicationStatus: 'SUCCESS',
    externalRecipientId: `YP203581${lastDigits}`,
    submittedAt: daysAgo(200),
  }),
});

export const PAYOUT_PROFILES: PayoutProfile[] = [
  card('yang-wanqiu', '中国农业银行', '3816'),
  card('shen-zhiyuan', '中国建设银行', '0527'),
  card('lan-caiyue', '中国邮政储蓄银行', '7742'),
  card('ma-shihua', '中国农业银行', '6093', { applicationStatus: 'HQ_REVIEWING' }),
  card('hou-qiaozhi', '中国工商银行', '2158', { applicationStatus: 'RECEIVE', submittedAt: daysAgo(1) }),
  card('tian-xilan', '中国建设银行', '4471', {
    applicationStatus: 'SUBMISSION_FAILED',
    failureReason: '易宝接口超时，自动提交未完成',
  }),
  card('han-tieshu', '农村商业银行', '0000', {
    applicationStatus: 'REJECT',
    failureReason: '银行卡开户名与实名认证姓名不一致',
    submittedAt: daysAgo(3),
  }),
];

import type { PayoutProfile } from '../../records/payouts/payoutProfiles.ts';

const card = (ownerId: string, bankName: string, lastDigits: string, facts: Partial<PayoutProfile> = {}) =>
  ({
    id: `payout-${ownerId}`,
    ownerId,
    operatingEntityId: `entity-${ownerId}`,
    applicationStatus: 'SUCCESS',
    bankName,
    bankAccountMasked: `**** ${lastDigits}`,
    externalRecipientId: `YP203581${lastDigits}`,
    submittedAt: '2025-03-08T02:00:00.000Z',
    ...facts,
  }) satisfies PayoutProfile;

export const PAYOUT_PROFILES: PayoutProfile[] = [
  card('yang-wanqiu', '中国农业银行', '3816'),
  card('shen-zhiyuan', '中国建设银行', '0527'),
  card('lan-caiyue', '中国邮政储蓄银行', '7742'),
];

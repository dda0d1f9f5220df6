/*
 * Lists the payment-merchant profiles of the seeded users, each a finished, open profile except
 * where its facts say otherwise.
 */
import { addDays, todayInChina } from '#core/calendarDay.ts';
import type { MerchantProfile } from '../records/merchants/merchantProfiles.ts';

/**
 * Naming a stage at all, even COMPLETED, leaves out the web product and the channels; without one,
 * they are open and authorized. The facts come last, so an explicit undefined clears the
 * application number.
 */
const merchant = (holderId: string, serial: string, facts: Partial<MerchantProfile> = {}): MerchantProfile => ({
  id: `merchant-${holderId}`,
  operatingEntityId: `business-${holderId}`,
  stage: 'COMPLETED',
  applicationNo: `TYSHRW2025041${serial}`,
  webProducts: facts.stage ? undefined : 'OPEN',
  channels: facts.stage ? {} : { ALIPAY: 'AUTHORIZED', WECHAT: 'AUTHORIZED' },
  ...facts,
});

/**
 * Worked out once on loading, so the supplement deadline is seven days after that day.
 */
export const MERCHANT_PROFILES: MerchantProfile[] = [
  merchant('user-merchant-approved', '', { stage: 'READY_TO_SUBMIT', applicationNo: undefined }),
  merchant('user-merchant-opened', '91637', { stage: 'COMPLETED' }),
  merchant('user-merchant-channels', '84029', { channels: { ALIPAY: 'APPLIED', WECHAT: 'APPLIED' } }),
  merchant('user-supplier-supplement', '63954', {
    stage: 'REVIEW_BACK',
    supplement: {
      items: ['法人身份证人像面照片反光，证件号码无法辨认', '开户许可证上的账号与填写的结算账号不一致'],
      deadlineAt: `${addDays(todayInChina(), 7)} 18:00:00`,
    },
  }),
  merchant('user-merchant-signing', '70516', { stage: 'AGREEMENT_SIGNING' }),
  merchant('user-gulou-troupe', '47730', { stage: 'COMPLETED' }),
  merchant('user-supplier', '10372'),
  merchant('user-supplier-agent', '51208'),
  merchant('lan-caiyue', '28415'),
  merchant('user-merchant-suspended', '35082', { suspendedFor: '营业执照已变更，新执照核验完成前暂停收款。' }),
];

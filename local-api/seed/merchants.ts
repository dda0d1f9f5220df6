import type { MerchantProfile } from '../records/merchants/merchantProfiles.ts';

const merchant = (holderId: string, serial: string, facts: Partial<MerchantProfile> = {}): MerchantProfile => ({
  id: `merchant-${holderId}`,
  operatingEntityId: `business-${holderId}`,
  stage: 'COMPLETED',
  applicationNo: `TYSHRW2025041${serial}`,
  channels: facts.stage ? {} : { ALIPAY: 'AUTHORIZED', WECHAT: 'AUTHORIZED' },
  ...facts,
});

export const MERCHANT_PROFILES: MerchantProfile[] = [
  merchant('user-supplier', '10372'),
  merchant('lan-caiyue', '28415'),
  merchant('user-gulou-troupe', '47730', { stage: 'REVIEWING' }),
];

import { codeOf, recordOf, textOf } from '#core/serverValues.ts';

/** What the consoles read of a payment provider's sub-merchant profile. */
export interface SubMerchantProfile {
  applicationStatus?: unknown;
  providerPayload?: unknown;
  requiredAction?: unknown;
}

/** The first row of which either status holds decides. */
const STATUS_LABELS: readonly [provider: string, application: string | null, label: string][] = [
  ['REVIEW_BACK', 'SUPPLEMENT_REQUIRED', '易宝退回，待补充材料'],
  ['AUTHENTICITY_VERIFYING', null, '真实性核验处理中'],
  ['AGREEMENT_SIGNING', null, '待本人电子签约'],
  ['BUSINESS_OPENING', null, '已签约，等待易宝开通'],
  ['COMPLETED', 'ACTIVE', '易宝子商户已开通'],
  ['REVIEWING', 'SUBMITTED', '已受理，审核中'],
];

export const SUB_MERCHANT_OPEN_NOTICE = '易宝子商户已开通；Quenlo交易功能待平台验收开启。';

export const AUTHENTICITY_VERIFYING_NOTICE =
  '易宝已进入真实性核验阶段，当前尚未返回办理入口。Quenlo会自动查询原申请；无需重复提交。';

const providerStatusOf = (profile: SubMerchantProfile | null | undefined) =>
  codeOf(recordOf(profile?.providerPayload).providerApplicationStatus);

export function yeepaySubMerchantStatusLabel(profile?: SubMerchantProfile | null): string {
  const provider = providerStatusOf(profile);
  const application = codeOf(profile?.applicationStatus);
  const row = STATUS_LABELS.find((entry) => entry[0] === provider || entry[1] === application);
  return row?.[2] ?? (application || provider || '尚未发起');
}

/** The provider verifies, but has not yet said where the merchant is to go. */
export function isAwaitingVerificationLink(profile?: SubMerchantProfile | null): boolean {
  return providerStatusOf(profile) === 'AUTHENTICITY_VERIFYING' && !textOf(recordOf(profile?.requiredAction).url);
}

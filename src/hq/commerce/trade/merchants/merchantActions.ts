/*
 * Defines the steps that an operator can take on a merchant profile, from preparing the package to
 * submitting, synchronising and suspending. Nearly all spread onProfile, which derives the request
 * from the profile's id and a step, and then add their question and messages. Preparing stands
 * apart, because it also works on an entity without a profile and therefore has its own path and
 * body.
 */
import { address } from '#core/address.ts';
import { decision } from '#hq/commerce/decision.ts';
import { confirmation, trimmedReason } from '#ui/console/actions.tsx';
import { ifNow, ifSeen } from '#ui/console/findOut.ts';
import { type Channel, loadProfiles, MERCHANT_PROFILES, type MerchantOnboardingProfile } from './merchantOnboarding.ts';

/**
 * A channel added to Channel fails to compile until it has a name here.
 */
export const CHANNEL_NAMES = { ALIPAY: '支付宝', WECHAT: '微信支付' } satisfies Record<Channel, string>;

/**
 * The step isn't part of the key, so all steps on one profile share it.
 */
const key = ({ id }: { id: string }) => `merchant:${id}`;

const subject = ({ legalName }: { legalName: string }) => legalName;

/** `isDone` tells a profile on which the step was taken; a mere question to the provider changes nothing for certain. */
const onProfile = (step: string, isDone: (profile: MerchantOnboardingProfile) => boolean = () => false) => ({
  // Only the id goes through the address tag. The step is appended outside it, as it may contain
  // slashes of its own, as in "web-products/submit".
  path: ({ id }: MerchantOnboardingProfile) => MERCHANT_PROFILES + address`/${id}/` + step,
  key,
  body: () => ({}),
  subject,
  findOut: ifNow(loadProfiles, isDone),
});

const askToPrepare = confirmation(
  '确认该供应商已完成平台最终审核，并在平台本地加密组装、锁定易宝待提交材料包？本步不会向易宝上传证照，也不会发起真实进件；正式外发仍需再次人工确认。',
);

type MerchantCandidate = Pick<MerchantOnboardingProfile, 'id' | 'operatingEntityId' | 'legalName'>;

/** On a profile, or on an entity that has none yet. */
export const prepareApprovedSupplierMerchantProfile = decision<MerchantCandidate, true>({
  // Without an operatingEntityId there is no question, since the request would have no entity to
  // name.
  ask: ({ operatingEntityId }) => (operatingEntityId ? askToPrepare() : null),
  path: () => `${MERCHANT_PROFILES}/prepare-approved-supplier`,
  key,
  // The entity's id is sent, not `id`, which on an existing profile is that of the profile.
  // findOut searches by the same entity and wants READY_TO_SUBMIT too, so a profile in another
  // status isn't proof.
  body: (_, { operatingEntityId }) => ({ operatingEntityId }),
  failure: '准备易宝商户进件包失败',
  subject,
  findOut: ifSeen(loadProfiles, (profiles, { operatingEntityId }) =>
    profiles.some(
      (profile) => profile.operatingEntityId === operatingEntityId && profile.applicationStatus === 'READY_TO_SUBMIT',
    ),
  ),
});

/**
 * APPROVED and ACTIVE count as well, because a submitted profile may have moved on by the time it
 * is read again.
 */
export const submitPaymentMerchantProfile = decision({
  ...onProfile('submit', ({ applicationStatus }) => ['SUBMITTED', 'APPROVED', 'ACTIVE'].includes(applicationStatus)),
  ask: confirmation('确认把已锁定且留有审核追溯的正式材料包提交易宝？提交后不得临时改写字段。'),
  failure: '提交易宝商户进件失败',
});

export const syncPaymentMerchantProfile = decision({ ...onProfile('sync'), failure: '同步易宝商户进件状态失败' });

export const repeatPaymentMerchantNotification = decision({
  ...onProfile('repeat-notification'),
  ask: confirmation(
    '确认请易宝向本次申请预留的法定代表人／经办人联系方式重发电子签章通知？该动作不会更换申请号或重复提交资料；同一类型每自然日最多 5 次。',
  ),
  // Replaces the empty body from onProfile, so it has to stand after the spread.
  body: () => ({ type: 'ELECTRONIC_SIGNATURE' }),
  failure: '重复获取易宝电子签章通知失败',
});

/** All other statuses follow from what the provider answers. */
export const updatePaymentMerchantProfileStatus = decision({
  ...onProfile('status', ({ applicationStatus }) => applicationStatus === 'SUSPENDED'),
  // A failureReason that the profile already has is passed along in place of the standard wording.
  // The text that the operator settles on goes into the body as the new failureReason.
  ask: ({ legalName, failureReason }) =>
    trimmedReason(
      `暂停「${legalName || '供应商主体'}」后，该供应商的产品立即停止接受新订单，本控制台不能恢复。\n\n请输入原因`,
      failureReason || '等待支付机构补充材料回执。',
    )(),
  body: (failureReason) => ({ status: 'SUSPENDED', failureReason }),
  failure: '更新支付机构商户档案失败',
});

/**
 * A request number on the profile is the sign of success, whatever status the application has.
 */
export const submitPaymentMerchantWebProducts = decision({
  ...onProfile('web-products/submit', ({ webProducts }) => webProducts.requestNo !== ''),
  ask: confirmation(
    '确认由平台使用现有易宝子商户号补办微信 H5 与支付宝 H5 两项 Web 收款产品？本步不重复进件、不创建订单、不发生资金交易。',
  ),
  success: 'Web 收款产品申请已提交；后续继续同步同一申请号',
  failure: '提交易宝 Web 收款产品申请失败',
  reloads: 'always',
});

export const syncPaymentMerchantWebProducts = decision({
  ...onProfile('web-products/sync'),
  failure: '同步易宝 Web 收款产品申请失败',
  reloads: 'always',
});

/**
 * The channel goes into the path and also picks the record to check: WECHAT posts to
 * "channel-authorizations/WECHAT/submit" and looks at channels.WECHAT, so an application for
 * ALIPAY doesn't count.
 */
export const submitPaymentMerchantChannelAuthorization = (channel: Channel) =>
  decision({
    ...onProfile(`channel-authorizations/${channel}/submit`, ({ channels }) => channels[channel].isAppliedFor),
    ask: confirmation(
      `确认由平台复用该商家已经审核通过的入网资料，向易宝发起${CHANNEL_NAMES[channel]}商家认证？本步不要求商家重新填写资料；易宝如需本人确认，平台会生成官方办理入口。`,
    ),
    success: `${CHANNEL_NAMES[channel]}商家认证已发起；后续只同步同一申请`,
    failure: `发起${CHANNEL_NAMES[channel]}商家认证失败`,
    reloads: 'always',
  });

export const syncPaymentMerchantChannelAuthorization = (channel: Channel) =>
  decision({
    ...onProfile(`channel-authorizations/${channel}/sync`),
    failure: `同步${CHANNEL_NAMES[channel]}商家认证失败`,
    reloads: 'always',
  });

/*
 * Turns a merchant's onboarding profile into what the console shows and offers: a list of facts,
 * one note, and the steps possible now. Everything is derived from the profile passed in, and no
 * state is kept here. The note comes from a chain of checks where the first match wins, while the
 * steps come from a table whose entries each judge the profile on their own, so several can be
 * offered at once. Both rest on the same flags: an active merchant, then a ready web product, then
 * authorization channel by channel.
 */
import type { ApiResponse } from '#core/api/types.ts';
import type { Action } from '#ui/console/actions.tsx';
import type { Fact } from '#ui/console/ConsoleCard.tsx';
import { AUTHENTICITY_VERIFYING_NOTICE, SUB_MERCHANT_OPEN_NOTICE } from '#ui/console/subMerchantStatus.ts';
import {
  CHANNEL_NAMES,
  prepareApprovedSupplierMerchantProfile,
  repeatPaymentMerchantNotification,
  submitPaymentMerchantChannelAuthorization,
  submitPaymentMerchantProfile,
  submitPaymentMerchantWebProducts,
  syncPaymentMerchantChannelAuthorization,
  syncPaymentMerchantProfile,
  syncPaymentMerchantWebProducts,
  updatePaymentMerchantProfileStatus,
} from './merchantActions.ts';
import type { Channel, MerchantOnboardingProfile as Profile } from './merchantOnboarding.ts';

/**
 * The order of the checks decides. Authorization comes first, so a channel that is ready reads as
 * done even if its application still says REJECTED. A failed query is mentioned only when nothing
 * has been applied for; otherwise the application's own state is more telling.
 */
export function channelAuthorizationState(profile: Profile, channel: Channel): string {
  const { authorizationReady, applymentState, isAppliedFor, queryStatus } = profile.channels[channel];
  if (authorizationReady) return '已完成商家认证';
  if (['REJECTED', 'APPLYMENT_STATE_REJECTED'].includes(applymentState)) return '申请被退回';
  if (isAppliedFor) return '认证办理中';
  return queryStatus === 'CHECK_FAILED' ? '状态暂无法核验' : '待申请商家认证';
}

/**
 * Only PENDING is put into words; any other status is shown just as it was read.
 */
const providerAnswer = (status: string) => (status === 'PENDING' ? '等待易宝' : status);

/**
 * A product that is not ready reads differently before and after the merchant is active, since the
 * web product can't be requested until then.
 */
function webCollectionState({ webCollectionProductReady, merchantActive }: Profile): string {
  if (webCollectionProductReady) return '已开通';
  return merchantActive ? '尚未开通' : '等待商户开通';
}

export const progressFacts = (profile: Profile): Fact[] => [
  ['材料进件', profile.statusLabel],
  ['身份核验', providerAnswer(profile.kycStatus)],
  ['结算账户', providerAnswer(profile.settlementAccountStatus)],
  ['Web 收款', webCollectionState(profile)],
  ['支付宝收款', channelAuthorizationState(profile, 'ALIPAY')],
  ['微信支付收款', channelAuthorizationState(profile, 'WECHAT')],
];

/** Empty while nothing has gone to the provider and there is nothing else to say. */
export function progressNote(profile: Profile): string {
  const { failureReason, requiredAction, ready, authorizedPaymentChannels: channels, merchantActive } = profile;
  // What the provider wants settled comes before any good news, so a ready merchant with an open
  // action still sees that action. A failure reason hides the action, too.
  if (failureReason) return `易宝要求处理：${failureReason}`;
  if (requiredAction) return `${requiredAction.title}：${requiredAction.detail}`;
  // Exactly one open channel needs a warning about the other. With two, or with none listed, a
  // ready merchant falls through to the general notice.
  if (ready && channels.length === 1) {
    // The list has one entry here, so if it isn't ALIPAY it is named as WeChat Pay. A third
    // channel would need its own case.
    const name = CHANNEL_NAMES[channels.includes('ALIPAY') ? 'ALIPAY' : 'WECHAT'];
    return `当前只开放${name}收款；未完成商家认证的渠道不会出现在新建收银台中。另一个渠道可继续在下方办理。`;
  }
  if (ready) return SUB_MERCHANT_OPEN_NOTICE;
  // From here on the merchant is not ready. This check must precede those on merchantActive, which
  // would otherwise claim that the web products are still missing.
  if (profile.webCollectionProductReady && !profile.channelAuthorizationReady) {
    return 'Web 收款产品已经开通，但支付宝和微信支付的商家认证都尚未完成；平台需先发起至少一项认证，商家本人按支付机构要求确认后才可交易。';
  }
  // A product application with a status is already under way, so the note asks for a sync. Without
  // a status, the next check says that the products have yet to be requested.
  if (merchantActive && profile.webProducts.status) {
    return `Web 收款产品申请正在处理：${profile.webProducts.status}。继续同步同一申请号，不要重复提交商户资料。`;
  }
  if (merchantActive) {
    return '易宝子商户已经开通，但微信 H5 与支付宝 H5 两项 Web 收款产品尚未齐全；平台需补办后才能发布商品并接单。';
  }
  if (profile.isAwaitingVerificationLink) return AUTHENTICITY_VERIFYING_NOTICE;
  if (profile.providerApplicationStatus === 'BUSINESS_OPENING') {
    return '电子签约已经完成。Quenlo正在自动查询易宝最终开通结果，无需重复签署或重新提交资料。';
  }
  // Nothing has been submitted in these two states, so the closing text, which says the provider
  // has accepted the application, must not be reached. Every other status not caught above gets
  // that text.
  if (['PRECHECK', 'READY_TO_SUBMIT'].includes(profile.applicationStatus)) return '';
  return '易宝已受理。资料完整、已通过Quenlo预审且无需补充时，通常会在 2–3 个工作日内完成审核；实际时长以易宝反馈为准。无需重复提交，继续同步原申请即可。';
}

/**
 * One button of the merchant card: its action, its look, and the rule that decides from the
 * profile whether it is offered.
 */
interface Step {
  label: string;
  action: Action<Profile, unknown, ApiResponse>;
  look: { tone?: 'gold' | 'red'; solid?: boolean };
  isOffered: (profile: Profile) => boolean;
}

/**
 * The actions give answers of different types. The type parameter checks each entry where it is
 * written, and the cast then drops the answer type so that all fit into one Step array.
 */
const step = <Answer>(
  label: string,
  action: Action<Profile, Answer, ApiResponse>,
  isOffered: Step['isOffered'],
  look: Step['look'] = {},
) => ({ label, action, isOffered, look }) as Step;

const MAIN = { tone: 'gold', solid: true } as const;

/**
 * Compares exactly, with no change of case, so 'ready_to_submit' doesn't match 'READY_TO_SUBMIT'.
 */
const isIn = ({ applicationStatus }: Profile, ...statuses: string[]) => statuses.includes(applicationStatus);

/**
 * Shared by the request and the sync of the web products. The request number then tells them
 * apart, so the two are not offered together.
 */
const lacksWebProducts = (profile: Profile) => profile.merchantActive && !profile.webCollectionProductReady;

/**
 * Builds the pair of steps for one channel. Both need an active merchant with the web product and
 * a channel not yet authorized; isAppliedFor then picks one. An ALIPAY application with
 * applymentId '1' that was rejected still counts as applied for, so it gets the sync and not a
 * second application.
 */
function channelSteps(channel: Channel): Step[] {
  const lacksChannel = ({ merchantActive, webCollectionProductReady, channels }: Profile) =>
    merchantActive && webCollectionProductReady && !channels[channel].authorizationReady;
  return [
    step(
      `申请${CHANNEL_NAMES[channel]}商家认证`,
      submitPaymentMerchantChannelAuthorization(channel),
      (profile) => lacksChannel(profile) && !profile.channels[channel].isAppliedFor,
      MAIN,
    ),
    step(
      `同步${CHANNEL_NAMES[channel]}商家认证`,
      syncPaymentMerchantChannelAuthorization(channel),
      (profile) => lacksChannel(profile) && profile.channels[channel].isAppliedFor,
    ),
  ];
}

/**
 * The order here is the order of the buttons. Statuses may appear in several rules:
 * SUPPLEMENT_REQUIRED offers both the renewed platform check and the sync, and APPROVED with an
 * application number offers the sync and the repeated signing notice.
 */
const STEPS: Step[] = [
  step(
    '重新执行平台审核收口',
    prepareApprovedSupplierMerchantProfile,
    (profile) =>
      profile.purpose !== 'YEEPAY_PAYMENT_RAIL_TEST' && isIn(profile, 'PRECHECK', 'SUPPLEMENT_REQUIRED', 'REJECTED'),
  ),
  step('向易宝发起正式入网', submitPaymentMerchantProfile, (profile) => isIn(profile, 'READY_TO_SUBMIT'), MAIN),
  step('同步易宝状态', syncPaymentMerchantProfile, (profile) =>
    isIn(profile, 'SUBMITTED', 'SUPPLEMENT_REQUIRED', 'APPROVED'),
  ),
  step(
    '请易宝重发电子签约通知',
    repeatPaymentMerchantNotification,
    (profile) => profile.applicationNo !== '' && isIn(profile, 'SUBMITTED', 'APPROVED'),
  ),
  step('暂停商户', updatePaymentMerchantProfileStatus, (profile) => isIn(profile, 'ACTIVE'), {
    tone: 'red',
  }),
  step(
    '补办 Web 收款产品',
    submitPaymentMerchantWebProducts,
    (profile) => lacksWebProducts(profile) && !profile.webProducts.requestNo,
    MAIN,
  ),
  step(
    '同步 Web 收款产品',
    syncPaymentMerchantWebProducts,
    (profile) => lacksWebProducts(profile) && profile.webProducts.requestNo !== '',
  ),
  ...channelSteps('ALIPAY'),
  ...channelSteps('WECHAT'),
];

/**
 * Filtering keeps the table's order. The result is empty when no rule matches, as for SUSPENDED.
 */
export const nextSteps = (profile: Profile) => STEPS.filter(({ isOffered }) => isOffered(profile));

import { type Fields, notFound } from '../../replies.ts';
import { MERCHANT_PROFILES } from '../../seed/merchants.ts';
import { part, type World } from '../../world.ts';
import { entitiesFor, entitiesOf, type OperatingEntity } from '../applications/entities.ts';
import { isProviderStepDone, providerPageAddress } from '../applications/providerPages.ts';
import type { Person } from '../people/people.ts';

/** The way of an application at the payment provider, once the platform has put it together. */
const STAGES = [
  'READY_TO_SUBMIT',
  'REVIEWING',
  'AUTHENTICITY_VERIFYING',
  'AGREEMENT_SIGNING',
  'BUSINESS_OPENING',
  'COMPLETED',
] as const;

export const CHANNEL_NAMES = { ALIPAY: '支付宝', WECHAT: '微信支付' };

const CHANNEL_PAGES = { ALIPAY: 'https://b.alipay.com/', WECHAT: 'https://pay.weixin.qq.com/' };

/** Tells the merchant where to take the channel's own step; the inbox shows the address as a button. */
export const channelNotice = (channel: Channel) =>
  `${CHANNEL_NAMES[channel]}商家认证待本人确认，请打开官方页面办理：${CHANNEL_PAGES[channel]} 完成后平台会自动核对。`;

export type Channel = keyof typeof CHANNEL_NAMES;

/** An operating entity as the payment provider's sub-merchant. */
export interface MerchantProfile {
  id: string;
  operatingEntityId: string;
  /** "REVIEW_BACK" is off the way: the provider wants more. */
  stage: (typeof STAGES)[number] | 'REVIEW_BACK';
  applicationNo?: string;
  supplement?: { items: string[]; deadlineAt?: string; isHandedIn?: boolean };
  /** What lets it collect on the web; applied for once the merchant is open. */
  webProducts?: 'APPLIED' | 'OPEN';
  /** Headquarters' reason. There is no way back. */
  suspendedFor?: string;
  /** The days on which the signing notice was sent again, one entry for each time. */
  remindedOn?: string[];
  /** Each channel that was applied for authenticates the merchant once more. */
  channels: Partial<Record<Channel, 'APPLIED' | 'AUTHORIZED'>>;
}

/** The latest first, whatever becomes of them: no card moves away under an operator's hand. */
export const merchantProfilesOf = part((): MerchantProfile[] => MERCHANT_PROFILES);

export const merchantProfilesFor = (world: World, person: Pick<Person, 'id'>) =>
  merchantProfilesOf(world).filter(
    ({ operatingEntityId }) => entitiesOf(world).get(operatingEntityId)?.holderId === person.id,
  );

/** For an entity whose supplier application was approved. That includes the answer to what the provider sent back. */
export function openMerchantProfile(world: World, operatingEntityId: string): MerchantProfile {
  const all = merchantProfilesOf(world);
  let profile = all.find((candidate) => candidate.operatingEntityId === operatingEntityId);
  if (!profile) {
    profile = { id: `merchant-${operatingEntityId}`, operatingEntityId, stage: 'READY_TO_SUBMIT', channels: {} };
    all.unshift(profile);
  }
  if (profile.supplement?.isHandedIn) Object.assign(profile, { stage: 'READY_TO_SUBMIT', supplement: undefined });
  return profile;
}

/** One step further; what was sent back goes into review again. */
export function advanceMerchantProfile(profile: MerchantProfile): void {
  const { stage } = profile;
  profile.stage = stage === 'REVIEW_BACK' ? 'REVIEWING' : (STAGES[STAGES.indexOf(stage) + 1] ?? stage);
  profile.applicationNo ??= `TYSHRW${Date.now()}`;
  profile.supplement = undefined;
}

/** The supplier has answered the provider's return; the platform looks at it first. */
export function handInMerchantSupplement(world: World, person: Person, profileId: unknown): void {
  const supplement = merchantProfilesFor(world, person).find(({ id }) => id === profileId)?.supplement;
  if (!supplement) throw notFound('没有待补充的易宝入网材料');
  supplement.isHandedIn = true;
}

const OWN_STEPS = {
  AUTHENTICITY_VERIFYING: {
    kind: 'AUTHENTICITY',
    title: '完成易宝本人核验',
    detail: '易宝需要法定代表人或经营者本人完成真实性核验。',
    actionLabel: '去易宝核验',
  },
  AGREEMENT_SIGNING: {
    kind: 'SIGNATURE',
    title: '签署易宝支付服务协议',
    detail: '入网资料已通过易宝审核，请本人完成电子签约。',
    actionLabel: '去易宝签约',
  },
} as const;

/** The step that only the merchant can take, on the provider's page. */
const ownStepOf = ({ stage }: MerchantProfile) =>
  stage === 'AUTHENTICITY_VERIFYING' || stage === 'AGREEMENT_SIGNING' ? OWN_STEPS[stage] : undefined;

const channelsIn = ({ channels }: MerchantProfile, state: 'APPLIED' | 'AUTHORIZED') =>
  (Object.keys(channels) as Channel[]).filter((channel) => channels[channel] === state);

/** Takes over what the merchant has done on the provider's pages. */
export function syncMerchantProfile(world: World, profile: MerchantProfile): void {
  const step = ownStepOf(profile);
  if (step && isProviderStepDone(world, step.kind, profile.id)) advanceMerchantProfile(profile);
  for (const channel of channelsIn(profile, 'APPLIED')) {
    if (isProviderStepDone(world, 'MERCHANT_AUTH', `${profile.id}:${channel}`))
      profile.channels[channel] = 'AUTHORIZED';
  }
}

function requiredActionsOf(world: World, profile: MerchantProfile, legalName: string): Fields[] {
  const { id, supplement } = profile;
  if (profile.suspendedFor) return [];
  if (supplement) {
    const { items, deadlineAt, isHandedIn = false } = supplement;
    const words = isHandedIn
      ? { title: '补充材料待平台复核', detail: '补充材料已提交，平台复核后会重新提交易宝。' }
      : { title: '易宝退回，请补充材料', detail: '易宝退回了入网申请，请按下列意见补充。', actionLabel: '补充材料' };
    const key = `SUPPLEMENT:${id}`;
    return [
      {
        kind: 'SUPPLEMENT',
        key,
        ...words,
        items,
        deadlineAt,
        pendingPlatformReview: isHandedIn,
        route: '/Apply/supplier',
      },
    ];
  }
  const step = ownStepOf(profile);
  if (step) return [{ ...step, key: `${step.kind}:${id}`, url: providerPageAddress(world, step.kind, id, legalName) }];
  return channelsIn(profile, 'APPLIED').map((channel) => ({
    kind: 'AUTHENTICITY',
    key: `${channel}_MERCHANT_AUTH_CONFIRM:${id}`,
    title: `${CHANNEL_NAMES[channel]}商家认证`,
    detail: `请本人确认${CHANNEL_NAMES[channel]}商家认证，完成后才能使用该渠道收款。`,
    actionLabel: `去${CHANNEL_NAMES[channel]}认证`,
    url: providerPageAddress(world, 'MERCHANT_AUTH', `${id}:${channel}`, legalName),
  }));
}

const APPLICATION_STATUSES: Partial<Record<MerchantProfile['stage'], string>> = {
  READY_TO_SUBMIT: 'READY_TO_SUBMIT',
  REVIEW_BACK: 'SUPPLEMENT_REQUIRED',
  COMPLETED: 'ACTIVE',
};

export const isMerchantActive = ({ stage, suspendedFor }: MerchantProfile) => stage === 'COMPLETED' && !suspendedFor;

/** An open merchant is paid under its own number, and has nothing left to do for it. */
export const withRecipient = (world: World, entity: OperatingEntity): OperatingEntity => {
  const merchant = merchantProfilesOf(world).find((profile) => profile.operatingEntityId === entity.id);
  const isOpen = merchant !== undefined && isMerchantActive(merchant);
  return isOpen ? { recipientReference: merchant.applicationNo, ...entity } : entity;
};

export const isMerchantReady = (profile: MerchantProfile) =>
  isMerchantActive(profile) && profile.webProducts === 'OPEN' && channelsIn(profile, 'AUTHORIZED').length > 0;

/** The same for the merchant and for headquarters. */
export function merchantProfileView(world: World, profile: MerchantProfile): Fields {
  const { id, operatingEntityId, stage, applicationNo, supplement, webProducts, suspendedFor } = profile;
  const legalName = entitiesOf(world).get(operatingEntityId)?.legalName ?? '';
  const authorized = channelsIn(profile, 'AUTHORIZED');
  const isOpen = stage === 'COMPLETED';
  const requiredActions = requiredActionsOf(world, profile, legalName);
  const perChannel = (view: (channel: string, isAuthorized: boolean) => Fields) =>
    Object.fromEntries(
      Object.entries(profile.channels).map(([name, state]) => [name, view(name, state === 'AUTHORIZED')]),
    );
  return {
    id,
    provider: 'YEEPAY',
    purpose: 'SUPPLIER_MERCHANT',
    operatingEntityId,
    operatingEntity: { legalName },
    ready: isMerchantReady(profile),
    merchantActive: isMerchantActive(profile),
    applicationStatus: suspendedFor ? 'SUSPENDED' : (APPLICATION_STATUSES[stage] ?? 'SUBMITTED'),
    kycStatus: ['AGREEMENT_SIGNING', 'BUSINESS_OPENING', 'COMPLETED'].includes(stage) ? 'VERIFIED' : 'PENDING',
    settlementAccountStatus: isOpen ? 'VERIFIED' : 'PENDING',
    externalMerchantIdMasked: isOpen ? `1009****${applicationNo?.slice(-4)}` : null,
    webCollectionProductReady: webProducts === 'OPEN',
    channelAuthorizationReady: authorized.length > 0,
    authorizedPaymentChannels: authorized,
    failureReason: suspendedFor ?? supplement?.items.join('；'),
    requiredAction: requiredActions[0] ?? null,
    requiredActions,
    providerPayload: applicationNo && {
      providerApplicationStatus: stage === 'READY_TO_SUBMIT' ? null : stage,
      applicationNo,
      requestNo: `RQ${applicationNo}`,
      merchantProductChange: webProducts && {
        requestNo: `PC${applicationNo}`,
        providerApplicationStatus: webProducts === 'OPEN' ? 'COMPLETED' : 'REVIEWING',
      },
      merchantChannelAuthorizations: perChannel((channel) => ({ requestNo: `${channel}${applicationNo}` })),
      merchantChannelAuthorizationSnapshot: {
        channels: perChannel((_, authorizationReady) => ({ authorizationReady })),
      },
    },
  };
}

/** A person's businesses, each with what the provider holds of it. */
export const merchantEntitiesView = (world: World, person: Person): Fields[] =>
  entitiesFor(world, person)
    .filter(({ id, roles }) => roles.SUPPLIER || merchantProfilesOf(world).some((own) => own.operatingEntityId === id))
    .map(({ id, legalName, verificationStatus }) => ({
      operatingEntityId: id,
      legalName,
      verificationStatus,
      controlVerificationStatus: verificationStatus,
      profiles: merchantProfilesOf(world)
        .filter(({ operatingEntityId }) => operatingEntityId === id)
        .map((profile) => merchantProfileView(world, profile)),
    }));

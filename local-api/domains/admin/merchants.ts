/*
 * Takes a supplier's payment merchant profile from the prepared package through submission and
 * signing to web products and channel authorizations. The step helper finds the profile, runs the
 * given callback and then audits and replies, so a callback holds only its conditions and its
 * change. Conditions are checked first and throw a conflict, which leaves the profile as it was.
 * The later steps build on each other: an active merchant, then open web products, then a single
 * channel.
 */
import type { Context, Hono } from 'hono';
import { todayInChina } from '#core/calendarDay.ts';
import { entitiesOf } from '../../records/applications/entities.ts';
import {
  advanceMerchantProfile,
  CHANNEL_NAMES,
  type Channel,
  channelNotice,
  isMerchantActive,
  type MerchantProfile,
  merchantProfilesOf,
  merchantProfileView,
  openMerchantProfile,
} from '../../records/merchants/merchantProfiles.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { conflict, invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

const PROFILES = '/admin/payment-merchant-profiles';
const REMINDERS_A_DAY = 5;

/**
 * Tests for truthiness, so callers can pass an optional value directly; undefined is refused like
 * false.
 */
function requireState(holds: unknown, message = '商户档案的状态已变化，请刷新'): void {
  if (!holds) throw conflict('MERCHANT_STATE_CONFLICT', message);
}

/**
 * Everything between the two ends counts, REVIEW_BACK included, which the sync step then treats
 * separately.
 */
const isAtProvider = ({ stage }: MerchantProfile) => stage !== 'READY_TO_SUBMIT' && stage !== 'COMPLETED';

function channelOf(c: Context): Channel {
  const channel = c.req.param('channel') ?? '';
  // Only the record's own keys pass, so a name such as constructor is refused and the cast below
  // holds.
  if (!Object.hasOwn(CHANNEL_NAMES, channel)) throw invalid('channel', '收款渠道不正确');
  return channel as Channel;
}

/** In the provider's place, every sync finds its application one step further. */
export function addMerchantOnboardingRoutes(api: Hono, world: World) {
  const approvedSuppliers = () => [...entitiesOf(world).values()].filter(({ roles }) => roles.SUPPLIER === 'ACTIVE');

  // Does nothing when the entity is unknown or has no holder, so the step itself still succeeds.
  function tellHolder({ operatingEntityId }: MerchantProfile, news: string): void {
    const holderId = entitiesOf(world).get(operatingEntityId)?.holderId;
    if (holderId) postNotice(world, holderId, news);
  }

  // The detail is the reason of a suspension, or empty. As it is always given, it replaces the one
  // that the guard would take from the request body.
  function replyWith(c: Context, done: string, profile: MerchantProfile, message = '') {
    const summary = `${done}：${entitiesOf(world).get(profile.operatingEntityId)?.legalName}`;
    audit(c, { summary, domainType: 'MERCHANT_PROFILE', domainRefId: profile.id, detail: profile.suspendedFor ?? '' });
    return reply(c, merchantProfileView(world, profile), message);
  }

  /** A step returns what the operator is to be told, if anything. */
  function step(path: string, done: string, take: (profile: MerchantProfile, c: Context) => unknown) {
    api.post(`${PROFILES}/:id/${path}`, async (c) => {
      const profile = merchantProfilesOf(world).find(({ id }) => id === c.req.param('id'));
      if (!profile) throw notFound('商户档案不存在');
      // Awaiting covers both plain and async callbacks. Only a string becomes the message of the
      // reply; any other result leaves it empty.
      const told = await take(profile, c);
      return replyWith(c, done, profile, typeof told === 'string' ? told : '');
    });
  }

  api.get(PROFILES, (c) => {
    const profiles = merchantProfilesOf(world);
    // Suppliers that already have a profile stay in the list of entities and are marked, not left
    // out.
    return reply(c, {
      profiles: profiles.map((profile) => merchantProfileView(world, profile)),
      eligibleEntities: approvedSuppliers().map(({ id, legalName, entityType }) => ({
        id,
        legalName,
        entityType,
        hasYeepayProfile: profiles.some(({ operatingEntityId }) => operatingEntityId === id),
      })),
    });
  });

  api.post(`${PROFILES}/prepare-approved-supplier`, async (c) => {
    const entityId = textOf(await readBody(c), 'operatingEntityId');
    requireState(
      approvedSuppliers().some(({ id }) => id === entityId),
      '该经营主体尚未通过供应商审核',
    );
    const before = merchantProfilesOf(world).find(({ operatingEntityId }) => operatingEntityId === entityId);
    // An existing profile may be prepared again only after it was sent back and its supplier has
    // handed in the supplement. Otherwise the request is a conflict.
    if (before) {
      requireState(before.stage === 'REVIEW_BACK');
      requireState(before.supplement?.isHandedIn, '供应商尚未提交易宝要求补充的材料');
    }
    return replyWith(c, '锁定易宝待提交材料包', openMerchantProfile(world, entityId));
  });

  step('submit', '向易宝发起正式入网', (profile) => {
    requireState(profile.stage === 'READY_TO_SUBMIT');
    advanceMerchantProfile(profile);
  });

  step('sync', '同步易宝入网状态', (profile) => {
    requireState(isAtProvider(profile));
    // A profile that was sent back does not move on by syncing. Its way forward is to be prepared
    // again above, once the supplement is there.
    return profile.stage === 'REVIEW_BACK' ? '易宝仍在等待补充材料' : advanceMerchantProfile(profile);
  });

  step('repeat-notification', '请易宝重发电子签约通知', (profile) => {
    requireState(profile.stage === 'AGREEMENT_SIGNING', '该申请当前不在电子签约阶段');
    // Keeps one entry per reminder and drops those of earlier days. With four from today the check
    // passes and the reply names the fifth; the next request is refused.
    const today = (profile.remindedOn ?? []).filter((day) => day === todayInChina());
    requireState(today.length < REMINDERS_A_DAY, '今日重发次数已用完，请明天再试');
    profile.remindedOn = [...today, todayInChina()];
    return `已请易宝重发电子签约通知（今日第 ${profile.remindedOn.length} 次）`;
  });

  step('status', '暂停商户', async (profile, c) => {
    const body = await readBody(c);
    // Suspension is the one status that an operator may set by hand.
    if (body.status !== 'SUSPENDED') throw invalid('status', '其他状态以易宝返回为准');
    const reason = requireText(body, 'failureReason', '请填写原因');
    requireState(isMerchantActive(profile));
    profile.suspendedFor = reason;
    tellHolder(profile, `易宝商户已暂停，名下产品暂不接受新订单。${reason}`);
  });

  step('web-products/submit', '补办 Web 收款产品', (profile) => {
    // The field goes from unset to APPLIED here and to OPEN with the sync, so applying twice is a
    // conflict.
    requireState(isMerchantActive(profile) && !profile.webProducts);
    profile.webProducts = 'APPLIED';
  });

  step('web-products/sync', '同步 Web 收款产品', (profile) => {
    requireState(isMerchantActive(profile) && profile.webProducts === 'APPLIED');
    profile.webProducts = 'OPEN';
  });

  step('channel-authorizations/:channel/submit', '申请收款渠道商家认证', (profile, c) => {
    const channel = channelOf(c);
    // Each channel has its own entry. One that has applied or is authorized cannot apply again,
    // while the others still can.
    requireState(isMerchantActive(profile) && profile.webProducts === 'OPEN' && !profile.channels[channel]);
    profile.channels[channel] = 'APPLIED';
    tellHolder(profile, channelNotice(channel));
  });

  // The merchant's own page may have taken the news over meanwhile.
  step('channel-authorizations/:channel/sync', '同步收款渠道商家认证', (profile, c) => {
    // Any state of the channel will do, not just APPLIED, so syncing an authorized channel again
    // succeeds and changes nothing.
    requireState(isMerchantActive(profile) && profile.channels[channelOf(c)]);
    profile.channels[channelOf(c)] = 'AUTHORIZED';
  });
}

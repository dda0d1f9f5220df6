/*
 * Serves the admin console's payouts to natural persons: who may still get a payout profile, the
 * profiles that exist, and the payouts made. A profile can be submitted to the provider once
 * headquarters has finished its review, and a test payment needs one whose application has reached
 * SUCCESS. That payment starts as PROCESSING, and the query route moves it to its final state.
 * Profiles and payouts are kept in the world, and the handlers change them in place.
 */
import { randomInt, randomUUID } from 'node:crypto';
import type { Context, Hono } from 'hono';
import { fromCents, toCents } from '#core/money.ts';
import { entitiesOf } from '../../records/applications/entities.ts';
import { isUnderReview, naturalPayeeOf } from '../../records/payouts/payeeRoles.ts';
import {
  askProvider,
  findPayoutProfile,
  type PayoutProfile,
  payoutProfilesOf,
  payoutProfileView,
  submitToProvider,
} from '../../records/payouts/payoutProfiles.ts';
import { type Payout, payeeView, payoutBalanceCents, payoutsOf, payoutView } from '../../records/payouts/payouts.ts';
import { peopleOf } from '../../records/people/people.ts';
import { CREATOR_ROLES } from '../../records/people/roles.ts';
import { conflict, invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

/**
 * In cents, like the converted amount it is compared with: 10 cents are the 0.10 yuan named in the
 * messages.
 */
const TEST_CENTS = 10;

const CAPABILITY = {
  productAuthorizationConfirmed: true,
  productAuthorizationNotice: '易宝已书面确认“付款到银行卡”产品权限。',
  cardBinPath: '/provider/cards/recognise',
  payoutPath: '/provider/payouts/order',
  queryPath: '/provider/payouts/query',
  balancePath: '/provider/account/balance',
  alipayFallback: { enabled: false },
  fundingNotice: '付款账户由财务线下入金，本页不提供入金。',
};

/** Not once headquarters has given it back. */
const hasCard = (profile?: PayoutProfile): profile is PayoutProfile => Boolean(profile?.bankAccountMasked);

/**
 * SUBMISSION_FAILED and REJECT count as unsent as well, so a failed or rejected application can be
 * submitted again. With any other status the submit route answers with a conflict.
 */
const isUnsent = ({ applicationStatus }: PayoutProfile) =>
  ['HQ_REVIEWING', 'SUBMISSION_FAILED', 'REJECT'].includes(applicationStatus);

export function addNaturalPayoutRoutes(api: Hono, world: World) {
  // A profile without a masked card number is treated as if it did not exist, so callers get one
  // that has a card or a not-found error.
  function requireProfile(id: string): PayoutProfile {
    const profile = payoutProfilesOf(world).get(id);
    if (!hasCard(profile)) throw notFound('收款档案不存在');
    return profile;
  }

  // Falls back to the nickname when there is no real name, so that the audit line still names the
  // payee.
  function auditPayee(c: Context, done: string, personId: string, domainRefId: string) {
    const { realName, nickname } = payeeView(world, personId);
    audit(c, { summary: `${done}：${realName ?? nickname}`, domainType: 'NATURAL_PAYOUT', domainRefId });
  }

  // Copes with a profile whose entity cannot be found: the legal name is then undefined, the roles
  // are empty and hqReviewComplete is false, since the status test fails before isUnderReview is
  // called. For roles, flatMap drops the empty array given for a role the entity lacks, so only
  // labels remain.
  function profileView(profile: PayoutProfile) {
    const entity = entitiesOf(world).get(profile.operatingEntityId);
    return {
      ...payoutProfileView(profile),
      user: payeeView(world, profile.ownerId),
      operatingEntity: { legalName: entity?.legalName },
      roles: Object.entries(CREATOR_ROLES).flatMap(([role, { label }]) => (role in (entity?.roles ?? {}) ? label : [])),
      hqReviewComplete: entity?.verificationStatus === 'VERIFIED' && !isUnderReview(entity),
    };
  }

  api.get('/admin/natural-payout-capability', (c) => reply(c, CAPABILITY));

  api.get('/admin/natural-payout-capability/balance', (c) =>
    reply(c, { accountStatus: 'AVAILABLE', balance: fromCents(payoutBalanceCents(world)), accountNo: '1008****6621' }),
  );

  // A person whose profile has no card is listed here again. The profile list below applies the
  // same hasCard test the other way round, so a payee does not show up in both.
  api.get('/admin/natural-payout-candidates', (c) =>
    reply(
      c,
      [...peopleOf(world).values()]
        .filter((person) => naturalPayeeOf(world, person) && !hasCard(findPayoutProfile(world, person.id)))
        .map(({ id }) => ({ user: payeeView(world, id) })),
    ),
  );

  // A Map keeps the order of insertion, so reversing puts the latest added profile first. The
  // filter has already made a new array, so the reversal does not touch the records.
  api.get('/admin/natural-payout-profiles', (c) =>
    reply(c, [...payoutProfilesOf(world).values()].filter(hasCard).reverse().map(profileView)),
  );

  api.post('/admin/natural-payout-profiles/:id/submit', (c) => {
    const profile = requireProfile(c.req.param('id'));
    if (!isUnsent(profile)) throw conflict('PAYOUT_PROFILE_SUBMITTED', '该档案已提交易宝，请勿重复提交');
    // Uses the same flag that the console is shown, so the button and the rule cannot drift apart.
    if (!profileView(profile).hqReviewComplete) throw conflict('REVIEW_PENDING', '主体与身份关系尚未完成总部审核');
    submitToProvider(profile);
    // Asked after submitting, and the reply is built last, so it shows the state that both calls
    // left on the profile.
    askProvider(world, profile);
    auditPayee(c, '补提交易宝收款档案', profile.ownerId, profile.id);
    return reply(c, profileView(profile));
  });

  api.get('/admin/natural-payouts', (c) =>
    reply(
      c,
      payoutsOf(world).map((payout) => payoutView(world, payout)),
    ),
  );

  api.post('/admin/natural-payouts/rail-test', async (c) => {
    const body = await readBody(c);
    const { ownerId, applicationStatus } = requireProfile(textOf(body, 'profileId'));
    // The key marks the payout as the one for this test reference: "T1" becomes "RAIL_TEST:T1". It
    // is stored in sourceRecordKeys, where the duplicate check below looks for it.
    const key = `RAIL_TEST:${requireText(body, 'testReference', '缺少测试编号')}`;
    // Only the boolean true counts as confirmation; the text "true" or a missing field is refused.
    if (body.confirmed !== true) throw invalid('confirmed', '真实付款须经明确确认');
    if (toCents(body.amount) !== TEST_CENTS) throw invalid('amount', '测试付款金额固定为 0.10 元');
    if (applicationStatus !== 'SUCCESS') throw conflict('RECIPIENT_NOT_READY', '易宝个人收款档案尚未建立');
    // All payouts are searched, not just this person's, so a reference can be used once across all
    // profiles. A repeated request therefore cannot create a second payout.
    if (payoutsOf(world).some(({ sourceRecordKeys }) => sourceRecordKeys.includes(key))) {
      throw conflict('PAYOUT_EXISTS', '该测试已经发起，请按原请求号查单');
    }
    const payout: Payout = {
      id: `payout-order-${randomUUID()}`,
      recipientId: ownerId,
      netCents: TEST_CENTS,
      status: 'PROCESSING',
      requestNo: `NP${Date.now()}`,
      sourceRecordKeys: [key],
    };
    // Added to the front, so the list route, which keeps the order of the records, shows the
    // newest first.
    payoutsOf(world).unshift(payout);
    auditPayee(c, '发起 0.10 元真实付款测试', ownerId, payout.id);
    return reply(c, payoutView(world, payout));
  });

  // In the provider's place: the money has arrived by the first query.
  api.post('/admin/natural-payouts/:id/query', (c) => {
    const payout = payoutsOf(world).find(({ id }) => id === c.req.param('id'));
    if (!payout) throw notFound('付款记录不存在');
    // A payout can be settled only once: after the first query it is no longer PROCESSING, and a
    // second query is refused instead of drawing another provider number.
    if (payout.status !== 'PROCESSING') throw conflict('PAYOUT_FINAL', '该笔付款已有终态');
    payout.status = 'SUCCEEDED';
    // The lower bound is included and the upper one is not, so the number has exactly 13 digits.
    payout.providerOrderNo = `YPRM${randomInt(1e12, 1e13)}`;
    auditPayee(c, '按原请求号查单', payout.recipientId, payout.id);
    return reply(c, payoutView(world, payout));
  });
}

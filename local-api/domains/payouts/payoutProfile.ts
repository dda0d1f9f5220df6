/*
 * Registers the bank card on which a natural person is paid, and shows how that stands.
 * Registering and querying both go through requirePayee, which demands that the entity named in
 * the body is the one the person has now. The profile is stored per person, and each route answers
 * with a view of it.
 */
import type { Hono } from 'hono';
import { isUnderReview, naturalPayeeOf } from '../../records/payouts/payeeRoles.ts';
import {
  askProvider,
  fileCard,
  findPayoutProfile,
  payoutProfileView,
  releaseCard,
} from '../../records/payouts/payoutProfiles.ts';
import type { Person } from '../../records/people/people.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { type Fields, invalid, notFound, readBody, reply, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/**
 * Checked in this order, and the first failure is reported. The patterns are anchored at both
 * ends, so spaces inside a number fail, as do lowercase letters in certificateNo.
 */
const CARD_CHECKS = [
  ['certificateType', /^(IDCARD|FPRP|HM_VISITORPASS)$/, '请选择证件类型'],
  ['certificateNo', /^[\dA-Z()]{6,40}$/, '证件号码格式不正确'],
  ['phone', /^1\d{10}$/, '手机号格式不正确'],
  ['bankCardNo', /^\d{12,30}$/, '银行卡号格式不正确'],
] as const;

export function addPayoutProfileRoutes(api: Hono, world: World) {
  function requirePayee(person: Person, body: Fields) {
    const entity = naturalPayeeOf(world, person);
    if (!entity || entity.id !== body.operatingEntityId) throw notFound('没有找到您的自然人收款主体');
    return entity;
  }

  api.get('/identity/natural-payout-profile', (c) => {
    const person = requireUser(c, world);
    const entity = naturalPayeeOf(world, person);
    const profile = findPayoutProfile(world, person.id);
    // Without a payee entity, required is false and the id, name and stage are undefined, while a
    // stored profile is still shown.
    return reply(c, {
      required: Boolean(entity),
      operatingEntityId: entity?.id,
      legalName: entity?.legalName,
      collectionStage: entity && (isUnderReview(entity) ? 'PENDING_IDENTITY_REVIEW' : 'IDENTITY_APPROVED'),
      profile: profile ? payoutProfileView(profile) : null,
    });
  });

  api.post('/identity/natural-payout-profile', async (c) => {
    const person = requireUser(c, world);
    const body = await readBody(c);
    const entity = requirePayee(person, body);
    for (const [field, pattern, message] of CARD_CHECKS) {
      if (!pattern.test(textOf(body, field))) throw invalid(field, message);
    }
    if (body.consentAccepted !== true) throw invalid('consentAccepted', '请先阅读并单独同意收款授权');
    if (textOf(body, 'name') !== entity.legalName) throw invalid('name', '开户名须与实名认证姓名一致');

    // Of the checked fields, only the card number is passed on. The card is filed before
    // releaseCard runs, and the view is built after both.
    const profile = fileCard(world, entity, textOf(body, 'bankCardNo'));
    releaseCard(world, entity);
    return reply(c, payoutProfileView(profile));
  });

  api.post('/identity/natural-payout-profile/query', async (c) => {
    const person = requireUser(c, world);
    requirePayee(person, await readBody(c));
    const profile = findPayoutProfile(world, person.id);
    if (!profile) throw notFound('尚未登记收款银行卡');
    // The view is made from this same profile after the call, so changes made to it there show in
    // the reply.
    askProvider(world, profile);
    return reply(c, payoutProfileView(profile));
  });
}

/*
 * Applies a partial change to the signed-in person's profile and settings. A member counts as sent
 * when its key is in the body, and what is left out stays as it was. `checkChanges` goes over the
 * body before the first write, so that its refusals leave the person untouched.
 */
import type { Hono } from 'hono';
import { settleIn } from '../../records/people/people.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { userView } from '../../records/people/views.ts';
import { findRegion } from '../../records/regions.ts';
import { keepDataUrl } from '../../records/uploads.ts';
import { type Fields, invalid, isFields, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/** What a user may change about themselves; roles and standing are the platform's. */
const PROFILE_TEXTS = ['nickname', 'signature', 'bio', 'locationLabel'] as const;
/**
 * Pairs of the name sent and the profile member written. `bg` and `backgroundImage` share a
 * target; if both are sent, the later pair wins.
 */
const PICTURES = [
  ['avatar', 'avatar'],
  ['bg', 'backgroundImage'],
  ['backgroundImage', 'backgroundImage'],
] as const;
/**
 * Only these keys are copied into the settings; a new setting is ignored until it is listed here.
 */
const SETTINGS_MEMBERS = [
  'email',
  'shippingAddresses',
  'defaultShippingAddressId',
  'systemPushEnabled',
  'orderPushEnabled',
  'directMessagePushEnabled',
  'marketingPushEnabled',
];

function checkChanges(body: Fields): void {
  if ('nickname' in body) requireText(body, 'nickname', '昵称不能为空');
  if ('email' in body && !/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(textOf(body, 'email'))) {
    throw invalid('email', '邮箱格式不正确');
  }
  if ('territoryCode' in body && !findRegion(textOf(body, 'territoryCode'))) {
    throw invalid('territoryCode', '所属地区不在标准地区目录中');
  }
  // The default lets a missing list pass as empty, but it does not apply to null, which is
  // refused. Eight addresses pass, nine do not.
  const { shippingAddresses = [] } = body;
  if (!Array.isArray(shippingAddresses) || !shippingAddresses.every(isFields)) {
    throw invalid('shippingAddresses', '收货地址格式不正确');
  }
  if (shippingAddresses.length > 8) throw invalid('shippingAddresses', '最多只能保存 8 条收货地址');
}

export function addOwnProfileRoutes(api: Hono, world: World) {
  api.put('/user/profile', async (c) => {
    const person = requireUser(c, world);
    const body = await readBody(c);
    checkChanges(body);
    for (const [sent, member] of PICTURES) {
      if (sent in body) person.profile[member] = keepDataUrl(world, textOf(body, sent), sent);
    }
    for (const member of PROFILE_TEXTS) if (member in body) person.profile[member] = textOf(body, member);
    if ('territoryCode' in body) settleIn(person, textOf(body, 'territoryCode'));
    for (const member of SETTINGS_MEMBERS) if (member in body) person.settings[member] = body[member];
    return reply(c, { user: userView(world, person) }, '资料已更新');
  });
}

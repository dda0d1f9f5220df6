/*
 * Handles SMS codes, login, registration, password reset and the view of the signed-in user.
 * `/auth/request-code` keeps one code for each phone in the world, and registration and reset
 * spend it. Both check the rest of the body first, so a mistyped password does not use up a code
 * or one of its attempts. Like login, they end by opening a session and returning its token with
 * the user.
 */
import { randomInt } from 'node:crypto';
import type { Hono } from 'hono';
import { requireBaseAcceptances } from '../records/agreements/templates.ts';
import { hasPassword, isPasswordOf, setPassword } from '../records/people/passwords.ts';
import { addPerson, findByPhone, type Person } from '../records/people/people.ts';
import { endSessions, openSession, requireUser } from '../records/people/sessions.ts';
import { userView } from '../records/people/views.ts';
import { type Fields, invalid, Refusal, readBody, reply, requireText, textOf } from '../replies.ts';
import { part, type World } from '../world.ts';

interface SmsCode {
  code: string;
  purpose: string;
  sentAt: number;
  attemptsLeft: number;
}

const RESEND_AFTER_MS = 60_000;
const CODE_LIFETIME_MS = 10 * 60_000;

/** The last code of each phone number. */
export const smsCodesOf = part(() => new Map<string, SmsCode>());

const signIn = (world: World, person: Person) => ({ user: userView(world, person), token: openSession(world, person) });

function readPhone(body: Fields): string {
  const phone = textOf(body, 'phone');
  if (!/^\d{11}$/.test(phone)) throw invalid('phone', '请输入正确的 11 位手机号');
  return phone;
}

function readNewPassword(body: Fields): string {
  const { password } = body;
  if (typeof password !== 'string' || !/^\S{8,32}$/.test(password)) throw invalid('password', '密码需为 8-32 位');
  if (password !== textOf(body, 'passwordConfirm')) throw invalid('passwordConfirm', '两次输入的密码不一致');
  return password;
}

/** A code counts once, for the purpose it was asked for. */
function spendCode(world: World, phone: string, purpose: string, body: Fields): void {
  const codes = smsCodesOf(world);
  const sent = codes.get(phone);
  // A phone without a code fails the first comparison. Another purpose, used-up attempts and an
  // age of ten minutes or more all get the same answer, which sends the person back for a new
  // code.
  const isOpen = sent?.purpose === purpose && sent.attemptsLeft > 0 && Date.now() - sent.sentAt < CODE_LIFETIME_MS;
  if (!isOpen) throw new Refusal(400, 'CODE_EXPIRED', '验证码已失效，请重新获取');
  if (textOf(body, 'code') !== sent.code) {
    // Changes the stored entry itself, so wrong tries add up across requests: the fifth brings 5
    // down to 0, and after that even the right code counts as expired.
    sent.attemptsLeft -= 1;
    throw new Refusal(400, 'CODE_INVALID', '验证码错误');
  }
  // With the entry goes its `sentAt`, so a new code can be requested at once after a successful
  // use.
  codes.delete(phone);
}

export function addAccountRoutes(api: Hono, world: World) {
  api.post('/auth/request-code', async (c) => {
    const body = await readBody(c);
    const phone = readPhone(body);
    const purpose = textOf(body, 'purpose');
    if (purpose !== 'register' && purpose !== 'reset-password') throw invalid('purpose', '验证码用途不正确');
    const isKnown = findByPhone(world, phone) !== undefined;
    if (purpose === 'register' && isKnown) throw new Refusal(409, 'PHONE_TAKEN', '该手机号已注册，请直接登录');
    if (purpose === 'reset-password' && !isKnown) throw new Refusal(404, 'ACCOUNT_NOT_FOUND', '该手机号尚未注册');

    // Without an earlier code `sentAt` counts as 0 and the wait is far below zero. A code sent
    // 20.5 seconds ago leaves 39,500 ms, shown as 40 seconds. The wait holds for the phone,
    // whatever the purpose.
    const waitMs = (smsCodesOf(world).get(phone)?.sentAt ?? 0) + RESEND_AFTER_MS - Date.now();
    if (waitMs > 0) {
      throw new Refusal(429, 'CODE_TOO_FREQUENT', `请求过于频繁，请 ${Math.ceil(waitMs / 1000)} 秒后再试`);
    }
    // The upper bound is excluded, so codes run from 100000 to 999999 and have six digits without
    // a leading zero.
    const code = String(randomInt(100_000, 1_000_000));
    // Replaces the phone's earlier code, even one for the other purpose, and starts again with
    // five attempts.
    smsCodesOf(world).set(phone, { code, purpose, sentAt: Date.now(), attemptsLeft: 5 });
    world.sendSms(phone, code);
    return reply(c, { resendAfterMs: RESEND_AFTER_MS }, '验证码已发送');
  });

  api.post('/auth/login', async (c) => {
    const body = await readBody(c);
    const person = findByPhone(world, readPhone(body));
    const { password } = body;
    if (typeof password !== 'string' || !password) throw invalid('password', '请输入登录密码');
    // Comes before the password comparison, so that an account without a password is sent to the
    // reset instead of being told that the password is wrong.
    if (person && !hasPassword(world, person)) {
      throw new Refusal(400, 'PASSWORD_NOT_SET', '当前账号尚未设置登录密码，请通过“忘记密码”完成设置');
    }
    // Not 401: that status ends the session of whoever is still signed in on this device.
    if (!person || !isPasswordOf(world, person, password)) {
      throw new Refusal(400, 'INVALID_CREDENTIALS', '手机号或密码错误');
    }
    return reply(c, signIn(world, person), '登录成功');
  });

  api.post('/auth/register', async (c) => {
    const body = await readBody(c);
    const phone = readPhone(body);
    const nickname = requireText(body, 'nickname', '注册需要昵称');
    const password = readNewPassword(body);
    requireBaseAcceptances(body.agreementAcceptances);
    // Asked again although `/auth/request-code` has asked it: the phone may have been registered
    // since the code was sent.
    if (findByPhone(world, phone)) throw new Refusal(409, 'PHONE_TAKEN', '该手机号已注册，请直接登录');
    spendCode(world, phone, 'register', body);
    const person = addPerson(world, phone, nickname);
    setPassword(world, person, password);
    return reply(c, signIn(world, person), '注册成功');
  });

  api.post('/auth/reset-password', async (c) => {
    const body = await readBody(c);
    const phone = readPhone(body);
    const password = readNewPassword(body);
    spendCode(world, phone, 'reset-password', body);
    const person = findByPhone(world, phone);
    if (!person) throw new Refusal(404, 'ACCOUNT_NOT_FOUND', '该手机号尚未注册');
    setPassword(world, person, password);
    // Must come before `signIn`, or the session opened there would be ended along with the old
    // ones.
    endSessions(world, person);
    return reply(c, signIn(world, person), '密码已重置');
  });

  api.get('/auth/me', (c) => reply(c, { user: userView(world, requireUser(c, world)) }));
}

import { randomInt, randomUUID, scryptSync, timingSafeEqual } from 'node:crypto';
import type { Context, Hono } from 'hono';
import { DEMO_ACCOUNTS, DEMO_PASSWORD, type DemoAccount } from '../demoAccounts.ts';
import { type Fields, invalid, isFields, Refusal, readBody, reply, requireText, textOf } from '../replies.ts';
import { part, type World } from '../world.ts';
import { requireBaseAcceptances } from './agreementTemplates.ts';
import { findCreator, selfPortrait } from './creators.ts';

export interface Account {
  id: string;
  phone: string;
  /** Absent for accounts from the time of pure code logins. */
  passwordHash?: string;
  isBanned: boolean;
  /** What the user may change, and what the platform adds: sent to the client as it is. */
  record: Fields;
}

interface SmsCode {
  code: string;
  purpose: string;
  sentAt: number;
  attemptsLeft: number;
}

const RESEND_AFTER_MS = 60_000;
const CODE_LIFETIME_MS = 10 * 60_000;

const DEMOS: DemoAccount[] = Object.values(DEMO_ACCOUNTS);
const accountsOf = part(() => new Map(DEMOS.map((demo) => [demo.id, openDemoAccount(demo)])));
const sessionsOf = part(() => new Map<string, string>());
/** The last code of each phone number. */
export const smsCodesOf = part(() => new Map<string, SmsCode>());

function openDemoAccount({ id, phone, nickname, identity, hasNoPassword, isBanned = false }: DemoAccount): Account {
  const creator = findCreator(id);
  return {
    id,
    phone,
    isBanned,
    ...(!hasNoPassword && { passwordHash: demoPasswordHash() }),
    record: { nickname, createdAt: '2025-03-01T02:00:00.000Z', ...(creator && selfPortrait(creator)), ...identity },
  };
}

let sharedHash: string | undefined;
/** Hashing is slow on purpose; tests start many worlds. */
function demoPasswordHash(): string {
  sharedHash ??= hashPassword(DEMO_PASSWORD);
  return sharedHash;
}

function hashPassword(password: string, salt: string = randomUUID()): string {
  return `${salt}:${scryptSync(password, salt, 32).toString('hex')}`;
}

function isPasswordOf({ passwordHash = '' }: Account, password: string): boolean {
  const [salt = ''] = passwordHash.split(':');
  return timingSafeEqual(Buffer.from(passwordHash), Buffer.from(hashPassword(password, salt)));
}

export const findAccount = (world: World, id: string) => accountsOf(world).get(id);

const accountOfPhone = (world: World, phone: string) =>
  [...accountsOf(world).values()].find((account) => account.phone === phone);

/** Who asks, or nobody. A token that the platform doesn't know is refused rather than ignored. */
export function visitor(c: Context, world: World): Account | undefined {
  const token = /^Bearer (.+)$/.exec(c.req.header('Authorization') ?? '')?.[1];
  if (!token) return undefined;
  const account = accountsOf(world).get(sessionsOf(world).get(token) ?? '');
  if (!account) throw new Refusal(401, 'UNAUTHORIZED', '登录已过期，请重新登录');
  if (account.isBanned) throw new Refusal(403, 'ACCOUNT_BANNED', '账号已被封禁');
  return account;
}

export function requireUser(c: Context, world: World): Account {
  const account = visitor(c, world);
  if (!account) throw new Refusal(401, 'UNAUTHORIZED', '请先登录');
  return account;
}

const userRecord = ({ id, phone, record }: Account): Fields => ({ id, phone, ...record });

function openSession(world: World, account: Account) {
  if (account.isBanned) throw new Refusal(403, 'ACCOUNT_BANNED', '账号已被封禁');
  const token = randomUUID();
  sessionsOf(world).set(token, account.id);
  return { user: userRecord(account), token };
}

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
  const isOpen = sent?.purpose === purpose && sent.attemptsLeft > 0 && Date.now() - sent.sentAt < CODE_LIFETIME_MS;
  if (!isOpen) throw new Refusal(400, 'CODE_EXPIRED', '验证码已失效，请重新获取');
  if (textOf(body, 'code') !== sent.code) {
    sent.attemptsLeft -= 1;
    throw new Refusal(400, 'CODE_INVALID', '验证码错误');
  }
  codes.delete(phone);
}

/** What a user may change about themselves; roles and standing are the platform's. */
const PROFILE_MEMBERS = [
  'nickname',
  'avatar',
  'backgroundImage',
  'signature',
  'bio',
  'email',
  'locationLabel',
  'territoryCode',
  'shippingAddresses',
  'defaultShippingAddressId',
  'systemPushEnabled',
  'orderPushEnabled',
  'directMessagePushEnabled',
  'marketingPushEnabled',
];

export function addAccountRoutes(api: Hono, world: World) {
  api.post('/auth/request-code', async (c) => {
    const body = await readBody(c);
    const phone = readPhone(body);
    const purpose = textOf(body, 'purpose');
    if (purpose !== 'register' && purpose !== 'reset-password') throw invalid('purpose', '验证码用途不正确');
    const isKnown = accountOfPhone(world, phone) !== undefined;
    if (purpose === 'register' && isKnown) throw new Refusal(409, 'PHONE_TAKEN', '该手机号已注册，请直接登录');
    if (purpose === 'reset-password' && !isKnown) throw new Refusal(404, 'ACCOUNT_NOT_FOUND', '该手机号尚未注册');

    const waitMs = (smsCodesOf(world).get(phone)?.sentAt ?? 0) + RESEND_AFTER_MS - Date.now();
    if (waitMs > 0) {
      throw new Refusal(429, 'CODE_TOO_FREQUENT', `请求过于频繁，请 ${Math.ceil(waitMs / 1000)} 秒后再试`);
    }
    const code = String(randomInt(100_000, 1_000_000));
    smsCodesOf(world).set(phone, { code, purpose, sentAt: Date.now(), attemptsLeft: 5 });
    world.sendSms(phone, code);
    return reply(c, { resendAfterMs: RESEND_AFTER_MS }, '验证码已发送');
  });

  api.post('/auth/login', async (c) => {
    const body = await readBody(c);
    const account = accountOfPhone(world, readPhone(body));
    const { password } = body;
    if (typeof password !== 'string' || !password) throw invalid('password', '请输入登录密码');
    if (account && !account.passwordHash) {
      throw new Refusal(400, 'PASSWORD_NOT_SET', '当前账号尚未设置登录密码，请通过“忘记密码”完成设置');
    }
    // Not 401: that status ends the session of whoever is still signed in on this device.
    if (!account || !isPasswordOf(account, password)) {
      throw new Refusal(400, 'INVALID_CREDENTIALS', '手机号或密码错误');
    }
    return reply(c, openSession(world, account), '登录成功');
  });

  api.post('/auth/register', async (c) => {
    const body = await readBody(c);
    const phone = readPhone(body);
    const nickname = requireText(body, 'nickname', '注册需要昵称');
    const password = readNewPassword(body);
    requireBaseAcceptances(body.agreementAcceptances);
    if (accountOfPhone(world, phone)) throw new Refusal(409, 'PHONE_TAKEN', '该手机号已注册，请直接登录');
    spendCode(world, phone, 'register', body);
    const account: Account = {
      id: `user-${randomUUID()}`,
      phone,
      passwordHash: hashPassword(password),
      isBanned: false,
      record: { nickname, roles: ['USER'], createdAt: new Date().toISOString() },
    };
    accountsOf(world).set(account.id, account);
    return reply(c, openSession(world, account), '注册成功');
  });

  api.post('/auth/reset-password', async (c) => {
    const body = await readBody(c);
    const phone = readPhone(body);
    const password = readNewPassword(body);
    spendCode(world, phone, 'reset-password', body);
    const account = accountOfPhone(world, phone);
    if (!account) throw new Refusal(404, 'ACCOUNT_NOT_FOUND', '该手机号尚未注册');
    account.passwordHash = hashPassword(password);
    const sessions = sessionsOf(world);
    for (const [token, id] of sessions) if (id === account.id) sessions.delete(token);
    return reply(c, openSession(world, account), '密码已重置');
  });

  api.get('/auth/me', (c) => reply(c, { user: userRecord(requireUser(c, world)) }));

  api.put('/user/profile', async (c) => {
    const account = requireUser(c, world);
    const body = await readBody(c);
    if ('nickname' in body) requireText(body, 'nickname', '昵称不能为空');
    if (
      'shippingAddresses' in body &&
      !(Array.isArray(body.shippingAddresses) && body.shippingAddresses.every(isFields))
    ) {
      throw invalid('shippingAddresses', '收货地址格式不正确');
    }
    for (const member of PROFILE_MEMBERS) if (member in body) account.record[member] = body[member];
    return reply(c, { user: userRecord(account) }, '资料已更新');
  });
}

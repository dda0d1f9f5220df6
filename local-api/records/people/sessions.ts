/*
 * Signs people in and finds out who sends a request. openSession hands out a random token and
 * keeps it with the person's id in a map of the world; visitor reads the token from the
 * Authorization header and looks up the person through that map. requireUser builds on visitor and
 * requireRole on requireUser, so a missing login is refused with 401 before a missing role is with
 * 403.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import { joinTexts } from '#core/texts.ts';
import { Refusal } from '../../replies.ts';
import { part, type World } from '../../world.ts';
import { governanceLogFor } from './governanceLog.ts';
import { type Person, peopleOf } from './people.ts';
import { hasRole, type Role } from './roles.ts';

/** The id of the person behind each token. */
const sessionsOf = part(() => new Map<string, string>());

function refuseClosed(world: World, person: Person): void {
  const { accountStatus } = person;
  if (accountStatus === 'BANNED') {
    // They can open no notice.
    const reason = governanceLogFor(world, person).find(({ actionType }) => actionType === 'BAN')?.reason;
    throw new Refusal(403, 'ACCOUNT_BANNED', joinTexts(['账号已被封禁', reason], '：'));
  }
  if (accountStatus !== 'ACTIVE') throw new Refusal(403, 'ACCOUNT_DELETED', '该账号已提交注销，无法登录');
}

export function openSession(world: World, person: Person): string {
  // Comes before anything is written, so a closed account gets neither a token nor a new
  // lastLoginAt.
  refuseClosed(world, person);
  person.lastLoginAt = new Date().toISOString();
  const token = randomUUID();
  sessionsOf(world).set(token, person.id);
  return token;
}

export const isSignedIn = (world: World, personId: string) => [...sessionsOf(world).values()].includes(personId);

export function endSessions(world: World, person: Person): void {
  const sessions = sessionsOf(world);
  for (const [token, id] of sessions) if (id === person.id) sessions.delete(token);
}

/** Who asks, or nobody. A token that the platform doesn't know is refused rather than ignored. */
export function visitor(c: Context, world: World): Person | undefined {
  const token = /^Bearer (.+)$/.exec(c.req.header('Authorization') ?? '')?.[1];
  if (!token) return undefined;
  const person = peopleOf(world).get(sessionsOf(world).get(token) ?? '');
  if (!person) throw new Refusal(401, 'UNAUTHORIZED', '登录已过期，请重新登录');
  // Asked again on each request and not only at login: a ban also stops the tokens that were
  // handed out before it.
  refuseClosed(world, person);
  return person;
}

export function requireUser(c: Context, world: World): Person {
  const person = visitor(c, world);
  if (!person) throw new Refusal(401, 'UNAUTHORIZED', '请先登录');
  return person;
}

export function requireRole(c: Context, world: World, role: Role): Person {
  const person = requireUser(c, world);
  if (!hasRole(person, role)) throw new Refusal(403, 'FORBIDDEN', '当前账号没有这项身份');
  return person;
}

/*
 * Serves the administration of users: a filtered list, one user's detail and governance log, and
 * the decisions on accounts, roles and stars. Handlers find their person in the world through
 * requireGoverned, which refuses an unknown id. Decisions with a written reason go through
 * readDecision, which audits the request and hands the governance function the person, operator
 * and reason together. The ban and role decisions then also send the person a notice that quotes
 * the reason.
 */
import type { Context, Hono } from 'hono';
import { normalizeRoles, professionalRoleLabels } from '#core/session/roles.ts';
import { postNotice } from '../../records/messages/threads.ts';
import {
  banAccount,
  type Decision,
  finalizeDeletion,
  restoreRole,
  setIdentityStar,
  terminateAllRoles,
  terminateRole,
  unbanAccount,
} from '../../records/people/governance.ts';
import { governanceLogFor } from '../../records/people/governanceLog.ts';
import { governanceEntryView, governedUserDetailView, governedUserView } from '../../records/people/governedViews.ts';
import { type Person, peopleOf } from '../../records/people/people.ts';
import { invalid, notFound, readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit, operatorOf } from './guard.ts';

type GovernedUser = ReturnType<typeof governedUserView>;

/**
 * Keys are the names of query parameters, so a new entry here is enough to add a filter to the
 * list route, which requires a user to pass every filter given.
 */
const FILTERS: Record<string, (user: GovernedUser, value: string) => boolean> = {
  // A missing field simply doesn't match. Both sides are lowercased, so "AN" finds "Lan".
  q: ({ phone, nickname, realName }, text) =>
    [phone, nickname, realName].some((own) => own?.toLowerCase().includes(text.toLowerCase())),
  // Everybody is a traveller, and a host is a supplier of the earlier kind.
  role: ({ rawRoles }, role) =>
    role === 'TOURIST'
      ? rawRoles.length === 1
      : rawRoles.some((own) => (own === 'ARTIST_HOST' ? 'SUPPLIER' : own) === role),
  accountStatus: (user, status) => user.accountStatus === status,
  // TERMINATED asks whether some cooperation has ended, not what the present status is, so a user
  // whose cooperationStatus is something else can still match.
  cooperationStatus: (user, status) =>
    status === 'TERMINATED' ? user.hasTerminatedCooperation : user.cooperationStatus === status,
  provinceCode: (user, code) => user.provinceCode === code,
  territoryCode: (user, code) => user.territoryCode === code,
};

function requireGoverned(c: Context, world: World): Person {
  const person = peopleOf(world).get(c.req.param('id') ?? '');
  if (!person) throw notFound('用户不存在');
  return person;
}

/** About the user of the address, unless another is named. */
export async function readDecision(
  c: Context,
  world: World,
  summary: string,
  person = requireGoverned(c, world),
): Promise<Decision> {
  // The default for person is evaluated first, so an unknown user is refused before the body is
  // read. A missing reason throws here, before anything is audited.
  const reason = requireText(await readBody(c), 'reason', '请填写处理原因');
  audit(c, { summary, domainType: 'USER', domainRefId: person.id });
  return { world, person, operator: operatorOf(c, world), reason };
}

export function addUserRoutes(api: Hono, world: World) {
  api.get('/admin/users', (c) => {
    const fits = (user: GovernedUser) =>
      Object.entries(FILTERS).every(([name, test]) => {
        const value = c.req.query(name)?.trim();
        // An absent or blank parameter lets everyone through.
        return !value || test(user, value);
      });
    // Dates are compared as strings, newest first, which relies on createdAt having one sortable
    // format.
    const list = [...peopleOf(world).values()]
      .map((person) => governedUserView(world, person))
      .filter(fits)
      .sort((one, other) => other.createdAt.localeCompare(one.createdAt));
    // The total counts what is left after the filters.
    return reply(c, { list, total: list.length });
  });

  api.get('/admin/users/:id', (c) => reply(c, governedUserDetailView(world, requireGoverned(c, world))));

  api.get('/admin/users/:id/governance-log', (c) => {
    const log = governanceLogFor(world, requireGoverned(c, world));
    return reply(
      c,
      log.map((entry) => governanceEntryView(world, entry)),
    );
  });

  for (const [path, decide, message] of [
    ['ban', banAccount, '账号已封禁'],
    ['unban', unbanAccount, '账号已解封'],
    ['roles/:role/terminate', terminateRole, '合作已解除'],
    ['roles/:role/restore', restoreRole, '合作已恢复'],
    ['terminate-all-pro-roles', terminateAllRoles, '全部合作身份已解除'],
  ] as const) {
    // Only two of the paths carry :role, hence the plain Context type and the fallback for the
    // parameter.
    api.post(`/admin/users/:id/${path}`, async (c: Context) => {
      const decision = await readDecision(c, world, message);
      const role = c.req.param('role') ?? '';
      // Comes before the notice, so a decision that throws tells the person nothing.
      decide(decision, role);
      const [label = ''] = professionalRoleLabels(normalizeRoles(role));
      postNotice(world, decision.person.id, `${label}${message}。${decision.reason}`);
      return reply(c, null, message);
    });
  }

  api.post('/admin/users/:id/identity-stars/:key', async (c) => {
    const { starred } = await readBody(c);
    // Checked ahead of readDecision, so a value such as the string "true" is refused before it is
    // audited.
    if (typeof starred !== 'boolean') throw invalid('starred', '请说明是设为还是取消 S 级');
    const message = starred ? '已设为 S 级' : '已取消 S 级';
    setIdentityStar(await readDecision(c, world, message), c.req.param('key'), starred);
    return reply(c, { starred }, message);
  });

  api.post('/admin/users/:id/account-deletion/finalize', (c) => {
    const reason = '专业身份、订单、售后和履约事项均已清零。';
    // The reason is fixed text, so no body is read. The audit follows the deletion: if this
    // throws, no completion is recorded.
    finalizeDeletion({ world, person: requireGoverned(c, world), operator: operatorOf(c, world), reason });
    audit(c, { summary: '完成账号注销', domainType: 'USER' });
    return reply(c, null);
  });
}

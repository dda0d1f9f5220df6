/*
 * Puts a role check in front of the paths under /admin/ and records each successful request other
 * than a GET. A handler may describe itself through audit, which keeps its note under the raw
 * request until the middleware resumes after next. As Hono runs handlers in the order of
 * registration, the guard has to be added before the routes it covers.
 */
import type { Context, Hono } from 'hono';
import { type AuditEntry, addAuditEntry } from '../../records/governance/audit.ts';
import { requireRole } from '../../records/people/sessions.ts';
import { isFields, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

type Told = Pick<AuditEntry, 'summary'> & Partial<Pick<AuditEntry, 'domainType' | 'domainRefId' | 'detail'>>;

const told = new WeakMap<Request, Told>();

/** Says what this request does, for the audit entry that its success leaves. */
export const audit = (c: Context, entry: Told) => void told.set(c.req.raw, entry);

export const operatorOf = (c: Context, world: World) => requireRole(c, world, 'ADMIN');

/** Only an operator passes, and no write of theirs goes unrecorded. */
export function guardAdminRoutes(api: Hono, world: World) {
  api.use('/admin/*', async (c, next) => {
    const operator = operatorOf(c, world);
    await next();
    if (c.req.method === 'GET' || !c.res.ok) return;

    // For example, /api/admin/commerce/tickets/7/status becomes tickets/7/status, which gives the
    // type TICKETS and the reference 7.
    const path = c.req.path.replace(/^.*?\/admin\/(v2\/|commerce\/)?/, '');
    const [kind = '', id = ''] = path.split('/');
    // A body that is absent or not JSON becomes null and leaves the detail empty, instead of
    // failing a request that has already succeeded.
    const sent: unknown = await c.req.json().catch(() => null);
    const reasons = isFields(sent)
      ? ['reason', 'adminNotes', 'reviewNote', 'note'].map((name) => textOf(sent, name))
      : [];
    // The handler's note is spread last, so its fields replace these defaults.
    addAuditEntry(world, {
      operatorId: operator.id,
      summary: `总部操作：${path}`,
      domainType: kind.toUpperCase().replaceAll('-', '_'),
      domainRefId: id,
      detail: reasons.find(Boolean) ?? '',
      ...told.get(c.req.raw),
    });
  });
}

/*
 * Registers routes under `/__local` that give a test the last SMS code stored for a phone and add
 * or clear entries in the shared `faults`. A fault is copied member by member from the body: a
 * member of the wrong type is dropped, while a missing path is refused.
 */
import type { Hono } from 'hono';
import { smsCodesOf } from './domains/accounts.ts';
import type { Fault, Faults } from './faults.ts';
import { isFields, readBody, reply, requireText } from './replies.ts';
import type { World } from './world.ts';

/** What only tests ask: no platform has these addresses. */
export function addControls(api: Hono, world: World, faults: Faults) {
  api.get('/__local/sms-codes/:phone', (c) => reply(c, { code: smsCodesOf(world).get(c.req.param('phone'))?.code }));

  api.post('/__local/faults', async (c) => {
    const body = await readBody(c);
    const { method, once, delay, fail, answer } = body;
    const fault: Fault = { path: requireText(body, 'path', 'A fault needs a path.') };
    if (typeof method === 'string') fault.method = method;
    if (typeof delay === 'number') fault.delay = delay;
    if (answer === 'lost' || answer === 'malformed') fault.answer = answer;
    if (isFields(fail) && typeof fail.status === 'number') fault.fail = { status: fail.status, body: fail.body };
    // Only a literal `true` counts, so leaving `once` out or sending it as text adds the fault
    // with `once: false`.
    faults.add({ ...fault, once: once === true });
    return reply(c, null);
  });

  api.delete('/__local/faults', (c) => {
    faults.clear();
    return reply(c, null);
  });
}

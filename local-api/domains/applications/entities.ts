/*
 * Gives a signed-in user two steps towards verifying a business: a check whether their own
 * real-name verification stands in the way, and a session that turns a legal name and credit code
 * into the address of a provider page. Nothing is verified here; the client sends the user on to
 * that address.
 */
import type { Hono } from 'hono';
import { isValidCreditCode, normalizeCreditCode } from '#applications/entity/operatingEntitySettlement.ts';
import { licenceSubjectOf } from '../../records/applications/entities.ts';
import { providerPageAddress } from '../../records/applications/providerPages.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { invalid, readBody, reply, requireText } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addEntityRoutes(api: Hono, world: World) {
  api.get('/identity/operating-entity-verification/capability', (c) => {
    const { isRealNameVerified: ready } = requireUser(c, world);
    return reply(c, { ready, blockers: ready ? [] : ['请先完成实名认证'] });
  });

  api.post('/identity/operating-entity-verification/sessions', async (c) => {
    const person = requireUser(c, world);
    const body = await readBody(c);
    const legalName = requireText(body, 'legalName', '请先填写主体法定名称');
    // The code is tested as it was sent and normalized only afterwards, so the licence subject is
    // derived from the normalized form.
    if (!isValidCreditCode(body.registrationNo)) throw invalid('registrationNo', '请先填写18位统一社会信用代码');
    const subjectId = licenceSubjectOf(person, normalizeCreditCode(body.registrationNo));
    return reply(c, { authorizationUrl: providerPageAddress(world, 'LICENCE', subjectId, legalName) });
  });
}

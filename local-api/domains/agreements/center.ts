/*
 * Gives a signed-in user their agreement checklist and the part of the agreement catalogue that
 * their roles let them see.
 */
import type { Hono } from 'hono';
import { AGREEMENT_CATALOGUE } from '#core/agreements/agreementCodes.ts';
import { agreementChecklistOf } from '../../records/agreements/checklist.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { hasRole } from '../../records/people/roles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addAgreementCenterRoutes(api: Hono, world: World) {
  api.get('/agreements/center', (c) =>
    reply(c, { agreementChecklist: agreementChecklistOf(world, requireUser(c, world)) }),
  );

  api.get('/agreements/catalog', (c) => {
    const person = requireUser(c, world);
    const isOperator = hasRole(person, 'ADMIN');
    // One of these roles is enough, and its effect below is limited to the A10 entries.
    const isPaid = (['ARTIST_BASIC', 'PRINCIPAL', 'ARTIST_HOST', 'SUPPLIER'] as const).some((role) =>
      hasRole(person, role),
    );
    // An ADMIN sees the whole catalogue. Others see what is publicly readable, and a SUPPLIER, for
    // example, also sees A10 even where that is not public.
    const items = AGREEMENT_CATALOGUE.filter(
      ({ number, publicReadable }) => isOperator || publicReadable || (isPaid && number === 'A10'),
    ).map(({ code, layer }) => {
      const { displayTitle, templateVersion } = previewOf(code);
      return { agreementCode: code, displayTitle, layer, version: templateVersion };
    });
    return reply(c, { accessScope: isOperator ? 'HQ_ALL' : 'OWN', items });
  });
}

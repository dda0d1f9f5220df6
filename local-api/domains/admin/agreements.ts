/*
 * Serves the admin lists of agreements, the decisions on operating agreements and the editing of
 * templates. Two tables produce the decision routes: three families with five decisions each make
 * fifteen, all with the same handler. It changes the agreement first, then notifies the holder,
 * writes the audit entry and answers, using one summary text for all three.
 */
import type { Hono } from 'hono';
import { recordsOf } from '#core/serverValues.ts';
import {
  artistMirrors,
  bindingMirrors,
  distributionMirrors,
  operatingMirrors,
} from '../../records/agreements/mirrors.ts';
import {
  type AgreementDecision,
  decideOperatingAgreement,
  operatingAgreementsOf,
} from '../../records/agreements/operatingAgreements.ts';
import { saveRevision, templateViews } from '../../records/agreements/revisions.ts';
import { builtInTextOf } from '../../records/agreements/templates.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit, operatorOf } from './guard.ts';

const FAMILIES = [
  { family: 'SUPPLIER', path: '/admin/supplier-agreements', name: '供应商协议' },
  { family: 'HOST', path: '/admin/host-habitat-agreements', name: '民宿协议' },
  { family: 'PRINCIPAL', path: '/admin/principal-agreements', name: '主理人经营协议' },
] as const;

/**
 * The first member is both the end of the path and the decision passed on. The second follows
 * directly on a family name, which is why one begins with 的: 供应商协议 and 的解除申请已驳回 make one phrase.
 */
const OUTCOMES: [AgreementDecision, string][] = [
  ['approve', '已确认生效'],
  ['reject', '已驳回，待修正'],
  ['approve-termination', '已按申请解除'],
  ['reject-termination', '的解除申请已驳回'],
  ['terminate', '已由平台直接解除'],
];

export function addAgreementAdminRoutes(api: Hono, world: World) {
  api.get('/admin/artist-agreements', (c) => reply(c, artistMirrors(world)));
  api.get('/admin/principal-distribution-agreements', (c) => reply(c, distributionMirrors(world)));
  api.get('/admin/host-principal-binding-agreements', (c) => reply(c, bindingMirrors(world)));

  for (const { family, path, name } of FAMILIES) {
    api.get(path, (c) => reply(c, operatingMirrors(world, family)));

    for (const [decision, outcome] of OUTCOMES) {
      api.post(`${path}/:id/${decision}`, async (c) => {
        const body = await readBody(c);
        const agreement = operatingAgreementsOf(world).find(({ id }) => id === c.req.param('id'));
        // An unknown id and an agreement of another family get the same 404, so a host agreement
        // cannot be decided under the supplier path.
        if (agreement?.family !== family) throw notFound('协议不存在');
        // Matches `reject` and `reject-termination`, which both need a reason; the other three
        // decisions do not demand one.
        const isRejection = decision.startsWith('reject');
        const notes = isRejection ? requireText(body, 'adminNotes', '请填写驳回原因') : textOf(body, 'adminNotes');
        // Stands before the notice and the audit so that, if it throws, neither reports a decision
        // that was not made. The status returned below is the one it leaves.
        decideOperatingAgreement(world, agreement, decision, notes);
        const summary = name + outcome;
        postNotice(world, agreement.holderId, `你的${summary}（${agreement.agreementNo}）。${notes}`);
        audit(c, { summary, domainType: 'AGREEMENT', domainRefId: agreement.agreementNo });
        return reply(c, { id: agreement.id, status: agreement.status }, summary);
      });
    }
  }

  api.get('/admin/agreement-templates', (c) => reply(c, templateViews(world)));

  api.put('/admin/agreement-templates/:type', async (c) => {
    const body = await readBody(c);
    // The code saved and returned comes from the built-in text, and the audit entry names the
    // built-in title, even when the body brings a new `displayTitle`.
    const { code, title } = builtInTextOf(c.req.param('type'));
    // All sections are read before `saveRevision` is called, so a single one without title or body
    // refuses the request and nothing is saved.
    saveRevision(world, {
      code,
      savedById: operatorOf(c, world).id,
      displayTitle: textOf(body, 'displayTitle'),
      displaySections: recordsOf(body.displaySections).map((section) => ({
        title: requireText(section, 'title', '每一节都需要标题'),
        body: requireText(section, 'body', '每一节都需要正文'),
      })),
    });
    audit(c, { summary: `保存协议模板《${title}》`, domainType: 'AGREEMENT_TEMPLATE' });
    return reply(c, { type: code });
  });
}

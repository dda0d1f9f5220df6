/*
 * Serves agreement previews, the runtime gates, and the reading and signing of a user's own
 * requirements. The requirements, their view and their status rules come from the records; the
 * sign route checks version, consent and method in turn, and only then changes the requirement it
 * found.
 */
import type { Hono } from 'hono';
import { requirementsFor, requirementView, statusOf } from '../records/agreements/requirements.ts';
import { previewOf } from '../records/agreements/templates.ts';
import { requireUser } from '../records/people/sessions.ts';
import { invalid, notFound, Refusal, readBody, reply, requireText, textOf } from '../replies.ts';
import type { World } from '../world.ts';

const SEPARATE_CONSENTS = ['A03_IDENTITY_DATA_AUTH', 'A10_1_NATURAL_PAYOUT_AUTH'];

export function addAgreementRoutes(api: Hono, world: World) {
  api.get('/agreements/templates/:code/preview', (c) => reply(c, { agreement: previewOf(c.req.param('code')) }));

  api.get('/agreements/runtime', (c) =>
    reply(c, { gates: { existingUserConfirmation: true, formalRelation: true, orderContract: true } }),
  );

  api.get('/agreements/requirements/mine', (c) =>
    reply(c, { items: requirementsFor(world, requireUser(c, world)).map(requirementView) }),
  );

  // Each check throws, so a refused request leaves both the signing time and the status as they
  // were.
  api.post('/agreements/requirements/:id/sign', async (c) => {
    const person = requireUser(c, world);
    const requirement = requirementsFor(world, person).find(({ id }) => id === c.req.param('id'));
    if (!requirement) throw notFound('没有待签署的协议');
    const body = await readBody(c);
    if (textOf(body, 'agreementVersion') !== previewOf(requirement.agreementCode).templateVersion) {
      throw new Refusal(409, 'AGREEMENT_VERSION_CHANGED', '协议已更新，请重新查看后签署');
    }
    const checkboxText = requireText(body, 'checkboxText', '请先勾选同意');
    // For these codes a general consent is not enough: the checkbox text sent along has to contain
    // the word 单独.
    if (SEPARATE_CONSENTS.includes(requirement.agreementCode) && !checkboxText.includes('单独')) {
      throw invalid('checkboxText', '该协议需要单独同意');
    }
    requireText(body, 'signMethod', '缺少签署方式');

    const side = requirement.subjectId === person.id ? 'subjectSignedAt' : 'secondarySignedAt';
    if (requirement[side]) throw new Refusal(409, 'ALREADY_SIGNED', '您已签署过这份协议');
    // The time is set on the requirement itself before statusOf looks at it, as the status depends
    // on which sides have signed.
    requirement[side] = new Date().toISOString();
    requirement.status = statusOf(requirement);
    return reply(c, { requirement: requirementView(requirement) }, '签署成功');
  });
}

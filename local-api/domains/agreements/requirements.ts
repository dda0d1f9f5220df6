/*
 * Serves agreement previews, the runtime gates and a user's own requirements, with routes to sign,
 * decline or end what they are a party to. The three answering routes share answerTo, which
 * settles who answers, to what, and with which body. The records then make the change, and a
 * refusal is also told to the other side.
 */
import type { Context, Hono } from 'hono';
import {
  declineRequirement,
  requirementsFor,
  requirementView,
  signRequirement,
} from '../../records/agreements/requirements.ts';
import { currentPreviewOf } from '../../records/agreements/revisions.ts';
import { requireSignatureOf } from '../../records/agreements/templates.ts';
import { postNotice } from '../../records/messages/threads.ts';
import {
  otherSideOf,
  RELATION_CODE,
  requestRelationEnd,
  TERMINATION_CODE,
  whatEndAwaits,
} from '../../records/people/collaborations.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

const SEPARATE_CONSENTS = ['A03_IDENTITY_DATA_AUTH', 'A10_1_NATURAL_PAYOUT_AUTH'];

export function addAgreementRoutes(api: Hono, world: World) {
  // Finds the requirement only among the user's own and before the body is read, so an id that
  // belongs to others gives the same refusal as an unknown one.
  async function answerTo(c: Context) {
    const person = requireUser(c, world);
    const requirement = requirementsFor(world, person).find(({ id }) => id === c.req.param('id'));
    if (!requirement) throw notFound('没有待签署的协议');
    return { person, requirement, body: await readBody(c) };
  }

  api.get('/agreements/templates/:code/preview', (c) =>
    reply(c, { agreement: currentPreviewOf(world, c.req.param('code')) }),
  );

  api.get('/agreements/runtime', (c) =>
    reply(c, { gates: { existingUserConfirmation: true, formalRelation: true, orderContract: true } }),
  );

  api.get('/agreements/requirements/mine', (c) =>
    reply(c, { items: requirementsFor(world, requireUser(c, world)).map((own) => requirementView(world, own)) }),
  );

  api.post('/agreements/requirements/:id/sign', async (c) => {
    const { person, requirement, body } = await answerTo(c);
    // Applies to both ways of signing; the checkbox rules below come on top for the ways other
    // than the full text.
    requireSignatureOf(requirement.agreementCode, body);
    // Under its own full text a document is signed by the button alone.
    if (textOf(body, 'signMethod') !== 'CLICKWRAP_FULL_TEXT_MODAL') {
      const checkboxText = requireText(body, 'checkboxText', '请先勾选同意');
      // A general consent doesn't do for these codes: the text must contain 单独.
      if (SEPARATE_CONSENTS.includes(requirement.agreementCode) && !checkboxText.includes('单独')) {
        throw invalid('checkboxText', '该协议需要单独同意');
      }
    }
    signRequirement(requirement, person.id);
    return reply(c, { requirement: requirementView(world, requirement) }, '签署成功');
  });

  api.post('/agreements/requirements/:id/reject', async (c) => {
    const { person, requirement, body } = await answerTo(c);
    const reason = requireText(body, 'reason', '请填写原因');
    // Comes before the notice, so if declining throws, the other side hears nothing.
    declineRequirement(requirement, person.id, reason);
    // Declining a termination means refusing to end the relation; declining the relation means
    // refusing to begin it.
    const refused = requirement.agreementCode === TERMINATION_CODE ? '解除' : '建立';
    const notice = `“${person.profile.nickname}”不同意${refused}协作关系：${reason}`;
    postNotice(world, otherSideOf(requirement, person.id), notice);
    return reply(c, { requirement: requirementView(world, requirement) });
  });

  api.post('/agreements/relations/:id/termination', async (c) => {
    const { person, requirement, body } = await answerTo(c);
    // The id in this address is that of the relation, not of a termination, and other agreements
    // of the user can't be ended this way.
    if (requirement.agreementCode !== RELATION_CODE) throw notFound('协作关系不存在');
    // The signature is for the termination document, so its version counts and not that of the
    // relation.
    requireSignatureOf(TERMINATION_CODE, body);
    const termination = requestRelationEnd(
      world,
      requirement,
      person.id,
      requireText(body, 'reason', '请填写解除原因'),
    );
    // Answers with the termination that was requested, as its status shows whether the other side
    // still has to sign.
    return reply(c, { requirement: requirementView(world, termination) }, whatEndAwaits(termination));
  });
}

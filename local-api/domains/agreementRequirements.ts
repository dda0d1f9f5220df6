/*
 * Lists the agreements that a signed-in user is a party to and records their signatures. Seeds
 * become Requirement objects with one or two signing sides; the sign route writes a time into one
 * side and then derives the status from both. For the client, present joins such an object with
 * the title and version of its template.
 */
import type { Hono } from 'hono';
import { type Fields, invalid, notFound, Refusal, readBody, reply, requireText, textOf } from '../replies.ts';
import { AGREEMENT_REQUIREMENTS, type RequirementSeed } from '../seed/agreementRequirements.ts';
import { part, type World } from '../world.ts';
import { requireUser } from './accounts.ts';
import { previewOf } from './agreementTemplates.ts';

interface Requirement extends Omit<RequirementSeed, 'secondarySignedAt'> {
  id: string;
  status: string;
  subjectSignedAt: string | null;
  secondarySignedAt: string | null;
}

/**
 * Ids come from the position in the seed list, starting at requirement-1, so reordering the seeds
 * changes what an id points to. When the status is chosen, isSigned outranks secondarySignedAt.
 */
const requirementsOf = part(() =>
  AGREEMENT_REQUIREMENTS.map(
    (seed, index): Requirement => ({
      ...seed,
      id: `requirement-${index + 1}`,
      status: seed.isSigned ? 'SIGNED' : seed.secondarySignedAt ? 'SECONDARY_SIGNED' : 'REQUIRED',
      subjectSignedAt: seed.isSigned ? '2026-01-05T03:00:00.000Z' : null,
      secondarySignedAt: seed.secondarySignedAt ?? null,
    }),
  ),
);

const SEPARATE_CONSENTS = ['A03_IDENTITY_DATA_AUTH', 'A10_1_NATURAL_PAYOUT_AUTH'];

/**
 * isSigned and hasTextWithIt are taken out here so that they don't reach the client; the latter
 * only decides whether the whole agreement goes along.
 */
function present({ isSigned, hasTextWithIt, agreementCode, ...requirement }: Requirement): Fields {
  const agreement = previewOf(agreementCode);
  return {
    ...requirement,
    agreementCode,
    agreementVersion: agreement.templateVersion,
    label: agreement.displayTitle,
    subjectType: 'USER',
    ...(requirement.secondarySubjectId && { secondarySubjectType: 'USER' }),
    isCurrentVersion: true,
    ...(hasTextWithIt && { agreement }),
  };
}

export function addAgreementRequirementRoutes(api: Hono, world: World) {
  const requirementsFor = (accountId: string) =>
    requirementsOf(world).filter(
      ({ subjectId, secondarySubjectId }) => subjectId === accountId || secondarySubjectId === accountId,
    );

  api.get('/agreements/runtime', (c) =>
    reply(c, { gates: { existingUserConfirmation: true, formalRelation: true, orderContract: true } }),
  );

  api.get('/agreements/requirements/mine', (c) =>
    reply(c, { items: requirementsFor(requireUser(c, world).id).map(present) }),
  );

  api.post('/agreements/requirements/:id/sign', async (c) => {
    const account = requireUser(c, world);
    // Searched among the user's own, so another person's id is answered like one that doesn't
    // exist.
    const requirement = requirementsFor(account.id).find(({ id }) => id === c.req.param('id'));
    if (!requirement) throw notFound('没有待签署的协议');
    const body = await readBody(c);
    // The client sends back the version it displayed, so a text that changed in between is not
    // signed unseen.
    if (textOf(body, 'agreementVersion') !== previewOf(requirement.agreementCode).templateVersion) {
      throw new Refusal(409, 'AGREEMENT_VERSION_CHANGED', '协议已更新，请重新查看后签署');
    }
    const checkboxText = requireText(body, 'checkboxText', '请先勾选同意');
    if (SEPARATE_CONSENTS.includes(requirement.agreementCode) && !checkboxText.includes('单独')) {
      throw invalid('checkboxText', '该协议需要单独同意');
    }
    requireText(body, 'signMethod', '缺少签署方式');

    // Someone who stands on both sides signs as the subject.
    const side = requirement.subjectId === account.id ? 'subjectSignedAt' : 'secondarySignedAt';
    // Refused before the write, so the first signing time stays.
    if (requirement[side]) throw new Refusal(409, 'ALREADY_SIGNED', '您已签署过这份协议');
    requirement[side] = new Date().toISOString();
    // Must follow the write, since statusOf reads the times. If the second party had signed
    // already, the subject's signature turns SECONDARY_SIGNED into BOTH_SIGNED.
    requirement.status = statusOf(requirement);
    return reply(c, { requirement: present(requirement) }, '签署成功');
  });
}

/**
 * Expects at least one signature: without any it would still answer SIGNED or SECONDARY_SIGNED.
 */
function statusOf({ secondarySubjectId, subjectSignedAt, secondarySignedAt }: Requirement): string {
  if (!secondarySubjectId) return 'SIGNED';
  if (subjectSignedAt && secondarySignedAt) return 'BOTH_SIGNED';
  return subjectSignedAt ? 'SUBJECT_SIGNED' : 'SECONDARY_SIGNED';
}

/*
 * Lets operators open business identities for users by invitation, and rewrite the archives behind
 * them. Two kinds are granted in a single request that files an application and approves it at
 * once. A performer takes two requests: the first files the application, the second approves it
 * once a fixed phrase has been typed. The update routes build an archive from named fields only
 * and hand it to rewriteArchive together with the operator's decision.
 */
import type { Hono } from 'hono';
import { isKnownEthnicGroup, normalizeEthnicLabel } from '#records/person/ethnicLabels.ts';
import { applicationsOf, applicationView } from '../../records/applications/applications.ts';
import {
  approveInvitation,
  fileInvitation,
  ROLE_OF_KIND,
  requirePlace,
  rewriteArchive,
} from '../../records/people/identityArchives.ts';
import { personOf } from '../../records/people/people.ts';
import { storedFormOf } from '../../records/uploads.ts';
import { type Fields, invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { readDecision } from './users.ts';

/**
 * The typed text has to equal this exactly. The refusal quotes the phrase, so the operator can see
 * what to enter.
 */
const ACTIVATION_PHRASE = '确认开通Quenlo身份';

/** What the archive of each kind keeps of a request, which carries the fields of all kinds. */
const ARCHIVES = {
  PRINCIPAL_CONTENT: {
    required: [
      'contentExperience',
      'artistCollaborationDescription',
      'contentPlanningCapability',
      'localCoordinationCapability',
    ],
    optional: ['cooperationBoundary', 'contentEvidenceUrls'],
  },
  SUPPLIER: {
    required: ['companyName', 'contactPhone'],
    optional: ['displayName', 'businessCode', 'entityType', 'complianceDocs'],
  },
  TAVRIN: {
    required: ['companyName', 'contactPhone', 'coordinateProof', 'hostingCapability', 'diningCapability'],
    optional: [
      'displayName',
      'businessCode',
      'entityType',
      'complianceDocs',
      'activityCapability',
      'storyCapability',
      'serviceNotes',
      'matchNotes',
      'landscapeMediaUrls',
      'landscapeEvidenceUrls',
    ],
  },
};

/** Evidence comes back with the host before each upload's address, also inside its records. */
const storedValueOf = (value: unknown): unknown =>
  JSON.parse(JSON.stringify(value ?? null), (_, part) => (typeof part === 'string' ? storedFormOf(part) : part));

/**
 * Fields that are not named are dropped. A named field that the request leaves out still appears
 * in the result, as null, because storedValueOf turns undefined into null.
 */
const pick = (body: Fields, names: string[]) =>
  Object.fromEntries(names.map((name) => [name, storedValueOf(body[name])]));

/**
 * Used both for a new application and for a later update, so the two accept the same fields. Only
 * the ethnicity label and the place are checked here; agency, experience and portfolio may come
 * through as null.
 */
function performerArchiveOf(body: Fields): Fields {
  if (!isKnownEthnicGroup(textOf(body, 'ethnicityLabel'))) throw invalid('ethnicityLabel', '请选择标准的民族名称');
  return {
    ...requirePlace(textOf(body, 'territoryCode')),
    ...pick(body, ['ethnicityLabel', 'agency', 'experience', 'portfolio']),
    ethnicCommunityLabel: normalizeEthnicLabel(textOf(body, 'ethnicCommunityLabel')),
  };
}

export function addIdentityGovernanceRoutes(api: Hono, world: World) {
  api.post('/admin/users/:id/roles/:role/grant', async (c) => {
    const decision = await readDecision(c, world, '以种子邀请开通经营身份');
    const { applicationKind: kind, seedOnboardingConfirmed } = await readBody(c);
    // Compared strictly with true, so a string "true" or a 1 does not count as confirmation.
    if (seedOnboardingConfirmed !== true) throw invalid('seedOnboardingConfirmed', '请确认这是总部的种子邀请');
    // A performer is onboarded in two steps, and no companion's archive is opened any more.
    if ((kind !== 'PRINCIPAL_CONTENT' && kind !== 'SUPPLIER') || ROLE_OF_KIND[kind] !== c.req.param('role')) {
      // The kind in the body and the role in the path have to match through ROLE_OF_KIND. A
      // SUPPLIER application sent to another role's path is refused as well.
      throw invalid('applicationKind', '这项身份不能以种子邀请直接开通');
    }
    approveInvitation(decision, fileInvitation(world, decision.person, kind, { reason: decision.reason }));
    return reply(c, null);
  });

  api.post('/admin/users/:id/artist-onboarding/simulate', async (c) => {
    const { person, reason } = await readDecision(c, world, '生成Quenlo种子入驻申请');
    // The reason is spread in after the archive fields and comes from the decision.
    const application = fileInvitation(world, person, 'ARTIST', { ...performerArchiveOf(await readBody(c)), reason });
    return reply(c, { application: applicationView(application) });
  });

  api.post('/admin/artist-onboarding/:applicationId/approve', async (c) => {
    const { confirmation } = await readBody(c);
    const application = applicationsOf(world).get(c.req.param('applicationId'));
    // The optional chaining lets an unknown id and an application for another role end in the same
    // refusal.
    if (application?.targetRole !== 'ARTIST_BASIC') throw notFound('申请不存在，或已被新的种子入驻记录取代');
    if (confirmation !== ACTIVATION_PHRASE) throw invalid('confirmation', `请输入“${ACTIVATION_PHRASE}”`);
    // This path names an application and not a user, so the person is found through the applicant
    // and handed to readDecision.
    const invited = personOf(world, application.applicantId);
    approveInvitation(await readDecision(c, world, '开通Quenlo身份', invited), application);
    return reply(c, { application: applicationView(application) });
  });

  api.post('/admin/users/:id/artist-profile/update', async (c) => {
    rewriteArchive(await readDecision(c, world, '更新Quenlo档案'), 'ARTIST', performerArchiveOf(await readBody(c)));
    return reply(c, null);
  });

  api.post('/admin/users/:id/operating-identity-profile/update', async (c) => {
    const body = await readBody(c);
    // The cast is only made good by the check that follows. Object.hasOwn also refuses inherited
    // names such as toString, and ARTIST, which has a route of its own.
    const kind = textOf(body, 'applicationKind') as keyof typeof ARCHIVES;
    if (!Object.hasOwn(ARCHIVES, kind)) throw invalid('applicationKind', '没有这种身份档案');
    const { required, optional } = ARCHIVES[kind];
    // The first missing field stops the request before a decision is read or the archive changed.
    // A SUPPLIER has two such fields, a TAVRIN five.
    for (const name of required) requireText(body, name, '请填写全部必填项');
    const changes = { ...requirePlace(textOf(body, 'territoryCode')), ...pick(body, [...required, ...optional]) };
    rewriteArchive(await readDecision(c, world, '更新经营身份档案'), kind, changes);
    return reply(c, null);
  });
}

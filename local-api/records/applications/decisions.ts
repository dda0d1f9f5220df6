/*
 * Moves an application one step on or turns it down, and tells the applicant. Advancing runs the
 * checks common to most kinds and then branches: a retirement or plain application is approved at
 * once, a supplier is admitted, and a principal with accepted invitations goes through signing
 * first. That path takes two calls, one to open the signing and one to execute the bindings, with
 * the application's status recording which comes next. Turning down also expires the invitations
 * that waited with it, and returning papers is a turning down that the paper reviews bring about.
 */
import { isHqSeedChannel } from '#applications/record/applicationFlow.ts';
import { qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import { recordsOf } from '#core/serverValues.ts';
import { conflict } from '../../replies.ts';
import type { World } from '../../world.ts';
import {
  type BindingInvitation,
  effectiveBindingOf,
  invitationSummaryOf,
  invitationsWith,
  signatureSummaryOf,
} from '../agreements/bindingInvitations.ts';
import { merchantProfilesFor } from '../merchants/merchantProfiles.ts';
import { postNotice } from '../messages/threads.ts';
import { requireOpenAccount } from '../people/governance.ts';
import { wasEndedByHeadquarters } from '../people/governanceLog.ts';
import { personOf } from '../people/people.ts';
import { grantRole, hasRole } from '../people/roles.ts';
import {
  approveSupplierApplication,
  merchantPreparationOf,
  qualificationsBroughtBy,
} from '../suppliers/applications.ts';
import type { Qualification } from '../suppliers/qualifications.ts';
import {
  applicationsOf,
  approveApplication,
  isCollaborationBatch,
  isEntityBinding,
  isRetirement,
  type RoleApplication,
  rejectApplication,
} from './applications.ts';
import { entityGovernanceOf } from './queue.ts';

/** What headquarters' two buttons do to an application of any kind. */

interface Advance {
  phase: string;
  message: string;
  /**
   * Set only when a supplier is admitted who has no merchant already at the provider.
   */
  merchantPreparation?: ReturnType<typeof merchantPreparationOf>;
}

/** Whoever has the role already must not read that it was refused. */
function nameOf(application: RoleApplication): string {
  if (isRetirement(application)) return '你的停用身份申请';
  if (isEntityBinding(application)) return '你的收款主体申请';
  return isCollaborationBatch(application) ? '你的追加协作申请' : '你的身份申请';
}

/** One step further: for all but a principal with collaborators, the last. The applicant is told. */
export function advanceApplication(world: World, application: RoleApplication): Advance {
  // The step comes before the notice, so a refusal thrown inside it sends the applicant nothing.
  const advance = advanced(world, application);
  postNotice(world, application.applicantId, `${nameOf(application)}：${advance.message}`);
  return advance;
}

function advanced(world: World, application: RoleApplication): Advance {
  const { id, targetRole, materials } = application;
  // A retirement skips the checks below, so a role can be given up even if the account or the
  // entity wouldn't pass them.
  if (isRetirement(application)) {
    approveApplication(world, id);
    return { phase: 'ROLE_RETIRED', message: '身份已停用，历史记录全部保留' };
  }
  const applicant = personOf(world, application.applicantId);
  requireOpenAccount(applicant);
  // It may have been ended since they asked.
  if (!isEntityBinding(application) && wasEndedByHeadquarters(world, applicant, targetRole)) {
    throw conflict('ROLE_TERMINATED', '总部已解除申请人的这项合作，请在用户治理中使用“恢复合作”');
  }
  // The role came with the first batch, and may have ended since.
  const hasCollaborators = isCollaborationBatch(application) || application.status === 'PENDING_FORMAL_SIGNATURES';
  // Covers both later batches and the second step of a first application, whose role was granted
  // in `beginSigning`.
  if (hasCollaborators && !hasRole(applicant, 'PRINCIPAL')) {
    throw conflict('ROLE_NOT_ACTIVE', '申请人的主理人身份已解除，不能继续办理协作');
  }
  if (targetRole === 'ARTIST_BASIC' && isHqSeedChannel(materials.submissionSource)) {
    throw conflict('CONFIRMATION_REQUIRED', '种子入驻须核对并二次确认后开通');
  }
  // A supplier application that carries a list of qualifications goes on without the entity check.
  // All others need an entity that is ready for approval.
  const isWorkOrder = targetRole === 'SUPPLIER' && Array.isArray(materials.onboardingQualifications);
  if (!isWorkOrder && !entityGovernanceOf(world, application)?.readyForRoleApproval) {
    throw conflict('ENTITY_NOT_VERIFIED', '经营主体尚未完成核验');
  }
  if (targetRole === 'SUPPLIER') return admitSupplier(world, application);
  if (application.status === 'PENDING_FORMAL_SIGNATURES') return executeBindings(world, application);

  // No summary means no invitations, and both counts are 0.
  const { acceptedCount = 0, pendingCount = 0 } = invitationSummaryOf(world, id) ?? {};
  // A batch waits for every answer: two accepted and one pending is refused, two accepted and none
  // pending goes on. A first application isn't held up, and with one accepted and one pending its
  // signing begins.
  if (isCollaborationBatch(application) && (pendingCount > 0 || acceptedCount === 0)) {
    throw conflict('INVITATIONS_OPEN', '本批尚无可进入签约的协作对象');
  }
  if (acceptedCount > 0) return beginSigning(world, application);
  approveApplication(world, id);
  return { phase: 'APPROVED', message: isEntityBinding(application) ? '收款主体已绑定' : '申请已通过，身份已开通' };
}

function admitSupplier(world: World, application: RoleApplication): Advance {
  const applicant = personOf(world, application.applicantId);
  // Read before the approval, so that it tells whether the role was held beforehand. Read
  // afterwards, a first admission could pass for a supplement.
  const isSupplement = hasRole(applicant, 'SUPPLIER');
  approveSupplierApplication(world, application);
  // An agent's proof changes nothing for a merchant that the provider has opened.
  const isAtProvider = merchantProfilesFor(world, applicant).some(
    ({ operatingEntityId, stage }) =>
      operatingEntityId === application.operatingEntityId && stage !== 'READY_TO_SUBMIT',
  );
  if (isAtProvider) return { phase: 'APPROVED', message: '供应商补件已通过平台审核。' };
  return {
    phase: isSupplement ? 'SUPPLIER_ONBOARDING_SUPPLEMENT_APPROVED' : 'SUPPLIER_PLATFORM_APPROVED',
    message: isSupplement ? '供应商补件已通过平台审核。' : '供应商身份已开通。',
    merchantPreparation: merchantPreparationOf(application),
  };
}

function moveInvitation(
  world: World,
  invitation: BindingInvitation,
  status: BindingInvitation['status'],
  news: string,
) {
  invitation.status = status;
  postNotice(world, invitation.hostId, `主理人合作邀请（${invitation.villageName}）：${news}`);
}

function beginSigning(world: World, application: RoleApplication): Advance {
  // Only invitations that the host accepted move on. Those still unanswered keep their status.
  for (const invitation of invitationsWith(world, application.id, 'HOST_ACCEPTED_PENDING_HQ')) {
    moveInvitation(world, invitation, 'PENDING_FORMAL_SIGN', '平台已批准，请到民宿控台正式签署协议。');
  }
  // A first application gives the role now, before the signatures. A batch needs no grant, since
  // `advanced` has checked that the role is held.
  if (!isCollaborationBatch(application)) grantRole(personOf(world, application.applicantId), 'PRINCIPAL');
  // The status is set here and not through `approveApplication`, which would close the
  // application. It still begins with `PENDING`, so the later approval accepts it as waiting.
  Object.assign(application, { status: 'PENDING_FORMAL_SIGNATURES', updatedAt: new Date().toISOString() });
  return { phase: 'PENDING_FORMAL_SIGNATURES', message: '已批准，已确认的协作对象进入三方协议签约' };
}

function executeBindings(world: World, { id }: RoleApplication): Advance {
  if (!signatureSummaryOf(world, id)?.readyForExecution) throw conflict('SIGNATURES_MISSING', '三方协议尚未签齐');
  const signed = invitationsWith(world, id, 'PENDING_FORMAL_SIGN');
  // Checked for all before any invitation moves. With three signed and one host bound elsewhere,
  // none takes effect.
  if (signed.some(({ hostId }) => effectiveBindingOf(world, hostId))) {
    throw conflict('HOST_ALREADY_BOUND', '协作对象已与其他主理人绑定');
  }
  for (const invitation of signed) moveInvitation(world, invitation, 'EFFECTIVE', '各方已签齐，合作已生效。');
  approveApplication(world, id);
  return { phase: 'EFFECTIVE', message: '合作与分润已生效' };
}

/** What waited with it ends too, so that the applicant can begin again. */
export function turnDownApplication(world: World, application: RoleApplication, adminNotes: string): void {
  const { id, status, applicantId, materials } = application;
  // Stricter than `requireWaitingApplication`, which also lets an application through that is
  // being signed.
  if (status !== 'PENDING') throw conflict('SIGNING_BEGUN', '已进入三方协议签约，不能驳回');
  rejectApplication(world, id, adminNotes);
  postNotice(world, applicantId, `${nameOf(application)}未通过审核：${adminNotes}`);
  // Both states before signing end here, whether the host has answered or not, and each host is
  // told.
  for (const invitation of invitationsWith(world, id, 'PENDING_HOST_CONFIRMATION', 'HOST_ACCEPTED_PENDING_HQ')) {
    moveInvitation(world, invitation, 'EXPIRED_BY_HQ_REJECTED', '平台未批准，邀请已失效。');
  }
  // Only an application that refers to a supplement reopens it. Clearing the mark on the
  // applicant's merchant profiles means the supplement no longer counts as handed in.
  if (!materials.yeepaySupplementReference) return;
  for (const { supplement } of merchantProfilesFor(world, personOf(world, applicantId))) {
    if (supplement) supplement.isHandedIn = false;
  }
}

/**
 * Once headquarters has seen all papers of a first application and sent some back, the application goes back with them:
 * their places in it are empty. A supplier hands in a better paper from the workspace instead.
 */
export function returnWithPapers(world: World, { applicationId = '', supplierId }: Qualification): void {
  const application = applicationsOf(world).get(applicationId);
  // Also ends here when the application isn't found, as its status is then undefined.
  if (application?.status !== 'PENDING' || hasRole(personOf(world, supplierId), 'SUPPLIER')) return;
  const papers = qualificationsBroughtBy(world, applicationId);
  const returned = papers.filter(({ status }) => status === 'CHANGES_REQUIRED' || status === 'REJECTED');
  // Waits until no paper is left to review. One rejected and one pending does nothing yet; one
  // rejected and two approved sends the application back.
  if (returned.length === 0 || papers.some(({ status }) => status === 'PENDING_REVIEW')) return;
  const notes = returned.map(
    ({ categoryCode, qualificationType, reviewNote }) =>
      `${qualificationLabel(categoryCode, qualificationType)}：${reviewNote}`,
  );
  // Papers sent back with the same label and note are named once in the message.
  turnDownApplication(world, application, [...new Set(notes)].join('；'));
  const types = returned.map(({ qualificationType }) => qualificationType);
  // Runs after the application is turned down and empties the files of the returned types only.
  // The other entries keep theirs, so the applicant needn't upload them again.
  application.materials.onboardingQualifications = recordsOf(application.materials.onboardingQualifications).map(
    (entry) => (types.includes(String(entry.qualificationType)) ? { ...entry, documentUrls: [] } : entry),
  );
}

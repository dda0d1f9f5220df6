/*
 * Keeps the invitations by which principals bind hosts, and derives what hosts, applicants and
 * headquarters read about them. A host's answer runs through `takeBindingStep`, which changes the
 * record in place after `mayTakeStep` has allowed it; the views ask the same function which
 * buttons to offer, so display and enforcement agree. The filters separate bindings in force from
 * invitations still open, and both depend on the principal's account as well as on the status.
 * Summaries per application are counted afresh from the records at each call.
 */
import { type Fields, Refusal } from '../../replies.ts';
import { BINDING_INVITATIONS } from '../../seed/agreements/bindingInvitations.ts';
import { part, type World } from '../../world.ts';
import { type Person, personOf } from '../people/people.ts';
import { hasRole } from '../people/roles.ts';
import { previewOf } from './templates.ts';

/**
 * Worded for the host, who is addressed as "you"; `invitationSummaryOf` replaces the pending label
 * for the other side. The keys also define the statuses a record may have.
 */
const STATUS_LABELS = {
  PENDING_HOST_CONFIRMATION: '待你确认',
  HOST_ACCEPTED_PENDING_HQ: '已确认，待平台批准进入签约',
  PENDING_FORMAL_SIGN: '待正式签约',
  HOST_REJECTED: '已拒绝',
  EFFECTIVE: '已生效',
  EXPIRED_BY_HQ_REJECTED: '已失效',
};

/** A principal asks a host into their village. Once effective it is the filed agreement of the three parties. */
export interface BindingInvitation {
  id: string;
  principalId: string;
  hostId: string;
  /** The principal's application that headquarters decides it with. The principal signed it there. */
  applicationId?: string;
  villageName: string;
  investmentModeLabel: string;
  profitSplitLabel: string;
  slotIndex: number;
  status: keyof typeof STATUS_LABELS;
  createdAt: string;
  /**
   * Set by the formal signature while the status stays PENDING_FORMAL_SIGN, so both fields
   * together tell whether the host still has to sign.
   */
  hostSignedAt?: string;
  rejectionReason?: string;
}

/**
 * One list gives both the values to check at runtime and the type of a step.
 */
export const BINDING_STEPS = ['accept', 'reject', 'formal-sign'] as const;

type BindingStep = (typeof BINDING_STEPS)[number];

export const bindingInvitationsOf = part(() => BINDING_INVITATIONS);

export const effectiveBindingsOf = (world: World) =>
  bindingInvitationsOf(world).filter(({ status }) => status === 'EFFECTIVE');

const invitationsFor = (world: World, hostId: string) =>
  bindingInvitationsOf(world).filter((invitation) => invitation.hostId === hostId);

/**
 * Not the mere opposite of `hasStopped`: an active applicant without the role is neither at work
 * nor stopped. Their invitation is shown as open, but an effective one wouldn't count as in force.
 */
const isAtWork = (principal: Person) => principal.accountStatus === 'ACTIVE' && hasRole(principal, 'PRINCIPAL');

/** It rests while the principal can't work: nobody but the host could sell the stay then. */
export const effectiveBindingOf = (world: World, hostId: string) =>
  invitationsFor(world, hostId).find(
    ({ status, principalId }) => status === 'EFFECTIVE' && isAtWork(personOf(world, principalId)),
  );

/** A first-time applicant isn't a principal yet; who no longer is one binds nobody. */
const hasStopped = ({ accountStatus, roles }: Person) => accountStatus !== 'ACTIVE' || roles.PRINCIPAL === 'TERMINATED';

/**
 * Rejected invitations are included, because the host may still change their mind about them.
 */
export const openInvitationsFor = (world: World, hostId: string) =>
  invitationsFor(world, hostId).filter(
    ({ status, principalId }) => status !== 'EFFECTIVE' && !hasStopped(personOf(world, principalId)),
  );

/**
 * The one rule for what a host may do now. A formal signature is possible once, and only when the
 * status asks for it.
 */
export function mayTakeStep({ status, hostSignedAt }: BindingInvitation, step: BindingStep): boolean {
  if (step === 'formal-sign') return status === 'PENDING_FORMAL_SIGN' && !hostSignedAt;
  // An answer can be turned round until the process moves on: a rejected invitation may be
  // accepted, and an accepted one rejected. Repeating the same answer is refused, and from
  // PENDING_FORMAL_SIGN on neither is possible.
  const changedMind = step === 'accept' ? 'HOST_REJECTED' : 'HOST_ACCEPTED_PENDING_HQ';
  return status === 'PENDING_HOST_CONFIRMATION' || status === changedMind;
}

export function takeBindingStep(invitation: BindingInvitation, step: BindingStep, reason: string): void {
  // Checked before anything is written, so a refused step leaves the invitation as it was.
  if (!mayTakeStep(invitation, step)) throw new Refusal(409, 'INVITATION_MOVED_ON', '邀请状态已变化，请刷新后再试');
  // The status is left alone here; the signature time alone closes this step. `reason` matters
  // only to a rejection.
  if (step === 'formal-sign') invitation.hostSignedAt = new Date().toISOString();
  else if (step === 'accept') invitation.status = 'HOST_ACCEPTED_PENDING_HQ';
  else Object.assign(invitation, { status: 'HOST_REJECTED', rejectionReason: reason });
}

/**
 * The shared view of an invitation, from which the checklist, the summaries and the mirrors take
 * their parts.
 */
export function bindingInvitationView(world: World, invitation: BindingInvitation) {
  const { id, status, slotIndex, createdAt, villageName, investmentModeLabel, profitSplitLabel } = invitation;
  const { nickname } = personOf(world, invitation.principalId).profile;
  // Title and sections are fetched at each call, whereas village, investment mode and profit split
  // come from the invitation itself.
  const { displayTitle, displaySections } = previewOf('PRINCIPAL_HOST_BINDING');
  return {
    id,
    status,
    statusLabel:
      status === 'PENDING_FORMAL_SIGN' && invitation.hostSignedAt ? '已签署，待各方签齐' : STATUS_LABELS[status],
    slotIndex,
    createdAt,
    principalApplicantUser: { id: invitation.principalId, nickname },
    canFormalSign: mayTakeStep(invitation, 'formal-sign'),
    formalAgreement: { formalSignatureSummary: { hostSigned: Boolean(invitation.hostSignedAt) } },
    termsSnapshot: {
      displayTitle,
      displaySections,
      principalName: nickname,
      villageName,
      investmentModeLabel,
      profitSplitLabel,
      platformFeeRateLabel: '12%',
      takeoverScopeLabel: '物产、旅行线路、民宿',
    },
  };
}

export const pendingBindingInvitations = (world: World, host: Person): Fields[] =>
  openInvitationsFor(world, host.id).map((invitation) => bindingInvitationView(world, invitation));

/**
 * Gives null also while a binding rests because its principal can't work. The record's EFFECTIVE
 * is told as ACTIVE, the word that the other agreements use.
 */
export function bindingAgreementSummary(world: World, host: Person): Fields | null {
  const binding = effectiveBindingOf(world, host.id);
  if (!binding) return null;
  const { statusLabel, principalApplicantUser, termsSnapshot } = bindingInvitationView(world, binding);
  return { status: 'ACTIVE', statusLabel, principalUser: principalApplicantUser, termsSnapshot };
}

type Status = BindingInvitation['status'];

/**
 * Without statuses every invitation of the application matches; with some, only those in one of
 * them.
 */
export const invitationsWith = (world: World, applicationId: string, ...statuses: Status[]) =>
  bindingInvitationsOf(world).filter(
    (invitation) =>
      invitation.applicationId === applicationId && (statuses.length === 0 || statuses.includes(invitation.status)),
  );

/**
 * The counts needn't add up to `total`. An accepted, a rejected and an expired invitation give 3,
 * with 1 accepted, 1 rejected and 0 pending, and `formalSignCount` is already part of
 * `acceptedCount`.
 */
export function invitationSummaryOf(world: World, applicationId: string) {
  const all = invitationsWith(world, applicationId);
  if (all.length === 0) return null;
  const count = (...statuses: Status[]) => invitationsWith(world, applicationId, ...statuses).length;
  return {
    total: all.length,
    acceptedCount: count('HOST_ACCEPTED_PENDING_HQ', 'PENDING_FORMAL_SIGN', 'EFFECTIVE'),
    rejectedCount: count('HOST_REJECTED'),
    pendingCount: count('PENDING_HOST_CONFIRMATION'),
    formalSignCount: count('PENDING_FORMAL_SIGN'),
    items: all.map((invitation) => {
      const { id, slotIndex, hostId, status } = invitation;
      const { statusLabel } = bindingInvitationView(world, invitation);
      // The label from the shared view speaks to the host, so the pending one is reworded for a
      // reader who waits for the host.
      return {
        id,
        slotIndex,
        hostUserId: hostId,
        hostUser: { nickname: personOf(world, hostId).profile.nickname },
        statusLabel: status === 'PENDING_HOST_CONFIRMATION' ? '待对方确认' : statusLabel,
      };
    }),
  };
}

export function signatureSummaryOf(world: World, applicationId: string) {
  const signing = invitationsWith(world, applicationId, 'PENDING_FORMAL_SIGN');
  // Leaving here on an empty list keeps `readyForExecution` from being true when nobody has
  // anything to sign.
  if (signing.length === 0) return null;
  // Only hosts can be outstanding, as the principal signed with the application. Of three
  // invitations with two signed, 2 are fully signed, 1 is pending and the whole isn't ready.
  const pendingHostCount = signing.filter(({ hostSignedAt }) => !hostSignedAt).length;
  return {
    total: signing.length,
    fullySignedCount: signing.length - pendingHostCount,
    pendingHostCount,
    pendingPrincipalCount: 0,
    readyForExecution: pendingHostCount === 0,
  };
}

/**
 * Goes by status alone: unlike `effectiveBindingOf`, it keeps bindings whose principal can't work
 * at present.
 */
export const bindingsOfPrincipal = (world: World, id: string) =>
  bindingInvitationsOf(world).filter(({ principalId, status }) => principalId === id && status === 'EFFECTIVE');

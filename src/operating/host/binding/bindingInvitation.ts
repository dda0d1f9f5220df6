/*
 * Reads loosely typed server records of a host's cooperation invitations and agreements into flat
 * values ready for display. Both readers share one step for the status label, names and terms. The
 * invitation reader then adds what depends on status: tone, open steps and whether the host or
 * other signers are awaited. One table keyed by status code supplies label, tone and steps, so a
 * new status has to be entered there before it can offer a step.
 */
import { readAgreementTerms } from '#applications/agreements/agreementTerms.ts';
import type { BindingStep } from '#applications/agreements/bindingInvitations.ts';
import { codeOf, firstText, isRecord, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { personNameOf } from '#records/person/personName.ts';

/**
 * An entry without a tone reads as gold and one without steps offers none, through the defaults in
 * readBindingInvitation.
 */
const STATUSES = new Map<string, { label: string; tone?: string; steps?: BindingStep[] }>([
  ['PENDING_HOST_CONFIRMATION', { label: '待你确认', steps: ['accept', 'reject'] }],
  ['HOST_ACCEPTED_PENDING_HQ', { label: '已确认，待平台批准进入签约', tone: 'green', steps: ['reject'] }],
  ['PENDING_FORMAL_SIGN', { label: '待正式签约', steps: ['formal-sign'] }],
  // A host who has said no may still change their mind.
  ['HOST_REJECTED', { label: '已拒绝', tone: 'red', steps: ['accept'] }],
  ['EFFECTIVE', { label: '已生效' }],
  ['EXPIRED_BY_HQ_REJECTED', { label: '已失效' }],
]);

/**
 * An unlisted status shows its own text, and the fixed wording appears only when that yields
 * nothing either.
 */
const bindingInvitationStatusLabel = (status: unknown) =>
  firstText(STATUSES.get(codeOf(status))?.label, status) ?? '待处理';

/** What an invitation and the agreement that came of it have in common. */
function readBinding({ status, statusLabel, termsSnapshot }: ServerRecord, principal: unknown) {
  const terms = recordOf(termsSnapshot);
  return {
    statusLabel: textOf(statusLabel) || bindingInvitationStatusLabel(status),
    principalName: firstText(personNameOf(principal), terms.principalName) ?? '主理人',
    villageName: textOf(terms.villageName),
    investmentModeLabel: textOf(terms.investmentModeLabel) || '合作方式待定',
    profitSplitLabel: textOf(terms.profitSplitLabel) || '分润比例待定',
  };
}

export function readBindingAgreementSummary(summary: unknown) {
  if (!isRecord(summary)) return null;
  return { ...readBinding(summary, summary.principalUser), isActive: codeOf(summary.status) === 'ACTIVE' };
}

export function readBindingInvitation(invitation: ServerRecord) {
  const status = codeOf(invitation.status);
  const { tone = 'gold', steps = [] } = STATUSES.get(status) ?? {};
  const terms = recordOf(invitation.termsSnapshot);
  const signatures = recordOf(recordOf(invitation.formalAgreement).formalSignatureSummary);
  // A missing slot becomes NaN, which fails the test for being above zero just as 0 does, so both
  // end as null, while '2' gives 2.
  const slotIndex = Number(invitation.slotIndex);
  // Formal signing needs both its status and canFormalSign: without the flag the step is filtered
  // out and awaitsHost stays false.
  return {
    ...readBinding(invitation, invitation.principalApplicantUser),
    id: textOf(invitation.id),
    status,
    tone,
    steps: steps.filter((step) => step !== 'formal-sign' || invitation.canFormalSign),
    awaitsHost:
      status === 'PENDING_HOST_CONFIRMATION' || (status === 'PENDING_FORMAL_SIGN' && !!invitation.canFormalSign),
    awaitsOtherSignatures: status === 'PENDING_FORMAL_SIGN' && Boolean(signatures.hostSigned),
    slotIndex: slotIndex > 0 ? slotIndex : null,
    createdAt: textOf(invitation.createdAt),
    platformFeeRateLabel: textOf(terms.platformFeeRateLabel) || '12%',
    takeoverScopeLabel: textOf(terms.takeoverScopeLabel) || '物产、旅行线路、民宿',
    terms: readAgreementTerms(terms),
  };
}

export type BindingAgreementSummary = NonNullable<ReturnType<typeof readBindingAgreementSummary>>;
export type BindingInvitation = ReturnType<typeof readBindingInvitation>;

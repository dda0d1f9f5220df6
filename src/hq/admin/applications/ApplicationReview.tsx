import { useState } from 'react';
import { isHqSeedChannel } from '#applications/record/applicationFlow.ts';
import type { RoleApplication } from '#applications/record/roleApplication.ts';
import { normalizeQualificationEntry } from '#applications/supplier/qualifications/qualificationEntry.ts';
import { OutdatedError } from '#core/data/expectUnchanged.ts';
import { listOf, recordOf } from '#core/serverValues.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { dotted } from '#core/texts.ts';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { loadReviewQueue } from '#hq/admin/approvals/reviewQueue.ts';
import { roleLabel } from '#hq/admin/formats.ts';
import { ArtistOnboardingDialog } from '#hq/admin/users/artist/ArtistOnboardingDialog.tsx';
import { artistApprovalOf } from '#hq/admin/users/artist/artistOnboarding.ts';
import { fetchUserDetail } from '#hq/admin/users/governedUser.ts';
import { unlessFailed } from '#hq/admin/users/userDecision.ts';
import { useIsSectionShown } from '#hq/kit/SectionBodies.tsx';
import { personNameOrPhone } from '#records/person/personName.ts';
import { ActionsContext, action, useActionRunner } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { ifSeen } from '#ui/console/findOut.ts';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { qualificationQueryOf } from './applicationRow.ts';
import { approveButtonRule } from './approveRule.ts';
import { approvalNotice, approveRoleApplication, rejectRoleApplication } from './decisions.ts';
import { layoutOf } from './detail/layouts.ts';
import { gateFields } from './detail/OperatingEntityGate.tsx';
import { IdentityApplicationTable } from './IdentityApplicationTable.tsx';
import type { QueuedApplication } from './queuedApplication.ts';

const rejectionMessage = ({ user, targetRole }: QueuedApplication) =>
  [
    '这是会改变申请状态并通知申请人的正式审核决定。请先写明具体缺项、事实或依据；没有原因时不能确认。',
    '',
    `申请人：${personNameOrPhone(user) || '--'}`,
    `身份：${roleLabel(targetRole)}`,
  ].join('\n');

const subject = ({ user, targetRole }: QueuedApplication) => dotted(personNameOrPhone(user), roleLabel(targetRole));

/** What is sealed may be sealed anew: that it is there is all that is shown. */
const unsealed = (name: string, value: unknown) => (name === 'encryptedPayload' ? Boolean(value) : value);

function factsOf(application: QueuedApplication) {
  const { status, targetRole, materials, operatingEntityGovernance } = application;
  const papers = listOf(materials.onboardingQualifications)
    .map(normalizeQualificationEntry)
    .map((paper) => [paper.categoryCode, paper.qualificationType, paper.documentUrls, paper.scope]);
  return [
    ...[status, targetRole, layoutOf(application), approveButtonRule(application).approveDisabled],
    gateFields(recordOf(operatingEntityGovernance), targetRole),
    ...[materials.requestedBusinessScopes, JSON.stringify(papers, unsealed)],
  ];
}

/** `isDone` compares the application now with the one that was decided on. */
const decidingTo = <On extends QueuedApplication>(isDone: (now: RoleApplication, on: On) => boolean) => ({
  subject,
  expects: asShown<QueuedApplication>(async (signal) => (await loadReviewQueue(signal)).applications, {
    nameOf: subject,
    facts: factsOf,
  }),
  findOut: ifSeen(
    (signal, { user }: On) => fetchUserDetail(user.id, signal),
    ({ recentApplications }, on) => recentApplications.some((now) => now.id === on.id && isDone(now, on)),
  ),
});

// An approval may only lead to the next step.
const APPROVAL = decidingTo(({ status }, on) => status !== on.status && status !== 'REJECTED');
const REJECTION = decidingTo(
  ({ status, adminNotes }, { reason }: QueuedApplication & { reason: string }) =>
    status === 'REJECTED' && adminNotes === reason,
);

/** The queue's applications with what can be decided on them. */
export function ApplicationReview({ applications }: { applications: readonly QueuedApplication[] }) {
  const { reviewQueue, loadOverview, loadTerritoriesOnce, openSection, showConsoleNotice } = useAdminConsole();
  const isShown = useIsSectionShown();
  // Sent, it stays: while the queue is read anew its row is locked, but not as one that is being approved.
  const [rejectDraft, setRejectDraft] = useState<{ application: QueuedApplication; isSent?: true }>();
  const rejected = rejectDraft?.application;
  const [reason, setReason, { isSending, send }] = useTyped('application rejection', '', {
    about: rejected?.id,
    outlastsReload: true,
  });

  // An invited performer is approved in the onboarding dialog, with a typed confirmation.
  const [invited, setInvited] = useState<QueuedApplication>();
  const isRejecting = rejectDraft !== undefined && !rejectDraft.isSent;
  // Opened late, it would hold the page still unseen in a hidden section, or take the keys from who writes a reason.
  if (invited && (!isShown || isRejecting)) setInvited(undefined);

  const runner = useActionRunner({ reload: loadOverview, tellsBy: showConsoleNotice });
  const approveApplication = action({
    ...APPROVAL,
    send: ({ id }: QueuedApplication) => approveRoleApplication(id),
    failure: '申请审批失败，请稍后再试。',
    tellsAtOnce: true,
    success(reply) {
      const { text, route } = approvalNotice(reply);
      showConsoleNotice(text, route);
      return '';
    },
  });
  const rejectApplication = action({
    ...REJECTION,
    send: ({ id, reason }) => rejectRoleApplication(id, reason),
    failure: '驳回申请失败，请稍后重试。',
    tellsAtOnce: true,
    success({ message }) {
      setRejectDraft((draft) => draft && { ...draft, isSent: true });
      return message || '申请已驳回并留痕';
    },
  });
  const openOnboarding = action({
    send: (_: QueuedApplication) => unlessFailed(loadTerritoriesOnce()),
    failure: '地域库读取失败，请稍后再试。',
    reloads: 'never',
    success(_, application) {
      setInvited((open) => open ?? application);
      return '';
    },
  });

  // Told while the reason is being written, not after it.
  const isTaken =
    rejected !== undefined &&
    !runner.busyKeys.has(rejected.id) &&
    !applications.some(({ id, status }) => id === rejected.id && status === rejected.status);

  // After a failed reload a row may still offer the step that was just taken, and a press would take the next.
  const isStale = reviewQueue.status === 'ready' && Boolean(reviewQueue.isStale);

  function approve(application: QueuedApplication) {
    const { targetRole, materials } = application;
    const isInvited = targetRole === 'ARTIST_BASIC' && isHqSeedChannel(materials.submissionSource);
    void (isInvited ? runner.run(openOnboarding, application) : runner.run(approveApplication, application));
  }

  return (
    <>
      {/* The locks outlast a visit to another section; the filters and the open row don't. */}
      {isShown && (
        <IdentityApplicationTable
          applications={applications}
          isLocked={({ id }) => !id || isStale || runner.busyKeys.has(id)}
          isApproving={({ id }) => runner.busyKeys.has(id) && id !== rejectDraft?.application.id}
          onApprove={approve}
          onReject={(application) => setRejectDraft({ application })}
          onOpenSupplierQualifications={(application) =>
            openSection('supplier-qualifications', qualificationQueryOf(application))
          }
        />
      )}
      {invited && (
        <ActionsContext value={runner}>
          <ArtistOnboardingDialog
            opening={artistApprovalOf(invited.user, invited)}
            lockId={invited.id}
            onClose={() => setInvited(undefined)}
          />
        </ActionsContext>
      )}
      {isRejecting && (
        <NoticeDialog
          open
          title="驳回身份申请"
          message={rejectionMessage(rejectDraft.application)}
          inputLabel="驳回原因（必填）"
          inputPlaceholder="写明缺少哪项材料、哪项事实不一致，以及申请人下一步应如何补充"
          inputValue={reason}
          onInputChange={setReason}
          confirmLabel="确认驳回"
          confirmDisabled={!reason.trim() || isTaken}
          failure={isTaken ? '这份申请刚刚已由他人处理，不能再驳回。' : undefined}
          busy={isSending}
          onConfirm={async () => {
            const on = { ...rejectDraft.application, reason: reason.trim() };
            const { failure } = await send(() => runner.run(rejectApplication, on));
            // What it has become is to be looked at first; the reason waits.
            if (failure?.error instanceof OutdatedError) setRejectDraft(undefined);
          }}
          cancelLabel="取消"
          onCancel={() => {
            if (isTaken) setReason('');
            setRejectDraft(undefined);
          }}
          onDiscard={() => setReason('')}
        />
      )}
    </>
  );
}

import { useState } from 'react';
import { isHqSeedChannel } from '#applications/record/applicationFlow.ts';
import { useWrite, type WriteOutcome } from '#core/data/useWrite.ts';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { roleLabel } from '#hq/admin/formats.ts';
import { ArtistOnboardingDialog } from '#hq/admin/users/artist/ArtistOnboardingDialog.tsx';
import { artistApprovalOf } from '#hq/admin/users/artist/artistOnboarding.ts';
import { unlessFailed } from '#hq/admin/users/userDecision.ts';
import { useIsSectionShown } from '#hq/kit/SectionBodies.tsx';
import { personNameOrPhone } from '#records/person/personName.ts';
import { ActionsContext, useActionRunner } from '#ui/console/actions.tsx';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { qualificationQueryOf } from './applicationRow.ts';
import { approvalNotice, approveRoleApplication, rejectRoleApplication } from './decisions.ts';
import { IdentityApplicationTable } from './IdentityApplicationTable.tsx';
import type { QueuedApplication } from './queuedApplication.ts';

const rejectionMessage = ({ user, targetRole }: QueuedApplication) =>
  [
    '这是会改变申请状态并通知申请人的正式审核决定。请先写明具体缺项、事实或依据；没有原因时不能确认。',
    '',
    `申请人：${personNameOrPhone(user) || '--'}`,
    `身份：${roleLabel(targetRole)}`,
  ].join('\n');

/** The queue's applications with what can be decided on them. */
export function ApplicationReview({ applications }: { applications: readonly QueuedApplication[] }) {
  const { reviewQueue, loadOverview, loadTerritoriesOnce, openSection, showConsoleNotice } = useAdminConsole();
  const isShown = useIsSectionShown();
  const [rejectDraft, setRejectDraft] = useState<{ application: QueuedApplication; reason: string }>();

  const approval = useWrite(approveRoleApplication, {
    key: (id) => id,
    failure: '申请审批失败，请稍后再试。',
    onSuccess(reply) {
      const { text, route } = approvalNotice(reply);
      showConsoleNotice(text, route);
      return loadOverview();
    },
  });
  const rejection = useWrite(rejectRoleApplication, {
    key: (id) => id,
    failure: '驳回申请失败，请稍后重试。',
    onSuccess({ message }) {
      setRejectDraft(undefined);
      showConsoleNotice(message || '申请已驳回并留痕');
      return loadOverview();
    },
  });
  // An invited performer is approved in the onboarding dialog, with a typed confirmation.
  const [invited, setInvited] = useState<QueuedApplication>();
  // Opened late in a hidden section, it would hold the page still without being seen.
  if (invited && !isShown) setInvited(undefined);
  const onboarding = useActionRunner({ reload: loadOverview, tellsBy: showConsoleNotice });
  const opening = useWrite((_: QueuedApplication) => unlessFailed(loadTerritoriesOnce()), {
    key: ({ id }) => id,
    failure: '地域库读取失败，请稍后再试。',
    onSuccess: (_, application) => setInvited((open) => open ?? application),
  });

  // After a failed reload a row may still offer the step that was just taken, and a press would take the next.
  const isStale = reviewQueue.status === 'ready' && Boolean(reviewQueue.isStale);
  const isBusy = (id: string, ...writes: { busyKeys: ReadonlySet<string> }[]) =>
    writes.some(({ busyKeys }) => busyKeys.has(id));
  const tellFailure = ({ failure }: WriteOutcome<unknown>) => failure && showConsoleNotice(failure.message);

  function approve(application: QueuedApplication) {
    const { id, targetRole, materials } = application;
    const isInvited = targetRole === 'ARTIST_BASIC' && isHqSeedChannel(materials.submissionSource);
    void (isInvited ? opening.submit(application) : approval.submit(id)).then(tellFailure);
  }

  return (
    <>
      {/* The locks outlast a visit to another section; the filters and the open row don't. */}
      {isShown && (
        <IdentityApplicationTable
          applications={applications}
          isLocked={({ id }) => !id || isStale || isBusy(id, approval, rejection, opening, onboarding)}
          isApproving={({ id }) => isBusy(id, approval, opening)}
          onApprove={approve}
          onReject={(application) => setRejectDraft({ application, reason: '' })}
          onOpenSupplierQualifications={(application) =>
            openSection('supplier-qualifications', qualificationQueryOf(application))
          }
        />
      )}
      {invited && (
        <ActionsContext value={onboarding}>
          <ArtistOnboardingDialog
            opening={artistApprovalOf(invited.user, invited)}
            lockId={invited.id}
            onClose={() => setInvited(undefined)}
          />
        </ActionsContext>
      )}
      {rejectDraft && (
        <NoticeDialog
          open
          title="驳回身份申请"
          message={rejectionMessage(rejectDraft.application)}
          inputLabel="驳回原因（必填）"
          inputPlaceholder="写明缺少哪项材料、哪项事实不一致，以及申请人下一步应如何补充"
          inputValue={rejectDraft.reason}
          onInputChange={(reason) => setRejectDraft({ ...rejectDraft, reason })}
          confirmLabel="确认驳回"
          confirmDisabled={!rejectDraft.reason.trim()}
          busy={rejection.busyKeys.has(rejectDraft.application.id)}
          onConfirm={() => rejection.submit(rejectDraft.application.id, rejectDraft.reason.trim()).then(tellFailure)}
          cancelLabel="取消"
          onCancel={() => setRejectDraft(undefined)}
        />
      )}
    </>
  );
}

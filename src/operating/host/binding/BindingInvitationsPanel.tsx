/*
 * Shows a host the invitations to cooperate with a principal, along with the agreement on file if
 * there is one. Each card offers the steps that its invitation lists, and a press runs the
 * matching action with the invitation's id. The panel remembers which invitation is being
 * previewed, so one dialog serves all cards. What a host may do is decided by the invitation's
 * data and not worked out here.
 */
import { useState } from 'react';
import { AgreementTermsBlock } from '#applications/agreements/AgreementTermsBlock.tsx';
import { answerInvitation } from '#operating/host/hostActions.ts';
import { HostConsoleModal, Remark } from '#operating/host/hostParts.tsx';
import { shortUpdateTime } from '#operating/host/shortUpdateTime.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleCard, ConsoleTiles } from '#ui/console/ConsoleCard.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import type { BindingAgreementSummary, BindingInvitation } from './bindingInvitation.ts';

/**
 * The keys are the step names found in an invitation, and the same name picks the action to run. A
 * new step therefore needs an entry both here and in answerInvitation.
 */
const STEP_BUTTONS = {
  accept: { children: '确认合作', busyText: '确认中...', tone: 'gold', solid: true },
  reject: { children: '拒绝合作', busyText: '处理中...', tone: 'red' },
  'formal-sign': { children: '正式签署', busyText: '签署中...', tone: 'gold', solid: true },
} as const;

interface BindingInvitationsPanelProps {
  /**
   * Null when there is no agreement on file; its card is then left out, while the invitations
   * below are shown all the same.
   */
  summary: BindingAgreementSummary | null;
  invitations: BindingInvitation[];
}

export function BindingInvitationsPanel({ summary, invitations }: BindingInvitationsPanelProps) {
  // Holds the invitation itself and not its id, so an open dialog keeps the terms it was opened
  // with even if the list is reloaded meanwhile.
  const [previewed, setPreviewed] = useState<BindingInvitation | null>(null);
  // Counts only the invitations that wait for the host. With three invitations of which one awaits
  // an answer, the pill says 1; at zero there is no pill.
  const waiting = invitations.filter(({ awaitsHost }) => awaitsHost).length;
  return (
    <ConsoleSection
      title="主理人合作邀请"
      subtitle="主理人先发起合作备案草案，协作对象先确认合作意向；平台批准进入正式签约后，各方全部签齐并由平台执行，才会正式形成合作与分润关系。"
      action={waiting > 0 && <TonePill tone="gold" label={`${waiting} 份待处理`} />}
    >
      {summary && (
        <ConsoleCard
          title={`当前备案协议 ${summary.villageName && `· ${summary.villageName}`}`}
          subtitle={`发起主理人：${summary.principalName} · ${summary.investmentModeLabel} · ${summary.profitSplitLabel}`}
          badge={<TonePill tone={summary.isActive ? 'green' : 'gold'} label={summary.statusLabel} />}
        />
      )}
      {invitations.length === 0 && (
        <p className="host-aside">
          当前还没有新的主理人合作邀请；一旦有主理人在申请中填写您为拟绑定协作对象，这里会出现可查看协议、确认合作与拒绝合作的入口。
        </p>
      )}
      {invitations.map((invitation) => (
        <InvitationCard key={invitation.id} invitation={invitation} onPreview={() => setPreviewed(invitation)} />
      ))}
      {previewed && <BindingInvitationDraftDialog invitation={previewed} onClose={() => setPreviewed(null)} />}
    </ConsoleSection>
  );
}

function InvitationCard({ invitation, onPreview }: { invitation: BindingInvitation; onPreview: () => void }) {
  // A missing or zero slotIndex reads as undecided, and an empty village name gets a general
  // wording.
  const { id, villageName, investmentModeLabel, profitSplitLabel, slotIndex } = invitation;
  // Reading the terms uses a plain button outside the action runner, so it stays available while
  // an answer to some invitation is under way.
  return (
    <ConsoleCard
      title={`${invitation.principalName} 请求与你绑定`}
      subtitle={`${villageName || '拟建蜂巢'} · ${investmentModeLabel} · ${profitSplitLabel}`}
      badge={<TonePill tone={invitation.tone} label={invitation.statusLabel} />}
    >
      <ConsoleTiles
        tiles={{
          平台鉴证费率: invitation.platformFeeRateLabel,
          协作范围: invitation.takeoverScopeLabel,
          合作位置: slotIndex ? `第 ${slotIndex} 个协作位` : '待定',
        }}
      />
      <p className="host-aside">
        平台只做鉴证与留档。先确认合作意向，再进入正式签约；只有在各方全部签齐且平台执行后，这份三方备案协议才会正式生效。
      </p>
      <div className="console-card-actions">
        <ConsoleButton onClick={onPreview}>查看协议</ConsoleButton>
        {invitation.steps.map((step) => (
          <ActionButton key={step} action={answerInvitation[step]} on={{ id }} {...STEP_BUTTONS[step]} />
        ))}
      </div>
      {invitation.awaitsOtherSignatures && (
        <Remark tone="green">您已完成正式签署，等待主理人及其余各方签齐后由平台执行生效。</Remark>
      )}
    </ConsoleCard>
  );
}

function BindingInvitationDraftDialog({ invitation, onClose }: { invitation: BindingInvitation; onClose: () => void }) {
  // The terms are passed on whole, and only an empty title is replaced. The order matters: a title
  // set before the spread would be overwritten by the one in the terms.
  const { principalName, statusLabel, slotIndex, createdAt, terms } = invitation;
  return (
    <HostConsoleModal
      title="主理人合作邀请协议草案"
      subtitle="当前展示的是主理人申请阶段的备案条款草案。先由协作对象确认合作意向；待平台批准进入正式签约后，各方全部签齐并由平台执行，才会形成正式生效的留档协议。"
      closeLabel="关闭协议"
      onClose={onClose}
    >
      <ConsoleTiles
        tiles={{
          发起主理人: principalName,
          当前状态: statusLabel,
          申请槽位: slotIndex ? `第 ${slotIndex} 位Tavrin` : '待定',
          邀请创建时间: shortUpdateTime(createdAt),
        }}
      />
      <AgreementTermsBlock {...terms} title={terms.title || '合作条款草案'} />
    </HostConsoleModal>
  );
}

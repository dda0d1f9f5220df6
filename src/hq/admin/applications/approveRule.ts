/*
 * Works out what the approve button says, whether it can be pressed, its hint and whether
 * rejecting is offered. The kind of application and its stage give a first rule, and
 * approveButtonRule then lays the qualification or operating entity gate over it. A gate replaces
 * the label and hint and disables approval, but keeps the first rule's answer on rejecting.
 */
import { listOf } from '#core/serverValues.ts';
import { isCollaborationBatch, isCurrentSchemaSupplier, isOfKind, isRetirementApplication } from './applicationRow.ts';
import type { QueuedApplication } from './queuedApplication.ts';

export interface ApproveButtonRule {
  approveLabel: string;
  approveDisabled: boolean;
  approveHint: string;
  showReject: boolean;
}

/**
 * The starting point of the other rules: approval and rejection are both offered unless a caller
 * takes one away.
 */
const open = (approveLabel: string, approveHint = ''): ApproveButtonRule => ({
  approveLabel,
  approveDisabled: false,
  approveHint,
  showReject: true,
});

/**
 * Waiting blocks approval alone; rejecting stays possible.
 */
const held = (label: string, hint: string) => ({ ...open(label, hint), approveDisabled: true });

/**
 * Outside PENDING the label stays readable while both actions are withdrawn.
 */
const whilePending = ({ status }: QueuedApplication, label: string, hint: string) =>
  status === 'PENDING' ? open(label, hint) : { ...held(label, hint), showReject: false };

function signingRule(application: QueuedApplication): ApproveButtonRule {
  // Without a signature summary the defaults hold the application at 0/0.
  const { readyForExecution = false, fullySignedCount = 0, total = 0 } = application.formalSignatureSummary ?? {};
  if (!readyForExecution) {
    const hint = `当前已完成 ${fullySignedCount}/${total} 份三方协议正式签约，待全部签齐后才能执行生效。`;
    return held('待三方协议签齐', hint);
  }
  const label = isCollaborationBatch(application) ? '执行绑定生效' : '执行生效';
  return open(label, '当前三方协议均已完成正式签约，可由平台执行合作与分润生效。');
}

export function principalApproveRule(application: QueuedApplication): ApproveButtonRule {
  if (isOfKind(application, 'PRINCIPAL_CONTENT')) {
    const hint = '只开通主理人内容协作身份，不建村、不生成旅行协议，也不开放旅行经营。';
    return whilePending(application, '批准内容身份', hint);
  }
  // Signing overrides the showReject that open and held set, so rejection ends once this stage
  // begins.
  if (application.status === 'PENDING_FORMAL_SIGNATURES') return { ...signingRule(application), showReject: false };

  const { total = 0, acceptedCount = 0, rejectedCount = 0, pendingCount = 0 } = application.invitationSummary ?? {};
  // A batch moves on when nobody is pending and at least one has accepted: 1 accepted with 1
  // pending still waits, and 2 rejected with none accepted has nobody to sign.
  if (isCollaborationBatch(application)) {
    if (pendingCount > 0) {
      const hint = `这是主理人追加协作艺人的绑定批次，当前仍有 ${pendingCount} 位待回复；全部回复后再进入三方协议签约。`;
      return held('待协作对象回复', hint);
    }
    return acceptedCount > 0
      ? open(
          '批准进入签约',
          `本批已有 ${acceptedCount} 位确认、${rejectedCount} 位拒绝，可批准已确认对象进入三方协议签约。`,
        )
      : held('暂无可签对象', '本批没有已确认对象，可驳回本批或等待主理人继续邀请。');
  }
  // Outside a batch, open invitations change the wording and do not hold the principal back.
  return open(
    acceptedCount > 0 ? '批准进入签约' : '批准主理人身份',
    total > 0
      ? `当前已确认 ${acceptedCount}/${total} 位协作对象，已拒绝 ${rejectedCount} 位，待回复 ${pendingCount} 位。平台可先批准主理人；已确认对象按原流程进入三方协议签约，其他对象可后续继续绑定。`
      : '当前未选择协作对象，平台可先批准主理人身份；协作对象可后续陆续绑定并按原流程完成协议确认、签约与执行。',
  );
}

/** By the kind of application alone, before its gates. */
export function applicationApproveRule(application: QueuedApplication): ApproveButtonRule {
  // Asked before the role, or a retiring principal would get the rule for joining.
  if (isRetirementApplication(application)) {
    const hint = '只停止该身份的未来权限与分润资格；历史民宿、订单、协议、履约和结算记录全部保留。';
    return whilePending(application, '批准停用身份', hint);
  }
  return application.targetRole === 'PRINCIPAL' ? principalApproveRule(application) : open('批准');
}

/** "3/5" */
export function qualificationProgressOf({ supplierQualificationSummary: summary, materials }: QueuedApplication) {
  // A missing or zero requiredCount falls back to the number of qualifications submitted, so two
  // of them without a summary read 0/2.
  return `${summary?.approvedCount ?? 0}/${summary?.requiredCount || listOf(materials.onboardingQualifications).length}`;
}

/** The rule behind its gate: a supplier's qualifications, or anybody else's operating entity. */
export function approveButtonRule(application: QueuedApplication): ApproveButtonRule {
  const rule = applicationApproveRule(application);
  // Taking showReject from the first rule keeps a gated application in signing from becoming
  // rejectable again.
  const gated = (label: string, hint: string) => ({ ...held(label, hint), showReject: rule.showReject });
  if (isCurrentSchemaSupplier(application)) {
    return application.supplierQualificationSummary?.readyForFinalApproval
      ? { ...rule, approveLabel: '最终开通身份' }
      : gated(
          `待资质 ${qualificationProgressOf(application)}`,
          '请先逐项审核本次提交的经营类目资质；全部通过后才可最终开通身份',
        );
  }
  // Retirement needs no verified entity. For the others just a literal true opens the gate, so an
  // absent governance record keeps it shut.
  return isRetirementApplication(application) || application.operatingEntityGovernance?.readyForRoleApproval === true
    ? rule
    : gated('待主体核验', '经营主体、申请人与主体关系尚未完成权威核验');
}

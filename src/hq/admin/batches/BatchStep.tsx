/*
 * Shows the one step that a batch's status calls for: the approval form for a draft, the execution
 * form once approved, a closing notice when completed. The desk holds what is typed and supplies
 * the change handlers, while two field tables say which inputs each form has. A button hands its
 * action the whole batch together with the typed form, so the action has both to work with.
 */
import { TriangleAlert } from 'lucide-react';
import { ActionButton } from '#ui/console/actions.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { type Field, FieldTable } from '#ui/form/FieldTable.tsx';
import {
  type ApprovalForm,
  BATCH_APPROVAL_PHRASE,
  BATCH_EXECUTION_PHRASE,
  type ExecutionForm,
  type GovernanceBatch,
} from './batch.ts';
import { APPROVE, EXECUTE } from './batchActions.ts';
import type { GovernanceDesk } from './useGovernanceBatches.ts';

/** The browser must not offer the last batch's evidence, nor the phrases. */
const TYPED_ANEW = { autoComplete: 'off', wide: true };

/**
 * Each path names a key of ApprovalForm, which ties the input to its value. Only the reason lacks
 * the no-autocomplete setting. The phrase in the placeholder comes from the constant, so a changed
 * phrase changes the hint too.
 */
const APPROVAL_FIELDS: Field<ApprovalForm>[] = [
  { ...TYPED_ANEW, path: 'preBackupPath', label: '备份目录', placeholder: '/opt/brisel-shared/runtime/新备份目录' },
  { ...TYPED_ANEW, path: 'preBackupSha256', label: '备份 SHA-256', placeholder: '64 位 dump SHA-256' },
  { path: 'reason', label: '审批说明', kind: 'area', rows: 2, placeholder: '审批说明：已核对哪些名单、凭证和恢复证据' },
  { ...TYPED_ANEW, path: 'approvalPhrase', label: '批准短语', placeholder: `输入：${BATCH_APPROVAL_PHRASE}` },
];

/**
 * The SHA-256 is asked for a second time instead of being filled in from the approval, so that
 * whoever executes has to enter it again.
 */
const EXECUTION_FIELDS: Field<ExecutionForm>[] = [
  { ...TYPED_ANEW, path: 'preBackupSha256', label: '核对 SHA-256', placeholder: '再次输入审批记录中的 SHA-256' },
  { ...TYPED_ANEW, path: 'confirmationPhrase', label: '执行短语', placeholder: `输入：${BATCH_EXECUTION_PHRASE}` },
];

/**
 * Takes only two parts of the desk; composing has no place here.
 */
type BatchStepProps = Pick<GovernanceDesk, 'approving' | 'executing'> & { batch: GovernanceBatch };

/** The keys keep the steps apart: the approval's button, with its focus, must not become the execution's. */
export function BatchStep({ batch, approving, executing }: BatchStepProps) {
  // The status is compared exactly, in capitals. In `on` the form is placed after the batch's own
  // fields, so it would win over a field of the same name.
  if (batch.status === 'DRAFT') {
    return (
      <div key="approval" className="hq-stack batch-step">
        <ConsoleSectionHeader
          title="记录备份证据并批准"
          subtitle="本页只记录证据。必须先由运维实际完成备份、校验和隔离恢复，再填写下列内容。"
        />
        <FieldTable fields={APPROVAL_FIELDS} values={approving.values} onChange={approving.change} />
        <ActionButton
          action={APPROVE}
          on={{ ...batch, form: approving.values }}
          tone="gold"
          solid
          busyText="批准中…"
          typed={approving.typed}
          onDone={approving.onDone}
        >
          批准但暂不执行
        </ActionButton>
      </div>
    );
  }
  // This button passes no onDone, unlike the approval's. Its red tone and the is-final class set
  // it apart as the step that changes data.
  if (batch.status === 'APPROVED') {
    return (
      <div key="execution" className="hq-stack batch-step is-final">
        <ConsoleSectionHeader
          title={
            <>
              <TriangleAlert size={17} aria-hidden />
              最终执行门
            </>
          }
          subtitle="执行会在单一数据库事务中改变身份或资产归属。SHA 必须与审批记录完全一致；任何一项过期，整批回滚。"
        />
        <FieldTable fields={EXECUTION_FIELDS} values={executing.values} onChange={executing.change} />
        <ActionButton
          action={EXECUTE}
          on={{ ...batch, form: executing.values }}
          tone="red"
          solid
          busyText="事务执行中…"
          typed={executing.typed}
        >
          执行已批准批次
        </ActionButton>
      </div>
    );
  }
  // An EXECUTING or FAILED batch ends here and offers no step, so it can be neither approved nor
  // executed from this place.
  if (batch.status !== 'COMPLETED') return null;
  return <ConsoleNotice tone="green">批次已完成，进入逐项对账与抽样登录验证</ConsoleNotice>;
}

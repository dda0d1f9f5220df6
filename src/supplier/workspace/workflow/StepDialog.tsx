/*
 * Shows the confirmation dialogs for changing a product's sales state, acting on a version and
 * asking for a product's end. `StepDialog` picks one by the dialog's kind; each takes its words
 * from the action and hands its target back to the workflow on confirmation. None of them closes
 * itself after a request: the workflow does that on success, so on failure the dialog stays open
 * and shows the workflow's error.
 */
import { useState } from 'react';
import { useTyped } from '#core/session/useTyped.ts';
import { ConsoleFormDialog } from '#ui/console/ConsoleFormDialog.tsx';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { CheckField, TextField } from '#ui/form/fields.tsx';
import type {
  LifecycleTarget,
  OpenDialog,
  SalesStateTarget,
  VersionActionTarget,
  VersionWorkflow,
} from './useVersionWorkflow.ts';

interface DialogProps<Target> {
  target: Target;
  workflow: VersionWorkflow;
}

/**
 * Fits the workflow's state to what `ConsoleFormDialog` expects. A dialog with a request state of
 * its own passes `isSending`, and either source blocks it; an empty error text becomes null, so no
 * blank failure is shown.
 */
const writeOf = ({ busy, error }: VersionWorkflow, isSending = false) => ({
  isPending: busy || isSending,
  failure: error ? { message: error, error } : null,
});

/**
 * Keyed by the action itself, so a new sales action needs an entry here before its dialog can be
 * shown.
 */
const SALES_STATE_TEXTS = {
  PAUSE: {
    title: '确认临时暂停整个产品销售',
    effect: '提交后立即停止接受新订单；消费者页面和历史记录保留，已形成订单继续履约。无需平台或第二个人确认。',
    example: '例：资源方临时确认库存',
    button: '确认并立即暂停',
  },
  RESUME: {
    title: '确认恢复整个产品销售',
    effect: '提交后立即恢复接受新订单；系统会先检查有效班期、可预约名额和方案库存。无需平台或第二个人确认。',
    example: '例：资源与接待能力已恢复',
    button: '确认并恢复销售',
  },
};

function SalesStateDialog({ target, workflow }: DialogProps<SalesStateTarget>) {
  // The note is kept by product and action, so words typed for a pause don't turn up when sales
  // are resumed or in another product's dialog.
  const about = `${target.product.id} ${target.action}`;
  const [note, setNote, { isSending, send }] = useTyped('sales state', '', { about });
  // Plain state, unlike the note: the tick is gone once the dialog closes and has to be given
  // again each time.
  const [isTicked, setTicked] = useState(false);
  const { title, effect, example, button } = SALES_STATE_TEXTS[target.action];
  return (
    <ConsoleFormDialog
      label="确认产品销售状态"
      title={title}
      write={writeOf(workflow, isSending)}
      submitLabel={button}
      submitDisabled={!isTicked}
      onSubmit={() => send(() => workflow.changeSalesState(target, note))}
      onClose={workflow.closeDialog}
      onDiscard={() => setNote('')}
    >
      <p>
        <b>产品：{target.product.name}</b>
        <br />
        {effect}
      </p>
      <TextField label="操作说明（选填）" placeholder={example} value={note} onChange={setNote} />
      <CheckField
        label="我作为当前登录的供应商操作人，已核对产品和影响范围并确认提交。系统将记录我的账号、操作时间、修改前后状态和说明。"
        value={isTicked}
        onChange={setTicked}
      />
    </ConsoleFormDialog>
  );
}

/**
 * Shared by the two actions whose result needs no wording of its own; continuing an approved
 * version has a longer one, as it gives up the right to publish.
 */
const CHECKED = '我已核对产品名称、版本号和上述结果，确认由当前登录的供应商操作人执行。';

const VERSION_ACTION_TEXTS = {
  WITHDRAW: {
    title: '确认撤回审核申请',
    effect:
      '仅在平台尚未形成审核结论时可撤回。内容版本撤回后回到草稿，可继续修改；正式下架／永久归档申请撤回后直接取消，线上产品保持不变。',
    tick: CHECKED,
    button: '确认撤回',
  },
  CONTINUE_APPROVED: {
    title: '确认继续修改待发布版本',
    effect:
      '原审核通过记录将永久保留；当前版本会结束待发布状态，系统完整复制其内容为新草稿。已经发布的线上版本不受影响，新草稿修改后需重新预览、提交和审核。',
    tick: '我已核对产品名称、版本号和影响，确认取消当前版本的待发布资格，并由当前登录的供应商操作人继续修改新草稿。',
    button: '确认并继续修改',
  },
  DISCARD: {
    title: '确认放弃当前草稿',
    effect: '确认后当前草稿将停止处理并保留操作记录；已经发布的线上版本不受影响。',
    tick: CHECKED,
    button: '确认放弃草稿',
  },
};

/**
 * Nothing is typed here, so there is no draft to keep or discard, and the pending state comes from
 * the workflow alone.
 */
function VersionActionDialog({ target, workflow }: DialogProps<VersionActionTarget>) {
  const { product, version, action } = target;
  const [isTicked, setTicked] = useState(false);
  const { title, effect, tick, button } = VERSION_ACTION_TEXTS[action];
  // Discarding a draft that was never submitted, of a product that is itself still a draft,
  // removes the product, so the general text about published versions would mislead. If the
  // version has a `submittedAt`, the general text stays.
  const deletesProduct = action === 'DISCARD' && product.status === 'DRAFT' && !version.submittedAt;
  return (
    <ConsoleFormDialog
      label="确认产品版本操作"
      title={title}
      write={writeOf(workflow)}
      tone={action === 'DISCARD' ? 'red' : 'gold'}
      submitLabel={button}
      submitDisabled={!isTicked}
      onSubmit={() => workflow.runVersionAction(target)}
      onClose={workflow.closeDialog}
    >
      <p>
        <b>{`产品：${product.name} · v${version.versionNumber}`}</b>
        <br />
        {deletesProduct ? '这个产品从未提交审核，确认后将删除该草稿。' : effect}
      </p>
      <CheckField label={tick} value={isTicked} onChange={setTicked} />
    </ConsoleFormDialog>
  );
}

/**
 * A reason is required: one of spaces only keeps the button disabled. What is sent is the text as
 * typed, untrimmed.
 */
function LifecycleRequestDialog({ target: { product, action }, workflow }: DialogProps<LifecycleTarget>) {
  const about = `${product.id} ${action}`;
  const [reason, setReason, { isSending, send }] = useTyped('end of a product', '', { about });
  // Both kinds of archiving, `ARCHIVE` and `LEGACY_ARCHIVE`, fall into the second branch and share
  // its words; they part only when the request is sent.
  const texts =
    action === 'DEACTIVATE'
      ? {
          title: '申请正式下架产品',
          message: `确认申请正式下架「${product.name}」吗？该动作将进入平台审核；审核执行前产品继续公开，执行后旧版本和发布快照继续留档。`,
          confirmLabel: '提交正式下架申请',
        }
      : {
          title: '申请永久归档产品',
          message: `确认申请永久归档「${product.name}」吗？该动作将进入平台审核；通过并执行后停止公开，但不会硬删除，全部版本、审核记录和发布快照继续留档。`,
          confirmLabel: '提交永久归档申请',
        };
  // A legacy route is archived through a request of its own, which takes the whole product because
  // it needs the name as well as the id. Past that test the action is narrowed to the two that
  // `requestLifecycleChange` accepts.
  return (
    <NoticeDialog
      open
      {...texts}
      cancelLabel="取消"
      inputLabel="申请原因"
      inputPlaceholder="请写明正式下架或永久归档原因"
      inputValue={reason}
      onInputChange={setReason}
      confirmDisabled={!reason.trim()}
      busy={workflow.busy || isSending}
      failure={workflow.error}
      onConfirm={() =>
        send(() =>
          action === 'LEGACY_ARCHIVE'
            ? workflow.requestLegacyRouteArchive(product, reason)
            : workflow.requestLifecycleChange(product.id, action, reason),
        )
      }
      onCancel={workflow.closeDialog}
      onDiscard={() => setReason('')}
    />
  );
}

/**
 * The preview is left out because it has a component of its own, so the caller must have dealt
 * with that kind before.
 */
interface StepDialogProps {
  dialog: Exclude<OpenDialog, { kind: 'preview' }>;
  workflow: VersionWorkflow;
}

/** Asks before a step that takes effect, or begins a review, at once. */
export function StepDialog({ dialog, workflow }: StepDialogProps) {
  // The last return relies on the two tests before it leaving only the lifecycle kind; a further
  // kind would need its own test ahead of it.
  if (dialog.kind === 'salesState') return <SalesStateDialog target={dialog} workflow={workflow} />;
  if (dialog.kind === 'versionAction') return <VersionActionDialog target={dialog} workflow={workflow} />;
  return <LifecycleRequestDialog target={dialog} workflow={workflow} />;
}

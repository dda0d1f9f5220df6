/*
 * Shows a row of buttons, one for each kind of dialog, and opens the one whose button was pressed.
 * A single string names the open dialog, and closing sets it back to empty, so two of them can't
 * be open side by side; only the notice inside the modal has a switch of its own. The form dialog
 * goes through a real `useWrite` with a delayed local answer, which lets both its failure and its
 * success be seen without a server.
 */
import { useState } from 'react';
import type { AgreementPreview } from '#core/agreements/agreementCodes.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleFormDialog } from '#ui/console/ConsoleFormDialog.tsx';
import { ConsoleCloseButton, ConsoleModal } from '#ui/console/ConsoleModal.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { AgreementDialog } from '#ui/dialogs/AgreementDialog.tsx';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { TextAreaField } from '#ui/form/fields.tsx';
import { BottomSheet, Overlay, OverlayPanel, SurfaceCard } from '#ui/theme/layout.tsx';

/**
 * Six sections, numbered 1 to 6 as `index` starts at 0. `repeat(3)` adds no break between the
 * copies, so the two-line body becomes four lines, the middle two each joining the end of one copy
 * to the start of the next.
 */
const AGREEMENT: AgreementPreview = {
  displayTitle: '用户服务协议',
  templateVersion: 'v3.2',
  documentHash: '9f2c41d0a87be6',
  displaySections: Array.from({ length: 6 }, (_, index) => ({
    title: `第 ${index + 1} 条`,
    body: '您在使用平台服务之前，请完整阅读本协议。\n您的使用行为表示您已经理解并同意全部条款。'.repeat(3),
  })),
};

/**
 * The keys are the values `shown` takes and are compared by hand in the markup below. A new entry
 * gets its button at once, but opens nothing until a dialog there tests for its key.
 */
const DIALOGS = {
  notice: '提示',
  confirm: '确认',
  prompt: '填写',
  busy: '提交中',
  agreement: '协议',
  platformAgreement: '平台协议',
  emptyAgreement: '协议读取失败',
  modal: '资料弹窗',
  form: '表单弹窗',
  overlay: '浮层',
  sheet: '底部面板',
};

export function KitDialogs() {
  // Empty means that nothing is open, as no key of DIALOGS is empty.
  const [shown, setShown] = useState('');
  // Kept apart from `shown`, which must stay 'modal' while the notice lies on top; otherwise the
  // modal beneath would go away.
  const [isNested, setNested] = useState(false);
  // Shared by the prompt, its busy form and the rejection form. `close` doesn't clear it, so text
  // typed in one is there when another opens.
  const [reason, setReason] = useState('');
  const close = () => setShown('');

  const rejection = useWrite(
    async (text: string) => {
      // Leaves the submitting state on screen for 1.2 seconds.
      await new Promise((resolve) => setTimeout(resolve, 1200));
      // The comparison is exact: '通过' succeeds and closes the dialog through `onSuccess`, while
      // '通过 ' with a trailing space fails, though the submit button, which only asks for non-blank
      // text, lets it through.
      return { success: text === '通过', data: null, message: '当前仍有未闭环事项，暂不批准。', meta: {} };
    },
    { onSuccess: close },
  );

  // Notices and agreements stay mounted and are told by `open` whether to show. The other dialogs
  // are mounted only while `shown` names them, so they start afresh at each opening. 'prompt' and
  // 'busy' lead to the same notice, which differs only in its `busy` flag.
  return (
    <ConsoleSection title="弹窗" subtitle="焦点进入弹窗并留在其中，关闭后回到原来的按钮；Esc 只关闭最上面的一层。">
      <ConsoleRow>
        {Object.entries(DIALOGS).map(([name, label]) => (
          <ConsoleButton key={name} onClick={() => setShown(name)}>
            {label}
          </ConsoleButton>
        ))}
      </ConsoleRow>

      <NoticeDialog open={shown === 'notice'} message={'修改已保存。\n新的内容会在审核后公开。'} onConfirm={close} />
      <NoticeDialog
        open={shown === 'confirm'}
        message="确认删除这件作品？"
        cancelLabel="取消"
        onCancel={close}
        onConfirm={close}
      />
      <NoticeDialog
        open={shown === 'prompt' || shown === 'busy'}
        message="请说明驳回的原因。"
        inputLabel="处理原因"
        inputPlaceholder="会发送给申请人"
        inputValue={reason}
        onInputChange={setReason}
        confirmDisabled={!reason.trim()}
        busy={shown === 'busy'}
        cancelLabel="取消"
        onCancel={close}
        onConfirm={close}
      />

      <AgreementDialog
        open={shown === 'agreement'}
        agreement={AGREEMENT}
        onClose={close}
        onConfirm={close}
        contextNotice={{ title: '云朵邀请您成为协作主理人', detail: '确认后双方进入签约。' }}
      />
      <AgreementDialog open={shown === 'platformAgreement'} tone="platform" agreement={AGREEMENT} onClose={close} />
      <AgreementDialog open={shown === 'emptyAgreement'} agreement={{}} onClose={close} onConfirm={close} />

      {shown === 'modal' && (
        <ConsoleModal label="申请资料" onClose={close}>
          <ConsoleSectionHeader
            title="申请资料"
            subtitle="在上面再打开一层。"
            action={<ConsoleCloseButton onClick={close} />}
            style={{ marginBottom: '16px' }}
          />
          <ConsoleButton onClick={() => setNested(true)}>再打开一层</ConsoleButton>
          <NoticeDialog open={isNested} message="这是最上面的一层。" onConfirm={() => setNested(false)} />
        </ConsoleModal>
      )}
      {shown === 'form' && (
        <ConsoleFormDialog
          title="驳回身份申请"
          subtitle="填写“通过”以外的原因会提交失败。"
          submitLabel="确认驳回"
          tone="red"
          write={rejection}
          submitDisabled={!reason.trim()}
          onSubmit={() => rejection.submit(reason)}
          onClose={close}
        >
          <TextAreaField label="驳回原因" required rows={4} value={reason} onChange={setReason} />
        </ConsoleFormDialog>
      )}
      {shown === 'overlay' && (
        <Overlay label="浮层" onClose={close}>
          <OverlayPanel>
            <SurfaceCard>点击卡片以外的地方关闭。</SurfaceCard>
          </OverlayPanel>
        </Overlay>
      )}
      {shown === 'sheet' && (
        <BottomSheet label="底部面板" onClose={close} contentStyle={{ padding: '24px', color: '#f5f4f1' }}>
          从底部升起，最多占七成屏幕。
        </BottomSheet>
      )}
    </ConsoleSection>
  );
}

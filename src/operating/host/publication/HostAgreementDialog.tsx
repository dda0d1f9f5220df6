/*
 * Shows one agreement in a dialog: its number, status and dates as tiles, the platform's notes if
 * there are any, and then the terms. The same dialog serves the unsigned template and the stored
 * copy, and `isPreview` decides the wording.
 */
import { AgreementTermsBlock } from '#applications/agreements/AgreementTermsBlock.tsx';
import { type OperatingAgreement, operatingAgreementStatusLabel } from '#applications/agreements/operatingAgreement.ts';
import { HostConsoleModal } from '#operating/host/hostParts.tsx';
import { shortUpdateTime } from '#operating/host/shortUpdateTime.ts';
import { ConsoleTiles } from '#ui/console/ConsoleCard.tsx';

export function HostAgreementDialog({ agreement, onClose }: { agreement: OperatingAgreement; onClose: () => void }) {
  const { isPreview, agreementNo, status, signedAt, reviewedAt, adminNotes, terms } = agreement;
  // A missing number means "comes with signing" in a preview, but "--" otherwise. The title is set
  // after the spread of `terms`, so the fallback holds; placed before it, an empty `terms.title`
  // would overwrite it.
  return (
    <HostConsoleModal
      title="Tavrin自有民宿协议"
      subtitle={
        isPreview
          ? '当前展示的是签约前的协议模板预览；正式签署后，会按当时模板生成留档镜像。'
          : '当前展示的是这份协议在签署 / 审核阶段的留档镜像。'
      }
      closeLabel="关闭协议"
      onClose={onClose}
    >
      <ConsoleTiles
        tiles={{
          协议编号: agreementNo || (isPreview ? '签约后生成' : '--'),
          当前状态: operatingAgreementStatusLabel(status),
          签署时间: signedAt ? shortUpdateTime(signedAt) : '尚未签署',
          审核时间: reviewedAt ? shortUpdateTime(reviewedAt) : '尚未进入平台审核',
        }}
      />
      {adminNotes && <ConsoleTiles tiles={{ 平台备注: adminNotes }} />}
      <AgreementTermsBlock {...terms} title={terms.title || '协议条款快照'} />
    </HostConsoleModal>
  );
}

/*
 * Shows a version as consumers would see it, with its open issues counted above and the
 * confirmation below. The component sends nothing itself: it draws the result it is given and
 * passes that same result to `onConfirm`, which checks it against the server's present state. When
 * the workflow replaces the result, the counts and the confirmed mark follow.
 */
import { X } from 'lucide-react';
import { useState } from 'react';
import { ProductPreview } from '#catalogue/published/preview/ProductPreview.tsx';
import type { Device } from '#catalogue/published/renderer/PublishedTravelDetailContent.tsx';
import { formatDeferralDeadline } from '#supplier/workspace/formatShanghaiDateTime.ts';
import { isEditable } from '#supplier/workspace/products/productStanding.ts';
import { RequestButton } from '#supplier/workspace/RequestButton.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton, ConsoleChoice } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import './versionPreview.css';
import type { VersionPreviewResult } from './versionReview.ts';

/**
 * The values must be valid `Device` names, since the choice is cast to that type unchecked.
 */
const DEVICES = [
  { value: 'MOBILE', label: '手机端（单列）' },
  { value: 'WEB', label: 'Web 宽屏（自适应）' },
];

/**
 * The given tone applies from the first issue on; with none the pill is green. So a red count of 0
 * shows green, and one of 3 shows red.
 */
function IssueCount({ label, issues, tone }: { label: string; issues: readonly unknown[]; tone: string }) {
  return <TonePill label={`${label} ${issues.length} 项`} tone={issues.length > 0 ? tone : 'green'} />;
}

interface VersionPreviewDialogProps {
  result: VersionPreviewResult;
  busy: boolean;
  error: string;
  /**
   * `seen` is the result on display, so that the workflow can tell whether the page has changed
   * since the supplier looked at it.
   */
  onConfirm: (versionId: string, seen: VersionPreviewResult) => Promise<unknown>;
  onClose: () => void;
}

/**
 * The footer's buttons appear only for a version that can still be edited; others can be looked at
 * and closed. Confirming is blocked while a request runs and once the version is confirmed, and
 * without a snapshot a press sends nothing.
 */
export function VersionPreviewDialog({ result, busy, error, onConfirm, onClose }: VersionPreviewDialogProps) {
  const { snapshot, confirmed, qualificationUploadIssues } = result;
  // An active deferral changes the label of the upload issues, and the notice with its deadline
  // appears only if there are such issues. The count before publication stays the same either way.
  const { deferralActive, deferUntil } = result.qualificationGate;
  // The device is not part of what is confirmed: `onConfirm` gets the version and the result,
  // whichever layout is on display.
  const [device, setDevice] = useState<Device>('MOBILE');
  return (
    <div ref={useDialog()} role="dialog" aria-modal="true" aria-label="产品页面预览" className="version-preview">
      <header className="console-surface">
        <div>
          <h2>消费者页面预览</h2>
          <p>草稿仅自己及平台审核人员可见，不会公开发布。</p>
          <p>手机端图片按单列纵向展示；Web 宽屏会随窗口宽度自适应分列。请用右侧按钮分别核对。</p>
        </div>
        <ConsoleChoice label="预览设备" options={DEVICES} value={device} onChange={(to) => setDevice(to as Device)} />
        <button type="button" aria-label="关闭预览" onClick={onClose}>
          <X size={18} aria-hidden />
        </button>
      </header>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard must be able to scroll it. */}
      <section tabIndex={0} aria-label="预览内容" data-overlay-panel>
        <div className="version-preview-standing console-surface">
          <TonePill label={confirmed ? '当前版本已确认' : '当前版本尚未确认'} tone={confirmed ? 'green' : 'gold'} />
          <IssueCount label="产品内容待处理" issues={result.productIssues} tone="red" />
          <IssueCount
            label={deferralActive ? '邀请期许可／合规待完善' : '提交前许可／合规材料'}
            issues={qualificationUploadIssues}
            tone="gold"
          />
          <IssueCount label="发布前许可／合规待核验" issues={result.qualificationIssues} tone="gold" />
          {deferralActive && qualificationUploadIssues.length > 0 && (
            <ConsoleNotice>
              {`当前主体属于公测邀请入驻，可在 ${formatDeferralDeadline(deferUntil)} 前先提交产品审核。产品事实与许可／合规材料可以并行审核，但该例外不等于经营条件已经核验通过；请在期限内完成材料提交与审核，否则产品不能发布或交易。`}
            </ConsoleNotice>
          )}
        </div>
        <ProductPreview snapshot={snapshot} device={device} />
      </section>
      <footer className="console-surface">
        {error && <ConsoleNotice tone="red">{error}</ConsoleNotice>}
        {isEditable(result.status) && (
          <>
            <ConsoleButton onClick={onClose}>返回修改</ConsoleButton>
            <RequestButton
              tone="gold"
              solid
              disabled={busy || confirmed}
              onPress={async () => snapshot?.versionId && onConfirm(snapshot.versionId, result)}
            >
              {confirmed ? '当前版本已确认' : '确认当前版本'}
            </RequestButton>
          </>
        )}
      </footer>
    </div>
  );
}

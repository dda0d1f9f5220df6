/*
 * Renders the stored snapshot of one agreement as a dialog, together with the status pill that
 * lists can reuse. The agreement supplies number, status, note and timeline, while the title,
 * clauses and remaining fields come from its snapshot. Nothing is loaded or changed here, and
 * closing is left to the caller.
 */
import { fieldValueText, statusTone } from '#hq/commerce/formats.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleFacts } from '#ui/console/ConsoleCard.tsx';
import { ConsoleCloseButton, ConsoleModal } from '#ui/console/ConsoleModal.tsx';
import { ConsoleNote, ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import type { AgreementMirror } from './agreement.ts';
import { agreementStatusLabel, MIRROR_TITLES, timelineOf } from './agreementTexts.ts';

export function MirrorStatus({ agreement: { status, statusLabel } }: { agreement: AgreementMirror }) {
  // The label sent with the agreement wins; an empty or absent one falls back to the text for the
  // status code.
  return <TonePill label={statusLabel || agreementStatusLabel(status)} tone={statusTone(status)} />;
}

export function AgreementMirrorModal({ agreement, onClose }: { agreement: AgreementMirror; onClose: () => void }) {
  const { displayTitle, displaySections, templateVersion, fields } = agreement.snapshot;
  const title = MIRROR_TITLES[agreement.family];
  // Filtering comes before numbering, so the numbers have no gaps: with an untitled or bodiless
  // section first and 结算 second, 结算 becomes "1. 结算". The number also keeps the titles distinct,
  // which matters because they serve as React keys.
  const sections = displaySections
    .filter((section) => section.title && section.body)
    .map((section, index) => ({ ...section, title: `${index + 1}. ${section.title}` }));
  // The closing note needs both lists empty, counted after incomplete sections were dropped.
  return (
    <ConsoleModal label={title} onClose={onClose}>
      <div className="hq-agreement-mirror hq-stack">
        <ConsoleSectionHeader
          title={title}
          subtitle="这是平台保留的协议留档快照，不是另外一份独立协议。当前展示的是该协议在签署/审核时刻的镜像信息。"
          action={<ConsoleCloseButton onClick={onClose} />}
          style={{ flexWrap: 'nowrap' }}
        />
        <ConsoleFacts
          inColumns
          facts={[
            ['协议编号', agreement.agreementNo],
            ['版本', agreement.version],
            ['模板版本', templateVersion],
            ['当前状态', <MirrorStatus key="status" agreement={agreement} />],
            ['审核备注', agreement.adminNotes || '暂无'],
          ]}
        />
        <section className="hq-stack">
          <h4>时间线</h4>
          <ConsoleFacts inColumns facts={timelineOf(agreement)} />
        </section>
        <section className="hq-stack">
          <h4>{displayTitle || title}</h4>
          {sections.map((section) => (
            <div key={section.title} className="agreement-clause">
              <h5>{section.title}</h5>
              <p>{section.body}</p>
            </div>
          ))}
          {fields.length > 0 && (
            <div className="console-inset">
              <ConsoleFacts facts={fields.map(([key, value]) => [key, fieldValueText(value)])} />
            </div>
          )}
          {sections.length + fields.length === 0 && <ConsoleNote dashed>当前协议未记录额外镜像字段。</ConsoleNote>}
        </section>
      </div>
    </ConsoleModal>
  );
}

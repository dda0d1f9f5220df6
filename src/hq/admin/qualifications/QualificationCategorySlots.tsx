/*
 * Lays out one category's qualifications as slots, one for each type the category knows, filled by
 * a current record or shown as empty. Necessary slots stand open in a grid, while optional ones,
 * those that depend on circumstances and older records are folded away. The handlers are passed
 * through untouched to every record card.
 */
import type { ReactNode } from 'react';
import { qualificationRequirements } from '#applications/supplier/qualifications/requirements.ts';
import { type QualificationKind, qualificationRows } from '#catalogue/published/governance/qualificationSets.ts';
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { QualificationRecordCard, RecordFrame, type RecordHandlers } from './QualificationRecordCard.tsx';
import type { QualificationCategoryReport } from './reports.ts';

/**
 * Shared by the two kinds whose empty slot is marked as lacking.
 */
const LACKING = { pill: '缺少', tone: 'gold', text: '此槽位还没有可审核或已留存的资质。', className: 'is-amber' };

/** Each kind of slot, and what it says while it is empty. */
const SLOT_KINDS = {
  REQUIRED: { label: '必需', ...LACKING },
  ALTERNATIVE: { label: '同组任选一项', ...LACKING },
  OPTIONAL: {
    label: '选填佐证',
    pill: '未提交（选填）',
    tone: 'neutral',
    text: '供应商未提交选填佐证，不影响资质通过。',
    className: 'hq-muted',
  },
  CONDITIONAL: {
    label: '按实际情况',
    pill: '未提交',
    tone: 'gold',
    text: '供应商未声明此经营情况需要该材料。',
    className: 'hq-muted',
  },
};

/**
 * Without children nothing is drawn, so no fold ever opens onto an empty grid.
 */
function Fold({ title, children }: { title: string; children: ReactNode[] }) {
  if (children.length === 0) return null;
  return (
    <details>
      <summary>{title}</summary>
      <div className="report-grid">{children}</div>
    </details>
  );
}

export function QualificationCategorySlots({
  category: { categoryCode, records, currentRecords },
  ...handlers
}: RecordHandlers & { category: QualificationCategoryReport }) {
  // The requirements for the category as a whole, which can be fewer than the rows marked
  // REQUIRED.
  const { required } = qualificationRequirements(categoryCode);
  const isHeld = (type: string) => currentRecords.some(({ qualificationType }) => qualificationType === type);
  const rows = qualificationRows(categoryCode).map((row) => {
    // A row marked REQUIRED that the category's own requirements don't list.
    const isForProducts = row.kind === 'REQUIRED' && !required.includes(row.qualificationType);
    // Such a row is shown as conditional only while no current record fills it. If A is required
    // and B is merely marked so, an empty B moves to the conditional fold, but a submitted B stays
    // in the main grid. The row is copied, so the catalogue's data is not changed.
    return isForProducts && !isHeld(row.qualificationType) ? { ...row, kind: 'CONDITIONAL' as const } : row;
  });
  // Slots keep the order of the catalogue rows, whatever the order of the kinds asked for.
  const slotsOf = (...kinds: QualificationKind[]) =>
    rows
      .filter(({ kind }) => kinds.includes(kind))
      .map(({ qualificationType: type, label, kind }) => {
        const { label: kindLabel, pill, tone, text, className } = SLOT_KINDS[kind];
        // The first current record of the type fills the slot.
        const item = currentRecords.find(({ qualificationType }) => qualificationType === type);
        if (item) return <QualificationRecordCard key={type} item={item} slotKind={kindLabel} {...handlers} />;
        return (
          <RecordFrame
            key={type}
            title={label}
            slotKind={kindLabel}
            pill={<TonePill label={pill} tone={tone} />}
            isEmpty
          >
            <p className={className}>{text}</p>
          </RecordFrame>
        );
      });
  // Held in a variable because the fold's title needs the number of slots as well as the slots.
  const optional = slotsOf('OPTIONAL');
  // Compares by identity, so currentRecords must hold the very objects found in records; equal
  // copies would also be listed as history.
  const older = records.filter((record) => !currentRecords.includes(record));
  return (
    <div className="category-slots">
      <h4>{categoryLabel(categoryCode)} · 资质槽位</h4>
      <div className="report-grid">{slotsOf('REQUIRED', 'ALTERNATIVE')}</div>
      <Fold title={`查看选填佐证（${optional.length}）`}>{optional}</Fold>
      <Fold title="查看按实际经营情况适用的槽位">{slotsOf('CONDITIONAL')}</Fold>
      <Fold title={`查看历史记录（${older.length}）`}>
        {older.map((item) => (
          <QualificationRecordCard key={item.id} item={item} {...handlers} />
        ))}
      </Fold>
    </div>
  );
}

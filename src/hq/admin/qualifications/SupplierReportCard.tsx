/*
 * Shows one supplier's report: a heading with its status, four counts, and a summary of each
 * category in words. Expanding it adds the slots with the individual records and, for a pending
 * report, a panel that decides all waiting records at once. Whether it is expanded is the parent's
 * state, and the handlers pass through to the record cards unchanged.
 */
import { ChevronDown, ChevronUp } from 'lucide-react';
import { qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import { categoryLabel } from '#catalogue/published/product/categoryLabel.ts';
import { uniqueValues } from '#core/texts.ts';
import { keepInPlace } from '#hq/kit/keepInPlace.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { DecisionButtons } from './DecisionButtons.tsx';
import { QualificationCategorySlots } from './QualificationCategorySlots.tsx';
import type { RecordHandlers } from './QualificationRecordCard.tsx';
import type { QualificationCategoryReport, QualificationReport } from './reports.ts';
import { ReportStatusPill } from './statusPills.tsx';

/**
 * The first entry of each pair is a key of report.counts, which "as const" lets the compiler
 * check. It is also written to data-count when the number is above zero, so that a style can pick
 * out those that matter.
 */
const COUNTS = [
  ['approved', '已通过'],
  ['pending', '待审核'],
  ['supplement', '待补充／异常'],
  ['rejected', '已驳回'],
] as const;

/**
 * Puts the lists of types worked out by categoryReport into sentences, one line for each list that
 * has something to say.
 */
function QualificationCategorySummary({ category }: { category: QualificationCategoryReport }) {
  const { categoryCode, pendingTypes } = category;
  // Each type is named once, under the category's own label for it. An empty list gives an empty
  // text, and that drops its whole line further down.
  const named = (types: readonly string[]) =>
    uniqueValues(types)
      .map((type) => qualificationLabel(categoryCode, type))
      .join('、');
  // A required type that waits for review is listed as submitted already, so asking for it again
  // would mislead. With A and B missing and B pending, A alone remains.
  const missing = category.missingRequiredTypes.filter((type) => !pendingTypes.includes(type));
  // The first line has "无" to fall back on and therefore stays even when nothing is in force. A
  // required licence with status EXPIRED is both missing and in need of a supplement; joining the
  // two lists before naming them shows it once. The alternatives appear just while none of them is
  // in force.
  const lines = [
    ['已有且有效：', named(category.activeTypes) || '无'],
    ['已提交待核：', named(pendingTypes)],
    ['缺少或需重新提交：', named([...missing, ...category.supplementTypes]), 'is-amber'],
    ['以下至少一项：', category.alternativeSatisfied ? '' : named(category.alternativeTypes), 'is-amber'],
    ['已驳回：', named(category.rejectedTypes), 'is-red'],
  ];
  return (
    <div className="console-inset">
      <header>
        <strong>{categoryLabel(categoryCode)}</strong>
        <ReportStatusPill status={category.status} />
      </header>
      {lines.map(([label, names, className]) => names && <p key={label} className={className}>{`${label}${names}`}</p>)}
    </div>
  );
}

interface SupplierReportCardProps extends RecordHandlers {
  report: QualificationReport;
  expanded: boolean;
  onToggle: () => void;
}

/**
 * What is left in handlers is busy, onReview and onClassify, handed as a whole to every category's
 * slots.
 */
export function SupplierReportCard({ report, expanded, onToggle, ...handlers }: SupplierReportCardProps) {
  // This id is the one of the profile, which supplierReport fills from the record when the profile
  // has none.
  const { id, companyName, displayName, contactPhone } = report.supplierProfile;
  const name = companyName || displayName || '未命名供应商';
  // The batch panel calls onReview without a record, which stands for everything pending in the
  // report. A report that would stay incomplete after approval may still be decided; the panel
  // just warns that the supplier then moves to "待补充材料". Each press on the toggle goes through
  // keepInPlace with the button itself, so the page can hold its position while the card grows or
  // shrinks.
  return (
    <article className="supplier-report hq-stack" aria-label={name}>
      <ConsoleSectionHeader
        title={name}
        subtitle={
          <>
            <span>联系电话：{contactPhone || '未填写'}</span> <span>供应商档案 ID：{id}</span>
          </>
        }
        badge={<ReportStatusPill status={report.status} />}
      />
      <dl className="report-counts">
        {COUNTS.map(([count, label]) => (
          <div key={count} data-count={report.counts[count] > 0 ? count : undefined}>
            <dt>{label}</dt>
            <dd>{report.counts[count]}</dd>
          </div>
        ))}
      </dl>
      <div className="report-grid">
        {report.categories.map((category) => (
          <QualificationCategorySummary key={category.categoryCode} category={category} />
        ))}
      </div>
      <div>
        <ConsoleButton
          icon={expanded ? ChevronUp : ChevronDown}
          aria-expanded={expanded}
          onClick={({ currentTarget }) => keepInPlace(currentTarget, onToggle)}
        >
          {expanded ? '收起资质报告' : '查看资质报告'}
        </ConsoleButton>
      </div>
      {expanded &&
        report.categories.map((category) => (
          <QualificationCategorySlots key={category.categoryCode} category={category} {...handlers} />
        ))}
      {expanded && report.status === 'PENDING_REVIEW' && (
        <div className="console-inset is-gold report-batch">
          <div>
            <strong>批量处理本次待审证照</strong>
            <p>以下操作只批量处理本报告中的待审证照，不会把缺失的资质视为已经通过。</p>
            {!report.canApprovePendingReport && (
              <p>
                <b>当前仍有其他必需资质缺失。可以先通过本次合规证照；处理后，供应商整体将自动进入“待补充材料”。</b>
              </p>
            )}
          </div>
          <DecisionButtons scope="batch" busy={handlers.busy} onDecide={(decision) => handlers.onReview(decision)} />
        </div>
      )}
    </article>
  );
}

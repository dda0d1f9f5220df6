/*
 * Lets headquarters review suppliers' qualification reports by status tab, category and search
 * text. The reports, filters, open dialogs and saving all live in useQualificationReview; this
 * component picks the reports to list, turns presses on their cards into calls on that hook, and
 * renders what the hook holds. A decision first becomes a pending review in a dialog and is sent
 * on confirmation, while a reclassification becomes a draft in a form above the list.
 */
import { BadgeCheck, ChevronRight, Clock, FileWarning, type LucideIcon, UserX } from 'lucide-react';
import { useState } from 'react';
import { PHASE1_CATEGORIES } from '#core/phase1Categories.ts';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { SectionHeading } from '#hq/admin/SectionHeading.tsx';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleChoice, ConsoleRow } from '#ui/console/ConsoleControls.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { TextField } from '#ui/form/fields.tsx';
import { beginClassification, MaterialClassificationDialog } from './MaterialClassificationDialog.tsx';
import { isListed, type QualificationReportStatus } from './reports.ts';
import { beginReview, reviewMessage } from './reviewDecision.ts';
import { SupplierReportCard } from './SupplierReportCard.tsx';
import { useQualificationReview } from './useQualificationReview.ts';
import './qualificationReview.css';

/**
 * Each step is a label and the tone of its pill. The order is the order of admission, and an arrow
 * is drawn before each step but the first.
 */
const ADMISSION_STEPS = [
  ['一次提交准入工单', 'gold'],
  ['主体／授权／协议核对', 'neutral'],
  ['逐项审核经营资质', 'neutral'],
  ['最终开通身份', 'green'],
  ['平台发起易宝入网', 'gold'],
];

/**
 * There is one tab for each report status, so a report falls under exactly one of them. The note
 * of the chosen tab becomes the subtitle of the list.
 */
const QUALIFICATION_REPORT_TABS: { id: QualificationReportStatus; label: string; icon: LucideIcon; note: string }[] = [
  { id: 'PENDING_REVIEW', label: '待审核', icon: Clock, note: '只显示有新材料等待总部审核的供应商。' },
  {
    id: 'APPROVED',
    label: '已通过供应商',
    icon: BadgeCheck,
    note: '只显示当前资质完整、审核通过且在有效期内的供应商。',
  },
  {
    id: 'SUPPLEMENT_REQUIRED',
    label: '待补充材料',
    icon: FileWarning,
    note: '显示资质缺失、待重新提交、已过期、待复核或已暂停的供应商。',
  },
  { id: 'REJECTED', label: '已驳回记录', icon: UserX, note: '保留已驳回的资质报告和审核原因，不占用日常审核队列。' },
];

/**
 * "ALL" is the value that isListed takes as no restriction; the other values are category codes as
 * the reports carry them.
 */
const CATEGORY_OPTIONS = [
  { value: 'ALL', label: '全部类目' },
  ...PHASE1_CATEGORIES.map(({ code, label }) => ({ value: code, label })),
];

/**
 * The query serves as the key. When the console arrives with another one, React mounts Review anew
 * and its component state starts over from that query, instead of keeping the former filters and
 * expanded report.
 */
export function SupplierQualificationReview() {
  const { qualificationQuery } = useAdminConsole();
  return <Review key={qualificationQuery} initialQuery={qualificationQuery} />;
}

function Review({ initialQuery }: { initialQuery: string }) {
  const review = useQualificationReview(initialQuery);
  // Reports are undefined until the queue has been read. The code below keeps that apart from an
  // empty list.
  const { reports, filters, filter, busy, pendingReview, classification } = review;
  // Each opening leads to the form, also when it stands open for the same record.
  const [openings, setOpenings] = useState(0);
  const tab = QUALIFICATION_REPORT_TABS.find(({ id }) => id === filters.tab);
  // The list obeys all three filters. The numbers on the tabs don't: they count every report of a
  // status, whatever the search or category, so a tab may say 3 while its list is empty.
  const cards = reports
    ?.filter((report) => isListed(report, filters))
    .map((report) => (
      <SupplierReportCard
        key={report.id}
        report={report}
        expanded={report.id === review.expandedId}
        busy={busy}
        onToggle={() => review.toggle(report.id)}
        onReview={(decision, item) => review.setPendingReview(beginReview(report, decision, item))}
        onClassify={(item) => {
          // The draft is built from the record and handed to the hook, which the form then reads
          // from and writes to.
          review.classify(beginClassification(item));
          // The number is the dialog's key. Going from 1 to 2 mounts the form anew even when the
          // draft belongs to the same record, and so the focus returns to its first field. Without
          // it a second press would seem to do nothing.
          setOpenings(openings + 1);
        }}
      />
    ));

  // The tab numbers fall back to "--" while there are no reports, because 0 would read as a
  // result. An empty list shows its note inside ReadBlock, which covers loading and failure
  // itself. In the review dialog the title depends on whether a single record or the batch is
  // decided. Saving needs a note with more than spaces in it and at least one record left to
  // decide, so a review whose records have all dropped out can't be confirmed.
  return (
    <div className="qualification-review">
      <SectionHeading
        title="用户治理·供应商资质"
        note="这是供应商正式准入工单中的“经营类目资质审核”步骤，不是第二次供应商申请。一个供应商一份资质报告；这里只核对准入证照与合规声明，产品审核在身份开通和易宝入网完成后另行处理。"
        onRefresh={review.refresh}
      />
      <ConsoleSection
        title="对应供应商手册的准入顺序"
        subtitle="本人一次提交主体、经办关系、协议和类目材料。总部先核对主体与授权，再在此逐项审核经营资质；全部必需资质通过后，回到审核队列最终开通身份，随后由平台商务台发起易宝入网。"
      >
        <ol className="admission-steps">
          {ADMISSION_STEPS.map(([label, tone], index) => (
            <li key={label}>
              {index > 0 && <ChevronRight size={14} aria-hidden />}
              <TonePill label={label} tone={tone} />
            </li>
          ))}
        </ol>
      </ConsoleSection>

      <div className="report-filters hq-stack">
        <fieldset className="report-tabs" aria-label="报告状态">
          {QUALIFICATION_REPORT_TABS.map(({ id, label, icon: Icon }) => (
            <button
              key={id}
              type="button"
              data-tab={id}
              aria-pressed={id === filters.tab}
              onClick={() => filter({ tab: id })}
            >
              <Icon size={18} aria-hidden />
              {label} <strong>{reports?.filter(({ status }) => status === id).length ?? '--'}</strong>
            </button>
          ))}
        </fieldset>
        <ConsoleRow>
          <TextField
            type="search"
            label="搜索供应商"
            hidesLabel
            placeholder="搜索供应商名称、电话或档案 ID"
            value={filters.search}
            onChange={(search) => filter({ search })}
          />
          <ConsoleChoice
            label="经营类目"
            options={CATEGORY_OPTIONS}
            value={filters.category}
            onChange={(category) => filter({ category })}
          />
        </ConsoleRow>
        {review.success && <ConsoleNotice tone="green">{review.success}</ConsoleNotice>}
        {review.error && <ConsoleNotice tone="red">{review.error}</ConsoleNotice>}
      </div>

      {classification.draft && (
        <MaterialClassificationDialog
          key={openings}
          form={classification.draft}
          busy={busy}
          onChange={classification.change}
          onSubmit={review.saveClassification}
          onCancel={classification.throwAway}
        />
      )}

      <ConsoleSection title={tab?.label ?? '供应商资质'} subtitle={tab?.note}>
        <ReadBlock source={review.queue} label="资质报告" loadingText="正在读取供应商资质报告…">
          {() =>
            cards?.length ? (
              <div className="console-data" aria-busy={review.queue.status === 'ready' && review.queue.isReloading}>
                {cards}
              </div>
            ) : (
              <ConsoleNote dashed>当前没有符合条件的供应商。</ConsoleNote>
            )
          }
        </ReadBlock>
      </ConsoleSection>

      {pendingReview && (
        <NoticeDialog
          open
          title={pendingReview.item ? '保存单项资质审核结论' : '保存批量资质审核结论'}
          message={reviewMessage(pendingReview)}
          inputLabel="审核说明"
          inputPlaceholder="写明核验事实、需要补充的材料或驳回依据"
          inputValue={pendingReview.note}
          onInputChange={review.writeNote}
          proposal={pendingReview.proposal}
          failure={pendingReview.failure}
          isOutdated={pendingReview.isOutdated}
          busy={busy}
          confirmLabel="保存结论"
          confirmDisabled={!pendingReview.note.trim() || pendingReview.items.length === 0}
          onConfirm={() => review.saveReview(pendingReview)}
          cancelLabel="取消"
          onCancel={review.closeReview}
          onDiscard={review.discardNote}
        />
      )}
    </div>
  );
}

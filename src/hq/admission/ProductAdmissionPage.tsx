/*
 * Renders the headquarters screen where product versions are viewed and decided on, split into an
 * open list and a published one. One `useAdmission` result serves the whole page: the lists read
 * its queue, a card hands its decision to `openDecision`, and `DecisionDialog` shows whatever is
 * then pending. The chosen category and the previewed version are state of the page itself. The
 * category narrows both lists, while the attention line is worked out from the full queue.
 */
import { ArrowLeft, ArrowRight, RefreshCw } from 'lucide-react';
import { useState } from 'react';
import { Link, useSearchParams } from 'react-router';
import { PHASE1_CATEGORIES } from '#core/phase1Categories.ts';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton, ConsoleChoice } from '#ui/console/ConsoleControls.tsx';
import { ConsoleFrame } from '#ui/console/ConsoleFrame.tsx';
import { ConsoleLoading, ConsoleNotice, StandingNotice } from '#ui/console/ConsoleNotice.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { useCompactLayout } from '#ui/console/useCompactLayout.ts';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import '#hq/kit/kit.css';
import './admission.css';
import { attentionLine, OPEN_STATUSES, unreadLabels } from './admissionQueue.ts';
import { ProductPreviewModal } from './ProductPreviewModal.tsx';
import { ProductVersionCard } from './ProductVersionCard.tsx';
import type { ProductVersionReviewItem } from './productVersion.ts';
import { useAdmission } from './useAdmission.ts';

const CATEGORIES = [
  { value: 'ALL', label: '全部' },
  ...PHASE1_CATEGORIES.map(({ code, label }) => ({ value: code, label })),
];

/**
 * An entry's statuses decide both which versions it shows and which failed reads it reports. The
 * titles serve as React keys, so they must differ.
 */
const LISTS = [
  {
    title: '待审核产品',
    subtitle: '先处理这里。普通产品审核通过后立即发布；历史上已经审核但尚未发布的产品也集中在这里补完。',
    statuses: OPEN_STATUSES,
    summary: (count: number) => `${count} 项待处理`,
    loadingText: '正在读取待审核产品…',
    emptyText: '当前分类没有待审核或待完成发布的产品。',
    defaultOpen: true,
  },
  {
    title: '已发布产品',
    subtitle: '消费者当前能看到的产品。点击查看页面，需要停止公开时再发起下架或归档。',
    statuses: ['PUBLISHED'],
    summary: (count: number) => `${count} 项已发布`,
    loadingText: '正在读取已发布产品…',
    emptyText: '当前分类没有已发布产品。',
    defaultOpen: false,
  },
];

type Admission = ReturnType<typeof useAdmission>;

interface ProductVersionListProps {
  list: (typeof LISTS)[number];
  category: string;
  admission: Admission;
  onOpen: (item: ProductVersionReviewItem) => void;
}

function ProductVersionList({ list, category, admission, onOpen }: ProductVersionListProps) {
  const { title, subtitle, statuses, summary, loadingText, emptyText, defaultOpen } = list;
  const { queue, isLoading } = admission;
  const all = queue?.items ?? [];
  // The category test holds if the choice is 'ALL' or the item's own code. For the choice
  // TRAVEL_DOMESTIC, an item of PERFORMANCE_LIVE gives ['ALL', 'PERFORMANCE_LIVE'], which lacks
  // the choice, so the item is left out.
  const items = all.filter(
    ({ status, categoryCode }) => statuses.includes(status) && ['ALL', categoryCode].includes(category),
  );
  // Only failed reads that belong to this list are named here. The result is an empty string when
  // there are none, or when no queue has arrived yet.
  const unread = unreadLabels(queue?.unread.filter((status) => statuses.includes(status)) ?? []);
  // Taken from the whole queue, not from `items`: a published version has its open counterpart in
  // the other list, so the filtered items would never reveal it.
  const openProductIds = all.filter(({ status }) => OPEN_STATUSES.includes(status)).map(({ productId }) => productId);
  // The count is withheld until the queue is there and each status of this list was read, since a
  // partial number would pass for the full one. Versions that could be read still appear below the
  // red line: if PENDING_REVIEW fails, the APPROVED ones remain.
  return (
    <ConsoleSection
      title={title}
      subtitle={subtitle}
      summaryLabel={queue && !unread ? summary(items.length) : ''}
      collapsible
      defaultOpen={defaultOpen}
    >
      {isLoading ? (
        <ConsoleLoading text={loadingText} />
      ) : (
        <>
          {unread && <p className="admission-unread is-red">{`${unread}未能读取，请刷新。`}</p>}
          {!unread && items.length === 0 && <ConsoleNote dashed>{emptyText}</ConsoleNote>}
          {items.map((item) => (
            <ProductVersionCard
              key={item.id}
              item={item}
              busy={admission.isBusy}
              lifecycleOpen={openProductIds.includes(item.productId)}
              onOpen={onOpen}
              onDecide={admission.openDecision}
            />
          ))}
        </>
      )}
    </ConsoleSection>
  );
}

function DecisionDialog({ admission }: { admission: Admission }) {
  const { pending, note } = admission;
  if (!pending) return null;
  const { title, message, confirmLabel, noteField } = pending;
  // Without a `noteField` the input props and `confirmDisabled` are undefined, so the decision can
  // be confirmed without a text. With one, an empty note is still passed as '', and a note of mere
  // spaces keeps the confirm button disabled.
  return (
    <NoticeDialog
      open
      {...{ title, message, confirmLabel }}
      cancelLabel="取消"
      inputLabel={noteField?.label}
      inputPlaceholder={noteField?.placeholder}
      inputValue={noteField && note}
      onInputChange={admission.setNote}
      proposal={noteField?.preset}
      confirmDisabled={noteField && !note.trim()}
      busy={admission.isBusy}
      failure={admission.failure}
      isOutdated={admission.isOutdated}
      onConfirm={admission.confirmDecision}
      onCancel={admission.closeDecision}
      onDiscard={admission.discardNote}
    />
  );
}

export function ProductAdmissionPage() {
  const [query] = useSearchParams();
  // The address is read once, on mount; a later choice changes only this state. A code that is
  // missing or not among the categories falls back to 'ALL'.
  const [category, setCategory] = useState(
    () => CATEGORIES.find(({ value }) => value === query.get('categoryCode'))?.value ?? 'ALL',
  );
  // Holds the version itself, not its id, so an open preview keeps showing what was clicked even
  // when the queue is reloaded.
  const [previewed, setPreviewed] = useState<ProductVersionReviewItem | null>(null);
  const isCompact = useCompactLayout(1050);
  const admission = useAdmission();
  const attention = attentionLine(admission.queue?.items ?? []);

  // The dialog stands beside the lists, not inside a card, so it survives when its card is
  // filtered out or leaves the queue. The status paragraph is rendered even when empty, so that
  // assistive technology can notice when its text changes.
  return (
    <ConsoleFrame
      title="产品审核与管理"
      subtitle="待审核在上，已发布在下。点击产品查看消费者页面；审核通过后立即发布。"
    >
      <div className="admission">
        <div className="hq-stack">
          <nav aria-label="产品管理分区" className="console-row">
            <Link className="console-button" to="/web/platform/commerce">
              <ArrowLeft size={16} aria-hidden />
              返回商务中台
            </Link>
            <span className="console-button is-solid" data-tone="gold" aria-current="page">
              产品审核与管理
            </span>
            <Link className="console-button" to="/admin/dashboard?section=supplier-qualifications">
              供应商资质
              <ArrowRight size={16} aria-hidden />
            </Link>
          </nav>
          <p className="admission-attention is-red" role="status">
            {attention}
          </p>
          <div className="admission-filter console-row">
            <ConsoleChoice label="产品分类" options={CATEGORIES} value={category} onChange={setCategory} />
            <ConsoleButton icon={RefreshCw} onClick={admission.reload}>
              刷新
            </ConsoleButton>
          </div>
          {admission.successLine && (
            <StandingNotice tone="green" onClose={admission.forgetSuccess}>
              {admission.successLine}
            </StandingNotice>
          )}
          {admission.errorLine && <ConsoleNotice tone="red">{admission.errorLine}</ConsoleNotice>}
        </div>
        {LISTS.map((list) => (
          <ProductVersionList
            key={list.title}
            list={list}
            category={category}
            admission={admission}
            onOpen={setPreviewed}
          />
        ))}
      </div>
      {previewed && (
        <ProductPreviewModal
          item={previewed}
          device={isCompact ? 'MOBILE' : 'WEB'}
          onClose={() => setPreviewed(null)}
        />
      )}
      <DecisionDialog admission={admission} />
    </ConsoleFrame>
  );
}

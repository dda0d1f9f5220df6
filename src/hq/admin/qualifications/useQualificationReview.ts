import { useEffect, useMemo, useState } from 'react';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { useTypedEditor } from '#core/session/useTypedEditor.ts';
import { WordedError } from '#core/WordedError.ts';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import {
  isClassified,
  loadQualificationQueue,
  type MaterialClassificationForm,
  submitMaterialClassification,
} from './qualification.ts';
import { buildQualificationReports, locateReport, type ReportFilters } from './reports.ts';
import {
  labelOf,
  type PendingReviewDecision,
  reviewKeyOf,
  reviewMessage,
  reviewPendingQualifications,
  savedText,
  withoutDecided,
} from './reviewDecision.ts';

export function useQualificationReview(initialQuery: string) {
  const { loadOverview } = useAdminConsole();
  const queue = useServerData([], loadQualificationQueue, { failure: '读取供应商资质报告失败' });
  const reports = useMemo(() => queue.data && buildQualificationReports(queue.data), [queue.data]);
  const [filters, setFilters] = useState<ReportFilters>({
    tab: 'PENDING_REVIEW',
    category: 'ALL',
    search: initialQuery,
  });
  const [expandedId, setExpandedId] = useState(initialQuery);
  const [success, setSuccess] = useState('');
  const [pendingReview, setPendingReview] = useState<PendingReviewDecision>();
  const about = pendingReview ? reviewKeyOf(pendingReview) : '';
  const [note, setNote, { isSending, send }] = useTyped('qualification decision', pendingReview?.note ?? '', {
    about,
    outlastsReload: true,
  });
  const classification = useTypedEditor<MaterialClassificationForm>('classification');

  // After each decision the supplier that was asked for is followed into its new tab.
  useEffect(() => {
    const located = locateReport(reports ?? [], initialQuery);
    if (!located) return;
    setFilters((before) => ({ ...before, tab: located.status }));
    setExpandedId(located.id);
  }, [reports, initialQuery]);

  function reload() {
    // The review queue counts these decisions, and reads nothing when it is entered.
    void loadOverview();
    return queue.reload();
  }

  async function review(sent: PendingReviewDecision) {
    const unsaved = await reviewPendingQualifications(sent);
    setPendingReview(unsaved);
    if (!unsaved) setSuccess(savedText(sent));
    await reload();
    // What was written is still needed.
    if (unsaved) throw new WordedError(unsaved.failure);
  }
  const reviewing = useWrite(review, { subject: reviewMessage });
  const classifying = useWrite(submitMaterialClassification, {
    failure: '纠正历史材料归类失败',
    // Sent again, it would file the documents a second time.
    async findOut(form) {
      const before = queue.data ?? [];
      return isClassified(form, before, (await queue.reload()) ?? []) ? '' : undefined;
    },
    subject: ({ item }) => labelOf(item),
    onSuccess(message) {
      setSuccess(message || '已生成新的待审核资质');
      setFilters((before) => ({ ...before, tab: 'PENDING_REVIEW' }));
      return reload();
    },
  });

  const openReview = pendingReview && {
    ...withoutDecided(pendingReview, queue.data ?? []),
    note,
    proposal: pendingReview.note,
  };
  return {
    queue,
    reports,
    filters,
    filter: (change: Partial<ReportFilters>) => setFilters({ ...filters, ...change }),
    expandedId,
    toggle: (id: string) => setExpandedId(id === expandedId ? '' : id),
    busy: isSending || classification.isSending || classifying.isPending,
    success,
    error: classifying.failure?.message,
    /** Doesn't wait, so that a load that hangs can be overtaken. */
    async refresh() {
      classifying.reset();
      void queue.reload();
    },
    pendingReview: openReview,
    setPendingReview,
    writeNote: setNote,
    closeReview() {
      // There is nothing left to decide with it.
      if (openReview?.items.length === 0) setNote(openReview.proposal);
      setPendingReview(undefined);
    },
    /** After a failure the documents are looked at again, and what was written is still needed. */
    discardNote: () => pendingReview?.failure || setNote(pendingReview?.note ?? ''),
    async saveReview(pending: PendingReviewDecision) {
      classifying.reset();
      await send(() => reviewing.submit(pending));
    },
    classification,
    /** What was typed about another record waits there. */
    classify(start: MaterialClassificationForm) {
      classification.setAside();
      classification.open(start, start.item.id);
    },
    saveClassification: (form: MaterialClassificationForm) => classification.send(() => classifying.submit(form)),
  };
}

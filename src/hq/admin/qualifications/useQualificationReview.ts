import { useEffect, useMemo, useState } from 'react';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useWaitingState } from '#core/session/useWaitingState.ts';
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
  reviewPendingQualifications,
  savedText,
  withoutDecided,
} from './reviewDecision.ts';

const UNSENT = {};
const NOTHING_WRITTEN = { key: '', note: '' };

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
  const [written, setWritten] = useWaitingState(UNSENT, NOTHING_WRITTEN);
  const reviewKey = pendingReview ? reviewKeyOf(pendingReview) : '';
  const [classification, setClassification] = useState<MaterialClassificationForm>();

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

  const reviewing = useWrite(reviewPendingQualifications, {
    onSuccess(unsaved, sent) {
      setPendingReview(unsaved);
      if (!unsaved) {
        setSuccess(savedText(sent));
        setWritten(NOTHING_WRITTEN);
      }
      return reload();
    },
  });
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
      setClassification(undefined);
      setFilters((before) => ({ ...before, tab: 'PENDING_REVIEW' }));
      return reload();
    },
  });

  return {
    queue,
    reports,
    filters,
    filter: (change: Partial<ReportFilters>) => setFilters({ ...filters, ...change }),
    expandedId,
    toggle: (id: string) => setExpandedId(id === expandedId ? '' : id),
    busy: reviewing.isPending || classifying.isPending,
    success,
    error: classifying.failure?.message,
    /** Doesn't wait, so that a load that hangs can be overtaken. */
    async refresh() {
      classifying.reset();
      void queue.reload();
    },
    pendingReview: pendingReview && {
      ...withoutDecided(pendingReview, queue.data ?? []),
      note: written.key === reviewKey ? written.note : pendingReview.note,
    },
    setPendingReview,
    writeNote: (note: string) => setWritten({ key: reviewKey, note }),
    cancelReview() {
      if (!pendingReview?.failure) setWritten(NOTHING_WRITTEN);
      setPendingReview(undefined);
    },
    saveReview(pending: PendingReviewDecision) {
      classifying.reset();
      return reviewing.submit(pending);
    },
    classification,
    setClassification,
    saveClassification: classifying.submit,
  };
}

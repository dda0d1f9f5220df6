import { qualificationLabel } from '#catalogue/published/governance/qualifications.ts';
import { expectUnchanged, OutdatedError } from '#core/data/expectUnchanged.ts';
import { outcomeMessage } from '#core/data/uncertainOutcome.ts';
import { sendAndFindOut } from '#core/data/useWrite.ts';
import { ifNow } from '#ui/console/findOut.ts';
import {
  type Decision,
  loadQualificationQueue,
  reviewQualification,
  type SupplierQualification,
} from './qualification.ts';
import { pendingRecordsOf, type QualificationReport } from './reports.ts';

/** What waits in the review dialog. */
export interface PendingReviewDecision {
  report: QualificationReport;
  decision: Decision;
  /** The one record; without it the decision is on all that the report has pending. */
  item?: SupplierQualification;
  /** Those that are not saved yet. */
  items: SupplierQualification[];
  total: number;
  note: string;
  /** Why the last attempt left records unsaved. */
  failure?: string;
  isOutdated?: boolean;
}

export const DECISION_VERBS: Record<'item' | 'batch', Record<Decision, string>> = {
  item: { APPROVED: '通过', CHANGES_REQUIRED: '补充材料', REJECTED: '驳回' },
  batch: { APPROVED: '全部通过', CHANGES_REQUIRED: '全部要求补充', REJECTED: '全部驳回' },
};

const PRESET_NOTES: typeof DECISION_VERBS = {
  item: {
    APPROVED: '该证照的证照主体、原件、经营范围和有效期核验一致。',
    CHANGES_REQUIRED: '请写明该证照需要补充或重新提交的具体材料。',
    REJECTED: '请写明驳回该证照的具体事实和依据。',
  },
  batch: {
    APPROVED: '本次待审证照的证照主体、原件、经营范围和有效期核验一致。',
    CHANGES_REQUIRED: '请写明本次待审证照需要补充或重新提交的具体材料。',
    REJECTED: '请写明驳回本次待审证照的具体事实和依据。',
  },
};

export const labelOf = ({ categoryCode, qualificationType }: SupplierQualification) =>
  qualificationLabel(categoryCode, qualificationType);

export function beginReview(report: QualificationReport, decision: Decision, item?: SupplierQualification) {
  const items = item ? [item] : pendingRecordsOf(report);
  if (items.length === 0) return undefined;
  const note = PRESET_NOTES[item ? 'item' : 'batch'][decision];
  return { report, decision, item, items, total: items.length, note } satisfies PendingReviewDecision;
}

/** For what was written: the decision, and the one record or the supplier that it is about. */
export const reviewKeyOf = ({ report, decision, item }: PendingReviewDecision) =>
  `${item?.id ?? report.id} ${decision}`;

export function reviewMessage({ report, decision, item, items }: PendingReviewDecision): string {
  const company = report.supplierProfile.companyName || '该供应商';
  return item
    ? `${DECISION_VERBS.item[decision]}：${company} · ${labelOf(item)}`
    : `${DECISION_VERBS.batch[decision]}：${company}的本次待审证照（${items.length} 项）`;
}

export const savedText = ({ item, total }: PendingReviewDecision) =>
  item ? `${labelOf(item)}审核结论已保存` : `批量审核结论已保存，共处理 ${total} 项待审证照`;

const findReviewed = ifNow(
  loadQualificationQueue,
  ({ status, reviewNote }, _: SupplierQualification, sent: Pick<PendingReviewDecision, 'decision' | 'note'>) =>
    status === sent.decision && reviewNote === sent.note,
);

/** Its supplier may have handed in other documents under the same record. */
const expectSame = (item: SupplierQualification, queue: Promise<readonly SupplierQualification[]>) =>
  expectUnchanged<SupplierQualification>(item, {
    name: labelOf(item),
    load: async () => (await queue).find(({ id }) => id === item.id),
    facts: (record) => [
      ...[record.status, record.holderName, record.licenseNo, record.expiresAt],
      ...[record.categoryCode, record.qualificationType, record.documentUrls],
    ],
  });

/** Sends the records side by side. Resolves with what is left to send again, if any of them failed. */
export async function reviewPendingQualifications(pending: PendingReviewDecision) {
  const { report, items, decision, note } = pending;
  const queue = loadQualificationQueue(new AbortController().signal);
  const outcomes = await Promise.allSettled(
    items.map((item) =>
      sendAndFindOut(
        async () => {
          await expectSame(item, queue);
          return reviewQualification(item.id, decision, note);
        },
        () => findReviewed(item, pending),
      ),
    ),
  );
  const failed = outcomes.find((outcome) => outcome.status === 'rejected');
  const company = report.supplierProfile.companyName;
  return (
    failed && {
      ...pending,
      items: items.filter((_, index) => outcomes[index]?.status === 'rejected'),
      failure: outcomeMessage(failed.reason, '保存资质审核结论失败', company),
      isOutdated: failed.reason instanceof OutdatedError,
    }
  );
}

/** A record whose answer was lost, or that a colleague has decided, failed too; it must not be decided again. */
export function withoutDecided(pending: PendingReviewDecision, queue: readonly SupplierQualification[]) {
  const items = pending.items.filter(({ id }) =>
    queue.some((held) => held.id === id && held.status === 'PENDING_REVIEW'),
  );
  const total = pending.total - (pending.items.length - items.length);
  const saved = pending.total - pending.items.length;
  const nothingLeft = saved
    ? `已保存 ${saved} 项；其余证照已不在待审状态，请关闭后核对最新结论。`
    : '所选证照已不在待审状态，请关闭后核对最新结论。';
  const failure = items.length > 0 ? pending.failure : nothingLeft;
  return { ...pending, items, total, failure, isOutdated: items.length > 0 && pending.isOutdated };
}

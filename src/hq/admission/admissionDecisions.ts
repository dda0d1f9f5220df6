/*
 * Works out which decisions a version allows and packs each into a `PendingDecision`: the dialog's
 * texts, the request to send and the means to tell its outcome. `actionRowOf` is the entry point
 * and branches on the status, then on whether the version asks for an exit. Building a decision
 * sends nothing; the request goes out only when `send` is called. An exit takes three steps,
 * namely request, review and execution, while other versions are published on approval.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import type { ApiResponse } from '#core/api/types.ts';
import { isExitRequest, kindWord, OPEN_STATUSES, type QueueStatus } from './admissionQueue.ts';
import type { ProductVersionReviewItem } from './productVersion.ts';

/** A decision on one version, from the dialog that confirms it to the line that tells how it went. */
export interface PendingDecision {
  title: string;
  message: string;
  confirmLabel: string;
  /** Such a decision can't be confirmed without a text. */
  noteField?: { label: string; placeholder: string; preset: string };
  /**
   * Receives the text of the dialog; decisions without a `noteField` ignore it.
   */
  send: (note: string) => Promise<ApiResponse>;
  /** Whether the queue shows that it was carried out, which tells when its answer was lost. */
  isDone: (items: readonly ProductVersionReviewItem[]) => boolean;
  success: (reply: ApiResponse) => string;
  failure: string;
  /** The version as it was shown. */
  item: ProductVersionReviewItem;
}

/** The version now stands there in this status; without one, it has left the queue. */
const standsAs =
  ({ id }: ProductVersionReviewItem, status?: QueueStatus): PendingDecision['isDone'] =>
  (items) =>
    items.find((item) => item.id === id)?.status === status;

/**
 * Prefilled texts for the note. They are not blank, so a review can be confirmed without typing.
 */
const REVIEW_PRESETS = {
  APPROVED: '经营主体、消费者页面和产品信息核验一致。',
  CHANGES_REQUIRED: '请写明需要补充或修改的产品信息。',
  REJECTED: '请写明驳回的具体事实和依据。',
};

const REVIEW_VERBS = { APPROVED: '保存审核结论', CHANGES_REQUIRED: '要求补充', REJECTED: '驳回' };

/**
 * The `address` tag escapes the id, so one that contains a slash stays a single path segment:
 * 'a/b' becomes 'a%2Fb'.
 */
const postStep = ({ id }: ProductVersionReviewItem, step: string, body?: object) =>
  apiClient.post(address`/admin/v2/product-versions/${id}/${step}`, body);

function reviewProductVersion(item: ProductVersionReviewItem, decision: keyof typeof REVIEW_PRESETS): PendingDecision {
  // Approving an exit request must not publish anything. It only moves the version to APPROVED,
  // where `completion` offers the step that carries it out.
  const publishes = decision === 'APPROVED' && !isExitRequest(item);
  // Sent alike for approval and refusal. Only two entries vary: the qualification result, and the
  // session basis, which is true for PERFORMANCE_LIVE and otherwise null, never false.
  const checklist = {
    operatorMatched: true,
    qualificationMatched: item.qualificationsComplete,
    factsConsistent: true,
    mediaAuthentic: true,
    performanceSessionBasisMatched: item.categoryCode === 'PERFORMANCE_LIVE' || null,
  };
  // `success` is split off because here it is plain text, while a `PendingDecision` needs a
  // function. It serves as the fallback when the reply carries no message.
  const { success, ...dialog } = publishes
    ? {
        title: '审核并发布',
        message: `确认「${item.title}」审核通过并立即发布吗？发布后消费者即可看到。`,
        confirmLabel: '审核并发布',
        success: `「${item.title}」已审核并发布，消费者现在可以看到。`,
      }
    : {
        title: '保存审核结论',
        message: `${REVIEW_VERBS[decision]}：${item.title}`,
        confirmLabel: '保存结论',
        success: '审核结论已保存',
      };
  return {
    ...dialog,
    noteField: { label: '审核说明', placeholder: '写明核验事实或需要补充的具体项目', preset: REVIEW_PRESETS[decision] },
    send: (note) => postStep(item, publishes ? 'review-and-publish' : 'review', { decision, note, checklist }),
    success: ({ message }) => message || success,
    // Sent back, it stands in no list, and none tells a refusal from a request for changes.
    isDone: decision === 'APPROVED' ? standsAs(item, publishes ? 'PUBLISHED' : 'APPROVED') : () => false,
    failure: '保存产品审核结论失败',
    item,
  };
}

const publishProductVersion = (item: ProductVersionReviewItem): PendingDecision => ({
  title: '完成发布',
  message: `确认发布「${item.title}」吗？发布后消费者即可看到。`,
  confirmLabel: '完成发布',
  // Sends no body: the review is already on record, and this step only completes it.
  send: () => postStep(item, 'publish'),
  success: () => `「${item.title}」已发布，消费者现在可以看到。`,
  isDone: standsAs(item, 'PUBLISHED'),
  failure: '发布产品失败',
  item,
});

const applyLifecycleRequest = (item: ProductVersionReviewItem): PendingDecision => ({
  title: '确认执行',
  message: `确认执行「${item.title}」的${kindWord(item.lifecycleAction)}申请吗？产品将停止公开，历史记录继续保留。`,
  confirmLabel: '确认执行',
  // `standsAs` without a status makes this count as done once the version is no longer in the
  // queue.
  send: () => postStep(item, 'apply-lifecycle'),
  success: ({ message }) => message || '产品处理申请已执行并留档',
  isDone: standsAs(item),
  failure: '执行产品处理申请失败',
  item,
});

const createLifecycleRequest = (item: ProductVersionReviewItem, action: 'DEACTIVATE' | 'ARCHIVE'): PendingDecision => ({
  title: `申请${kindWord(action)}`,
  message: `请写明「${item.title}」需要${kindWord(action)}的事实原因。提交后进入待审核区，审核执行前仍保持公开。`,
  confirmLabel: '提交申请',
  noteField: { label: '申请原因', placeholder: '写明下架或归档所依据的事实与原因', preset: '' },
  // Addressed to the product, not to the version, and the dialog's text travels as `reason`. The
  // preset is empty, so a reason must be typed before this can be sent.
  send: (reason) =>
    apiClient.post(address`/admin/v2/products/${item.productId}/lifecycle-requests`, { action, reason }),
  success: ({ message }) => message || '产品处理申请已提交',
  // Matched by product, since the request need not appear under the id of the published version.
  // The action is compared as well: an open ARCHIVE request does not prove that a DEACTIVATE
  // request arrived.
  isDone: (items) =>
    items.some(
      ({ productId, status, lifecycleAction }) =>
        productId === item.productId && OPEN_STATUSES.includes(status) && lifecycleAction === action,
    ),
  failure: '提交产品处理申请失败',
  item,
});

interface DecisionChoice {
  label: string;
  tone?: 'approve' | 'reject';
  decision: PendingDecision;
  disabled?: boolean;
}

interface ActionRow {
  choices: DecisionChoice[];
  note?: { text: string; tone: 'red' | 'gold' };
}

function reviewRow(item: ProductVersionReviewItem): ActionRow {
  // Label and `disabled` are left out here because they differ between the two rows below, while
  // the decision and the tone are the same.
  const approve = { tone: 'approve', decision: reviewProductVersion(item, 'APPROVED') } as const;
  const reject = { tone: 'reject', decision: reviewProductVersion(item, 'REJECTED') } as const;
  if (isExitRequest(item)) {
    return {
      choices: [
        { ...approve, label: `通过${kindWord(item.lifecycleAction)}申请` },
        { ...reject, label: '驳回申请' },
      ],
    };
  }
  // Incomplete qualifications block only the approval; asking for additions and rejecting stay
  // possible, as these are the ways forward for such a version.
  const disabled = !item.qualificationsComplete;
  return {
    choices: [
      { ...approve, label: item.lifecycleAction === 'MODIFY' ? '审核并发布修改' : '审核并发布', disabled },
      { label: '要求补充', decision: reviewProductVersion(item, 'CHANGES_REQUIRED') },
      { ...reject, label: '驳回' },
    ],
    note: disabled ? { text: '资质未完成，暂不能审核并发布', tone: 'red' } : undefined,
  };
}

/**
 * An exit request is handled before the qualifications are looked at, so missing ones never keep a
 * product from being withdrawn.
 */
function completion(item: ProductVersionReviewItem): DecisionChoice {
  if (isExitRequest(item)) {
    return { label: `确认${kindWord(item.lifecycleAction)}`, tone: 'approve', decision: applyLifecycleRequest(item) };
  }
  const disabled = !item.qualificationsComplete;
  const label = item.lifecycleAction === 'MODIFY' ? '完成发布修改' : '完成发布';
  return {
    label: disabled ? '资质未完成，暂不能发布' : label,
    tone: 'approve',
    decision: publishProductVersion(item),
    disabled,
  };
}

/** What can be decided on a version. `lifecycleOpen`: another version of its product waits for headquarters. */
export function actionRowOf(item: ProductVersionReviewItem, lifecycleOpen: boolean): ActionRow {
  // `lifecycleOpen` is consulted only after the open statuses are dealt with. An open version
  // makes it true for its own product, and would otherwise lose its own buttons.
  if (item.status === 'PENDING_REVIEW') return reviewRow(item);
  if (item.status === 'APPROVED') return { choices: [completion(item)] };
  if (item.status !== 'PUBLISHED') return { choices: [] };
  if (lifecycleOpen) {
    return { choices: [], note: { text: '已有待处理的修改、下架或归档申请，请先完成当前流程。', tone: 'gold' } };
  }
  return {
    choices: [
      { label: '申请下架', decision: createLifecycleRequest(item, 'DEACTIVATE') },
      { label: '申请归档', tone: 'reject', decision: createLifecycleRequest(item, 'ARCHIVE') },
    ],
  };
}

/*
 * Loads the review queue and holds the rules and wordings shared by the page, its cards and the
 * decisions. The queue is gathered from one request per status, and a failed one is recorded in
 * `unread` instead of failing the whole. The other functions are pure and derive their result from
 * the items or statuses given.
 */
import { CHINA_TIME_ZONE } from '#core/calendarDay.ts';
import { toneRule } from '#ui/console/toneRule.ts';
import { EVEN_MOMENT, formatDateTime } from '#ui/dateTime.ts';
import { loadProductVersions, type ProductVersionReviewItem } from './productVersion.ts';

/**
 * The order of the keys is the order of the requests, of the merged items and of the names in
 * `unreadLabels`.
 */
const QUEUE_LABELS = {
  PENDING_REVIEW: '待审核产品',
  APPROVED: '审核已通过待完成发布的产品',
  PUBLISHED: '已发布产品',
};

export type QueueStatus = keyof typeof QUEUE_LABELS;

export interface AdmissionQueue {
  items: ProductVersionReviewItem[];
  unread: QueueStatus[];
}

/** Never fails: it names the lists that could not be read. */
export async function loadAdmissionQueue(signal: AbortSignal): Promise<AdmissionQueue> {
  const statuses = Object.keys(QUEUE_LABELS) as QueueStatus[];
  // The catch sits on each request, so one failure costs only its own list. Null marks it, which
  // keeps a failed read apart from an empty list.
  const lists = await Promise.all(statuses.map((status) => loadProductVersions(status, signal).catch(() => null)));
  return { items: lists.flatMap((list) => list ?? []), unread: statuses.filter((_, index) => !lists[index]) };
}

export const unreadLabels = (unread: readonly QueueStatus[]) => unread.map((status) => QUEUE_LABELS[status]).join('、');

/**
 * Typed as plain strings so that `includes` accepts a version's status, which is free text;
 * `satisfies` still checks the spelling.
 */
export const OPEN_STATUSES: readonly string[] = ['PENDING_REVIEW', 'APPROVED'] satisfies QueueStatus[];

export const isExitRequest = ({ lifecycleAction }: ProductVersionReviewItem) =>
  lifecycleAction === 'DEACTIVATE' || lifecycleAction === 'ARCHIVE';

export const kindWord = (action: string) => (action === 'ARCHIVE' ? '归档' : '下架');

export const awaitsPublication = (item: ProductVersionReviewItem) => item.status === 'APPROVED' && !isExitRequest(item);

/** Over all categories; empty when nothing waits. */
export function attentionLine(items: readonly ProductVersionReviewItem[]): string {
  const pending = items.filter(({ status }) => status === 'PENDING_REVIEW').length;
  const approved = items.filter(awaitsPublication).length;
  // A count of 0 stays 0 and is filtered out. With 4 and 0 only the first part remains, and no
  // stray separator appears.
  const parts = [pending && `${pending} 项待审核`, approved && `${approved} 项审核已通过但尚未发布`].filter(Boolean);
  return parts.length > 0 ? `现在需要处理：${parts.join('，')}。` : '';
}

export function versionStatusLabel(item: ProductVersionReviewItem): string {
  // Either the word for the exit or false, so it serves below as condition and as text.
  const exit = isExitRequest(item) && kindWord(item.lifecycleAction);
  if (item.status === 'PUBLISHED') return '已发布';
  if (item.status === 'APPROVED') return exit ? `审核已通过，待${exit}` : '审核已通过，待完成发布';
  return exit ? `待审核${exit}申请` : '待审核';
}

export const versionStatusTone = toneRule({ green: 'PUBLISHED', red: 'REJECTED' }, 'gold');

export const formatSessionTime = (time: string) =>
  formatDateTime(time, { fallback: '', options: { ...EVEN_MOMENT, timeZone: CHINA_TIME_ZONE } });

/*
 * Derives one flat standing from a product and a given moment, then turns it into the texts that
 * the supplier reads. The review state comes from the latest version, while sales, prices and
 * departures come from the published one, so a draft in progress doesn't alter what is on sale.
 * The functions read no clock and change nothing; the caller passes the time in. Most texts are
 * chosen by a chain of early returns whose order carries meaning.
 */
import { reviewStatusLabel } from '#catalogue/published/governance/reviewStatus.ts';
import { isTravel } from '#catalogue/published/product/productSnapshot.ts';
import { hasSessions } from '#core/phase1Categories.ts';
import { dotted } from '#core/texts.ts';
import type { StoredSession, StoredSku, SupplierProductVersion } from '#supplier/workspace/draft/storedVersion.ts';
import { toneRule } from '#ui/console/toneRule.ts';
import type { SupplierProduct } from './supplierProduct.ts';

/** Where a product stands, and what its supplier can do about it. */
export type Standing = ReturnType<typeof standingOf>;

/** It is the supplier's turn. */
export const isEditable = (status: string) => status === 'DRAFT' || status === 'CHANGES_REQUIRED';

/** One under review can be taken back. */
export const mayBeEditedAgain = (status: string) => isEditable(status) || status === 'PENDING_REVIEW';

/** A session without a deadline doesn't count. */
export const isAhead = (times: Pick<StoredSession, 'startsAt' | 'bookingDeadlineAt'>, now: number) =>
  Date.parse(times.startsAt) > now && Date.parse(times.bookingDeadlineAt) > now;

/**
 * All four conditions must hold on the same session, and a missing capacity or stock counts as 0.
 * With now at 2030-01-01, a session leaving on 2030-02-01 whose deadline was 2029-12-31 is not
 * bookable, however many places remain.
 */
const isBookable = (session: StoredSession, now: number) =>
  session.status === 'ACTIVE' &&
  (session.remainingCapacity ?? 0) > 0 &&
  session.skus.some(({ status, inventory }) => status === 'ACTIVE' && (inventory ?? 0) > 0) &&
  isAhead(session, now);

const isRemoval = (version: SupplierProductVersion | undefined) =>
  ['DEACTIVATE', 'ARCHIVE'].includes(version?.lifecycleRequest?.action ?? '');

/**
 * Relies on versions being sorted with the latest first. An empty list gives status '', which
 * matches none of the checks below, so an active product without versions may be modified.
 */
export function standingOf(product: SupplierProduct, now: number) {
  const [latest] = product.versions;
  const published = product.currentPublishedVersion;
  const status = latest?.status ?? '';
  const request = latest?.lifecycleRequest;
  const isActive = product.status === 'ACTIVE';
  const asksForRemoval = isRemoval(latest);
  // True as well when there is no request at all, as with an ordinary draft.
  const isContent = !asksForRemoval && request?.action !== 'RESTORE';
  // APPROVED still counts, because the platform has yet to publish or execute it; a PUBLISHED or
  // REJECTED version leaves room for a new request.
  const isInProgress = isEditable(status) || status === 'PENDING_REVIEW' || status === 'APPROVED';
  return {
    product,
    latest,
    /** The latest version's. */
    status,
    request,
    isActive,
    isOnSale: isActive && published !== undefined,
    isPaused: product.salesState === 'PAUSED',
    isBookable: published?.sessions.some((session) => isBookable(session, now)) ?? false,
    asksForRemoval,
    isInProgress,
    isRejectedContent: isContent && status === 'REJECTED',
    isApprovedContent: isContent && status === 'APPROVED',
    mayModify: isActive && !isInProgress,
    mayRestore: product.status === 'SUSPENDED' && !isInProgress,
    /** What can be changed without a review. */
    pricedSkus: isActive ? (published?.skus ?? []) : [],
    // Searches the published sessions by offer id and gives undefined when none carries it.
    sessionOf: ({ id }: StoredSku) => published?.sessions.find(({ skus }) => skus.some((sku) => sku.id === id)),
    departures: isActive && isTravel(product) ? (published?.sessions ?? []) : [],
  };
}

export const reviewTone = toneRule({ green: 'APPROVED PUBLISHED', red: 'REJECTED' }, 'gold');

export function summaryLine({ product, latest, status }: Standing, category: string, qualifications: string): string {
  return dotted(
    category,
    `v${latest?.versionNumber ?? 1}`,
    qualifications,
    latest?.contentHash && isEditable(status) && '已确认当前预览',
    `共 ${product.versionCount} 个版本／${product.snapshotCount} 份发布快照留档`,
  );
}

/**
 * What the platform asks for, while its supplier works on it. The draft that follows a refused version has no note
 * of its own.
 */
export function reviewNoteOf({ versions: [latest, before] }: SupplierProduct): string {
  if (latest?.status === 'REJECTED') return latest.reviewNote;
  if (!latest || !isEditable(latest.status)) return '';
  // An empty note falls back to the refused version before it: a DRAFT with '' after a REJECTED
  // version noted 'x' shows 'x'. A refused removal is left out, as its note isn't about the
  // content.
  return latest.reviewNote || (before?.status === 'REJECTED' && !isRemoval(before) ? before.reviewNote : '');
}

const CONTENT_TEXTS: Readonly<Partial<Record<string, string>>> = {
  PUBLISHED: '线上版本已发布',
  DRAFT: '草稿待完善',
  PENDING_REVIEW: '已提交，等待平台审核',
  CHANGES_REQUIRED: '平台要求修改',
  APPROVED: '审核通过，等待平台发布',
  REJECTED: '本版本未通过，审核记录已保留',
};

/**
 * A status without an entry above gets the general label, and a product without versions gets the
 * label of its own status.
 */
export const contentText = ({ status, product }: Standing) =>
  CONTENT_TEXTS[status] ?? reviewStatusLabel(status || product.status);

/**
 * Being off sale outranks a pause, and a pause outranks the sessions.
 */
export function salesText({ product, isActive, isPaused, isBookable }: Standing): string {
  if (!isActive) return product.status === 'ARCHIVED' ? '已归档' : '已下架';
  if (isPaused) return '产品暂停销售，页面保留';
  // Categories without sessions have nothing to book by date, so they read as open even though
  // isBookable is false.
  return isBookable || !hasSessions(product.categoryCode) ? '销售开放' : '没有可预约班期';
}

export function nextStepText(standing: Standing): string {
  const { status, product, asksForRemoval } = standing;
  if (status === 'DRAFT') return '编辑草稿 → 预览确认 → 提交审核';
  if (status === 'CHANGES_REQUIRED') return '按审核意见修改 → 重新预览确认 → 提交';
  if (status === 'PENDING_REVIEW') {
    return asksForRemoval ? '等待平台结论；如原因变化可撤回后重提' : '等待平台结论；如需继续修改可先撤回';
  }
  // Must come before the plain APPROVED check, which would otherwise tell the supplier of approved
  // content that there is nothing to do.
  if (standing.isApprovedContent) return '等待平台发布；如内容仍需调整，可撤销待发布资格并继续修改';
  if (status === 'APPROVED') return '无需供应商操作，等待平台执行治理结论';
  if (standing.isRejectedContent) return '复制为新草稿，按审核意见修改后重新提交';
  // A refused restore or removal falls through to here and is answered by the product's own
  // status: a refused DEACTIVATE on an active product ends at the last line.
  if (product.status === 'SUSPENDED') return '核对历史内容和新班期后申请恢复上架';
  if (product.status === 'ARCHIVED') return '已永久归档，仅保留历史记录';
  return '可直接维护销售，也可发起完整内容修改';
}

/**
 * ARCHIVE has no entry; requestText supplies its label as the fallback.
 */
const REQUEST_LABELS: Readonly<Partial<Record<string, string>>> = {
  MODIFY: '修改产品',
  RESTORE: '恢复上架',
  DEACTIVATE: '正式下架',
};

export function requestText({ request, status, isInProgress }: Standing): string {
  if (!request) return '';
  const title = isInProgress ? '当前治理申请' : '最近治理记录';
  // An empty reason stays '' and adds nothing to the line.
  const reason = request.reason && ` · 原因：${request.reason}`;
  return `${title}：${REQUEST_LABELS[request.action] ?? '永久归档'} · ${reviewStatusLabel(status)}${reason}`;
}

/** Why there is nothing to request just now. */
export function waitingText({ request, status, isInProgress, asksForRemoval, departures }: Standing): string {
  // Without departures the clause that points to the dates above is cut, from '；上方' to the end,
  // and closed with a full stop: '…正在等待平台审核；上方…' becomes '…正在等待平台审核。'.
  const whereDated = (text: string) => (departures.length > 0 ? text : text.replace(/；上方.*/, '。'));
  // Comes first, since the texts further down speak of a request that was made.
  if (isInProgress && !request) return whereDated('当前已有产品版本在处理中；上方仍可直接修改班期日期和预约截止。');
  if (status === 'PENDING_REVIEW') {
    return asksForRemoval
      ? '治理申请已提交，正在等待平台审核；线上产品在执行前保持不变。'
      : whereDated('完整内容修改已提交，正在等待平台审核；上方班期日期入口不受影响。');
  }
  if (status !== 'APPROVED') return '';
  return asksForRemoval
    ? '治理申请已审核通过，正在等待平台执行；线上产品在执行前保持不变。'
    : whereDated('完整内容修改已审核通过，正在等待平台发布；上方班期日期入口不受影响。');
}

/**
 * Turns a review status, in upper or lower case, into its label; an unknown status is shown
 * unchanged, an empty or missing one as 未知.
 */
export const REVIEW_STATUS_LABELS: Readonly<Record<string, string>> = {
  DRAFT: '草稿',
  PENDING_REVIEW: '待审核',
  APPROVED: '已通过',
  PUBLISHED: '已发布',
  SUPERSEDED: '已被新版本替代',
  APPLIED: '治理申请已执行',
  CHANGES_REQUIRED: '待修改',
  REJECTED: '未通过',
  EXPIRED: '已到期',
  REVERIFICATION_DUE: '待半年复核',
  SUSPENDED: '已暂停',
};

export const reviewStatusLabel = (status: string | null | undefined): string =>
  status ? (REVIEW_STATUS_LABELS[status.toUpperCase()] ?? status) : '未知';

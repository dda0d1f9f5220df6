/*
 * Defines the common shape into which records of different areas are brought, fills in its
 * defaults, and sums a list up in one sentence. Builders hand drafts to createOperatingInfoItem
 * and take their dates from lastChangeOf; the finished list then goes to summarizeOperatingInfo.
 */
import { firstText, type ServerRecord } from '#core/serverValues.ts';
import { type DateValue, EVEN_MOMENT, formatDateTime } from '#ui/dateTime.ts';

/** One thing that a role holder should know of their own operation. */
export interface OperatingInfoItem {
  id: string;
  title: string;
  body: string;
  identityLabel: string;
  statusLabel: string;
  priority: 'attention' | 'info';
  createdAt: string | null;
  detailLines: string[];
}

/**
 * Builders may leave null among the detail lines, which spares each of them a check for an absent
 * note.
 */
type Draft = Pick<OperatingInfoItem, 'id' | 'title' | 'body'> &
  Partial<Omit<OperatingInfoItem, 'detailLines'>> & { detailLines?: (string | null)[] };

/**
 * The draft is spread after the defaults, so what it sets wins. Detail lines are emptied of null
 * and blank ones before the cut to four: five lines with one null among them keep all four real
 * ones.
 */
export const createOperatingInfoItem = ({ detailLines = [], ...draft }: Draft): OperatingInfoItem => ({
  identityLabel: '经营信息',
  statusLabel: '',
  priority: 'info',
  createdAt: null,
  ...draft,
  detailLines: detailLines.flatMap((line) => line || []).slice(0, 4),
});

/**
 * The time of the last update is tried first, so a record changed later moves up in the sorted
 * list.
 */
export const lastChangeOf = ({ updatedAt, createdAt }: ServerRecord) => firstText(updatedAt, createdAt);

export const formatOperatingInfoTime = (time: DateValue): string =>
  formatDateTime(time, { fallback: '', options: EVEN_MOMENT });

export interface OperatingInfoSummary {
  attentionCount: number;
  hasAttention: boolean;
  totalCount: number;
  summaryText: string;
  loading: boolean;
  loadWarnings: string[];
}

export function summarizeOperatingInfo(
  items: readonly OperatingInfoItem[],
  loading: boolean,
  loadWarnings: string[],
): OperatingInfoSummary {
  const totalCount = items.length;
  const attentionCount = items.filter(({ priority }) => priority === 'attention').length;
  // The first case that fits wins: 2 attention items among 5 are announced as 2, not 5. Loading
  // shows in the sentence just while the list is empty.
  function sentence() {
    if (attentionCount > 0) return `有 ${attentionCount} 条经营信息需要留意`;
    if (totalCount > 0) return `${totalCount} 条经营状态更新`;
    return loading ? '正在同步经营信息' : '暂无新的经营信息';
  }
  return {
    attentionCount,
    hasAttention: attentionCount > 0,
    totalCount,
    summaryText: sentence(),
    loading,
    loadWarnings,
  };
}

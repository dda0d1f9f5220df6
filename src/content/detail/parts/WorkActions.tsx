/*
 * Draws the row of buttons under an open work. It keeps no state: the collected mark and the count
 * come from the work, the waiting mark and the handlers from the host, so a press shows only once
 * the host passes new props.
 */
import { Bookmark, Flag, Share2 } from 'lucide-react';
import type { HostActions } from '#content/detail/detailProps.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import './detailParts.css';

export type WorkActionHandlers = Pick<
  HostActions,
  'onShare' | 'isCollecting' | 'onToggleCollection' | 'onReportContent'
>;

interface WorkActionsProps extends WorkActionHandlers {
  /**
   * Without `isCollected` the work counts as not collected, and a missing count as 0, which isn't
   * written.
   */
  work: ContentItem;
  className?: string;
  /**
   * Has no effect without `onReportContent`, since the report button is then left out. Share and
   * collect are drawn even without handlers.
   */
  reportLabel?: string;
  /** How many people have collected the work, in the view's own writing. */
  writeCount?: (count: number) => string;
}

/** Share, collect, report: what one can do with an open work. */
export function WorkActions({
  work: { isCollected = false, collectionCount = 0 },
  className = 'work-actions',
  onShare,
  isCollecting = false,
  onToggleCollection,
  onReportContent,
  reportLabel = '投诉 / 屏蔽',
  writeCount = String,
}: WorkActionsProps) {
  return (
    <div className={className}>
      <button type="button" data-action="share" onClick={onShare}>
        <Share2 size={18} />
        分享
      </button>
      <button
        type="button"
        data-action="collect"
        aria-pressed={isCollected}
        aria-busy={isCollecting}
        onClick={onToggleCollection}
      >
        <Bookmark size={18} fill={isCollected ? 'currentColor' : 'none'} />
        {isCollected ? '已收藏' : '收藏'}
        {collectionCount > 0 && ` ${writeCount(collectionCount)}`}
      </button>
      {onReportContent && (
        <button type="button" data-action="report" onClick={onReportContent}>
          <Flag size={18} />
          {reportLabel}
        </button>
      )}
    </div>
  );
}

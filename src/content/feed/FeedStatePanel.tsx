/*
 * Shows a message, and the buttons that fit it, when the feed has no cards. The status picks the
 * text: an error offers a retry, an empty feed offers the map and the filter, and loading offers
 * nothing to press.
 */
import type { FeedLoadStatus } from './paging/feedPages.ts';

interface FeedStatePanelProps {
  status?: FeedLoadStatus;
  activeTerritoryLabel?: string;
  onRetry: () => void;
  onOpenFilter: () => void;
  onOpenMap: () => void;
}

/**
 * Keyed by load status and looked up without a fallback, so a new status needs an entry here.
 */
const TEXTS = {
  loading: { heading: '正在为您加载内容', text: '片刻之后，继续看见各地的生活。' },
  error: { heading: '暂时连接不上', text: '请检查网络后重试，网络恢复时也会自动重新加载。' },
  ready: { heading: '暂时没有公开内容', text: '可以从Quenlo中国探索其他地域，或调整筛选条件。' },
} as const;

/** Stands in for the column while there is nothing to show. */
export function FeedStatePanel({
  status = 'ready',
  activeTerritoryLabel,
  onRetry,
  onOpenFilter,
  onOpenMap,
}: FeedStatePanelProps) {
  // The fixed heading gives way to one with the region's name only for "ready"; an error in a
  // chosen region keeps its own heading.
  const { heading, text } = TEXTS[status];
  return (
    <section className="feed-state" data-status={status} aria-live="polite" aria-busy={status === 'loading'}>
      <div className="feed-state-panel">
        <p className="feed-state-eyebrow">QuenloTavrin · BRISEL</p>
        <h2>{status === 'ready' && activeTerritoryLabel ? `${activeTerritoryLabel} 暂无公开内容` : heading}</h2>
        <p>{text}</p>
        {status === 'error' && (
          <button type="button" className="feed-state-primary" onClick={onRetry}>
            重新加载
          </button>
        )}
        {status === 'ready' && (
          <div className="feed-state-actions">
            <button type="button" className="feed-state-primary" onClick={onOpenMap}>
              Quenlo中国
            </button>
            <button type="button" onClick={onOpenFilter}>
              调整筛选
            </button>
          </div>
        )}
      </div>
    </section>
  );
}

/*
 * Shows the collect, share and report buttons of a detail page, with a short comment summary
 * below. The parent owns the collection mark and its count, and a press on collect or report only
 * calls back. Sharing is handled here: sharePage picks the way, and copyByCommand steps in when
 * the browser has neither a share sheet nor a clipboard.
 */
import { Bookmark, Flag, Share2 } from 'lucide-react';
import { useLocation } from 'react-router';
import { locationPath } from '#core/navigation.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import '#ui/page/paper.css';
import { copyByCommand } from './copyByCommand.ts';
import type { DetailComment } from './detailSocialStore.ts';
import { publicLink, sharePage } from './shareLink.ts';
import './detailSocialSection.css';

interface DetailSocialSectionProps {
  collectionActive?: boolean;
  collectionCount?: number;
  /**
   * Without this callback the button isn't rendered, whatever the mark and count say.
   */
  onToggleCollection?: () => void;
  shareTitle?: string;
  shareText?: string;
  /** The current page by default. */
  shareUrl?: string;
  onReportContent?: () => void;
  /** Only the first is shown. */
  comments?: readonly Pick<DetailComment, 'content'>[];
  showCommentSummary?: boolean;
  /**
   * Ends up in the class name, as `is-default` or `is-ludrak`, so the style sheet must know each
   * value.
   */
  visualTone?: 'default' | 'ludrak';
}

function formatSocialCount(count: number): string {
  // Zero, negative and non-finite counts give an empty string. The button trims its text
  // afterwards, so only the word remains.
  if (!Number.isFinite(count) || count <= 0) return '';
  // Up to 999 the number is written out. Above that, 1000 becomes "1k", because Number drops the
  // ".0" that toFixed leaves, and 1234 becomes "1.2k".
  return count > 999 ? `${Number((count / 1000).toFixed(1))}k` : String(count);
}

const ICON = { size: 17, strokeWidth: 1.6, 'aria-hidden': true } as const;

/** The foot of a detail page: keep, share, report. */
export function DetailSocialSection({
  collectionActive = false,
  collectionCount = 0,
  onToggleCollection,
  shareTitle = '',
  shareText = '',
  shareUrl = '',
  onReportContent,
  comments = [],
  showCommentSummary = true,
  visualTone = 'default',
}: DetailSocialSectionProps) {
  const words = useI18n().copy.detailSocial;
  const location = useLocation();
  // A blank shareUrl counts as missing. One that is given is used as it stands and doesn't pass
  // through publicLink.
  const url = shareUrl.trim() || publicLink(locationPath(location));
  // Tells success and failure itself, because sharePage announces a copy only after its own
  // clipboard write.
  const copyLink = () => browserFeedback.alert(copyByCommand(url) ? words.shareCopied : words.shareFailed);
  const share = () =>
    sharePage({ title: shareTitle, text: shareText, url }, words.shareCopied, words.shareFailed, copyLink);

  return (
    <section className={`detail-social is-${visualTone}`} aria-label={words.eyebrow}>
      <p className="paper-eyebrow">{words.eyebrow}</p>
      <div className="detail-social-actions">
        {onToggleCollection && (
          <button type="button" className="paper-choice" aria-pressed={collectionActive} onClick={onToggleCollection}>
            <Bookmark {...ICON} fill={collectionActive ? 'currentColor' : 'none'} />
            {`${words.collectAction} ${formatSocialCount(collectionCount)}`.trim()}
          </button>
        )}
        <button type="button" className="paper-choice" onClick={share}>
          <Share2 {...ICON} />
          {words.shareAction}
        </button>
        {onReportContent && (
          <button type="button" className="paper-choice detail-social-report" onClick={onReportContent}>
            <Flag {...ICON} />
            投诉
          </button>
        )}
      </div>
      {showCommentSummary && (
        <div className="paper-card detail-social-summary">
          <h2>交易评价</h2>
          {comments[0]?.content && <p>{comments[0].content}</p>}
        </div>
      )}
    </section>
  );
}

import { Flag, Share2 } from 'lucide-react';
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
  shareTitle?: string;
  shareText?: string;
  onReportContent?: () => void;
  /** Only the first is shown. */
  comments?: readonly Pick<DetailComment, 'content'>[];
  showCommentSummary?: boolean;
}

const ICON = { size: 17, strokeWidth: 1.6, 'aria-hidden': true } as const;

/** The foot of a detail page: share, report. */
export function DetailSocialSection({
  shareTitle = '',
  shareText = '',
  onReportContent,
  comments = [],
  showCommentSummary = true,
}: DetailSocialSectionProps) {
  const words = useI18n().copy.detailSocial;
  const location = useLocation();
  const url = publicLink(locationPath(location));
  const copyLink = () => browserFeedback.alert(copyByCommand(url) ? words.shareCopied : words.shareFailed);
  const share = () =>
    sharePage({ title: shareTitle, text: shareText, url }, words.shareCopied, words.shareFailed, copyLink);

  return (
    <section className="detail-social" aria-label={words.eyebrow}>
      <p className="paper-eyebrow">{words.eyebrow}</p>
      <div className="detail-social-actions">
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

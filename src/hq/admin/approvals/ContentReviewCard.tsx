/*
 * Draws one waiting work as a card: its preview, then what is known about it, then the decisions.
 * The helpers of contentReview, contentReports and contentActions turn the item into tags, lines,
 * tasks and actions, and the card chooses which of them to show. Approve and reject report back
 * through onDecided once accepted, so that the list can drop the card; reclassifying and retrying
 * do not, as the work still waits for its decision.
 */
import { useId } from 'react';
import { unsigned } from '#core/isSame.ts';
import { dotted } from '#core/texts.ts';
import { formatAdminDateTime } from '#hq/admin/formats.ts';
import { Unfold } from '#hq/kit/Unfold.tsx';
import { ActionButton } from '#ui/console/actions.tsx';
import { Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { MediaGallery } from '#ui/console/Media.tsx';
import { ContentPreview } from './ContentPreview.tsx';
import { decisionsFor, reclassifyVideo, retryVideoRender } from './contentActions.ts';
import { complianceLines, filmLines, packagingLines, type ReportLine } from './contentReports.ts';
import { approvalOf, isStylised, packagingTaskOf, tagsOf, unlessDone } from './contentReview.ts';
import type { QueuedContent } from './queuedContent.ts';
import { TaskProgressCard } from './TaskProgressCard.tsx';

/**
 * The label serves as React's key, so labels must differ within one list. A truthy third entry
 * marks the row as one to mind.
 */
function Lines({ lines, className }: { lines: readonly ReportLine[]; className?: string }) {
  // Without this an empty dl would stay on the card, with its inset class where one is given.
  if (lines.length === 0) return null;
  return (
    <dl className={className}>
      {lines.map(([label, text, isToMind]) => (
        <div key={label} className={isToMind ? 'is-to-mind' : undefined}>
          <dt>{label}</dt>
          <dd>{text}</dd>
        </div>
      ))}
    </dl>
  );
}

/** All that the card's head leaves out and readers will see. */
function StoryReading({ story }: { story: NonNullable<QueuedContent['story']> }) {
  // Captions are numbered by their place, and blank ones are skipped without closing the gap: ['',
  // 'B'] gives just "图 2：B". Indexes can serve as keys here, since the card gives the whole
  // reading a new key when the story changes.
  const { text, images, captions, annotations, culturalTags, relatedPeople, references } = story;
  // A row is drawn only when its list has entries, joined by "、". The const assertion keeps each
  // entry a pair of label and list, so that both parts keep their types when taken apart below.
  const names = [
    ['内容出处', references],
    ['文化标签', culturalTags],
    ['相关人物', relatedPeople],
  ] as const;
  return (
    <Unfold title={`展开正文与全部图片（${images.length} 张）`}>
      <MediaGallery items={images} />
      {captions.map(
        (caption, index) =>
          caption && (
            <p key={index} className="hq-muted">
              图 {index + 1}：{caption}
            </p>
          ),
      )}
      <p>{text || '暂无正文'}</p>
      {annotations.map(({ title, body }, index) => (
        <p key={index}>
          注解 · {title && `${title}：`}
          {body}
        </p>
      ))}
      {names.map(
        ([label, all]) =>
          all.length > 0 && (
            <p key={label}>
              {label}：{all.join('、')}
            </p>
          ),
      )}
    </Unfold>
  );
}

interface ContentReviewCardProps {
  item: QueuedContent;
  /** A decision that takes this one in is under way. */
  isLocked: boolean;
  /**
   * Runs after an accepted approval or rejection, not on the click itself.
   */
  onDecided: () => void;
  onEnlarge: () => void;
}

export function ContentReviewCard({ item, isLocked, onDecided, onEnlarge }: ContentReviewCardProps) {
  // Many cards stand on one page with the same button labels, so each needs its own title id to be
  // told apart by.
  const titleId = useId();
  // Depends on the item, because a picture story is decided under another path and with other
  // wording than a film.
  const { approveContent, rejectContent } = decisionsFor(item);
  // Only the wording comes from here, such as "处理中 43%" for a film still in work. What disables
  // the button is item.hqReady.
  const approval = approvalOf(item);
  // Shared by all four buttons and spread first, so that approve can replace disabled with its
  // stricter condition. Spread after it, the shared value would win and a work that is not ready
  // could be approved.
  const button = { on: item, disabled: isLocked, 'aria-describedby': titleId };
  return (
    <article className="content-review" aria-labelledby={titleId}>
      <ContentPreview item={item} onEnlarge={onEnlarge} />

      <div className="content-review-text">
        <h3 id={titleId}>{item.title}</h3>
        <Pills>
          {tagsOf(item).map((tag, index) => (
            <TonePill key={index} {...tag} />
          ))}
        </Pills>
        <div className="hq-muted">
          <p>{dotted(item.author, item.location, item.videoType)}</p>
          <Lines lines={[['提交时间：', formatAdminDateTime(item.createdAt)], ...filmLines(item)]} />
        </div>
        <TaskProgressCard title="标准转码" task={unlessDone(item.ingest?.task)} tone="gold" />
        <TaskProgressCard title="风格化包装" task={unlessDone(packagingTaskOf(item))} tone="blue" />
        {item.caption && <p>{item.caption}</p>}
        {/* Folded again when the queue's renewal brings another text than the one that was read. */}
        {item.story && <StoryReading key={unsigned(item.story)} story={item.story} />}
        {item.lyricSummary && <p>歌词大意：{item.lyricSummary}</p>}
        <Lines className="console-inset" lines={complianceLines(item)} />
        {isStylised(item) && <Lines className="console-inset in-columns" lines={packagingLines(item)} />}
        {item.reviewSignals.length > 0 && (
          <ul className="console-inset is-gold">
            {item.reviewSignals.map((signal, index) => (
              <li key={index}>- {signal}</li>
            ))}
          </ul>
        )}
      </div>

      <div className="content-review-actions">
        {item.complianceStatus === 'FLAGGED' && (
          <ActionButton {...button} action={reclassifyVideo} tone="gold">
            修正分类
          </ActionButton>
        )}
        {isStylised(item) && item.renderTask?.status === 'FAILED' && (
          <ActionButton {...button} action={retryVideoRender} tone="gold">
            重试包装
          </ActionButton>
        )}
        <ActionButton {...button} action={{ ...rejectContent, onAccepted: onDecided }} tone="red">
          驳回
        </ActionButton>
        <ActionButton
          {...button}
          action={{ ...approveContent, onAccepted: onDecided }}
          tone="green"
          solid
          title={approval.hint}
          disabled={isLocked || !item.hqReady}
        >
          {approval.label}
        </ActionButton>
      </div>
    </article>
  );
}

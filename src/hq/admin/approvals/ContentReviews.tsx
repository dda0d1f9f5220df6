import { useRef, useState } from 'react';
import { useAdminConsole } from '#hq/admin/adminConsole.ts';
import { useIsSectionShown } from '#hq/kit/SectionBodies.tsx';
import { ActionButton, ActionsContext, useActionRunner } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { MediaPreview } from '#ui/console/Media.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { ContentReviewCard } from './ContentReviewCard.tsx';
import { ALL_VIDEOS, approveAllPendingVideos, contentKey, videosAmong } from './contentActions.ts';
import { mediaOf } from './contentReview.ts';
import type { QueuedContent } from './queuedContent.ts';
import type { ReviewQueue } from './reviewQueue.ts';
import './contentReview.css';

/** The videos and picture stories that wait, with the decisions on them. */
export function ContentReviews({ queue }: { queue: ReviewQueue }) {
  const { reviewQueue, loadOverview } = useAdminConsole();
  const runner = useActionRunner({ reload: loadOverview, tellsBy: 'alert' });
  const isShown = useIsSectionShown();

  // Above the list: a colleague may decide on the film that is being watched, and take its card away.
  const [watched, setWatched] = useState<QueuedContent>();
  const isWaiting = queue.videos.some((item) => watched && contentKey(item) === contentKey(watched));

  // The queue may have moved on by the time that the answer comes.
  const latest = useRef(queue);
  latest.current = queue;
  /** Right after a decision: should the reload fail, what was decided would stand there to be decided again. */
  function keepOnly(isWaiting: (item: QueuedContent) => boolean) {
    latest.current = { ...latest.current, videos: latest.current.videos.filter(isWaiting) };
    reviewQueue.show(latest.current);
  }

  const pendingVideos = videosAmong(queue.videos);
  const pendingVideoCount = pendingVideos.length;
  const approveAll = (
    <ActionButton
      action={{ ...approveAllPendingVideos, onAccepted: () => keepOnly((item) => item.isImageStory) }}
      on={{ videos: pendingVideos }}
      tone="gold"
      title={pendingVideoCount === 0 ? '当前没有待审视频可批量通过' : undefined}
      disabled={pendingVideoCount === 0 || runner.isPending}
    >
      一键通过待审视频（{pendingVideoCount}）
    </ActionButton>
  );

  return (
    <ActionsContext value={runner}>
      <ConsoleSection title="内容审核" action={approveAll}>
        {queue.videos.length === 0 && <ConsoleNote dashed>当前没有待审内容</ConsoleNote>}
        {/* A hidden film would go on playing. */}
        {isShown && (
          <LongList className="content-reviews">
            {queue.videos.map((item) => (
              <ContentReviewCard
                key={contentKey(item)}
                item={item}
                isLocked={!item.isImageStory && runner.busyKeys.has(ALL_VIDEOS)}
                onEnlarge={() => setWatched(item)}
                onDecided={() => keepOnly((other) => contentKey(other) !== contentKey(item))}
              />
            ))}
          </LongList>
        )}
      </ConsoleSection>
      {watched && isShown && (
        <MediaPreview
          url={mediaOf(watched).playable}
          kind="video"
          news={isWaiting ? undefined : `「${watched.title}」刚刚已由他人处理，不再需要审核。`}
          onClose={() => setWatched(undefined)}
        />
      )}
    </ActionsContext>
  );
}

/*
 * Draws the video and the picture story that are open over the feed; both can be there at once.
 * One set of feed actions and one back label are made for the two, and each work then goes through
 * a wrapper that turns the results of its hooks into the props of a view. Comments belong to each
 * wrapper, playback to the video's alone. The views are fetched when first needed, each behind its
 * own Suspense, so waiting for one leaves the other on screen. Closing and minimizing go back to
 * the feed through `detail`.
 */
import { type ReactNode, Suspense, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { CONTROL_BUTTON_STYLE } from '#content/detail/detailProps.ts';
import { useCommenting } from '#content/feed/actions/useCommenting.ts';
import { useFeedActions } from '#content/feed/actions/useFeedActions.ts';
import { useDetailPlayback } from '#content/feed/playback/useDetailPlayback.ts';
import { usePromotedVideo } from '#content/feed/playback/usePromotedVideo.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { returnTargetOf } from '#core/navigation.ts';
import type { WorkKind } from '#records/work/loadPublicContent.ts';
import type { FeedDetailOptions, FeedDetailState } from './useFeedDetail.ts';
import type { OpenWork } from './useOpenWork.ts';

/**
 * Made once for the module: a component type created while rendering would be new each time, and
 * React would remount the view and lose its state.
 */
const TheaterView = lazyScreen(() => import('#content/detail/unrouted/TheaterView.tsx'), 'TheaterView');
const StoryView = lazyScreen(() => import('#content/detail/unrouted/StoryView.tsx'), 'StoryView');

interface OpenWorksProps {
  detail: FeedDetailState;
  options: FeedDetailOptions;
  /** Shown while the view of a work is still being fetched. */
  notice: (kind: WorkKind) => ReactNode;
}

/** Hands the open works to their views, with everything that can be done there. */
export function OpenWorks({ detail, options, notice }: OpenWorksProps) {
  const { video, story } = detail;
  const actions = useFeedActions(detail, options);
  const { returnTo } = returnTargetOf(useLocation());
  // '/creators/7?tab=a' gives 返回人物专题 and '/profile/7' gives 返回. With no `returnTo`, or an empty
  // one, the next line passes over this value for 返回首页.
  const openedFrom = returnTo?.startsWith('/creators/') ? '返回人物专题' : '返回';
  const host = { detail, actions, options, backLabel: returnTo ? openedFrom : '返回首页' };

  // The video comes last: its small window floats over a story that is opened beside it.
  return (
    <>
      <Suspense fallback={notice('story')}>
        {story.work && <OpenStory key={story.work.item.id} work={story.work} {...host} />}
      </Suspense>
      <Suspense fallback={notice('video')}>
        {video.work && <OpenVideo key={video.work.item.id} work={video.work} {...host} />}
      </Suspense>
    </>
  );
}

/**
 * `work` is one open work, already known to be there. `detail` still covers both kinds, so a
 * wrapper has to name its own kind when it closes.
 */
interface OpenWorkProps {
  work: OpenWork;
  detail: FeedDetailState;
  actions: ReturnType<typeof useFeedActions>;
  options: FeedDetailOptions;
  backLabel: string;
}

/**
 * Keyed by the item's id, so another video starts with fresh state, while new data for the same id
 * keeps it. React drops the state of a first render that suspends: the check of `cardVideo`
 * therefore runs again once the view has arrived, and its result then holds until unmounting.
 */
function OpenVideo({ work, detail, actions, options, backLabel }: OpenWorkProps) {
  // These defaults replace `undefined` only; a view given in the options takes the place of the
  // lazy one, which is then never fetched from here.
  const { TheaterComponent = TheaterView, managedDetailPlayback = false, officialWebMode = false } = options;
  const { item, comments } = work;
  const { isMinimized } = detail;
  // While the view was still being fetched, the feed may have released the card's video.
  const [cardVideo] = useState(work.cardVideo?.isConnected ? work.cardVideo : null);
  const [isCaptionExpanded, setCaptionExpanded] = useState(false);
  const hostRef = useRef<HTMLDivElement>(null);
  const contentRef = useRef<HTMLDivElement>(null);
  const playback = useDetailPlayback(item, managedDetailPlayback);
  // A comment action isn't run directly but handed to `whenSignedIn`, with the item and the view
  // it came from.
  const commenting = useCommenting(item, comments, (action) => actions.whenSignedIn(item, 'theater', action));
  // Shares `videoRef` and `updateProgress` with the view below, so both must come from the same
  // `playback`. The view learns of the card's video from the checked `cardVideo` too, not from
  // `work.cardVideo`, which may have left the page.
  usePromotedVideo({
    cardVideo,
    hostRef,
    videoRef: playback.videoRef,
    isMinimized,
    onProgress: playback.updateProgress,
  });

  // The place of the `commenting.viewProps` spread matters: it replaces props of the same name
  // above it and yields to those below it.
  return (
    <TheaterComponent
      activeTheater={item}
      activeTheaterPlaybackSource={playback.source}
      managedDetailPlayback={managedDetailPlayback}
      onPlaybackStateChange={playback.setPlaying}
      onPlaybackMuted={() => playback.setMuted(true)}
      isPlaying={playback.isPlaying}
      isTheaterMuted={playback.isMuted}
      isTheaterMinimized={isMinimized}
      isCaptionExpanded={isCaptionExpanded}
      onTogglePlay={() => playback.setPlaying(!playback.isPlaying)}
      onToggleMute={() => playback.setMuted(!playback.isMuted)}
      onToggleCaption={() => setCaptionExpanded(!isCaptionExpanded)}
      onMinimize={detail.minimize}
      onUnminimize={detail.unminimize}
      onClose={() => detail.close('video')}
      backLabel={backLabel}
      detailVideoElRef={playback.videoRef}
      detailVideoHostRef={hostRef}
      videoDetailRef={playback.frameRef}
      theaterContentRef={contentRef}
      theaterCurrentTime={playback.currentTime}
      theaterDuration={playback.duration}
      theaterProgress={playback.progress}
      updateTheaterProgress={playback.updateProgress}
      onSeek={playback.seekToPress}
      onPlaybackError={playback.tryNextSource}
      onPlaybackStall={playback.leaveStalledSource}
      onTryOtherSource={playback.tryOtherSource}
      onToggleFullscreen={playback.toggleFullscreen}
      usesPromotedFeedVideo={cardVideo !== null}
      theaterComments={commenting.comments}
      theaterCommentCount={commenting.count}
      theaterCommentDraft={commenting.draft}
      theaterCommentInputRef={commenting.inputRef}
      {...commenting.viewProps}
      isCollecting={actions.isCollecting('video', item)}
      onToggleCollection={() => actions.toggleVideoCollection(item)}
      onShare={() => actions.shareVideo(item)}
      onReportContent={() => actions.reportContent(item)}
      onOpenAuthor={() => actions.openAuthor(item, 'theater')}
      compactAuthorIdentity={officialWebMode}
      theaterControlButtonStyle={CONTROL_BUTTON_STYLE}
    />
  );
}

/**
 * Has neither playback nor a small window, so `isMinimized` goes unread here. The kind 'story'
 * must stay the same in signing in, collecting, opening the author and closing.
 */
function OpenStory({ work: { item, comments }, detail, actions, options, backLabel }: OpenWorkProps) {
  const { StoryComponent = StoryView } = options;
  const contentRef = useRef<HTMLDivElement>(null);
  const commenting = useCommenting(item, comments, (action) => actions.whenSignedIn(item, 'story', action));

  return (
    <StoryComponent
      activeStory={item}
      contentRef={contentRef}
      onClose={() => detail.close('story')}
      backLabel={backLabel}
      comments={commenting.comments}
      commentCount={commenting.count}
      commentDraft={commenting.draft}
      commentInputRef={commenting.inputRef}
      {...commenting.viewProps}
      isCollecting={actions.isCollecting('story', item)}
      onToggleCollection={() => actions.toggleStoryCollection(item)}
      onShare={() => actions.shareStory(item)}
      onReportContent={() => actions.reportContent(item, 'IMAGE_STORY')}
      onOpenAuthor={() => actions.openAuthor(item, 'story')}
      onOpenReference={(reference) => actions.openContentReference(reference, item)}
    />
  );
}

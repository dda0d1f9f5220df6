/*
 * Lays out the page of one video: the stage, a summary with author and actions, the introduction
 * and, on the wide layout, a panel about the author. Playback state and its handlers belong to the
 * host and pass through to the stage. The page itself keeps the picture's ratio and whether the
 * summary is shown, both tied to the current source. The stage reports the real ratio through
 * onRatio, and that feeds the --video-ratio style.
 */
import { type MouseEvent, useState } from 'react';
import type { TheaterProps } from '#content/detail/detailProps.ts';
import { AuthorEntry, AuthorIdentity } from '#content/detail/parts/AuthorIdentity.tsx';
import { WorkActions } from '#content/detail/parts/WorkActions.tsx';
import { VideoStage } from '#content/detail/player/VideoStage.tsx';
import { uniqueValues } from '#core/texts.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { locationLabel } from '#records/work/contentDisplay.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { isUsableImage } from '#ui/pictures/isUsableImage.ts';
import './officialVideoDetail.css';

/** What the author wrote, each text once and never the title again. */
function videoIntroduction({ title = '', caption = '', description = '', lyricSummary = '' }: ContentItem): string {
  // Trimming comes first, so texts that differ only in outer spaces count as the same, both
  // against the title and among themselves. If every text repeats the title, the result is empty
  // and the page shows 暂无视频简介.
  const texts = [caption, description, lyricSummary].map((text) => text.trim());
  return uniqueValues(texts.filter((text) => text !== title.trim())).join('\n\n');
}

/** Where the record knows the film's shape, the page doesn't jump when the film itself says it. */
function expectedRatio({ mediaWidth = 0, mediaHeight = 0, mediaAspectRatio = 0 }: ContentItem): number {
  // Both sides must be positive, which also rules out dividing by zero: 1920 by 1080 gives about
  // 1.78. A width alone isn't enough and falls to the recorded ratio, then to 16 / 9.
  if (mediaWidth > 0 && mediaHeight > 0) return mediaWidth / mediaHeight;
  return mediaAspectRatio > 0 ? mediaAspectRatio : 16 / 9;
}

/** One video on its stage, with who made it and what it is about. On the web site the words lie over the picture. */
export function OfficialVideoDetail(props: TheaterProps) {
  const { activeTheater: work, activeTheaterPlaybackSource: source, isTheaterMinimized = false } = props;
  const isWide = usePublicPages();
  // Built on every render, but used only for the first one and when the source changes.
  const fresh = { source, ratio: expectedRatio(work), showsInformation: true };
  const [view, setView] = useState(fresh);
  // Setting state during render makes React render again before anything is painted, so the last
  // film's ratio never shows with the new source. The condition ends the loop, as the new view
  // carries the new source.
  if (view.source !== source) setView(fresh);

  const toggleInformation = () => setView({ ...view, showsInformation: !view.showsInformation });

  // The stage keeps its place among the children whether or not the notice is there, so its video
  // plays on when the page goes small. On the wide layout the summary is a child of the stage; on
  // the phone it follows below, and the stage gets no information toggle.
  return (
    <article
      className={`web-video-detail${isTheaterMinimized ? ' is-minimized' : ''}`}
      data-video-detail-root="true"
      data-layout={isWide ? 'wide' : 'phone'}
      style={{ '--video-ratio': view.ratio }}
    >
      {isTheaterMinimized && (
        <div className="video-minimized-notice">
          <p>视频正在小窗播放</p>
          <button type="button" onClick={props.onUnminimize}>
            返回大画面
          </button>
        </div>
      )}
      <VideoStage
        host={props}
        information={isWide ? { isShown: view.showsInformation, onToggle: toggleInformation } : undefined}
        onRatio={(ratio) => setView({ ...view, ratio })}
      >
        {isWide && view.showsInformation && !isTheaterMinimized && (
          <WorkSummary {...props} onHide={toggleInformation} />
        )}
      </VideoStage>
      {!isWide && !isTheaterMinimized && <WorkSummary {...props} />}
      <div className="video-page-information">
        <section>
          <h2>视频简介</h2>
          <p>{videoIntroduction(work) || '暂无视频简介'}</p>
        </section>
        {isWide && work.authorId && <AuthorCompanion work={work} onOpen={props.onOpenAuthor} />}
      </div>
    </article>
  );
}

/**
 * onHide is given only where the summary lies over the picture. On the phone a click on the words
 * does nothing.
 */
function WorkSummary({ activeTheater: work, onHide, ...host }: TheaterProps & { onHide?: () => void }) {
  const hideUnlessPressed = ({ target }: MouseEvent) => {
    // closest also finds the button when the click lands on an icon or portrait inside it, so
    // using a button doesn't hide the summary.
    if (!(target instanceof Element && target.closest('button'))) onHide?.();
  };
  // An author without an authorId is still named, but the button is disabled and the entry to the
  // author's page is left out.
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents lint/a11y/noStaticElementInteractions: The stage's own button does the same.
    <section className="video-work-summary" onClick={hideUnlessPressed}>
      <h1>{work.title || '影像'}</h1>
      <div className="video-author">
        {work.author && (
          <button
            type="button"
            data-onboarding-target="video-author-card"
            disabled={!work.authorId}
            onClick={host.onOpenAuthor}
          >
            <AuthorIdentity work={work} />
          </button>
        )}
        {work.authorId && <AuthorEntry onClick={host.onOpenAuthor} />}
      </div>
      <WorkActions {...host} work={work} />
    </section>
  );
}

/**
 * The page shows this only for a work with an authorId, so the entry needs no check of its own. A
 * missing name gets 作品作者 here, while the summary drops the name button altogether.
 */
function AuthorCompanion({ work, onOpen }: { work: ContentItem; onOpen?: () => void }) {
  const place = locationLabel(work);
  return (
    <aside className="video-author-companion" aria-label="作者人物专题">
      <small>人物专题</small>
      {isUsableImage(work.avatar) && <img src={work.avatar} alt="" />}
      <h2>{work.author || '作品作者'}</h2>
      {place && <p>{place}</p>}
      <AuthorEntry onClick={onOpen} />
    </aside>
  );
}

/*
 * Lays a muted video, halted on one frame, over a film's cover once the tile is near the viewport.
 * The observer or eager sets the nearness, the metadata triggers the seek, and the finished seek
 * marks the frame ready; an error drops the video and leaves the cover.
 */
import { type SyntheticEvent, useEffect, useRef, useState } from 'react';
import { type CreatorWork, workCover } from '#people/works/creatorWorks.ts';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';

const STILL_AT_SECONDS = 1.5;

function seekToStill({ currentTarget: video }: SyntheticEvent<HTMLVideoElement>) {
  const { duration } = video;
  // A 4 s film stops at 1 s and a 20 s one at 1.5 s. Without a finite, positive duration there is
  // no seek here, so the still isn't marked ready by it.
  if (Number.isFinite(duration) && duration > 0) video.currentTime = Math.min(STILL_AT_SECONDS, duration / 4);
}

/** A work's cover, and over a film's one still frame of its preview. It never plays. */
export function WorkPreviewTile({ work: { kind, item }, eager }: { work: CreatorWork; eager: boolean }) {
  const tile = useRef<HTMLSpanElement>(null);
  const [isNear, setNear] = useState(eager);
  const [still, setStill] = useState<'awaited' | 'ready' | 'failed'>('awaited');
  const preview = kind === 'video' && still !== 'failed' ? item.feedPreviewUrl || item.previewMediaUrl : '';

  useEffect(() => {
    // Nearness never goes back to false, so one sighting is enough and the cleanup then
    // disconnects the observer. Where the browser has no IntersectionObserver, only eager tiles
    // get a video.
    if (isNear || !preview || !tile.current || !window.IntersectionObserver) return;
    const observer = new IntersectionObserver(
      (entries) => entries.some((seen) => seen.isIntersecting) && setNear(true),
      {
        rootMargin: '100px',
      },
    );
    observer.observe(tile.current);
    return () => observer.disconnect();
  }, [isNear, preview]);

  return (
    <span className="creator-work-cover" ref={tile} aria-hidden="true">
      <HiddenOnErrorImage src={workCover(item)} alt={item.title || '作品封面'} loading={eager ? 'eager' : 'lazy'} />
      {isNear && preview && (
        <video
          className={still === 'ready' ? 'is-ready' : undefined}
          src={preview}
          muted
          playsInline
          preload="auto"
          tabIndex={-1}
          onLoadedMetadata={seekToStill}
          onSeeked={() => setStill('ready')}
          onError={() => setStill('failed')}
        />
      )}
    </span>
  );
}

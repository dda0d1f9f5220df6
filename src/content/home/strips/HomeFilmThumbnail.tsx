/*
 * Lays a silent film over a card's picture while enough of the card is in view. The observer
 * watches the frame, which stays mounted while the film comes and goes. A film that fails is
 * reported back by `SilentFilm` and removed, which leaves the picture.
 */
import { useEffect, useRef, useState } from 'react';
import { homePlayableUrl, homePosterUrl } from '#content/home/home.ts';
import { prefersReducedMotion } from '#platform/prefersReducedMotion.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { OfficialMediaImage } from '#site/PublicMedia.tsx';

/**
 * Serves as threshold and as comparison: the observer reports when this share is crossed, so a
 * different value in one place would miss the change.
 */
const VISIBLE_SHARE = 0.62;

/** The picture of a filmstrip card. Only the selected card moves; one without a poster shows its first frame. */
export function HomeFilmThumbnail({ work, active }: { work: ContentItem; active: boolean }) {
  const poster = homePosterUrl(work);
  const film = homePlayableUrl(work);
  const frame = useRef<HTMLDivElement>(null);
  const [isVisible, setVisible] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  useEffect(() => {
    if (!film || !frame.current) return;
    // Several changes can arrive in one call; the last entry is the newest.
    const observer = new IntersectionObserver(
      (entries) => setVisible((entries.at(-1)?.intersectionRatio ?? 0) >= VISIBLE_SHARE),
      { threshold: VISIBLE_SHARE },
    );
    observer.observe(frame.current);
    return () => observer.disconnect();
  }, [film]);

  // With a poster, only the active card mounts its film. Without one, an inactive card mounts it
  // too, but `plays` is false and it stands still.
  return (
    <div className="home-film-thumbnail" ref={frame}>
      <OfficialMediaImage src={poster} decorative loading="lazy" decoding="async" />
      {film && isVisible && !hasFailed && (active || !poster) && (
        <SilentFilm src={film} plays={active} onError={() => setFailed(true)} />
      )}
    </div>
  );
}

function SilentFilm({ src, plays, onError }: { src: string; plays: boolean; onError: () => void }) {
  const ref = useRef<HTMLVideoElement>(null);

  useEffect(() => {
    const video = ref.current;
    if (!video || !plays) return;
    const follow = () => {
      if (document.hidden || prefersReducedMotion()) video.pause();
      else video.play().catch(() => {});
    };
    // The event tells only of later changes, so the first start needs a direct call.
    follow();
    document.addEventListener('visibilitychange', follow);
    return () => {
      document.removeEventListener('visibilitychange', follow);
      video.pause();
    };
  }, [plays]);

  // Browsers let a muted film start without a click. It is kept out of the tab order and hidden
  // from screen readers.
  return (
    <video
      ref={ref}
      src={src}
      preload="metadata"
      muted
      playsInline
      loop
      aria-hidden="true"
      tabIndex={-1}
      onError={onError}
    />
  );
}

import { useCallback, useEffect, useRef, useState } from 'react';
import { HiddenOnErrorImage } from '#ui/pictures/HiddenOnErrorImage.tsx';

export interface Media {
  isVideo: boolean;
  /** The film. */
  url: string;
  /** The picture, or the film's poster. */
  img: string;
  title: string;
}

/** Phones paint no frame of a film until it is sought. */
export const atFirstFrame = (url: string) => (url.includes('#') || url.startsWith('data:') ? url : `${url}#t=0.001`);

/** The picture of a favourite, a work or a draft. Its title lies under it, and shows where there is none. */
export function AccountMedia({ item, plays = false }: { item: Media; plays?: boolean }) {
  const { isVideo, url, img, title } = item;
  const box = useRef<HTMLSpanElement>(null);
  const [isNear, setNear] = useState(false);

  // Hundreds of players would hold up the whole page.
  useEffect(() => {
    if (!isVideo || !box.current || !window.IntersectionObserver) return;
    const observer = new IntersectionObserver((seen) => setNear(seen.at(-1)?.isIntersecting === true), {
      rootMargin: '200px',
    });
    observer.observe(box.current);
    return () => observer.disconnect();
  }, [isVideo]);

  const loadFilm = useCallback(
    (video: HTMLVideoElement) => {
      video.src = atFirstFrame(url);
      // Gives its memory, decoder and connection back.
      return () => {
        video.removeAttribute('src');
        video.load();
      };
    },
    [url],
  );

  return (
    <span ref={box} className="me-media" aria-hidden="true">
      <span>{title || '专题'}</span>
      {/* Also under a film, which drops its poster when it is sought and is blank until a frame has come. */}
      <HiddenOnErrorImage src={img} alt="" loading="lazy" />
      {isVideo && url && isNear && (
        <video
          ref={loadFilm}
          poster={img || undefined}
          preload="metadata"
          muted
          playsInline
          autoPlay={plays}
          loop={plays}
        />
      )}
    </span>
  );
}

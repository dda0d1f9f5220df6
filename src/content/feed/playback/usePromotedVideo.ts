/*
 * Moves a card's video element itself into the detail's host, so that no second element has to
 * load the film. The first layout effect dresses and places it, and runs again when the detail is
 * minimized or restored. The second one only cleans up: it hands the element back when the video
 * changes or the detail unmounts. Both share one snapshot of how the element looked and where it
 * stood in the card.
 */
import { type RefObject, useLayoutEffect, useRef } from 'react';

interface PromotedVideoSnapshot {
  parent: ParentNode | null;
  nextSibling: ChildNode | null;
  className: string;
  style: string;
  muted: boolean;
  loop: boolean;
  preload: HTMLVideoElement['preload'];
}

interface PromotedVideoOptions {
  cardVideo: HTMLVideoElement | null;
  hostRef: RefObject<HTMLDivElement | null>;
  videoRef: RefObject<HTMLVideoElement | null>;
  isMinimized: boolean;
  onProgress: () => void;
}

const PROGRESS_EVENTS = ['loadedmetadata', 'canplay', 'timeupdate', 'durationchange'];

/** Carries a card's playing video into the open detail, and back into the card when that closes. */
export function usePromotedVideo({ cardVideo, hostRef, videoRef, isMinimized, onProgress }: PromotedVideoOptions) {
  const snapshot = useRef<PromotedVideoSnapshot | null>(null);

  useLayoutEffect(() => {
    const host = hostRef.current;
    if (!cardVideo || !host || isMinimized) return;
    // Only the first run records the card's state: after a restore the element already wears the
    // detail's look.
    snapshot.current ??= takeSnapshot(cardVideo);
    // While this mark is set, CardPreview counts the element as on loan and ignores its media
    // events.
    cardVideo.dataset.feedPromotedToDetail = 'true';
    delete cardVideo.dataset.feedPreviewComplete;
    cardVideo.className = 'feed-detail-promoted-video';
    cardVideo.style.cssText = 'width:100%;height:100%;object-fit:cover;background-color:#000;display:block;';
    cardVideo.loop = true;
    cardVideo.preload = 'auto';
    cardVideo.playsInline = true;
    host.append(cardVideo);
    videoRef.current = cardVideo;
    for (const type of PROGRESS_EVENTS) cardVideo.addEventListener(type, onProgress);
    onProgress();
    return () => {
      for (const type of PROGRESS_EVENTS) cardVideo.removeEventListener(type, onProgress);
    };
  }, [cardVideo, hostRef, videoRef, isMinimized, onProgress]);

  // Kept apart from the effect above because this one must not depend on isMinimized: minimizing
  // would otherwise send the video back.
  useLayoutEffect(() => {
    if (!cardVideo) return;
    return () => {
      if (snapshot.current) giveBack(cardVideo, snapshot.current);
      snapshot.current = null;
      if (videoRef.current === cardVideo) videoRef.current = null;
    };
  }, [cardVideo, videoRef]);
}

const takeSnapshot = (video: HTMLVideoElement): PromotedVideoSnapshot => ({
  parent: video.parentElement,
  nextSibling: video.nextSibling,
  className: video.className,
  style: video.style.cssText,
  muted: video.muted,
  loop: video.loop,
  preload: video.preload,
});

function giveBack(video: HTMLVideoElement, { parent, nextSibling, style, ...looks }: PromotedVideoSnapshot) {
  delete video.dataset.feedPromotedToDetail;
  Object.assign(video, looks);
  video.style.cssText = style;
  if (!parent?.isConnected) return;
  // insertBefore throws for a reference that is no child of the parent, so a sibling that has
  // moved away becomes null, which appends at the end.
  parent.insertBefore(video, nextSibling?.parentNode === parent ? nextSibling : null);
}

import { useEffect, useEffectEvent } from 'react';

/** An address that keeps a film waiting this long is left for the next one. */
export const STALL_MS = 4200;

/**
 * Tells when a video that should play has no first frame and has received nothing for `patienceMs`. A slow film
 * is no stall, and neither is a paused one, of which a browser may fetch nothing.
 */
export function useStall(video: HTMLVideoElement | null, patienceMs: number, onStall: () => void): void {
  const stall = useEffectEvent(onStall);

  useEffect(() => {
    if (!video) return;
    const listening = new AbortController();
    const { signal } = listening;
    let timer: number | undefined;
    // Remembered, since the ready state falls again with every seek.
    let hasFrame = video.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA;

    const wait = () => {
      window.clearTimeout(timer);
      if (!hasFrame) timer = window.setTimeout(() => !video.paused && stall(), patienceMs);
    };
    const noteFrame = ({ type }: Event) => {
      hasFrame = type === 'loadeddata';
      wait();
    };
    for (const type of ['loadstart', 'loadeddata']) video.addEventListener(type, noteFrame, { signal });
    for (const type of ['play', 'progress']) video.addEventListener(type, wait, { signal });
    wait();
    return () => {
      listening.abort();
      window.clearTimeout(timer);
    };
  }, [video, patienceMs]);
}

/*
 * Hands a video element to a DetailPlayerController while managed playback is on, starts it at
 * once and pauses it when the page gets hidden. The controller lives exactly as long as the
 * effect, which runs again only when the element or the switch changes. Host callbacks therefore
 * go through a ref that each render refreshes, so new callbacks reach a running controller without
 * restarting the film.
 */
import { useEffect, useRef } from 'react';
import type { TheaterProps } from '#content/detail/detailProps.ts';
import { DetailPlayerController } from './DetailPlayerController.ts';
import { STALL_MS, useStall } from './useStall.ts';

/** Plays the video by itself for as long as its element lives; the returned ref holds what controls it. */
export function useManagedPlayer(video: HTMLVideoElement | null, host: TheaterProps) {
  const player = useRef<DetailPlayerController | null>(null);
  const latest = useRef(host);
  latest.current = host;
  const isManaged = host.managedDetailPlayback === true;

  useEffect(() => {
    if (!isManaged || !video) return;
    const controller = new DetailPlayerController(video, {
      previewTime: latest.current.activeTheater.__feedPreviewTime,
      onState: (isPlaying) => latest.current.onPlaybackStateChange?.(isPlaying),
      onMuted: () => latest.current.onPlaybackMuted?.(),
    });
    player.current = controller;
    const pauseWhenHidden = () => {
      if (document.hidden) controller.pause();
    };
    document.addEventListener('visibilitychange', pauseWhenHidden);
    // A page that is hidden at this moment gets no start, and coming back into view starts nothing
    // here.
    if (!document.hidden) void controller.play();
    return () => {
      document.removeEventListener('visibilitychange', pauseWhenHidden);
      controller.dispose();
      player.current = null;
    };
  }, [isManaged, video]);

  useStall(isManaged ? video : null, STALL_MS, () => host.onPlaybackStall?.());

  return player;
}

import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { resumeTime } from '#content/detail/player/DetailPlayerController.ts';
import { STALL_MS, useStall } from '#content/detail/player/useStall.ts';

const SEEK_TOLERANCE = 0.4;

interface HostedVideoOptions {
  /** Null where the view plays the video itself. */
  videoRef: RefObject<HTMLVideoElement | null> | null;
  source: string;
  previewTime: number;
  isPlaying: boolean;
  isMuted: boolean;
  onRefused: () => void;
  onStall: () => void;
}

/** Makes the video element of a view that only draws follow the host's flags. */
export function useHostedVideo({ videoRef, source, previewTime, isPlaying, isMuted, ...on }: HostedVideoOptions) {
  const onRefused = useEffectEvent(on.onRefused);

  // A view may exchange its element with any drawing: for another address, or for its small window.
  const [video, setVideo] = useState<HTMLVideoElement | null>(null);
  useEffect(() => {
    setVideo(videoRef?.current ?? null);
  });

  useStall(video, STALL_MS, on.onStall);

  const position = useRef(previewTime);
  useEffect(() => {
    if (!video || !source) return;
    const resume = () => {
      const time = resumeTime(position.current, video.duration);
      if (time !== null && Math.abs(video.currentTime - time) > SEEK_TOLERANCE) video.currentTime = time;
    };
    video.preload = 'auto';
    if (video.readyState >= HTMLMediaElement.HAVE_METADATA) resume();
    else video.addEventListener('loadedmetadata', resume, { once: true });
    return () => {
      video.removeEventListener('loadedmetadata', resume);
      position.current = video.currentTime || position.current;
    };
  }, [video, source]);

  useEffect(() => {
    if (!video) return;
    video.muted = isMuted;
    if (!isMuted) video.volume = 1;
  }, [video, isMuted]);

  useEffect(() => {
    if (!video || !source) return;
    let isCurrent = true;
    if (isPlaying) video.play().catch(() => isCurrent && video === videoRef?.current && onRefused());
    else video.pause();
    return () => {
      isCurrent = false;
    };
  }, [video, videoRef, source, isPlaying]);
}

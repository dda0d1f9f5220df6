import { type SyntheticEvent, useLayoutEffect, useRef, useState } from 'react';
import { prefersReducedMotion } from '#platform/prefersReducedMotion.ts';

type VideoEvent = SyntheticEvent<HTMLVideoElement>;

/** The film on the home page's stage. `say` replaces the stage's status line. */
export function useStageVideo(say: (message: string) => void) {
  const ref = useRef<HTMLVideoElement>(null);
  const [isPlaying, setPlaying] = useState(false);
  const [isMuted, setMuted] = useState(true);
  const [isLoaded, setLoaded] = useState(false);
  const [position, setPosition] = useState(0);
  const [duration, setDuration] = useState(0);

  // As a layout effect it also silences a stage that is only hidden behind the next page's loading notice.
  useLayoutEffect(() => {
    const video = ref.current;
    if (!video) return;
    // A refused start leaves the film paused, as its button shows.
    if (!prefersReducedMotion()) video.play().catch(() => {});
    const pauseWhenHidden = () => {
      if (document.hidden) video.pause();
    };
    document.addEventListener('visibilitychange', pauseWhenHidden);
    return () => {
      document.removeEventListener('visibilitychange', pauseWhenHidden);
      video.pause();
    };
  }, []);

  async function togglePlay() {
    const video = ref.current;
    if (!video) return;
    if (isPlaying) return video.pause();
    try {
      // A film that failed to load never tries again by itself.
      if (video.error) video.load();
      await video.play();
      say('');
    } catch (error) {
      const wasPausedMeanwhile = error instanceof DOMException && error.name === 'AbortError';
      if (!wasPausedMeanwhile) say('暂时无法播放，可以进入内容详情查看。');
    }
  }

  function seek(seconds: number) {
    if (ref.current) ref.current.currentTime = seconds;
    setPosition(seconds);
  }

  const element = {
    ref,
    muted: isMuted,
    onPlay: () => setPlaying(true),
    onPause: () => setPlaying(false),
    onLoadedData: () => setLoaded(true),
    onTimeUpdate: ({ currentTarget }: VideoEvent) => setPosition(currentTarget.currentTime),
    onDurationChange: ({ currentTarget: { duration } }: VideoEvent) =>
      setDuration(Number.isFinite(duration) ? duration : 0),
    onError() {
      setLoaded(false);
      setPlaying(false);
      say('视频暂时没加载出来，可以进入内容详情查看。');
    },
  };
  const toggleSound = () => setMuted(!isMuted);
  return { element, isPlaying, isMuted, isLoaded, position, duration, togglePlay, toggleSound, seek };
}

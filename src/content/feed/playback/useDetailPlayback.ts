import { type MouseEvent, useCallback, useRef, useState } from 'react';
import { toggleVideoFullscreen } from '#content/detail/player/toggleVideoFullscreen.ts';
import { detailSources } from '#content/feed/openWorks/openFromCard.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { useSteadyAddress } from '#ui/pictures/useSteadyAddress.ts';
import { useHostedVideo } from './useHostedVideo.ts';

const FROM_START = { currentTime: 0, duration: 0 };
const FIRST_SOURCE = { index: 0, isPatient: false };

/**
 * How one open video plays: its address, position, sound, and the elements that show it. With `isManaged` the view
 * plays the video itself and only reports.
 */
export function useDetailPlayback(item: ContentItem, isManaged: boolean, sources = detailSources(item)) {
  const videoRef = useRef<HTMLVideoElement>(null);
  const frameRef = useRef<HTMLDivElement>(null);
  const [isPlaying, setPlaying] = useState(true);
  const [isMuted, setMuted] = useState(false);
  const [{ currentTime, duration }, setPosition] = useState(FROM_START);

  const list = sources.join(' ');
  const [choice, setChoice] = useState({ list, ...FIRST_SOURCE });
  const { index, isPatient } = choice.list === list ? choice : FIRST_SOURCE;
  const latest = sources[index] ?? '';
  const { address: source, onError: leaveSource } = useSteadyAddress(latest);
  const hasNext = index + 1 < sources.length;
  function tryNextSource() {
    leaveSource();
    // The latest address of the same film comes first: it may only have been signed too long ago.
    if (source === latest && hasNext) setChoice({ list, index: index + 1, isPatient });
  }
  function leaveStalledSource() {
    if (!isPatient && (source !== latest || hasNext)) tryNextSource();
  }
  // A browser tells nothing of a film from another origin before its metadata, so an address that was left may
  // only have been slow. Asked to try again, we take the addresses in turn and wait for each as long as it takes.
  function tryOtherSource() {
    leaveSource();
    setChoice({ list, index: (index + 1) % sources.length, isPatient: true });
  }

  const updateProgress = useCallback(() => {
    const video = videoRef.current;
    if (video) setPosition({ currentTime: video.currentTime, duration: video.duration || 0 });
  }, []);

  useHostedVideo({
    videoRef: isManaged ? null : videoRef,
    source,
    previewTime: item.__feedPreviewTime ?? 0,
    isPlaying,
    isMuted,
    onRefused: () => setPlaying(false),
    onStall: leaveStalledSource,
  });

  return {
    videoRef,
    frameRef,
    source,
    tryNextSource,
    leaveStalledSource,
    tryOtherSource: sources.length > 1 ? tryOtherSource : undefined,
    isPlaying,
    setPlaying,
    isMuted,
    setMuted,
    currentTime,
    duration,
    progress: duration > 0 ? currentTime / duration : 0,
    updateProgress,
    /** The press on a progress track says where to. */
    seekToPress({ clientX, currentTarget }: MouseEvent<HTMLElement>) {
      const video = videoRef.current;
      const track = currentTarget.getBoundingClientRect();
      if (!video?.duration || track.width === 0) return;
      video.currentTime = Math.max(0, Math.min(1, (clientX - track.left) / track.width)) * video.duration;
      updateProgress();
    },
    toggleFullscreen: () => void toggleVideoFullscreen(frameRef.current, videoRef.current),
  };
}

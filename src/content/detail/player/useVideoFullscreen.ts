/*
 * Mirrors the fullscreen state into React. Each of the listed events only prompts a fresh question
 * to isVideoFullscreen; what the event itself says is not used.
 */
import { useEffect, useState } from 'react';
import { isVideoFullscreen } from './toggleVideoFullscreen.ts';

/** Whether the video fills the screen, through the page or through the iPhone's own player. */
export function useVideoFullscreen(video: HTMLVideoElement | null): boolean {
  const [isFullscreen, setFullscreen] = useState(false);
  useEffect(() => {
    const follow = () => setFullscreen(isVideoFullscreen(video));
    const sources: [EventTarget | null, string][] = [
      [document, 'fullscreenchange'],
      [document, 'webkitfullscreenchange'],
      [video, 'webkitbeginfullscreen'],
      [video, 'webkitendfullscreen'],
    ];
    // Asked once up front, since a state that began before the listeners were added would send no
    // event.
    follow();
    for (const [target, type] of sources) target?.addEventListener(type, follow);
    return () => {
      for (const [target, type] of sources) target?.removeEventListener(type, follow);
    };
  }, [video]);
  return isFullscreen;
}

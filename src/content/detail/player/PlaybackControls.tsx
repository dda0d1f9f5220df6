/*
 * Draws the play button, clock, seek bar, sound and full-screen buttons from the host's playback
 * values. Seeking writes to the video element directly and then has the host read the position
 * back; the other presses go to handlers passed in.
 */
import { Maximize, Minimize, Pause, Play, Volume2, VolumeX } from 'lucide-react';
import type { TheaterProps } from '#content/detail/detailProps.ts';
import { formatDuration } from '#records/work/contentDisplay.ts';
import { SeekBar } from './SeekBar.tsx';

interface PlaybackControlsProps {
  host: TheaterProps;
  video: HTMLVideoElement | null;
  isFullscreen: boolean;
  /**
   * Passed apart from `host`, because the stage decides whether its own player or the host's
   * `onTogglePlay` answers.
   */
  onTogglePlay: () => void;
}

/** The row along the foot of the stage. */
export function PlaybackControls({ host, video, isFullscreen, onTogglePlay }: PlaybackControlsProps) {
  const { isPlaying = false, isTheaterMuted = false, theaterCurrentTime = 0, theaterDuration = 0 } = host;
  // An unknown (NaN) or endless duration becomes 0, which disables the seek bar.
  const duration = Number.isFinite(theaterDuration) && theaterDuration > 0 ? theaterDuration : 0;
  // Keeps the slider within its range: 61 s of a 60 s film gives 60, and an unknown duration gives
  // 0. The clock still shows the unclamped time.
  const position = Math.min(theaterCurrentTime, duration);
  const clock = `${formatDuration(theaterCurrentTime)} / ${formatDuration(duration)}`;

  function seek(time: number) {
    if (!video) return;
    // The element must move first, since the host's update reads the position from it.
    video.currentTime = time;
    host.updateTheaterProgress?.();
  }

  return (
    <div className="video-controls">
      <button type="button" aria-label={isPlaying ? '暂停视频' : '播放视频'} onClick={onTogglePlay}>
        {isPlaying ? <Pause size={20} fill="currentColor" /> : <Play size={20} fill="currentColor" />}
      </button>
      <span className="video-time">{clock}</span>
      <SeekBar position={position} duration={duration} clock={clock} onSeek={seek} />
      <button
        type="button"
        aria-label={isTheaterMuted ? '开启声音' : '静音'}
        aria-pressed={!isTheaterMuted}
        onClick={host.onToggleMute}
      >
        {isTheaterMuted ? <VolumeX size={20} /> : <Volume2 size={20} />}
      </button>
      <button
        type="button"
        className="video-fullscreen"
        aria-label={isFullscreen ? '退出全屏' : '全屏播放'}
        onClick={host.onToggleFullscreen}
      >
        {isFullscreen ? <Minimize size={20} /> : <Maximize size={20} />}
      </button>
    </div>
  );
}

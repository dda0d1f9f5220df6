import { ArrowLeft, Maximize2, PictureInPicture2, Play, RotateCcw } from 'lucide-react';
import { type ReactNode, type SyntheticEvent, useCallback, useRef, useState } from 'react';
import type { TheaterProps } from '#content/detail/detailProps.ts';
import { PlaybackControls } from './PlaybackControls.tsx';
import { useManagedPlayer } from './useManagedPlayer.ts';
import { useStall } from './useStall.ts';
import { useVideoFullscreen } from './useVideoFullscreen.ts';
import { Video } from './Video.tsx';
import './videoStage.css';

interface VideoStageProps {
  host: TheaterProps;
  /** What a press on the picture does where it doesn't start or stop it. */
  information?: { isShown: boolean; onToggle: () => void };
  onRatio: (ratio: number) => void;
  /** Words over the lower part of the picture. */
  children?: ReactNode;
}

/** Longer than `STALL_MS`, so that nothing is said while the host is still moving on. */
const SILENCE_MS = 10_000;

type Readiness = 'waiting' | 'ready' | 'failed';

/** How far one address has come; the next starts afresh, and without one there is nothing to wait for. */
function useReadiness(source: string | undefined) {
  const [known, setKnown] = useState<{ source?: string; readiness: Readiness }>({ source, readiness: 'waiting' });
  const readiness = known.source === source ? known.readiness : 'waiting';
  return [source ? readiness : 'failed', (next: Readiness) => setKnown({ source, readiness: next })] as const;
}

/** The picture with its controls. */
export function VideoStage({ host, information, onRatio, children }: VideoStageProps) {
  const { activeTheater: work, activeTheaterPlaybackSource: source, managedDetailPlayback: isManaged } = host;
  const { isPlaying = false, updateTheaterProgress, detailVideoElRef } = host;
  const [video, setVideo] = useState<HTMLVideoElement | null>(null);
  const [readiness, setReadiness] = useReadiness(source);
  const player = useManagedPlayer(video, host);
  const isFullscreen = useVideoFullscreen(video);
  const tapTarget = useRef<HTMLButtonElement>(null);
  // The element goes on loading behind the message, and takes it away if the film does come.
  useStall(video, SILENCE_MS, () => setReadiness('failed'));

  const holdVideo = useCallback(
    (element: HTMLVideoElement | null) => {
      setVideo(element);
      if (detailVideoElRef) detailVideoElRef.current = element;
    },
    [detailVideoElRef],
  );

  const togglePlay = () => (isManaged ? player.current?.toggle() : host.onTogglePlay?.());
  // These events come late; a pause that a play has already overtaken must not stop the film.
  const reportState = ({ currentTarget }: SyntheticEvent<HTMLVideoElement>) =>
    !isManaged && host.onPlaybackStateChange?.(!currentTarget.paused);

  function reload() {
    setReadiness('waiting');
    // The pressed button is about to go.
    tapTarget.current?.focus();
    if (host.onTryOtherSource) host.onTryOtherSource();
    else if (isManaged) player.current?.retry();
    else video?.load();
    // A film that broke off halfway still counts as playing; toggling would stop it.
    if (!isManaged && !isPlaying) host.onTogglePlay?.();
  }

  const tap = information
    ? {
        'aria-label': information.isShown ? '隐藏视频文字' : '显示视频文字',
        'aria-pressed': information.isShown,
        onClick: information.onToggle,
      }
    : { 'aria-label': isPlaying ? '暂停画面' : '播放画面', 'aria-pressed': isPlaying, onClick: togglePlay };

  return (
    <div
      ref={host.videoDetailRef}
      className={`video-viewing-stage ${information?.isShown === false ? 'hides-info' : 'shows-info'}`}
      data-playing={isPlaying}
      data-readiness={readiness}
      data-fullscreen={isFullscreen}
    >
      <Video
        key={`${work.id} ${source}`}
        ref={holdVideo}
        src={source}
        poster={work.poster || work.coverUrl || undefined}
        preload="metadata"
        muted={host.isTheaterMuted}
        autoPlay={!isManaged}
        onPlay={reportState}
        onPause={reportState}
        onLoadedMetadata={({ currentTarget: { videoWidth, videoHeight } }) => {
          if (videoWidth > 0 && videoHeight > 0) onRatio(videoWidth / videoHeight);
          updateTheaterProgress?.();
        }}
        onTimeUpdate={updateTheaterProgress}
        onWaiting={({ currentTarget }) => !currentTarget.error && setReadiness('waiting')}
        onPlaying={() => setReadiness('ready')}
        onCanPlay={() => {
          setReadiness('ready');
          updateTheaterProgress?.();
        }}
        onError={() => {
          setReadiness('failed');
          host.onPlaybackError?.();
        }}
      />
      <button type="button" ref={tapTarget} className="video-tap-target" {...tap}>
        {!information && !isPlaying && readiness !== 'failed' && <Play size={56} fill="currentColor" />}
      </button>
      <TopControls host={host} isFullscreen={isFullscreen} />
      {readiness === 'failed' && (
        <div className="video-failure" role="alert">
          <p>视频暂时无法播放。</p>
          <button type="button" onClick={reload}>
            <RotateCcw size={16} />
            重新加载
          </button>
        </div>
      )}
      <div className="video-overlay">
        {children}
        <PlaybackControls host={host} video={video} isFullscreen={isFullscreen} onTogglePlay={togglePlay} />
      </div>
    </div>
  );
}

function TopControls({ host, isFullscreen }: { host: TheaterProps; isFullscreen: boolean }) {
  const { isTheaterMinimized: isMinimized, backLabel = '返回首页' } = host;
  return (
    <div className="video-top-controls">
      <button type="button" onClick={isMinimized ? host.onUnminimize : host.onClose}>
        {isMinimized ? <Maximize2 size={16} /> : <ArrowLeft size={18} />}
        {isMinimized ? '返回大画面' : backLabel}
      </button>
      {!isFullscreen && (
        <button
          type="button"
          className="video-minimize"
          aria-label={isMinimized ? '返回大画面' : '小窗播放'}
          onClick={isMinimized ? host.onUnminimize : host.onMinimize}
        >
          <PictureInPicture2 size={18} />
        </button>
      )}
    </div>
  );
}

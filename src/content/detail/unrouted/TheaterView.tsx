/*
 * Shows one video in a dark view, either as a modal dialog with author, actions and text, or as a
 * small window with just the film and two buttons. Playback belongs to the host: time, progress,
 * mute and the handlers come in as props and travel down whole as one host object. The video
 * reports back through its media events and through the refs that the host passes in. Whether the
 * controls over the picture are hidden is the one piece of state set up here with useState.
 */
import { ChevronDown, ChevronUp, MapPin, Maximize, Minimize2, Pause, Play, Volume2, VolumeX, X } from 'lucide-react';
import { type ComponentProps, useState } from 'react';
import type { TheaterProps } from '#content/detail/detailProps.ts';
import { Video } from '#content/detail/player/Video.tsx';
import { cardAspectRatio, formatDuration, locationLabel } from '#records/work/contentDisplay.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { FEED_PALETTE } from '#ui/theme/tokens.ts';
import { DARK_PALETTE } from './darkPalette.ts';
import { ProgressTrack, TheaterActionBar, VideoAuthorButton } from './theaterParts.tsx';
import './theaterView.css';

/**
 * The type is compared in capitals, so 'vlog_portrait' counts as well. A work with neither field
 * is taken as landscape.
 */
const isPortrait = ({ feedSlotType, videoType = '' }: ContentItem) =>
  feedSlotType === 'portrait' || videoType.toUpperCase().includes('PORTRAIT');

/** One video in the dark, over the whole screen or in a small window. */
export function TheaterView({ activeTheater: work, ...rest }: Partial<TheaterProps>) {
  // The hook has to run before the early return, so that hooks are called in the same order with
  // and without a work.
  const dialog = useDialog();
  if (!work) return null;
  // Past the check the work goes back under its prop name, so the parts below can rely on its
  // being there.
  const host = { ...rest, activeTheater: work };
  const isMinimized = host.isTheaterMinimized;
  // The second argument is the ratio that the work's type suggests: 3 / 4 for portrait, 4 / 3 for
  // the rest.
  const aspect = cardAspectRatio(work, isPortrait(work) ? '3 / 4' : '4 / 3');

  // The small window gets no dialog role, modal flag or ref, which leaves the page around it
  // usable. The two modes are different components, so switching between them mounts a new video
  // element. The key on the panel gives each work a fresh one, and hidden controls don't carry
  // over from the last film.
  return (
    <div
      className={`dark-view theater-view${isMinimized ? ' is-minimized' : ''}`}
      data-video-detail-root="true"
      style={{ ...DARK_PALETTE, '--frame-aspect': aspect }}
      {...(!isMinimized && { ref: dialog, role: 'dialog', 'aria-modal': true, 'aria-label': 'Video detail' })}
    >
      {isMinimized ? <SmallWindow {...host} /> : <Panel key={work.id} {...host} />}
    </div>
  );
}

/**
 * The key joins work and source: going from "film /a" to "film /b" replaces the element instead of
 * changing its src. The caller's attributes, the ref among them, are spread first, so the source,
 * autoplay, mute and error handler set here win over them.
 */
function Film({ host, ...attributes }: ComponentProps<'video'> & { host: TheaterProps }) {
  const source = host.activeTheaterPlaybackSource;
  return (
    <Video
      key={`${host.activeTheater.id} ${source}`}
      {...attributes}
      src={source}
      autoPlay
      muted={host.isTheaterMuted}
      onError={host.onPlaybackError}
    />
  );
}

/**
 * The restore button and the close button are siblings, so closing doesn't also restore. The film
 * gets neither a ref nor progress handlers here; of its events the host hears only the playback
 * error.
 */
function SmallWindow(host: TheaterProps) {
  return (
    <>
      <Film host={host} />
      <button type="button" className="theater-tap" aria-label="Restore video detail" onClick={host.onUnminimize} />
      <button type="button" className="picture-button" aria-label="Close video detail" onClick={host.onClose}>
        <X size={14} />
      </button>
    </>
  );
}

/**
 * The host owns the expanded caption. One flag sets aria-expanded, the arrow and data-expanded
 * together, so they can't disagree.
 */
function Panel(host: TheaterProps) {
  const { activeTheater: work, isCaptionExpanded = false } = host;
  const place = locationLabel(work);
  return (
    <div className="dark-view-column feed-video-detail-panel">
      <Frame {...host} />
      <div className="dark-view-author">
        <VideoAuthorButton
          video={work}
          onOpen={host.onOpenAuthor}
          onboardingTarget="video-author-card"
          compactIdentity={host.compactAuthorIdentity}
        />
      </div>
      <TheaterActionBar {...host} />
      <div className="theater-text" ref={host.theaterContentRef}>
        {place && (
          <p className="theater-place">
            <MapPin size={14} />
            作品地点 · {place}
          </p>
        )}
        <h1>
          <button
            type="button"
            className="theater-title"
            aria-expanded={isCaptionExpanded}
            onClick={host.onToggleCaption}
          >
            {work.title}
            {isCaptionExpanded ? <ChevronUp size={18} /> : <ChevronDown size={18} />}
          </button>
        </h1>
        <p className="theater-caption" data-expanded={isCaptionExpanded}>
          {work.caption}
        </p>
      </div>
    </div>
  );
}

/**
 * With usesPromotedFeedVideo the frame holds just an empty element, handed to the host by
 * detailVideoHostRef, and makes no video of its own. Otherwise its film reports on metadata, on
 * being ready and on each time update, so the host can learn the length before playback moves. An
 * empty poster gives way to the cover, and an empty cover to no poster attribute.
 */
function Frame(host: TheaterProps) {
  const { activeTheater: work, updateTheaterProgress } = host;
  // Hidden controls stay mounted and are only marked with data-hidden. The tap button stands
  // outside that element, so it can bring them back.
  const [isChromeHidden, setChromeHidden] = useState(false);
  return (
    <div className="theater-frame" ref={host.videoDetailRef}>
      {host.usesPromotedFeedVideo ? (
        <div data-feed-detail-video-host="true" ref={host.detailVideoHostRef} />
      ) : (
        <Film
          host={host}
          ref={host.detailVideoElRef}
          poster={work.poster || work.coverUrl || undefined}
          preload="auto"
          onLoadedMetadata={updateTheaterProgress}
          onCanPlay={updateTheaterProgress}
          onTimeUpdate={updateTheaterProgress}
        />
      )}
      <button
        type="button"
        className="theater-tap"
        aria-label="Hide video controls"
        aria-pressed={isChromeHidden}
        onClick={() => setChromeHidden(!isChromeHidden)}
      />
      <div className="theater-chrome" data-hidden={isChromeHidden}>
        <button
          type="button"
          className="picture-button"
          aria-label="Close video detail"
          data-video-chrome="true"
          onClick={host.onClose}
        >
          <X size={18} />
        </button>
        <button
          type="button"
          className="picture-button"
          aria-label="Minimize video detail"
          data-video-chrome="true"
          onClick={host.onMinimize}
        >
          <Minimize2 size={16} />
        </button>
        <Controls {...host} />
      </div>
    </div>
  );
}

/**
 * A length of 0, as when the host gives none, shows as --:-- because only a positive one is
 * formatted. The button labels name what a press will do, so an unset isPlaying reads as Play.
 */
function Controls(host: TheaterProps) {
  const { isPlaying, isTheaterMuted, theaterDuration = 0, theaterControlButtonStyle: style } = host;
  return (
    <div className="theater-controls">
      <div>
        <span>{formatDuration(host.theaterCurrentTime)}</span>
        <ProgressTrack
          progress={host.theaterProgress}
          onSeek={host.onSeek}
          height={2}
          accentColor={FEED_PALETTE.gold}
          trackColor="rgba(242,228,200,0.18)"
        />
        <span>{theaterDuration > 0 ? formatDuration(theaterDuration) : '--:--'}</span>
      </div>
      <div>
        <button type="button" style={style} aria-label={isPlaying ? 'Pause' : 'Play'} onClick={host.onTogglePlay}>
          {isPlaying ? <Pause size={18} /> : <Play size={18} />}
        </button>
        <button type="button" style={style} aria-label={isTheaterMuted ? 'Unmute' : 'Mute'} onClick={host.onToggleMute}>
          {isTheaterMuted ? <VolumeX size={18} /> : <Volume2 size={18} />}
        </button>
        {!isPortrait(host.activeTheater) && (
          <button type="button" style={style} aria-label="Fullscreen" onClick={host.onToggleFullscreen}>
            <Maximize size={18} />
          </button>
        )}
      </div>
    </div>
  );
}

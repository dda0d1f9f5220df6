/*
 * Draws the action bar, the progress track and the author button. None of them keeps state: what
 * they show comes from props, and clicks go straight to the handlers they are given.
 */
import { ArrowRight } from 'lucide-react';
import type { MouseEvent } from 'react';
import { type WorkActionHandlers, WorkActions } from '#content/detail/parts/WorkActions.tsx';
import { authorEthnicLabel, authorNameOrDefault, formatCount } from '#records/work/contentDisplay.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import './theaterParts.css';

/** The small parts of the two dark views. */

export function TheaterActionBar({ activeTheater, ...handlers }: WorkActionHandlers & { activeTheater: ContentItem }) {
  // The handlers are spread first, so the work, class, report label and count format set here
  // can't be overridden by them. With formatCount, 12345 is written as 1.2w.
  return (
    <WorkActions
      {...handlers}
      work={activeTheater}
      className="theater-action-bar"
      reportLabel="投诉/屏蔽"
      writeCount={formatCount}
    />
  );
}

interface ProgressTrackProps {
  /** 0 to 1 */
  progress?: number;
  /**
   * Receives the raw click, since the track doesn't work out a position itself. Without it the
   * track shows no pointer cursor.
   */
  onSeek?: (event: MouseEvent<HTMLElement>) => void;
  accentColor?: string;
  trackColor?: string;
  /**
   * In pixels, for the inner line only; the click is taken by the element around it.
   */
  height?: number;
}

export function ProgressTrack({
  progress,
  onSeek,
  accentColor = '#cba573',
  trackColor = 'rgba(255,255,255,0.22)',
  height = 4,
}: ProgressTrackProps) {
  // Math.min and Math.max pass NaN on, so a missing or NaN progress becomes 0 before the clamp.
  // 1.4 ends at 100 and -0.2 at 0. The bar keeps fractions while aria-valuenow is rounded: 0.125
  // gives a width of 12.5% and a value of 13.
  const percent = Math.max(0, Math.min(1, progress || 0)) * 100;
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: The host seeks by where the pointer is.
    <div
      className="progress-track"
      role="progressbar"
      aria-label="Playback progress"
      aria-valuenow={Math.round(percent)}
      style={{ cursor: onSeek && 'pointer' }}
      onClick={onSeek}
    >
      <div style={{ height, background: trackColor }}>
        <div style={{ width: `${percent}%`, background: accentColor }} />
      </div>
    </div>
  );
}

interface VideoAuthorButtonProps {
  video: ContentItem;
  onOpen?: () => void;
  /** Smaller and translucent, to lie over a picture. */
  overlay?: boolean;
  /**
   * Written out as data-onboarding-target, and left off the button when unset.
   */
  onboardingTarget?: string;
  /** Name and ethnic group on one line. */
  compactIdentity?: boolean;
}

export function VideoAuthorButton({
  video,
  onOpen,
  overlay,
  onboardingTarget,
  compactIdentity,
}: VideoAuthorButtonProps) {
  const ethnicLabel = authorEthnicLabel(video);
  // An unset flag leaves its data attribute out, but React writes false as the text "false".
  // Styles should therefore match the value and not the mere presence. The portrait has an empty
  // alt because the name follows it in the same button.
  return (
    <button
      type="button"
      className="video-author-button"
      data-overlay={overlay}
      data-compact={compactIdentity}
      data-onboarding-target={onboardingTarget}
      onClick={onOpen}
    >
      <span className="author-portrait">
        {video.avatar && <img src={video.avatar} alt="" />}
        {video.isArtist && <span aria-hidden="true">★</span>}
      </span>
      <span className="author-names">
        <strong>{authorNameOrDefault(video)}</strong>
        {ethnicLabel && <small>{ethnicLabel}</small>}
      </span>
      <span className="author-entry">
        进入人物专题
        <ArrowRight size={16} />
      </span>
    </button>
  );
}

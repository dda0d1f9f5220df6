/*
 * Shows a picture, or an ornament when the address is blank or fails to load. The failure is
 * remembered together with its address, so a new address gets a try of its own. The ornament is
 * picked by a hash of the seed and needs no request.
 */
import { type CSSProperties, useState } from 'react';
import { mediaPatternHash, PLATFORM_MEDIA_PATTERNS } from './mediaPatterns.ts';
import './PlatformMediaImage.css';

interface PlatformMediaImageProps {
  src?: string;
  alt?: string;
  /** Picks the ornament, so that one item always shows the same. */
  seed?: string;
  style?: CSSProperties;
  /**
   * Goes to the ornament alone, as style goes to the picture alone.
   */
  fallbackStyle?: CSSProperties;
  loading?: 'lazy';
}

/** A picture that is never broken: without one, an ornament takes its place. */
export function PlatformMediaImage({
  src = '',
  alt = '',
  seed = '',
  fallbackStyle,
  ...picture
}: PlatformMediaImageProps) {
  const address = src.trim();
  const [attempt, setAttempt] = useState({ address, hasFailed: false });
  // Setting state while rendering makes React render again at once, before an old failure can hide
  // the new picture. The comparison ends the repetition.
  if (attempt.address !== address) setAttempt({ address, hasFailed: false });

  if (!address || attempt.hasFailed) return <PlatformMediaPattern seed={seed || alt} alt={alt} style={fallbackStyle} />;
  return <img {...picture} src={address} alt={alt} onError={() => setAttempt({ address, hasFailed: true })} />;
}

interface PlatformMediaPatternProps {
  seed?: string;
  alt?: string;
  style?: CSSProperties;
}

export function PlatformMediaPattern({ seed = '', alt = '', style }: PlatformMediaPatternProps) {
  // The hash is never negative, so the index stays in range: "abc" gives 3776792701, and the
  // remainder by 4 is 1, which is 窗棂.
  const index = mediaPatternHash(seed || 'QuenloTavrin') % PLATFORM_MEDIA_PATTERNS.length;
  const pattern = PLATFORM_MEDIA_PATTERNS[index];
  return (
    <div
      className="platform-media-pattern"
      role="img"
      aria-label={alt || `QuenloTavrin${pattern?.name}纹样兜底图`}
      data-platform-media-fallback={pattern?.name}
      style={{ background: `${pattern?.background}, #020202`, ...style }}
    >
      <span aria-hidden="true" />
    </div>
  );
}

import { type CSSProperties, type ReactNode, useState } from 'react';
import { mediaPatternHash, PLATFORM_MEDIA_PATTERNS } from './mediaPatterns.ts';
import './PlatformMediaImage.css';

interface PlatformMediaImageProps {
  src?: string;
  alt?: string;
  /** Picks the ornament, so that one item always shows the same. */
  seed?: string;
  style?: CSSProperties;
  fallbackStyle?: CSSProperties;
}

/** A picture that is never broken: without one, an ornament takes its place. */
export function PlatformMediaImage({ src = '', alt = '', seed = '', style, fallbackStyle }: PlatformMediaImageProps) {
  const address = src.trim();
  const ornament = <PlatformMediaPattern seed={seed || alt} alt={alt} style={fallbackStyle} />;
  // A new address is a new attempt.
  return address ? <Picture key={address} src={address} alt={alt} style={style} fallback={ornament} /> : ornament;
}

interface PictureProps {
  src: string;
  alt: string;
  style?: CSSProperties;
  fallback: ReactNode;
}

function Picture({ src, alt, style, fallback }: PictureProps) {
  const [hasFailed, setFailed] = useState(false);
  return hasFailed ? fallback : <img src={src} alt={alt} style={style} onError={() => setFailed(true)} />;
}

interface PlatformMediaPatternProps {
  seed?: string;
  alt?: string;
  style?: CSSProperties;
}

export function PlatformMediaPattern({ seed = '', alt = '', style }: PlatformMediaPatternProps) {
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

/*
 * Draws a picture, or a placeholder in the same classes when there is no address or the last one
 * failed to load. The image's error handler records the address, and the next render compares it
 * with the current one.
 */
import { type ImgHTMLAttributes, useState } from 'react';

interface OfficialMediaImageProps extends ImgHTMLAttributes<HTMLImageElement> {
  placeholderClassName?: string;
  /** Says nothing that isn't said beside it. */
  decorative?: boolean;
}

/** A picture of the web site; where there is none, a drawn field holds its place. */
export function OfficialMediaImage({
  src = '',
  alt = '',
  className = '',
  placeholderClassName = '',
  decorative = false,
  ...attributes
}: OfficialMediaImageProps) {
  // Holds the address instead of a flag, so a new src is tried without any reset.
  const [failedSource, setFailedSource] = useState('');
  if (!src || failedSource === src) {
    const classNames = [className, placeholderClassName].filter(Boolean).join(' ');
    // An empty label hides the placeholder from screen readers; a missing alt is announced as
    // "暂无图片" unless the picture is decorative.
    return <MediaPlaceholder className={classNames} label={decorative ? '' : alt || '暂无图片'} />;
  }
  return (
    <img
      {...attributes}
      src={src}
      alt={alt}
      className={className || undefined}
      aria-hidden={decorative || undefined}
      onError={(event) => {
        // This handler replaces the one in the spread attributes, so the caller's own is called by
        // hand.
        setFailedSource(src);
        attributes.onError?.(event);
      }}
    />
  );
}

function MediaPlaceholder({ className, label }: { className: string; label: string }) {
  const classNames = `official-media-placeholder ${className}`.trim();
  if (!label) return <div className={classNames} aria-hidden="true" />;
  return (
    <div className={classNames} role="img" aria-label={label}>
      <span>{label}</span>
    </div>
  );
}

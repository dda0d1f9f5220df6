/*
 * Shows one picture in a box of fixed styling, with a text in its place when the address is
 * unusable, is a stock photo or has failed to load. With a click handler the box becomes a button.
 */
import { useState } from 'react';
import { isStockPhoto, isUsableImage } from '#ui/pictures/isUsableImage.ts';
import '#ui/page/paper.css';
import './detailPhoto.css';

interface DetailPhotoProps {
  src?: string;
  alt?: string;
  /** Gives the box its shape; the picture fills it. */
  className?: string;
  onClick?: () => void;
  actionLabel?: string;
  /** The first picture of a page. */
  priority?: boolean;
}

export function DetailPhoto({ src, alt = '', className = '', onClick, actionLabel, priority }: DetailPhotoProps) {
  // Keeps the address that failed, not a flag, so a new `src` gets its own attempt.
  const [failedSource, setFailedSource] = useState('');
  const box = `detail-photo ${className}`.trim();
  if (src && src === failedSource) {
    return (
      <span className={`${box} is-empty`} role="status">
        图片暂不可用
      </span>
    );
  }
  // Also narrows `src` to a string for the picture below.
  if (!isUsableImage(src) || isStockPhoto(src)) return <span className={`${box} is-empty`}>图片待补充</span>;

  const picture = (
    <img
      src={src}
      alt={alt}
      loading={priority ? 'eager' : 'lazy'}
      fetchPriority={priority ? 'high' : undefined}
      decoding="async"
      onError={() => setFailedSource(src)}
    />
  );
  if (!onClick) return <span className={box}>{picture}</span>;
  // Without an `actionLabel`, the button is named after the picture's `alt`.
  return (
    <button type="button" className={box} aria-label={actionLabel || `查看图片：${alt}`} onClick={() => onClick()}>
      {picture}
    </button>
  );
}

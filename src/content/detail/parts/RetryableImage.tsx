/*
 * Shows a picture until its address fails, then a message whose button clears the failure and so
 * mounts a fresh image element.
 */
import { type ImgHTMLAttributes, useState } from 'react';
import './detailParts.css';

interface RetryableImageProps extends ImgHTMLAttributes<HTMLImageElement> {
  src: string;
  alt: string;
}

/** A picture that offers to be loaded again when it failed. */
export function RetryableImage({ src, alt, ...attributes }: RetryableImageProps) {
  // Holds the failed address, not a flag, so a new `src` is tried at once.
  const [failedSource, setFailedSource] = useState<string>();
  if (failedSource !== src) return <img {...attributes} src={src} alt={alt} onError={() => setFailedSource(src)} />;
  return (
    <div className="failed-image" role="status">
      <p>图片暂时无法加载</p>
      <button type="button" onClick={() => setFailedSource(undefined)}>
        重试
      </button>
    </div>
  );
}

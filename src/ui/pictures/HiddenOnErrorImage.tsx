import { type ImgHTMLAttributes, useState } from 'react';

interface HiddenOnErrorImageProps extends ImgHTMLAttributes<HTMLImageElement> {
  src: string;
  alt: string;
}

/** A picture that leaves its place to the ground behind it when there is none, or it fails. */
export function HiddenOnErrorImage({ src, alt, ...attributes }: HiddenOnErrorImageProps) {
  const [failedSource, setFailedSource] = useState('');
  if (!src || src === failedSource) return null;
  return <img {...attributes} src={src} alt={alt} onError={() => setFailedSource(src)} />;
}

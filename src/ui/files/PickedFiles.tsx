import { FileText, Film } from 'lucide-react';
import { memo, useState } from 'react';
import { isFilm } from './isFilm.ts';
import './files.css';

/**
 * A picked or stored file as a picture that fills its box; what the browser can't draw shows as a sign. A film's
 * address has many megabytes: put together anew for every key pressed in its form, it would stall the typing.
 */
export const FileThumb = memo(function FileThumb({ url, alt = '' }: { url: string; alt?: string }) {
  const [unreadable, setUnreadable] = useState<string>();
  const onError = () => setUnreadable(url);
  if (unreadable === url || url.startsWith('data:application/')) {
    const Sign = isFilm(url) ? Film : FileText;
    return (
      <span className="file-thumb">
        <Sign size={26} strokeWidth={1.4} aria-hidden />
      </span>
    );
  }
  if (!isFilm(url)) return <img className="file-thumb" src={url} alt={alt} decoding="async" onError={onError} />;
  // Phones draw no frame of a film that stands at its very start.
  return <video className="file-thumb" src={`${url}#t=0.1`} muted playsInline preload="metadata" onError={onError} />;
});

interface PickedFilesProps {
  urls: readonly string[];
  /** The name of a file, by its place from 1. */
  nameOf: (place: number) => string;
  /** Without it they can only be looked at. */
  onRemove?: (index: number) => void;
}

export function PickedFiles({ urls, nameOf, onRemove }: PickedFilesProps) {
  if (urls.length === 0) return null;
  return (
    <ul className="picked-files">
      {urls.map((url, index) => (
        <li key={index}>
          <FileThumb url={url} />
          <span>{nameOf(index + 1)}</span>
          {onRemove && (
            <button type="button" aria-label={`移除${nameOf(index + 1)}`} onClick={() => onRemove(index)}>
              移除
            </button>
          )}
        </li>
      ))}
    </ul>
  );
}

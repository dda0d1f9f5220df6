import type { ReactNode } from 'react';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import './mosaic.css';

interface MosaicProps {
  /** The first three are shown; the first stands in for those that are missing. */
  images: readonly string[];
  title: string;
  /** Picks the ornaments for tiles without a picture. */
  seed: string;
  /** Laid over the large tile. */
  children: ReactNode;
  /** Makes the whole of it one control. */
  opener?: { label: string; onOpen: () => void };
}

/** One large picture and two small ones. */
export function Mosaic({ images: [first, second = first, third = first], title, seed, children, opener }: MosaicProps) {
  return (
    <div className="travel-mosaic">
      <div>
        <PlatformMediaImage src={first} alt={title} seed={`${seed}-hero`} />
        <div className="travel-mosaic-words" data-photo-copy>
          {children}
        </div>
      </div>
      {[second, third].map((image, tile) => (
        <div key={tile}>
          <PlatformMediaImage src={image} alt={`${title}纹样`} seed={`${seed}-preview-${tile}`} />
        </div>
      ))}
      {opener && <button type="button" aria-label={opener.label} onClick={() => opener.onOpen()} />}
    </div>
  );
}

/*
 * Turns a mixed list of pictures into distinct addresses and shows them as thumbnails. Pressing
 * one stores its position, which opens the viewer there; closing clears it.
 */
import { useState } from 'react';
import { uniqueValues } from '#core/texts.ts';
import { DetailPhoto } from './DetailPhoto.tsx';
import { PictureViewer } from './PictureViewer.tsx';

export type GalleryItem = string | { image?: string; url?: string } | null | undefined;

/**
 * An item's `image` goes before its `url`. Distinct addresses matter because they serve as React
 * keys.
 */
const galleryAddresses = (images: readonly GalleryItem[]): string[] =>
  uniqueValues(images.map((item) => (typeof item === 'string' ? item : item?.image || item?.url)));

/** A grid of thumbnails, each of which opens the viewer. */
export function GalleryViewer({ images = [], title = '图片' }: { images?: readonly GalleryItem[]; title?: string }) {
  // Null means closed. Position 0 is the first picture, so a truthiness test wouldn't do.
  const [opened, setOpened] = useState<number | null>(null);
  const addresses = galleryAddresses(images);
  if (addresses.length === 0) return null;
  return (
    <div className="detail-gallery">
      {addresses.map((src, index) => (
        <DetailPhoto key={src} src={src} alt={`${title} ${index + 1}`} onClick={() => setOpened(index)} />
      ))}
      {opened !== null && (
        <PictureViewer images={addresses} title={title} first={opened} onClose={() => setOpened(null)} />
      )}
    </div>
  );
}

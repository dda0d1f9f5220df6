import type { ReactNode } from 'react';
import '#ui/page/paper.css';
import './pictureFrame.css';

export type FrameShape = 'portrait' | 'wide' | 'square';

/** The changing shapes of a column of pictures. */
export function frameShapeAt(position: number): FrameShape {
  if (position % 5 === 0) return 'portrait';
  return position % 3 === 0 ? 'wide' : 'square';
}

/** A tall picture opens, squares and wide ones follow. */
export function openingShapeAt(position: number): FrameShape {
  if (position === 0) return 'portrait';
  return position % 2 === 1 ? 'square' : 'wide';
}

export interface GalleryTile {
  id: string;
  url: string;
  shape: FrameShape;
}

export const galleryTiles = (images: readonly string[], shapeAt = frameShapeAt): GalleryTile[] =>
  images.filter(Boolean).map((url, position) => ({ id: `${position}-${url}`, url, shape: shapeAt(position) }));

/** Crops the picture inside to its shape. */
export function PictureFrame({ shape, children }: { shape: FrameShape; children: ReactNode }) {
  return <div className={`picture-frame is-${shape}`}>{children}</div>;
}

import type { ReactNode } from 'react';
import '#ui/page/paper.css';
import './pictureFrame.css';

export type FrameShape = 'portrait' | 'wide' | 'square';

/** The changing shapes of a column of pictures. */
export function frameShapeAt(position: number): FrameShape {
  if (position % 5 === 0) return 'portrait';
  return position % 3 === 0 ? 'wide' : 'square';
}

/** Crops the picture inside to its shape. */
export function PictureFrame({ shape, children }: { shape: FrameShape; children: ReactNode }) {
  return <div className={`picture-frame is-${shape}`}>{children}</div>;
}

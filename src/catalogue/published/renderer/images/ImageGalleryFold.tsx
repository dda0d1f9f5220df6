/*
 * Folds a gallery away under a button that shows its title and the number of pictures. The outer
 * component reduces the pictures first and renders nothing if none are left, so the count is that
 * of the reduced list. The grid is mounted only while the fold is open.
 */
import { ChevronDown, Images } from 'lucide-react';
import { useState } from 'react';
import { distinctImages } from '#catalogue/published/product/travelPresentation.ts';
import { unsigned } from '#core/isSame.ts';
import { ImageGrid, type ImageGridProps } from './ImageGrid.tsx';

type FoldProps = ImageGridProps & { title?: string };

/** Closed at first, and again for other pictures. */
export function ImageGalleryFold(props: FoldProps) {
  const images = distinctImages(props.images);
  // The key is made from the urls: other pictures remount Fold, which puts `isOpen` back to false.
  // `images` must follow the spread, or the unreduced list would win.
  return images.length > 0 && <Fold key={unsigned(images.map(({ url }) => url))} {...props} images={images} />;
}

function Fold({ title = '图集', ...grid }: FoldProps) {
  const [isOpen, setOpen] = useState(false);
  return (
    <div className="product-image-fold">
      <button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        <Images size={20} strokeWidth={1.6} aria-hidden="true" />
        <span>
          <b>{title}</b>
          <small>{`共 ${grid.images.length} 张 · ${isOpen ? '收起图集' : '展开全部'}`}</small>
        </span>
        <ChevronDown size={18} strokeWidth={1.6} aria-hidden="true" />
      </button>
      {isOpen && <ImageGrid {...grid} name={title} />}
    </div>
  );
}

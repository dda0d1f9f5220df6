import type { ProductMediaItem } from '#catalogue/published/product/productSnapshot.ts';
import './images.css';

export interface ImageGridProps {
  images: readonly ProductMediaItem[];
  singleColumn?: boolean;
  /** Each at its own ratio, instead of in a cell of 4 to 3. */
  preserveSourceRatio?: boolean;
  /** Whole within its cell. */
  contain?: boolean;
  onImageOpen?: (image: ProductMediaItem) => void;
}

/** `name` stands in for a missing caption in the name of a picture's button. */
export function ImageGrid({ images, name, singleColumn, onImageOpen, ...fit }: ImageGridProps & { name: string }) {
  if (images.length === 0) return null;
  return (
    <div className={`product-images${singleColumn ? ' is-column' : ''}`}>
      {images.map((image) => {
        const { id, url, altText, caption, usageType } = image;
        // A food label with its edge cut off could hide an ingredient.
        const inCell = fit.contain || usageType === 'LABEL' ? 'is-contained' : 'is-cropped';
        const picture = (
          <img
            src={url}
            alt={altText || caption}
            loading="lazy"
            className={fit.preserveSourceRatio ? undefined : inCell}
          />
        );
        return (
          <figure key={id}>
            {onImageOpen ? (
              <button type="button" aria-label={`查看${caption || name}大图`} onClick={() => onImageOpen(image)}>
                {picture}
              </button>
            ) : (
              picture
            )}
            {caption && <figcaption>{caption}</figcaption>}
          </figure>
        );
      })}
    </div>
  );
}

export function ImageColumn({
  itinerary,
  ...grid
}: Pick<ImageGridProps, 'images' | 'onImageOpen'> & { itinerary?: boolean }) {
  if (grid.images.length === 0) return null;
  return (
    <div data-travel-itinerary-media={itinerary || undefined}>
      <ImageGrid {...grid} name="旅行图片" singleColumn preserveSourceRatio />
    </div>
  );
}

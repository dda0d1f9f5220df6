/*
 * Stacks pictures in frames of their given shapes, with a caption beneath where there is one.
 */
import { PictureFrame } from '#catalogue/detailKit/PictureFrame.tsx';
import { Prose } from '#catalogue/travel/page/Prose.tsx';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import type { ShownImage } from './gallery.ts';

/** `title` describes the pictures that have no caption. */
export function PictureColumn({ images, title }: { images: readonly ShownImage[]; title: string }) {
  // An image without a url keeps its empty frame, so the column's layout stands. The first picture
  // loads at once because it is likely in view; the later ones wait until they are near.
  return images.map(({ url, caption, shape }, position) => (
    <figure key={position}>
      <PictureFrame shape={shape}>
        {url && <PlatformMediaImage src={url} alt={caption || title} loading={position > 0 ? 'lazy' : undefined} />}
      </PictureFrame>
      {caption && (
        <figcaption>
          <Prose text={caption} className="travel-muted" />
        </figcaption>
      )}
    </figure>
  ));
}

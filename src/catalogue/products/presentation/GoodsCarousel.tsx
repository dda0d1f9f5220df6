/*
 * Shows one picture of a product at a time and turns it by dragging, by the arrow keys or by a
 * thumbnail. These ways all end in one chosen index, from which the photo, the counter and the
 * pressed thumbnail follow. With a single picture the drag bindings, counter and thumbnails are
 * left out.
 */
import { type KeyboardEvent, useState } from 'react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { useSwipeStep } from '#catalogue/detailKit/gestures.ts';
import './goodsCarousel.css';

export function GoodsCarousel({ images, title }: { images: readonly string[]; title: string }) {
  const [chosen, setChosen] = useState(0);
  // The list can get shorter while the state stays, so a choice past its end falls back to the
  // first picture.
  const index = chosen < images.length ? chosen : 0;
  const hasSeveral = images.length > 1;
  // Adding the length before the remainder keeps the result from going negative: from index 0 of
  // 3, a step of -1 gives (0 - 1 + 3) % 3 = 2. With one picture or none, a step does nothing.
  const step = (by: number) => hasSeveral && setChosen((index + by + images.length) % images.length);
  const { offset, bindings } = useSwipeStep(step);

  function stepByKey(event: KeyboardEvent) {
    if (event.key !== 'ArrowLeft' && event.key !== 'ArrowRight') return;
    event.preventDefault();
    step(event.key === 'ArrowLeft' ? -1 : 1);
  }

  return (
    <div className="goods-carousel">
      <figure
        aria-label={hasSeveral ? '商品图集，可左右拖动' : '商品图片'}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: The arrow keys turn its pictures.
        tabIndex={0}
        onKeyDown={stepByKey}
        {...(hasSeveral && bindings)}
      >
        <div style={{ translate: `${offset}px` }}>
          <DetailPhoto src={images[index]} alt={title} priority />
        </div>
        {hasSeveral && <figcaption>{`${index + 1} / ${images.length} · 左右拖动`}</figcaption>}
      </figure>
      {hasSeveral && (
        <div className="goods-carousel-thumbnails">
          {images.map((image, place) => (
            <button
              key={image}
              type="button"
              aria-label={`商品图片 ${place + 1}`}
              aria-pressed={place === index}
              onClick={() => setChosen(place)}
            >
              <DetailPhoto src={image} />
            </button>
          ))}
        </div>
      )}
    </div>
  );
}

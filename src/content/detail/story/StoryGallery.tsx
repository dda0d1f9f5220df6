// biome-ignore-all lint/suspicious/noArrayIndexKey: A picture may stand twice; its place is what tells it apart.
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { RetryableImage } from '#content/detail/parts/RetryableImage.tsx';
import { pictureName } from '#records/work/storyContent.ts';
import './storyGallery.css';

/**
 * The two lists go by position: captions[n] belongs to images[n], so a picture without a caption
 * must keep an empty place in the list, or the later captions would move to the wrong pictures.
 */
interface StoryGalleryProps {
  title?: string;
  images: readonly string[];
  captions: readonly string[];
}

/** The story's pictures side by side: swiped, stepped through or picked by their thumbnails. */
export function StoryGallery({ title, images, captions }: StoryGalleryProps) {
  const strip = useRef<HTMLDivElement>(null);
  // The last place asked for, by a button, a thumbnail or a swipe. It can outlast a change of
  // images, so the drawing uses index instead.
  const [chosen, setChosen] = useState(0);
  // Brings the choice back into the list: a choice of 4 with 3 pictures gives 2. Without pictures
  // the inner minimum is -1, which the outer maximum lifts to 0.
  const index = Math.max(0, Math.min(chosen, images.length - 1));
  const hasSeveral = images.length > 1;

  // Accepts a target one step beyond either end and wraps it: with 3 pictures, -1 becomes 2 and 3
  // becomes 0. Its callers are drawn only when there are several pictures, so the division is
  // never by zero.
  function show(target: number) {
    const next = (target + images.length) % images.length;
    setChosen(next);
    // Moving the strip fires its scroll event, so followSwipe runs too. At rest it reads back the
    // same place: at a width of 390, picture 2 lies at 780, and 780 / 390 is 2.
    if (strip.current) strip.current.scrollLeft = next * strip.current.clientWidth;
  }

  // Takes the picture nearest to the strip's offset, so the choice changes halfway through a
  // swipe: 250 at a width of 390 is 0.64, which rounds to 1. This relies on each picture being as
  // wide as the strip.
  function followSwipe() {
    const { scrollLeft = 0, clientWidth = 0 } = strip.current ?? {};
    // A strip without layout has width 0, and 0 / 0 would put NaN into the state.
    if (clientWidth > 0) setChosen(Math.round(scrollLeft / clientWidth));
  }

  // Pictures other than the current one are inert and hidden from screen readers, though a swipe
  // can still bring them into sight. Those up to the next one load eagerly, so that a step forward
  // finds its picture under way.
  return (
    <section className="story-gallery" aria-label="图文图片">
      {images.length === 0 && <p className="story-gallery-empty">暂无图片</p>}
      {/* With the focus on it, the arrow keys turn the pictures. */}
      <div className="story-strip" ref={strip} tabIndex={hasSeveral ? 0 : undefined} onScroll={followSwipe}>
        {images.map((image, position) => (
          <div key={position} inert={position !== index} aria-hidden={position !== index}>
            <RetryableImage
              src={image}
              alt={pictureName(title, position)}
              loading={position <= index + 1 ? 'eager' : 'lazy'}
            />
          </div>
        ))}
      </div>
      {hasSeveral && (
        <div className="story-gallery-controls">
          <button type="button" aria-label="上一张图片" onClick={() => show(index - 1)}>
            <ChevronLeft size={20} />
          </button>
          <Thumbnails images={images} current={index} onPick={show} />
          <button type="button" aria-label="下一张图片" onClick={() => show(index + 1)}>
            <ChevronRight size={20} />
          </button>
          <span className="story-gallery-count" aria-live="polite">
            {index + 1} / {images.length}
          </span>
        </div>
      )}
      {/* An empty line stays where others have a caption, so that turning a picture doesn't move the page. */}
      {captions.some(Boolean) && <p className="story-gallery-caption">{captions[index]}</p>}
    </section>
  );
}

interface ThumbnailsProps {
  images: readonly string[];
  current: number;
  onPick: (position: number) => void;
}

/**
 * Draws one button for each picture and, whenever the current place or the number of pictures
 * changes, scrolls its row so that the current one stands in the middle.
 */
function Thumbnails({ images, current, onPick }: ThumbnailsProps) {
  const row = useRef<HTMLDivElement>(null);

  // Not scrollIntoView: that would move the page too.
  useEffect(() => {
    if (!row.current) return;
    const { scrollWidth, clientWidth } = row.current;
    // The middle of the current thumbnail, less half the visible width. With 10 pictures in a row
    // 1000 wide, place 4 has its middle at 450; a visible width of 300 gives an offset of 300.
    // Near the ends the result may fall out of range, and the browser limits it. Thumbnails must
    // be equally wide for this to hold.
    row.current.scrollLeft = (scrollWidth * (current + 0.5)) / images.length - clientWidth / 2;
  }, [current, images.length]);

  return (
    <div className="story-thumbnails" ref={row}>
      {images.map((image, position) => (
        <button
          key={position}
          type="button"
          aria-label={`查看第${position + 1}张图片`}
          aria-pressed={position === current}
          onClick={() => onPick(position)}
        >
          <img src={image} alt="" loading="lazy" />
        </button>
      ))}
    </div>
  );
}

/*
 * Shows one picture of the story at a time, with buttons and dots that change the choice and the
 * title laid over it. The box takes its shape from each picture once that has loaded, so until
 * then it keeps the shape of the one before.
 */
import { X } from 'lucide-react';
import { useState } from 'react';
import type { ContentItem } from '#records/work/contentItem.ts';
import { storyPictures } from '#records/work/storyContent.ts';
import './storyHero.css';

/** The picture's own shape, unless it is extremely wide or tall. */
function heroAspect(width: number, height: number): string {
  // The limits themselves count as extreme: 1920 × 1080 gives 16 / 9, and so does anything wider.
  if (width / height >= 16 / 9) return '16 / 9';
  // 1000 × 2400 is about 0.42 and becomes 1 / 2, while 1200 × 900 keeps its own numbers. Both
  // sides must be above zero, which the caller checks.
  return width / height <= 0.5 ? '1 / 2' : `${width} / ${height}`;
}

/** The head of the dark reader: the story's pictures with its title over them. */
export function StoryHero({ story, onClose }: { story: ContentItem; onClose?: () => void }) {
  const { images } = storyPictures(story);
  const [chosen, setChosen] = useState(0);
  const [aspectRatio, setAspectRatio] = useState('4 / 3');
  // A choice beyond a shorter list falls back to its last picture. Without pictures this is -1,
  // which does no harm because the index is used only where pictures exist.
  const index = Math.min(chosen, images.length - 1);
  // The length is added before the remainder, since % keeps a minus sign: from 0 of 3, a step back
  // gives (0 - 1 + 3) % 3 = 2.
  const step = (by: number) => setChosen((index + by + images.length) % images.length);

  return (
    <div className="story-hero" style={{ aspectRatio }}>
      {images.length > 0 && (
        <img
          src={images[index]}
          alt=""
          onLoad={({ currentTarget: { naturalWidth, naturalHeight } }) => {
            // A picture that reports no size leaves the shape as it was, 4 / 3 at the start.
            if (naturalWidth > 0 && naturalHeight > 0) setAspectRatio(heroAspect(naturalWidth, naturalHeight));
          }}
        />
      )}
      <button type="button" className="picture-button story-close" aria-label="Close story detail" onClick={onClose}>
        <X size={18} />
      </button>
      <div className="story-hero-copy">
        <small>影像故事 · {story.location || '在地'}</small>
        <h1>{story.title}</h1>
        {story.deck && <p>{story.deck}</p>}
      </div>
      {images.length > 1 && (
        <>
          <div className="story-hero-steps">
            <button type="button" className="picture-button" aria-label="Previous image" onClick={() => step(-1)}>
              ‹
            </button>
            <button type="button" className="picture-button" aria-label="Next image" onClick={() => step(1)}>
              ›
            </button>
          </div>
          <div className="story-hero-dots">
            {[...images.keys()].map((position) => (
              <button
                key={position}
                type="button"
                aria-label={`Open image ${position + 1}`}
                aria-pressed={position === index}
                onClick={() => setChosen(position)}
              />
            ))}
          </div>
        </>
      )}
    </div>
  );
}

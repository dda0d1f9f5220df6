/*
 * Draws the author's side of an open work: a line with portrait, name and place, and a button
 * whose press the caller handles through the props it passes.
 */
import { ArrowRight, MapPin } from 'lucide-react';
import type { ComponentProps } from 'react';
import { locationLabel } from '#records/work/contentDisplay.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { isUsableImage } from '#ui/pictures/isUsableImage.ts';
import './detailParts.css';

/** Who made the work, and where. */
export function AuthorIdentity({ work }: { work: ContentItem }) {
  const place = locationLabel(work);
  return (
    <span className="author-identity">
      {isUsableImage(work.avatar) && <img src={work.avatar} alt="" />}
      <span>
        <strong>{work.author}</strong>
        {place && (
          <small>
            <MapPin size={13} />
            {place}
          </small>
        )}
      </span>
    </span>
  );
}

/** The way to the author's own page. */
export function AuthorEntry(props: ComponentProps<'button'>) {
  // The props come last, so a caller's `type` or `className` replaces the one set here, while the
  // label and arrow stay.
  return (
    <button type="button" className="author-entry" {...props}>
      进入人物专题
      <ArrowRight size={16} />
    </button>
  );
}

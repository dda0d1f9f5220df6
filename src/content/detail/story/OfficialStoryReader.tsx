// biome-ignore-all lint/suspicious/noArrayIndexKey: The parts of a text may repeat; their place tells them apart.
import { ArrowLeft, ArrowRight } from 'lucide-react';
import { useMemo } from 'react';
import type { StoryProps } from '#content/detail/detailProps.ts';
import { AuthorEntry, AuthorIdentity } from '#content/detail/parts/AuthorIdentity.tsx';
import { RetryableImage } from '#content/detail/parts/RetryableImage.tsx';
import { WorkActions } from '#content/detail/parts/WorkActions.tsx';
import { parseStoryBody } from '#content/detail/storyText/parseStoryBody.ts';
import { renderMentions } from '#content/detail/storyText/renderContentReferences.tsx';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { locationLabel } from '#records/work/contentDisplay.ts';
import { normalizeLocalContentReferences, splitContentMentions } from '#records/work/contentReferences.ts';
import { pictureName } from '#records/work/storyContent.ts';
import { StoryGallery } from './StoryGallery.tsx';
import './officialStoryReader.css';

/** One picture story, set like a page of a magazine. */
export function OfficialStoryReader(props: StoryProps) {
  const { activeStory: story, contentRef, backLabel = '返回首页', onClose, onOpenAuthor, onOpenReference } = props;
  // In this component the width changes only data-layout; the same parts stand in the same order
  // in both layouts.
  const isWide = usePublicPages();
  // The parse is kept while the story object stays the same. A host that builds a new object for
  // each render makes it run each time.
  const { images, captions, quote, sections } = useMemo(() => parseStoryBody(story), [story]);
  // References that lead outside this site drop out here, so neither the text nor the list of
  // sources offers them. A person with an outside address stays plain text.
  const references = normalizeLocalContentReferences(story.contentReferences);
  // The deck, the quotation, the chapters and the notes share this function, so a name leads to
  // the same place wherever it stands. Without onOpenReference the links are still drawn, but
  // pressing them does nothing.
  const withLinks = (text: string) => renderMentions(splitContentMentions(text, references), onOpenReference);
  // A note counts by its body: one with a title and a blank body is left out, and with no note
  // left the heading goes too.
  const notes = story.annotations?.filter(({ body }) => body.trim()) ?? [];
  const place = locationLabel(story);

  // The gallery's key is the story's id, so another story mounts a new gallery at its first
  // picture; for that, stories need different ids. A chapter has a picture only when chapters and
  // pictures are equal in number, so its index is also the picture's place: the second chapter
  // names its picture as number 2. WorkActions receives all props, with work after the spread so
  // that this story wins.
  return (
    <article className="web-image-story" data-story-detail-root="true" data-layout={isWide ? 'wide' : 'phone'}>
      <button type="button" className="story-back" onClick={onClose}>
        <ArrowLeft size={18} />
        {backLabel}
      </button>
      <StoryGallery key={story.id} title={story.title} images={images} captions={captions} />

      <div className="story-side">
        <p className="story-eyebrow">图文{place && ` · ${place}`}</p>
        <h1>{story.title || '图文故事'}</h1>
        {story.deck && <p className="story-deck">{withLinks(story.deck)}</p>}
        <div className="story-author">
          {story.author && <AuthorIdentity work={story} />}
          {story.authorId && <AuthorEntry data-onboarding-target="video-author-card" onClick={onOpenAuthor} />}
          <WorkActions {...props} work={story} />
        </div>
      </div>

      <div className="story-reading" ref={contentRef}>
        {quote && <blockquote>{withLinks(quote)}</blockquote>}
        {sections.length === 0 && <p className="story-empty">暂无正文</p>}
        {sections.map(({ title, body, image, caption }, index) => (
          <section key={index} className="story-chapter">
            {image && (
              <figure>
                <RetryableImage src={image} alt={caption || pictureName(story.title, index)} loading="lazy" />
                {caption && <figcaption>{caption}</figcaption>}
              </figure>
            )}
            {title && <h2>{title}</h2>}
            {body && <p>{withLinks(body)}</p>}
          </section>
        ))}
        {references.length > 0 && (
          <section className="story-references">
            <h2>内容出处</h2>
            {references.map((reference, index) => (
              <button key={index} type="button" onClick={() => onOpenReference?.(reference)}>
                {reference.displayText}
                <ArrowRight size={16} />
              </button>
            ))}
          </section>
        )}
        {notes.length > 0 && (
          <section className="story-notes">
            <h2>注解</h2>
            {notes.map(({ title, body }, index) => (
              <div key={index}>
                {title && <h3>{title}</h3>}
                <p>{withLinks(body)}</p>
              </div>
            ))}
          </section>
        )}
        <StoryContext tags={story.culturalTags} people={story.relatedPeople} />
      </div>
    </article>
  );
}

/**
 * The defaults cover a story that has neither list. With both empty nothing is drawn, not even the
 * surrounding box; otherwise each line appears only if its own list has entries.
 */
function StoryContext({ tags = [], people = [] }: { tags?: string[]; people?: string[] }) {
  if (tags.length === 0 && people.length === 0) return null;
  return (
    <div className="story-context">
      {tags.length > 0 && <p>{tags.join(' · ')}</p>}
      {people.length > 0 && <p>相关人物：{people.join(' / ')}</p>}
    </div>
  );
}

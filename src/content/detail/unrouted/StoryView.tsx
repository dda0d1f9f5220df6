// biome-ignore-all lint/suspicious/noArrayIndexKey: The parts of a text may repeat; their place tells them apart.
import type { PointerEvent, ReactNode } from 'react';
import type { StoryProps } from '#content/detail/detailProps.ts';
import { RetryableImage } from '#content/detail/parts/RetryableImage.tsx';
import { renderContentReferences } from '#content/detail/storyText/renderContentReferences.tsx';
import { normalizeContentReferences } from '#records/work/contentReferences.ts';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { statusPillStyle } from '#ui/theme/tokens.ts';
import { DARK_PALETTE } from './darkPalette.ts';
import { type ReadingBlock, readingBlocks } from './readingBlocks.ts';
import { StoryHero } from './StoryHero.tsx';
import { TheaterActionBar, VideoAuthorButton } from './theaterParts.tsx';
import './storyView.css';

/**
 * In CSS pixels from the top of the window, the limit included.
 */
const TOP_EDGE = 44;
/**
 * The size stands after the spread so that it replaces any the pill style brings.
 */
const TAG_STYLE = { ...statusPillStyle('primary'), fontSize: '11px' };

/** A phone's tap on its status bar reaches only the page, never a layer that scrolls by itself. */
function returnToTopFromEdge({ target, clientY, currentTarget }: PointerEvent) {
  // closest also catches a tap on an icon inside a button, where the target is the drawing and not
  // the button.
  const isOnControl = target instanceof Element && target.closest('button, a, input, textarea, select');
  // clientY is measured from the window and not from the text, so the edge stays in the same place
  // however far the reader has scrolled. currentTarget is the element that holds the handler,
  // which is also the one that scrolls.
  if (!isOnControl && clientY <= TOP_EDGE) currentTarget.scrollTo({ top: 0, behavior: 'smooth' });
}

/** One picture story in the dark, over the whole screen. */
export function StoryView({ activeStory: story, contentRef, onOpenReference, ...host }: Partial<StoryProps>) {
  // Called before the early return, so that the order of hooks stays the same with and without a
  // story.
  const dialog = useDialog();
  if (!story) return null;
  // The defaults let the sections below ask for a length without checking first; an empty list
  // leaves its section out.
  const { culturalTags = [], relatedPeople = [], annotations = [] } = story;
  const blocks = readingBlocks(story);
  // The list of sources needs the references in this form. For the text they pass through
  // renderContentReferences, which normalizes them once more, so normalizing must accept its own
  // result.
  const references = normalizeContentReferences(story.contentReferences);
  const withLinks = (text: string) => renderContentReferences(text, references, onOpenReference);

  // The root carries the tap handler and receives taps from everything inside it, which is why the
  // handler has to sort out controls. The action bar gets the remaining props first and the story
  // last, so that the story wins. contentRef marks only the reading text, not the head or the
  // sections after it. With no blocks the article keeps its place and says that the text is still
  // to come.
  return (
    <div
      ref={dialog}
      className="dark-view story-view"
      role="dialog"
      aria-modal="true"
      aria-label="Story detail"
      data-story-detail-root="true"
      style={DARK_PALETTE}
      onPointerUp={returnToTopFromEdge}
    >
      <div className="dark-view-column">
        <StoryHero story={story} onClose={host.onClose} />
        <div className="dark-view-author">
          <VideoAuthorButton video={story} onOpen={host.onOpenAuthor} />
        </div>
        <TheaterActionBar {...host} activeTheater={story} />

        <article ref={contentRef}>
          {blocks.length === 0 && <p>这篇影像故事正在补齐正文。</p>}
          {blocks.map((block, index) => (
            <Block key={index} block={block} withLinks={withLinks} />
          ))}
        </article>

        {references.length > 0 && (
          <section>
            <h2>内容出处</h2>
            {references.map((reference, index) => (
              <button key={index} type="button" onClick={() => onOpenReference?.(reference)}>
                {reference.displayText}
              </button>
            ))}
          </section>
        )}
        {culturalTags.length + relatedPeople.length > 0 && (
          <section>
            {culturalTags.map((tag, index) => (
              <span key={index} style={TAG_STYLE}>
                {tag}
              </span>
            ))}
            {relatedPeople.length > 0 && <p>相关人物：{relatedPeople.join(' / ')}</p>}
          </section>
        )}
        {annotations.length > 0 && (
          <section>
            <h2>田野注解</h2>
            {annotations.map(({ title, body }, index) => (
              <div key={index} className="story-field-note">
                {title && <h3>{title}</h3>}
                <p>{body}</p>
              </div>
            ))}
          </section>
        )}
      </div>
    </div>
  );
}

/**
 * Draws one block according to its kind. Only paragraphs pass through withLinks, so names in
 * quotations and captions stay plain text. A new kind needs a case of its own, or it would draw
 * nothing.
 */
function Block({ block, withLinks }: { block: ReadingBlock; withLinks: (text: string) => ReactNode }) {
  switch (block.kind) {
    case 'quote':
      // The quotation marks are added here; a value that brought its own would show them twice.
      return <aside>“{block.value}”</aside>;
    case 'image':
      // The caption also serves as the alternative text, and an empty one leaves out the line
      // under the picture.
      return (
        <figure data-variant={block.variant}>
          <RetryableImage src={block.value} alt={block.caption} loading="lazy" />
          {block.caption && <figcaption>{block.caption}</figcaption>}
        </figure>
      );
    // A chapter's label comes with a paragraph instead of being a block of its own, so the heading
    // and its text share one box.
    case 'paragraph':
      return (
        <div>
          {block.chapterLabel && <h2>{block.chapterLabel}</h2>}
          <p data-lead={block.isLead}>{withLinks(block.value)}</p>
        </div>
      );
  }
}

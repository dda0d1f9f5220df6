/*
 * Assembles the full list of seed works. Films and stories become ACTIVE works: published adds
 * what both kinds share, and videoContent or storyContent shapes the rest. The unpublished and
 * waiting works join ready-made. The list is built once, on load, so its importers share the same
 * objects.
 */
import { coverOf, filmOf, pageOf } from '../../pictures/addresses.ts';
import type { StoryContent, VideoContent, Work } from '../../records/works/works.ts';
import type { Fields } from '../../replies.ts';
import { CREATORS } from '../people/creators.ts';
import { FEED_ORDER } from './feedOrder.ts';
import { FILMS, type Film } from './films.ts';
import { STORIES, type Story } from './stories.ts';
import { UNPUBLISHED_WORKS } from './unpublished.ts';
import { WAITING_WORKS } from './waiting.ts';

/**
 * The functions called here stand further down; that works because function declarations are
 * hoisted, which const arrows are not.
 */
export const WORKS: Work[] = [
  ...FILMS.map((film) => published(film, videoContent(film))),
  ...STORIES.map((story) => published(story, storyContent(story))),
  ...UNPUBLISHED_WORKS,
  ...WAITING_WORKS,
];

/**
 * feedOrder counts from 1, and the key is left out for an id not in FEED_ORDER, since spreading
 * false adds nothing. othersCollections falls between 12 and 871.
 */
function published({ id, by, publishedOn }: Film | Story, content: Work['content']): Work {
  return {
    id,
    authorId: by,
    status: 'ACTIVE',
    createdAt: `${publishedOn}T12:00:00.000Z`,
    content,
    // Its author may move; the place in the film doesn't.
    locationLabel: CREATORS.find((creator) => creator.id === by)?.place,
    ...(FEED_ORDER.includes(id) && { feedOrder: FEED_ORDER.indexOf(id) + 1 }),
    othersCollections: 12 + (numberOf(id) % 860),
  };
}

function videoContent({ id, title, caption, description, shape }: Film): VideoContent {
  return {
    contentKind: 'VIDEO',
    title,
    caption,
    description,
    isVertical: shape === 'portrait',
    poster: coverOf(id),
    mediaUrl: filmOf(id),
  };
}

function storyContent(story: Story): StoryContent {
  return {
    contentKind: 'IMAGE_STORY',
    title: story.title,
    deck: story.deck,
    body: bodyOf(story),
    images: story.pages.map((_, index) => pageOf(story.id, index + 1)),
    imageCaptions: story.pages.map(({ caption }) => caption),
    annotations: story.notes ?? [],
    culturalTags: story.tags ?? [],
    relatedPeople: story.people ?? [],
    contentReferences: (story.references ?? []).map(referenceTo),
  };
}

/** The text as editors write it: a marked opening quote, a heading in 【】 before its chapter, blank lines between. */
function bodyOf({ quote, pages, ending }: Story): string {
  const chapters = pages.map(({ heading, text }) => (heading ? `【${heading}】\n${text}` : text));
  // The filter drops a missing quote or ending, which would otherwise leave stray blank lines.
  return [quote && `【题引摘句】\n${quote}`, ...chapters, ending].filter(Boolean).join('\n\n');
}

/** A mention of a person or another work, as the story's text writes it after "@". */
function referenceTo(targetId: string, index: number): Fields {
  // Films are tried first, then stories; an id found in neither is taken for an artist.
  const film = FILMS.find(({ id }) => id === targetId);
  const story = STORIES.find(({ id }) => id === targetId);
  const creator = CREATORS.find(({ id }) => id === targetId);
  const target = film
    ? { targetType: 'VIDEO', displayText: film.title, href: `/guest/content/${targetId}` }
    : story
      ? { targetType: 'IMAGE_STORY', displayText: story.title, href: `/guest/story/${targetId}` }
      : { targetType: 'ARTIST', displayText: creator?.name, href: `/profile/${targetId}` };
  // The first reference gets the id reference-1 but sortOrder 0.
  return { id: `reference-${index + 1}`, targetId, referenceMode: 'CONTENT', sortOrder: index, ...target };
}

/** The same number for the same text, for counts that should look grown. */
function numberOf(text: string): number {
  // Taking the remainder at each step keeps the sum small enough for exact integers. For "a", code
  // 97, it gives 7 * 31 + 97 = 314.
  return [...text].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 1_000_003, 7);
}

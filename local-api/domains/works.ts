/*
 * Builds one map of works from the seeded films and stories and serves single works from it. What
 * is equal for all readers is computed when the map is built; the favourite state is merged in on
 * each request. Films and stories share the map and are told apart by a flag, which each lookup
 * compares with the kind its route expects.
 */
import type { Hono } from 'hono';
import { avatarOf, coverOf, filmOf, pageOf } from '../pictures/addresses.ts';
import { type Fields, notFound, readBody, reply, requireText } from '../replies.ts';
import { commentsOf } from '../seed/comments.ts';
import type { Creator } from '../seed/creators.ts';
import { FEED_ORDER } from '../seed/feedOrder.ts';
import { FILMS, type Film } from '../seed/films.ts';
import { STORIES, type Story } from '../seed/stories.ts';
import { part, type World } from '../world.ts';
import { type Account, requireUser, visitor } from './accounts.ts';
import { findCreator } from './creators.ts';
import { favoriteState, toggleFavorite } from './favorites.ts';
import { regionOf } from './regions.ts';

export interface Work {
  id: string;
  creator: Creator;
  /**
   * A film puts its shape here, a story the fixed third value.
   */
  kind: 'landscape' | 'portrait' | 'story';
  isStory: boolean;
  /** How many users outside this world keep it. */
  othersCollections: number;
  /** The record as the client reads it, without what depends on the reader. */
  item: Fields;
}

/**
 * On equal ids the later entry wins, so a story would replace a film in the map.
 */
export const worksOf = part(
  () => new Map([...FILMS.map(filmWork), ...STORIES.map(storyWork)].map((work) => [work.id, work])),
);

/**
 * The shape sets the kind and the orientation fields together: a portrait film is vertical with a
 * ratio of 0.75, the other shape gets 4 to 3.
 */
function filmWork(film: Film): Work {
  const isPortrait = film.shape === 'portrait';
  return {
    ...commonWork(film),
    kind: film.shape,
    isStory: false,
    item: {
      ...commonItem(film),
      contentKind: 'VIDEO',
      isVertical: isPortrait,
      videoType: isPortrait ? 'PORTRAIT' : 'LANDSCAPE',
      mediaAspectRatio: isPortrait ? 3 / 4 : 4 / 3,
      caption: film.caption,
      description: film.description,
      poster: coverOf(film.id),
      mediaUrl: filmOf(film.id),
    },
  };
}

function storyWork(story: Story): Work {
  // Page addresses count from 1 and the array from 0, so images[0] is page 1, which also serves as
  // the cover.
  const images = story.pages.map((_, index) => pageOf(story.id, index + 1));
  return {
    ...commonWork(story),
    kind: 'story',
    isStory: true,
    item: {
      ...commonItem(story),
      contentKind: 'IMAGE_STORY',
      deck: story.deck,
      body: bodyOf(story),
      coverUrl: images[0],
      images,
      imageCaptions: story.pages.map(({ caption }) => caption),
      annotations: story.notes ?? [],
      culturalTags: story.tags ?? [],
      relatedPeople: story.people ?? [],
      contentReferences: (story.references ?? []).map(referenceTo),
    },
  };
}

/** The text as editors write it: a marked opening quote, a heading in 【】 before its chapter, blank lines between. */
function bodyOf({ quote, pages, ending }: Story): string {
  const chapters = pages.map(({ heading, text }) => (heading ? `【${heading}】\n${text}` : text));
  // The filter drops an absent quote or ending, so the join never leaves a doubled gap.
  return [quote && `【题引摘句】\n${quote}`, ...chapters, ending].filter(Boolean).join('\n\n');
}

function commonWork({ id, by }: Film | Story) {
  // The remainder runs from 0 to 859, so the count lies between 12 and 871 and stays the same for
  // an id.
  return { id, creator: creatorOf(by), othersCollections: 12 + (numberOf(id) % 860) };
}

function commonItem({ id, by, title, publishedOn }: Film | Story): Fields {
  const creator = creatorOf(by);
  const { provinceCode, provinceName } = regionOf(creator.cityCode);
  // A work outside the list gives -1, which adds no feedOrder below; the first in the list gives 0
  // and gets feedOrder 1.
  const position = FEED_ORDER.indexOf(id);
  // The comment count includes replies: two comments with 3 and 0 replies make 4 + 1 = 5.
  return {
    id,
    title,
    // Only curated works carry the member at all: an empty one would count as position 0.
    ...(position >= 0 && { feedOrder: position + 1 }),
    createdAt: `${publishedOn}T12:00:00.000Z`,
    commentCount: commentsOf(id).reduce((count, { replies }) => count + 1 + replies.length, 0),
    authorId: creator.id,
    author: creator.name,
    avatar: avatarOf(creator.id),
    authorEthnicityLabel: creator.ethnicity ?? '',
    authorEthnicCommunityLabel: creator.community ?? '',
    workLocationLabel: creator.place,
    location: creator.place,
    region: provinceName,
    provinceCode,
    cityCode: creator.cityCode,
  };
}

function creatorOf(id: string): Creator {
  const creator = findCreator(id);
  // A plain Error, unlike the refusals for readers: one wrong id in the seed data stops the whole
  // map from being built instead of yielding a work without an author.
  if (!creator) throw new Error(`Nobody is called ${id}`);
  return creator;
}

/** A mention of a person or another work, as the story's text writes it after "@". */
function referenceTo(targetId: string, index: number): Fields {
  // Films are tried before stories, and an id found in neither is taken for a person, so a
  // mistyped one ends in the error of creatorOf.
  const film = FILMS.find(({ id }) => id === targetId);
  const story = STORIES.find(({ id }) => id === targetId);
  const target = film
    ? { targetType: 'VIDEO', displayText: film.title, href: `/guest/content/${targetId}` }
    : story
      ? { targetType: 'IMAGE_STORY', displayText: story.title, href: `/guest/story/${targetId}` }
      : { targetType: 'ARTIST', displayText: creatorOf(targetId).name, href: `/profile/${targetId}` };
  // Ids count from 1 and sortOrder from 0: the first mention is "reference-1" with sortOrder 0.
  return { id: `reference-${index + 1}`, targetId, referenceMode: 'CONTENT', sortOrder: index, ...target };
}

/** The same number for the same text, for counts that should look grown. */
function numberOf(text: string): number {
  // "a" gives 7 * 31 + 97 = 314, and empty text gives 7. Taking the remainder at each letter keeps
  // the sum small enough to stay exact for long texts.
  return [...text].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 1_000_003, 7);
}

const typeOf = ({ isStory }: Work) => (isStory ? 'IMAGE_STORY' : 'VIDEO');

/**
 * Copies the item into a new object, so one reader's state never lands in the record shared by
 * all.
 */
export function presentWork(world: World, work: Work, viewer?: Account): Fields {
  return { ...work.item, ...favoriteState(world, viewer, typeOf(work), work.id, work.othersCollections) };
}

export function addWorkRoutes(api: Hono, world: World) {
  function findWork(id: string, isStory: boolean): Work {
    const work = worksOf(world).get(id);
    // An unknown id gives undefined, which equals neither true nor false, so a missing work and
    // one of the other kind meet the same refusal.
    if (work?.isStory !== isStory) throw notFound('内容不存在或已下线');
    return work;
  }

  function toggleCollection(account: Account, work: Work) {
    toggleFavorite(world, account, { targetType: typeOf(work), targetId: work.id });
    // Read after the toggle, so the answer carries the new state.
    return favoriteState(world, account, typeOf(work), work.id, work.othersCollections);
  }

  api.get('/videos/:id', (c) => {
    const work = findWork(c.req.param('id'), false);
    return reply(c, { video: presentWork(world, work, visitor(c, world)), comments: commentsOf(work.id) });
  });

  api.get('/image-stories/:id', (c) => {
    const work = findWork(c.req.param('id'), true);
    return reply(c, { story: presentWork(world, work, visitor(c, world)), comments: commentsOf(work.id) });
  });

  api.post('/social/collections/toggle', async (c) => {
    // Comes before the body is read, so a signed-out request is refused whatever it holds.
    const account = requireUser(c, world);
    const videoId = requireText(await readBody(c), 'videoId', '缺少作品');
    return reply(c, toggleCollection(account, findWork(videoId, false)));
  });

  api.post('/image-stories/:id/collections/toggle', (c) => {
    const account = requireUser(c, world);
    return reply(c, toggleCollection(account, findWork(c.req.param('id'), true)));
  });
}

/*
 * Turns stored works into the fields that clients read. workView joins a work with its author,
 * comment count and collection state, and workLists sorts such views into three lists. ownWorkView
 * instead tells the author the status and review note, and renames members of the content. Both
 * views take the place and the film's shape from the same helpers, so they agree on these.
 */
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { type Person, personOf } from '../people/people.ts';
import { authorView } from '../people/views.ts';
import { favoriteState } from '../social/favorites.ts';
import { commentViews, countComments } from './comments.ts';
import type { Work } from './works.ts';

const locationOf = (world: World, { locationLabel, authorId }: Work) =>
  locationLabel ?? personOf(world, authorId).profile.locationLabel ?? '';

/** A work as the public reads it. */
export function workView(world: World, work: Work, viewer?: Person): Fields {
  // Shows the content as it is passed in; the swap to the approved version happens in publicWorks,
  // not here.
  const { id, createdAt, content, feedOrder } = work;
  const author = personOf(world, work.authorId);
  const location = locationOf(world, work);
  return {
    id,
    createdAt,
    // Only curated works carry the member at all: a null would count as position 0.
    feedOrder,
    ...content,
    ...(content.contentKind === 'VIDEO' ? shapeOf(content.isVertical) : { coverUrl: content.images[0] }),
    ...authorView(author),
    workLocationLabel: location,
    location,
    commentCount: countComments(commentViews(world, id)),
    ...collectionState(world, work, viewer),
  };
}

/** A work in the list of its author. */
export function ownWorkView(world: World, work: Work): Fields {
  // The default turns a missing note into null, which JSON keeps. A missing revisedAt stays
  // undefined, so updatedAt drops out of the answer.
  const { id, authorId, status, reviewNote = null, createdAt, revisedAt: updatedAt, content } = work;
  const { nickname, avatar } = personOf(world, authorId).profile;
  const shared = { id, authorId, authorName: nickname, authorAvatar: avatar, status, reviewNote, createdAt, updatedAt };
  const words = { title: content.title, location: locationOf(world, work) };
  if (content.contentKind === 'IMAGE_STORY') {
    // For a story without images this is undefined, and both url and coverUrl drop out of the
    // JSON.
    const [cover] = content.images;
    return { ...shared, ...words, isVideo: false, isImageStory: true, url: cover, coverUrl: cover, desc: content.deck };
  }
  const { mediaUrl: url, poster: coverUrl, caption: desc, isVertical } = content;
  return { ...shared, ...words, isVideo: true, url, coverUrl, desc, isVertical, ...shapeOf(isVertical) };
}

const shapeOf = (isVertical: boolean) =>
  isVertical ? { videoType: 'PORTRAIT', mediaAspectRatio: 3 / 4 } : { videoType: 'LANDSCAPE', mediaAspectRatio: 4 / 3 };

export const collectionState = (world: World, { id, content, othersCollections }: Work, viewer?: Person) =>
  favoriteState(world, viewer, content.contentKind, id, othersCollections);

/** Works in the three lists that the feed and a person's page hand out. */
export function workLists(world: World, works: Work[], viewer?: Person) {
  const lists: Record<'blockbusters' | 'vlogs' | 'stories', Fields[]> = { blockbusters: [], vlogs: [], stories: [] };
  for (const work of works) {
    const { content } = work;
    // The story test has to come first, since only a video has isVertical. An upright film goes to
    // vlogs, a wide one to blockbusters.
    const list = content.contentKind === 'IMAGE_STORY' ? 'stories' : content.isVertical ? 'vlogs' : 'blockbusters';
    lists[list].push(workView(world, work, viewer));
  }
  return lists;
}

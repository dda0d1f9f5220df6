/*
 * Checks how content items and comments are read from untidy answers, which addresses an item
 * offers to play, and how repeats are left out. Most cases feed raw records or plain items to the
 * functions and compare the whole result, so order matters as well as content.
 */
import { describe, expect, it } from 'vitest';
import { readFeedPage } from '#records/feed/feedPage.ts';
import {
  appendUnique,
  countComments,
  dedupeContentItems,
  isImageStory,
  parsePlaybackSources,
  playableUrls,
  readComments,
  readContentItem,
  readContentItems,
  sortComments,
} from './contentItem.ts';

describe('reading an answer', () => {
  it('keeps what is readable of a page full of nonsense', () => {
    const page = readFeedPage({ blockbusters: 'none', vlogs: [null, 7, { id: 1, title: {} }], pagination: [] });
    // Entries that aren't records vanish, while a record with an unreadable title stays, with an
    // empty text for it.
    expect(page).toMatchObject({ blockbusters: [], vlogs: [{ id: 1, title: '' }], stories: [] });
    expect(page.pagination).toEqual({ hasNextPage: false });
  });

  it('reads pictures as addresses or records, and keeps the place of an unreadable one', () => {
    // Captions are matched to pictures by position, so dropping the null would shift "c" onto the
    // wrong caption.
    expect(readContentItem({ images: ['a', null, { url: 'c' }] }).images).toEqual(['a', '', 'c']);
  });

  // `feedContentType` counts only when `contentKind` is empty or missing.
  it.each([
    [{ contentKind: 'image_story' }, true],
    [{ contentKind: '', feedContentType: 'IMAGE_STORY' }, true],
    [{ contentKind: 'VIDEO', feedContentType: 'IMAGE_STORY' }, false],
  ])('%j is a picture story: %s', (item, expected) => {
    expect(isImageStory(item)).toBe(expected);
  });
});

describe('addresses to play', () => {
  // Only the first preview that isn't blank is used, in the order of the reader's list and not of
  // the record: "clip" comes before "late", which is then left out. The full videos follow.
  it.each([
    [{ previewUrl: 'late', mobilePreviewUrl: ' clip ', hlsUrl: 'hls', vid: 'full' }, ['clip', 'full', 'hls']],
    [{ feedPreviewUrl: ' ', previewUrl: 'same', mediaUrl: 'same' }, ['same']],
    [{ contentKind: 'IMAGE_STORY', vid: 'full' }, []],
  ])('%j plays %j', (item, expected) => {
    expect(playableUrls(item)).toEqual(expected);
  });

  // Text that isn't JSON is split at white space; valid JSON that isn't a list offers nothing.
  it.each([
    ['[" a ","b","a"]', ['a', 'b']],
    ['a  b\na', ['a', 'b']],
    ['{"a":1}', []],
    ['', []],
  ])('a card that says %j offers %j', (text, expected) => {
    expect(parsePlaybackSources(text)).toEqual(expected);
  });
});

describe('repeats', () => {
  // An item is dropped when any of its keys is taken, and a dropped item takes no keys itself.
  // "same film" goes because of "film", so its id 2 stays free for the next item. Items without
  // any key can't be compared, so both nameless ones stay.
  it('shows a work once, whether its id, its film or its cover comes again', () => {
    const items = readContentItems([
      { title: 'first', id: 1, vid: 'film' },
      { title: 'same id', videoId: '1' },
      { title: 'same film', id: 2, mediaUrl: 'film' },
      { title: 'id of a dropped one', id: 2 },
      { title: 'story', id: 3, contentKind: 'IMAGE_STORY', coverUrl: 'cover' },
      { title: 'same cover', id: 4, contentKind: 'IMAGE_STORY', images: ['cover'] },
      { title: 'nameless' },
      { title: 'nameless' },
    ]);
    const titles = dedupeContentItems(items).map(({ title }) => title);
    expect(titles).toEqual(['first', 'id of a dropped one', 'story', 'nameless', 'nameless']);
  });

  it('appends only new ids', () => {
    // Ids are compared as text, so "1" repeats 1. An item without an id is never appended, but one
    // already in the list stays.
    expect(appendUnique([{ id: 1 }, {}], [{ id: '1' }, {}, { id: 2 }, { id: 2 }])).toEqual([{ id: 1 }, {}, { id: 2 }]);
  });
});

it('sorts and counts comments at every level', () => {
  const comment = (id: string, day: number, replies: unknown[] = []) => ({ id, createdAt: `2025-01-0${day}`, replies });
  const comments = sortComments(readComments([comment('b', 2, [comment('d', 4), comment('c', 3)]), comment('a', 1)]));
  expect(comments).toMatchObject([{ id: 'a' }, { id: 'b', replies: [{ id: 'c' }, { id: 'd' }] }]);
  // Replies count like the comments above them: a, b and the two replies of b make 4.
  expect(countComments(comments)).toBe(4);
});

import { describe, expect, it } from 'vitest';
import { type ContentItem, type FeedSlot, readContentItem, readContentItems } from '#records/work/contentItem.ts';
import {
  feedLayout,
  feedLayoutInOrder,
  hashSeed,
  isPortrait,
  seededRandom,
  seededShuffle,
  spreadAuthors,
} from './feedArrangement.ts';

const KINDS: Record<string, ContentItem> = { l: { mediaAspectRatio: 1.5 }, s: { contentKind: 'IMAGE_STORY' } };

/** "p1 s1 l1": a portrait video, a picture story and a landscape video. */
const works = (ids: string): ContentItem[] => ids.split(' ').map((id) => ({ id, ...KINDS[id.charAt(0)] }));
const idsOf = (items: ContentItem[]) => items.map(({ id }) => id).join(' ');
const columnOf = (slots: FeedSlot[]) => idsOf(slots.map(({ video }) => video));

it('draws the same numbers on every device', () => {
  expect(['abc', '', '中'].map(hashSeed)).toEqual([440920331, 2166136261, 677484088]);
  const random = seededRandom('abc');
  expect([random(), random()].map((number) => number * 2 ** 32)).toEqual([4211288814, 1878062453]);
  expect(idsOf(seededShuffle(works('a b c d e'), 'abc', 'story'))).toBe('c d b e a');
});

it.each([
  ['A1 A2 B1 A3 C1', 'A1 B1 C1 A2 A3'],
  ['A1 A2 A3 B1', 'A1 B1 A2 A3'],
  ['A1 B1 B2 A2', 'A1 B1 A2 B2'],
  ['1 2 A1', '1 2 A1'],
])('spreads the authors of %s to %s', (given, expected) => {
  const items = works(given).map(({ id }) => ({ id, authorId: String(id).slice(0, -1) }));
  expect(idsOf(spreadAuthors(items))).toBe(expected);
});

it.each([
  [{}, true],
  [{ mediaAspectRatio: 1 }, false],
  [{ mediaAspectRatio: 'wide' }, false],
  [{ mediaAspectRatio: 1.5, isVertical: true }, true],
  [{ mediaAspectRatio: 1.5, videoType: 'short_portrait' }, true],
])('%j is portrait: %s', (sent, expected) => {
  expect(isPortrait(readContentItem(sent))).toBe(expected);
});

describe('the column in order', () => {
  it('puts works without a position after the numbered ones; null is a position', () => {
    const items = readContentItems([
      { id: 'loose' },
      { id: 'ten', feedOrder: '10' },
      { id: 'unreadable', feedOrder: 'top' },
      { id: 'two', feedOrder: 2 },
      { id: 'null', feedOrder: null },
    ]);
    expect(columnOf(feedLayoutInOrder(items))).toBe('null two ten loose unreadable');
  });

  it('hands the portrait frames round, past landscape videos', () => {
    expect(feedLayoutInOrder(works('p1 s1 l1 p2 p3')).map(({ slotType, variant }) => [slotType, variant.key])).toEqual([
      ['portrait', 'portrait-primary'],
      ['story', 'portrait-secondary'],
      ['landscape', 'landscape'],
      ['portrait', 'portrait-tertiary'],
      ['portrait', 'portrait-primary'],
    ]);
  });
});

describe('the seeded column', () => {
  const videos = works('p1 l1 p2 l2 p3 l3 l4');
  const stories = works('s1 s2 s3');

  it.each([
    ['abc', 'l1 s2 l2 p3 s3 l3 p2 s1 p1 l4'],
    ['山歌', 'l3 s2 l4 p1 l1 s3 p3 s1 l2 p2'],
  ])('of the seed %s is %s', (seed, expected) => {
    expect(columnOf(feedLayout(videos, [], stories, seed))).toBe(expected);
  });

  it('keeps a curated order within each kind, and still lets the kinds alternate', () => {
    const curated = videos.map((video, feedOrder) => ({ ...video, feedOrder })).reverse();
    expect(columnOf(feedLayout([], curated, stories, 'abc'))).toBe('l1 s1 l2 p1 s2 l3 p2 s3 p3 l4');
  });
});

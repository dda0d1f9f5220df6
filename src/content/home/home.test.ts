/*
 * Runs small hand-made lists of works through the functions of `home.ts` and compares orders,
 * picks and addresses. Those functions read the build settings whenever they are called, so
 * `buildWith` has to come before the call under test. The order within `WORKS` matters too:
 * several cases cut a slice from its start to stand for a home whose later pages haven't arrived.
 */
import { describe, expect, it } from 'vitest';
import { publicCreatorPath } from '#records/person/personPaths.ts';
import { readPersonProfile } from '#records/person/personProfile.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { publicStoryPath } from '#records/work/workPaths.ts';
import { buildWith } from '#testing/buildWith.ts';
import {
  buildHomeCreatorCards,
  buildHomeRail,
  hasHomeOpening,
  homePlayableUrl,
  homePosterUrl,
  readHomeItems,
  selectedHomeItem,
} from './home.ts';

/**
 * `tower`, `untitled` and `cloth` pass the title check, `untitled` through its five-character
 * fallback title. `upload` fails on "视频 12" and `short` on its two characters.
 */
const WORKS: ContentItem[] = [
  { id: 'tower', title: '鼓楼下的晚歌', authorId: 'yang' },
  { id: 'upload', title: '我的视频 12', authorId: 'duan' },
  { id: 'short', title: '晚歌', authorId: 'duan' },
  { id: 'untitled' },
  { id: 'cloth', title: '把苍山染进布里' },
];

const railOn = (day: string, works = WORKS) => buildHomeRail(works, day).map(({ id }) => id);

describe('the order of the day', () => {
  it('is the same for everyone on a day, and features only works with a telling title', () => {
    // The last digit of the day goes up by one, and so does the hash: among three candidates the
    // pick moves from index 2 to 0 to 1.
    expect(['2026-03-01', '2026-03-02', '2026-03-03'].map((day) => railOn(day))).toEqual([
      ['cloth', 'upload', 'short', 'tower', 'untitled'],
      ['tower', 'cloth', 'short', 'upload', 'untitled'],
      ['untitled', 'upload', 'cloth', 'short', 'tower'],
    ]);
  });

  it('features any work when none has a telling title', () => {
    // A rail without a featured work would be empty, so the length of 2 proves the fallback to all
    // works.
    expect(railOn('2026-03-01', WORKS.slice(1, 3))).toHaveLength(2);
  });

  // The content id wins over the creator id, and an unknown one gives way to the creator's first
  // work. In the last row the blank, unknown, repeated and already featured ids drop out, which
  // leaves `short` and `upload` behind `tower`.
  it.each([
    [{ PUBLIC_FEATURED_CONTENT_ID: 'short', PUBLIC_FEATURED_CREATOR_ID: 'yang' }, ['short']],
    [{ PUBLIC_FEATURED_CONTENT_ID: 'gone', PUBLIC_FEATURED_CREATOR_ID: 'duan' }, ['upload']],
    [
      { PUBLIC_FEATURED_CONTENT_ID: 'tower', PUBLIC_RECOMMENDED_CONTENT_IDS: ' short,,gone,tower,upload ,short' },
      ['tower', 'short', 'upload'],
    ],
  ])('gives way to the editors: %o', (settings, first) => {
    buildWith(settings);
    const rail = railOn('2026-03-01');
    expect(rail.slice(0, first.length)).toEqual(first);
    expect(rail).toHaveLength(WORKS.length);
  });
});

describe('a home whose works arrive page by page', () => {
  it('leaves in place what it shows already', () => {
    buildWith({ PUBLIC_FEATURED_CONTENT_ID: 'cloth' });
    // `cloth` isn't among these three, so `tower`, the only telling title here, takes the front
    // and keeps it when `cloth` arrives.
    const shown = buildHomeRail(WORKS.slice(0, 3), '2026-03-01');
    const rail = buildHomeRail(WORKS, '2026-03-01', shown);
    expect(rail.slice(0, 3)).toEqual(shown);
    expect(new Set(rail)).toEqual(new Set(WORKS));
  });

  // One missing work is enough to wait: in the third row `tower` is there, but the featured
  // `cloth` is not.
  it.each([
    [{}, null, true],
    [{}, 'cloth', false],
    [{ PUBLIC_FEATURED_CONTENT_ID: 'cloth' }, 'tower', false],
    [{ PUBLIC_RECOMMENDED_CONTENT_IDS: 'tower, cloth' }, null, false],
    [{ PUBLIC_FEATURED_CREATOR_ID: 'duan', PUBLIC_RECOMMENDED_CONTENT_IDS: ' upload,' }, 'tower', true],
    [{ PUBLIC_FEATURED_CREATOR_ID: 'gone' }, null, false],
  ])('with %o and the address %s, can open on its first three works: %s', (settings, contentId, canOpen) => {
    buildWith(settings);
    expect(hasHomeOpening(WORKS.slice(0, 3), contentId)).toBe(canOpen);
  });
});

it.each([
  [5, 'tower', 'tower'],
  [5, 'gone', 'short'],
  [2, null, 'upload'],
  [0, null, undefined],
])('of %i works, the address %s selects %s', (count, contentId, selected) => {
  expect(selectedHomeItem(WORKS.slice(0, count), contentId)?.id).toBe(selected);
});

// In the last row `mediaUrl` is picked first and then refused for its scheme; `vid` is not tried
// after it.
it.each<[ContentItem, string, string]>([
  [{ coverUrl: '/a.MP4?t=1', poster: '/videos/1', images: ['', ' /b.jpg '] }, '/b.jpg', ''],
  [{ images: ['/a.mp4'], streamUrl: 'HTTPS://films.example.com/1' }, '', 'HTTPS://films.example.com/1'],
  [{ mediaUrl: 'javascript:play()', vid: '/a.webm' }, '', ''],
])('%o has the poster "%s" and the film "%s"', (work, poster, film) => {
  expect([homePosterUrl(work), homePlayableUrl(work)]).toEqual([poster, film]);
});

// Both works of `yang` make one card, whose cover comes from the second because the first has only
// a demonstration photo. The host counts with its subdomains, but not as part of a path. A work
// without an author id gets no card.
it('takes from the works what a profile does not tell, and no demonstration photo from either', () => {
  buildWith({ PLACEHOLDER_IMAGE_HOST: 'photos.example.com' });
  const stock = 'https://eu.photos.example.com/1';
  const works = readHomeItems([
    { authorId: 'yang', author: '旧名', avatar: '/photos.example.com.jpg', ethnicityLabel: '侗族', poster: stock },
    { authorId: ' duan ', nickname: '段若溪', avatar: stock, profile: { avatar: '/duan.jpg' }, locationLabel: '大理' },
    { authorId: 'yang', poster: '/tower.jpg' },
    { author: '无名' },
  ]);
  const profiles = new Map([['yang', readPersonProfile({ realName: '杨晚秋', avatar: stock })]]);

  expect(buildHomeCreatorCards(works, profiles)).toEqual([
    {
      id: 'yang',
      name: '杨晚秋',
      avatar: '/photos.example.com.jpg',
      location: '在地',
      ethnicIdentity: '侗族',
      cover: '/tower.jpg',
    },
    { id: 'duan', name: '段若溪', avatar: '/duan.jpg', location: '大理', ethnicIdentity: '', cover: '' },
  ]);
});

// A slash is encoded to stay within one path segment; `..` would climb a level, so it is treated
// like an empty id.
it.each([
  ['a/b', '/stories/a%2Fb', '/creators/a%2Fb'],
  ['', '/shop', '/shop#creators'],
  ['..', '/shop', '/shop#creators'],
])('the id "%s" leads to %s and %s', (id, story, creator) => {
  expect([publicStoryPath({ id: ` ${id} ` }), publicCreatorPath(id)]).toEqual([story, creator]);
});

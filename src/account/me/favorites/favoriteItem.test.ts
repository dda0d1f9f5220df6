/*
 * Checks where a favourite opens, from the record as sent to the final path and state: first with
 * the guest pages, then with the public ones.
 */
import { expect, it } from 'vitest';
import { favoriteDestination, normalizeFavorite } from './favoriteItem.ts';

/**
 * `media` is no known kind and so counts as a video. `kept-1` is the favourite's own id; the path
 * must use `videoId` instead.
 */
const FILM = { type: 'media', id: 'kept-1', videoId: 'film', isVideo: true };
/**
 * The slash in the id must reach the path encoded, as `a%2Fb`, or it would name another page.
 */
const STAY = { type: 'habitats', id: 'kept-1', targetId: 'a/b' };
const BACK = { returnTo: '/guest/me?section=favorites' };

it.each([
  [{ ...FILM, url: '/guest/elsewhere' }, '/guest/content/film', BACK],
  [{ type: 'imageStories', id: 'kept-1', storyId: '7', url: '/elsewhere' }, '/guest/story/7', BACK],
  [
    { type: 'performances', id: 'show', metadata: { returnTo: '/x', a: 1 } },
    '/guest/performance/show',
    { ...BACK, a: 1 },
  ],
  [{ ...STAY, url: '/guest/habitat/a?hostUserId=h' }, '/guest/habitat/a?hostUserId=h', BACK],
  [{ ...STAY, url: '//evil.example' }, '/guest/habitat/a%2Fb', BACK],
  [{ type: 'tours', id: 'route', url: 'javascript:alert(1)' }, '/guest/tour/route', BACK],
  [{ type: 'products', id: 'kept-1', productId: 'tea' }, '/guest/product/tea', BACK],
  [{ type: 'profile', id: 'suhe', url: '/guest/profile?mobile=1' }, '/profile/suhe', BACK],
  [{ type: 'tours', id: '..' }, undefined, undefined],
])('%j opens %s', (sent, path, state) => {
  const destination = favoriteDestination(normalizeFavorite(sent), false);
  // `?.` turns the null of an id that gives no address, such as `..`, into the `undefined` of its
  // row.
  expect([destination?.path, destination?.state]).toEqual([path, state]);
});

// A product keeps its `sellerId` query on the public page, while a catalogue address loses
// `mobile=1`.
it.each([
  [FILM, { path: '/stories/film', state: BACK }],
  [
    { type: 'imageStories', id: 'kept-1', storyId: '7' },
    { path: '/stories/7', state: BACK },
  ],
  [
    { type: 'products', id: 'tea', url: '/guest/product/tea?sellerId=s' },
    { path: '/products/tea?sellerId=s', state: BACK },
  ],
  [
    { type: 'products', id: 'ham', url: '/guest/catalog/ham?mobile=1' },
    { path: '/catalog/ham', state: BACK },
  ],
  [
    { type: 'profiles', id: 'suhe' },
    { path: '/creators/suhe', state: BACK },
  ],
])('%j opens its public page where the site has those', (sent, destination) => {
  expect(favoriteDestination(normalizeFavorite(sent), true)).toEqual(destination);
});

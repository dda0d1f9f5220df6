/*
 * Checks where "back" leads for a given navigation state, and when that state asks the feed to
 * open a work again.
 */
import { expect, it } from 'vitest';
import { resolveReturnTarget } from './returnTarget.ts';
import { guestContentPath } from './workPaths.ts';

const HOME = '/guest/feed?mobile=1&intro=done';

// After /guest/feed only ?, # or the end may follow, so the trailing slash already leads home; a
// second segment after a profile's id does too.
it.each([
  ['/profile/7?tab=a', '/profile/7?tab=a'],
  ['/creators/7#works', '/profile/7#works'],
  ['/stories/a', '/guest/content/a'],
  ['/story/a', '/guest/content/a'],
  ['/guest/story/a', '/guest/story/a'],
  ['/guest/feed', '/guest/feed'],
  ['/guest/feed/', HOME],
  ['/profile/7/works', HOME],
  ['https://elsewhere.example/profile/7', HOME],
  [undefined, HOME],
])('leads back from %s to %s', (returnTo, path) => {
  expect(resolveReturnTarget({ returnTo })).toEqual({ path, state: {} });
});

// Without returnTo the path is the feed, so a work can be restored. The last row leads to a
// profile and restores nothing, although it may.
it.each([
  [{ fromStory: 12, returnState: { kept: 1 } }, true, { kept: 1, restoreStory: 12 }],
  [{ fromReel: 'r', fromStory: 's', fromTheater: 't' }, true, { restoreTheater: 't' }],
  [{ fromReel: 'r', fromStory: 's' }, true, { restoreStory: 's' }],
  [{ fromTheater: 't' }, false, {}],
  [{ fromTheater: 't', returnTo: '/creators/7' }, true, {}],
])('asks only the feed, and for one work, to open again: %j', (given, restores, state) => {
  expect(resolveReturnTarget(given, restores).state).toEqual(state);
});

it('keeps an id within its segment', () => {
  expect(guestContentPath('a b/c')).toBe('/guest/content/a%20b%2Fc');
});

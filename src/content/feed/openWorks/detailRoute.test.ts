/*
 * Checks both directions between the feed's route and an open work: which work a route asks for,
 * and where closing it leads. Each row gives just the route fields that matter to it, and `at`
 * supplies a plain feed route for the rest.
 */
import { expect, it } from 'vitest';
import { closingTarget, type DetailRoute, readOpenRequest } from './detailRoute.ts';

const at = (route: Partial<DetailRoute>): DetailRoute => ({
  pathname: '/guest/feed',
  search: '',
  state: null,
  ...route,
});

// The first rows drop one source at a time to show the precedence. A blank ' ' is trimmed away, so
// 's' wins, and the number 7 comes out as '7'.
it.each([
  [{ state: { restoreStory: 's', restoreReel: 'r', restoreTheater: 7 } }, ['7', 'video', true]],
  [{ state: { restoreStory: 's', restoreReel: 'r' } }, ['r', 'video', true]],
  [{ state: { restoreStory: 's', restoreTheater: ' ' }, search: '?story=q' }, ['s', 'story', true]],
  [{ search: '?story=q', storyId: 'p' }, ['q', 'story', false]],
  [{ storyId: 'p' }, ['p', 'story', false]],
  [{ id: 'c' }, ['c', 'content', false]],
  [{ search: '?story=' }, null],
])('reads the work to open from %j', (route, wanted) => {
  // The `&&` lets a missing request through as null, to match the last row.
  const request = readOpenRequest(at(route));
  expect(request && [request.id, request.kind, request.clearState]).toEqual(wanted);
});

const fromCreator = { returnTo: '/creators/7?tab=a', returnState: { activeTab: 'creations' } };

// The '#x' keeps '/creators/7#x' from counting as a creator page, hence the shop address, with
// 'a&b' encoded.
it.each([
  ['video', { id: 'a', state: fromCreator }, true, { path: '/profile/7?tab=a', state: fromCreator.returnState }],
  ['story', { id: 'a', state: fromCreator }, false, { path: '/creators/7?tab=a', state: fromCreator.returnState }],
  ['video', { id: 'a&b', state: { returnTo: '/creators/7#x' } }, false, { path: '/shop?content=a%26b', state: {} }],
  ['story', { storyId: 'a' }, true, { path: '/guest/feed', state: {} }],
  ['story', { search: '?mobile=1&story=a' }, true, { path: '/guest/feed?mobile=1', state: {} }],
  ['video', { search: '?story=a' }, true, null],
  ['story', {}, true, null],
] as const)('closes a %s at %j', (kind, route, isManaged, target) => {
  expect(closingTarget(kind, at(route), isManaged)).toEqual(target);
});

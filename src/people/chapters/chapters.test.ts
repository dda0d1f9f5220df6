/*
 * Checks with tables of cases which chapters a person gets, which one opens for a requested name,
 * and who counts as the seller. The labels are compared as one joined string, so a case fixes
 * their order as well as their number.
 */
import { expect, it } from 'vitest';
import { availableChapter, chapterTabsOf, normalizeProfileTab, sellerScope } from './chapters.ts';

/**
 * A record that has come with both flags false. It outweighs the navigation state, which is why
 * the third case gets no travel tab.
 */
const LOADED = { hasTravelChapter: false, hasGoodsChapter: false };

it.each([
  { roles: ['PRINCIPAL'], profile: LOADED, asked: 'shows', tabs: '专题旅行演出物产', open: 'performances' },
  { roles: ['supplier'], profile: LOADED, asked: 'nonsense', tabs: '专题旅行演出物产', open: 'creations' },
  {
    roles: ['user'],
    profile: LOADED,
    state: { hasTravelChapter: true },
    asked: 'tours',
    tabs: '专题',
    open: 'creations',
  },
  { roles: ['user'], profile: { ...LOADED, hasGoodsChapter: true }, asked: 'tours', tabs: '专题物产', open: 'goods' },
  {
    roles: ['user'],
    profile: LOADED,
    hasPerformances: true,
    asked: 'showcase',
    tabs: '专题演出',
    open: 'performances',
  },
  { roles: ['artist_host'], state: { hasGoodsChapter: true }, asked: 'showcase', tabs: '专题演出物产', open: 'goods' },
])('gives $roles the chapters $tabs, and opens $open for $asked', ({ asked, tabs, open, ...sources }) => {
  const shown = chapterTabsOf({ target: { id: 'u2', isSelf: false }, state: {}, hasPerformances: false, ...sources });
  expect(shown.map(({ label }) => label).join('')).toBe(tabs);
  expect(availableChapter(normalizeProfileTab(asked), shown)).toBe(open);
});

// An empty chief, or one equal to 'u2', leaves the sale with the person. A different one, 'chief',
// becomes the principal and turns the fallback off.
it.each([
  [['ARTIST_HOST'], '', { principalId: '', hostUserId: 'u2', disableSellerFallback: false }],
  [['artist_host', 'principal'], 'u2', { principalId: 'u2', hostUserId: '', disableSellerFallback: false }],
  [['artist_host'], 'chief', { principalId: 'chief', hostUserId: 'u2', disableSellerFallback: true }],
])('books with %j under the village head %j from %j', (roles, chiefId, scope) => {
  expect(sellerScope('u2', roles, chiefId)).toEqual(scope);
});

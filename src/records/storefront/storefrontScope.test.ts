/*
 * Checks that a storefront scope survives being read from a query and a navigation state and
 * written back to either.
 */
import { expect, test } from 'vitest';
import { readStorefrontScope, storefrontScopeQuery, storefrontScopeState } from './storefrontScope.ts';

// An empty `disableSellerFallback` in the query still beats the state's `true`, because only a
// missing parameter gives way; an empty id does give way.
test.each([
  ['?principalId=p1', { principalId: 'p2', storefrontHostUserId: 'h1' }, '?principalId=p1&hostUserId=h1'],
  ['', { authorId: ' a9 ', disableSellerFallback: 'on' }, '?principalId=a9&disableSellerFallback=1'],
  ['?disableSellerFallback=', { disableSellerFallback: true }, ''],
  ['?hostUserId=a%26b&disableSellerFallback=YES', null, '?hostUserId=a%26b&disableSellerFallback=1'],
])('"%s" with the state %o is carried on as "%s"', (search, state, query) => {
  const scope = readStorefrontScope(search, state);
  expect(storefrontScopeQuery(scope)).toBe(query);
  // The state alone must carry the whole scope, without help from the query.
  expect(readStorefrontScope('', storefrontScopeState(scope))).toEqual(scope);
});

test('an empty extra takes its parameter out of the query', () => {
  expect(storefrontScopeQuery({ principalId: 'p' }, { principalId: '', selectedDate: '2026-05-01' })).toBe(
    '?selectedDate=2026-05-01',
  );
});

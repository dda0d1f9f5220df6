/*
 * Checks that an address lights exactly one sidebar entry, and that the way back survives a chain
 * of footer links.
 */
import { expect, it } from 'vitest';
import { accountNavItems, accountOriginState, isCurrentNavItem } from './accountNavigation.ts';

/**
 * The base only lets URL parse a bare path: "/guest/me?section=favorites" becomes pathname
 * "/guest/me" and search "?section=favorites".
 */
const locationAt = (address: string, state: unknown = null) => {
  const { pathname, search } = new URL(address, 'http://localhost');
  return { pathname, search, hash: '', state, key: 'default' };
};

it.each([
  ['/guest/me', null, '我的'],
  ['/guest/me?section=favorites', null, '我的收藏'],
  ['/guest/messages/42', null, '消息'],
  ['/guest/orders/42', null, '我的订单'],
  ['/guest/agreements', null, '设置'],
  ['/support', { returnTo: '/guest/settings?panel=about' }, '设置'],
])('%s with %j belongs to %s alone', (address, state, label) => {
  // Filters the whole list, so an address that lights two entries fails as surely as one that
  // lights none.
  const current = accountNavItems().filter((item) => isCurrentNavItem(item, locationAt(address, state)));
  expect(current.map((item) => item.label)).toEqual([label]);
});

it('leads a chain of footer links back to where it began', () => {
  const support = accountOriginState(locationAt('/guest/orders?tab=paid'));
  expect(support).toEqual({ returnTo: '/guest/orders?tab=paid', accountOrigin: true });
  // The first result serves as the state of the second page, as when a footer link is followed
  // from /support.
  expect(accountOriginState(locationAt('/support', support))).toEqual(support);
});

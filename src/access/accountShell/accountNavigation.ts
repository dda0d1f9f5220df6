/*
 * Decides which sidebar entries exist, which of them is current, and what a footer link remembers.
 * The last two meet in the link state: accountOriginState writes returnTo, and isCurrentNavItem
 * reads it to keep 设置 lit on a page opened from the settings.
 */
import { Heart, type LucideIcon, MessageCircle, Package, Settings, UserRound } from 'lucide-react';
import type { Location } from 'react-router';
import { recordOf, textOf } from '#core/serverValues.ts';
import { areGoodsClosed } from '#platform/surface.ts';

export interface AccountNavItem {
  label: string;
  path: string;
  icon: LucideIcon;
}

export const ACCOUNT_NAV_ITEMS: readonly AccountNavItem[] = [
  { label: '我的', path: '/guest/me', icon: UserRound },
  { label: '我的订单', path: '/guest/orders', icon: Package },
  { label: '我的收藏', path: '/guest/me?section=favorites', icon: Heart },
  { label: '消息', path: '/guest/messages', icon: MessageCircle },
  { label: '设置', path: '/guest/settings', icon: Settings },
];

/**
 * A function, not a constant, so that whether goods are closed is asked at each call; if they are,
 * only the orders entry drops out.
 */
export const accountNavItems = () =>
  ACCOUNT_NAV_ITEMS.filter(({ path }) => path !== '/guest/orders' || !areGoodsClosed());

const returnToOf = (state: unknown) => textOf(recordOf(state).returnTo);

/**
 * The order of the tests matters. 我的 and 我的收藏 share the pathname /guest/me and differ only in the
 * query, so both are settled before the prefix test, which lets /guest/orders/42 light
 * /guest/orders.
 */
export function isCurrentNavItem({ path }: AccountNavItem, { pathname, search, state }: Location): boolean {
  const isFavorites = pathname === '/guest/me' && new URLSearchParams(search).get('section') === 'favorites';
  if (path.includes('?')) return isFavorites;
  if (path === '/guest/me') return pathname === path && !isFavorites;
  if (pathname.startsWith(path)) return true;
  // Agreements and the legal pages are reached from the settings.
  return path === '/guest/settings' && (pathname === '/guest/agreements' || returnToOf(state).startsWith(path));
}

/** Keeps a page that is opened from the footer inside the shell, and its way back to where the chain began. */
export function accountOriginState({ pathname, search, state }: Location) {
  return { returnTo: returnToOf(state) || pathname + search, accountOrigin: true };
}

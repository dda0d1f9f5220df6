import type { Location } from 'react-router';
import { address, addressOrNull } from '#core/address.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { GUEST_FEED_PATH, withoutTrailingSlashes } from '#platform/surface.ts';

/** Where the guest catalogue lives on the public web site. */

const EXACT_PATHS = new Map([
  ['/guest', '/shop'],
  ['/guest/feed', '/shop'],
  ['/guest/profile', '/shop#creators'],
  ['/guest/travel-list', '/travel'],
  ['/guest/hotel-list', '/shop'],
  ['/guest/habitat-list/gallery', '/shop'],
  ['/guest/showcase-gallery', '/shop'],
  ['/guest/catalog', '/catalog'],
]);

/** `:id` is one segment, carried over as it stands in the address. */
const PATTERNS: readonly (readonly [pattern: string, target: string])[] = [
  ['/guest/story/:id', '/stories/:id'],
  ['/profile/:id', '/creators/:id'],
  ['/guest/volume/:id', '/shop'],
  ['/guest/volume/:id/gallery', '/shop'],
  ['/guest/tour/:id', '/travel/:id'],
  ['/guest/tour/:id/gallery', '/travel/:id/gallery'],
  ['/guest/tour/:id/schedule', '/travel/:id/schedule'],
  ['/guest/tour/:id/itinerary', '/travel/:id/schedule'],
  ['/guest/tour/:id/booking', '/travel/:id/booking'],
  ['/guest/habitat/:id', '/habitats/:id'],
  ['/guest/habitat/:id/gallery', '/habitats/:id'],
  ['/guest/product/:id', '/products/:id'],
  ['/guest/product/:id/gallery', '/products/:id'],
  ['/guest/product/:id/brand', '/products/:id'],
  ['/guest/catalog/:id', '/catalog/:id'],
  ['/guest/performance/:id', '/performances/:id'],
  ['/guest/performance/:id/gallery', '/performances/:id'],
];

type Address = Pick<Location, 'pathname' | 'search' | 'hash'>;

export function legacyPublicPath(location: Address & { state?: unknown }): string | null {
  const path = withoutTrailingSlashes(location.pathname);
  const target =
    regionPath(path, location.search) ??
    EXACT_PATHS.get(path) ??
    matchPattern(path) ??
    quotedRoutePath(path, location.state);
  return target && appendLocationSuffix(target, location);
}

/** The site's home is the same for every region, so the feed of one (the map leads there) moves to its people. */
function regionPath(path: string, search: string): string | null {
  return path === GUEST_FEED_PATH && new URLSearchParams(search).get('provinceCode') ? '/guest/filter' : null;
}

function matchPattern(path: string): string | null {
  for (const [pattern, target] of PATTERNS) {
    const segment = new RegExp(`^${pattern.replace(':id', '([^/]+)')}$`).exec(path)?.[1];
    if (segment) return target.replace(':id', () => segment);
  }
  return null;
}

/** The id of a quote names no route: only the page that opened it can tell which it belongs to. */
function quotedRoutePath(path: string, state: unknown): string | null {
  if (!/^\/guest\/quote\/[^/]+$/.test(path)) return null;
  return addressOrNull(() => address`/travel/${textOf(recordOf(state).routeId).trim()}`);
}

export function appendLocationSuffix(target: string, { search, hash }: Address): string {
  if (!search) return target + hash;
  const [path, fragment] = target.split('#');
  return fragment === undefined ? target + search + hash : `${path}${search}#${fragment}`;
}

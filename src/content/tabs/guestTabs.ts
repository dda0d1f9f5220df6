import { GUEST_FEED_PATH, isWebSiteMode, resolveHomePath } from '#platform/surface.ts';
import { readFeedFilter } from '#records/feed/feedPage.ts';

export type TabKey = 'feed' | 'map' | 'me';

/** Loads a tab's screen ahead of time. */
export type TabPreloads = Partial<Record<TabKey, () => Promise<unknown>>>;

const KEPT_PARAMETERS = ['build29', 'mobile', 'verify'];

/** By its place in the path, as a work's id may well contain "me" or "map". */
export const isTabActive = (key: TabKey, pathname: string) => pathname.split('/')[2] === key;

export const tabPath = (key: TabKey, search: string) => (key === 'feed' ? feedHomePath(search) : `/guest/${key}`);

/** Not one that was narrowed on the map. */
export const isWholeFeed = (pathname: string, search: string) =>
  pathname === GUEST_FEED_PATH && !Object.values(readFeedFilter(new URLSearchParams(search))).some(Boolean);

/** The whole feed, without the filters of the current page and without the opening. */
function feedHomePath(search: string): string {
  if (isWebSiteMode()) return resolveHomePath();
  const current = new URLSearchParams(search);
  const query = new URLSearchParams();
  for (const name of KEPT_PARAMETERS) {
    const value = current.get(name);
    if (value) query.set(name, value);
  }
  query.set('mobile', '1');
  query.set('intro', 'done');
  return `${GUEST_FEED_PATH}?${query}`;
}

/*
 * Holds what a feed screen has loaded in a vanilla zustand store: three lists, the pagination and
 * the load status. A load takes a number from a shared counter before it asks the server, and its
 * answer or failure counts only while that number is still the latest. A first page replaces the
 * lists, while an appended page adds to them and takes its seed from the options. Changes to
 * loaded items go through the same store, so they survive a page that is appended later.
 */
import { createStore } from 'zustand/vanilla';
import { dataOf } from '#core/api/dataOf.ts';
import { getFeedHome } from '#records/feed/feedHome.ts';
import { type FeedFilter, readFeedPage } from '#records/feed/feedPage.ts';
import { appendUnique, type ContentItem, type FeedLists } from '#records/work/contentItem.ts';
import { markLocalFavorites } from '#social/localFavorites.ts';

export type FeedLoadStatus = 'loading' | 'ready' | 'error';

interface FeedPagination {
  page: number;
  limit: number;
  seed: string;
  hasNextPage: boolean;
  total: number;
}

export interface FeedState {
  lists: FeedLists;
  pagination: FeedPagination;
  status: FeedLoadStatus;
  isLoadingMore: boolean;
}

export interface LoadOptions {
  append?: boolean;
  page?: number;
  seed?: string;
  /** Asks the server itself, past the cache. */
  retry?: boolean;
}

/**
 * It carries no status, so clearing empties the lists but leaves the status as it was until the
 * next load sets it.
 */
const NOTHING_LOADED = {
  lists: { blockbusters: [], vlogs: [], stories: [] },
  pagination: { page: 0, limit: 0, seed: '', hasNextPage: false, total: 0 },
  isLoadingMore: false,
} satisfies Partial<FeedState>;

export type FeedPages = ReturnType<typeof createFeedPages>;

/** What one feed screen has loaded. Only the latest request may change it. */
export function createFeedPages() {
  const store = createStore<FeedState>(() => ({ ...NOTHING_LOADED, status: 'loading' }));
  let latestRequest = 0;

  /** Every answer still on its way is dropped. */
  function dropRequests() {
    latestRequest += 1;
  }

  const clear = () => store.setState(NOTHING_LOADED);

  async function loadFeedPage(filter: FeedFilter, options: LoadOptions = {}): Promise<void> {
    const { append = false, retry = false } = options;
    const page = Math.max(1, options.page ?? 1);
    const seed = options.seed?.trim() ?? '';
    // An append would take a newer number and so throw away the first page that is still on its
    // way.
    if (append && store.getState().status === 'loading') return;

    latestRequest += 1;
    const request = latestRequest;
    // A first page also ends a running append, whose own answer will return early and never reset
    // the flag.
    store.setState(append ? { isLoadingMore: true } : { isLoadingMore: false, status: 'loading' });
    try {
      const { pagination, ...sent } = await dataOf(getFeedHome(filter, { page, seed, skipCache: retry }), readFeedPage);
      if (request !== latestRequest) return;
      // Read after the wait, so that items changed meanwhile are kept when the page is appended.
      const { lists } = store.getState();
      const merge = (name: keyof FeedLists, items: ContentItem[]) =>
        append ? appendUnique(lists[name], items) : items;
      store.setState({
        status: 'ready',
        isLoadingMore: false,
        lists: {
          blockbusters: merge('blockbusters', markLocalFavorites(sent.blockbusters)),
          vlogs: merge('vlogs', markLocalFavorites(sent.vlogs)),
          stories: merge('stories', sent.stories),
        },
        pagination: {
          page: pagination.page ?? page,
          limit: pagination.limit ?? 0,
          seed: pagination.seed ?? seed,
          hasNextPage: pagination.hasNextPage,
          total: pagination.total ?? 0,
        },
      });
    } catch {
      if (request !== latestRequest) return;
      // A failed append leaves status and pagination alone, so the same page can be asked for
      // again.
      store.setState(append ? { isLoadingMore: false } : { status: 'error' });
    }
  }

  /** Changes loaded items in place: collected, refreshed or removed ones. */
  const updateLists = (change: (lists: FeedLists) => FeedLists) =>
    store.setState(({ lists }) => ({ lists: change(lists) }));

  return { store, loadFeedPage, dropRequests, clear, updateLists };
}

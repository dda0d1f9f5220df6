import { useEffect, useMemo, useRef, useState } from 'react';
import { useSearchParams } from 'react-router';
import { useStore } from 'zustand';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { onEveryReturn } from '#platform/onEveryReturn.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { readFeedFilter } from '#records/feed/feedPage.ts';
import { REFRESH_FEED_EVENT } from '#records/feed/refreshFeed.ts';
import { createFeedPages } from './feedPages.ts';

const NEXT_PAGE_DISTANCE = 1600;
/** A server that refuses a page is not asked again with every scrolled pixel. */
const PAUSE_AFTER_FAILURE_MS = 1000;

interface FeedPagesOptions {
  /** False on a page that shows one work alone. */
  isEnabled: boolean;
  /** A change of any of these loads the first page anew. */
  reloadOn: readonly unknown[];
}

export type FeedPagesState = ReturnType<typeof useFeedPages>;

/** The feed's lists for the filter in the address, loaded anew whenever they may have become old. */
export function useFeedPages({ isEnabled, reloadOn }: FeedPagesOptions) {
  const [pages] = useState(createFeedPages);
  const state = useStore(pages.store);
  const [query] = useSearchParams();
  const search = query.toString();
  const filter = useMemo(() => readFeedFilter(new URLSearchParams(search)), [search]);
  const isPreviewSession = useAuthStore(({ token }) => isLocalPreviewToken(token));
  const loadedFilter = useRef('');

  useEffect(() => {
    if (!isEnabled) return;
    const filterText = JSON.stringify(filter);
    if (filterText !== loadedFilter.current) pages.clear();
    loadedFilter.current = filterText;
    void pages.loadFeedPage(filter);
    return pages.dropRequests;
  }, [pages, isEnabled, filter, isPreviewSession, ...reloadOn]);

  useEffect(() => {
    if (!isEnabled) return;
    const watching = new AbortController();
    const { signal } = watching;
    const refresh = () => void pages.loadFeedPage(filter, { retry: true });
    const recover = () => {
      if (!document.hidden && pages.store.getState().status === 'error') refresh();
    };
    window.addEventListener(REFRESH_FEED_EVENT, refresh, { signal });
    window.addEventListener('online', recover, { signal });
    onEveryReturn(recover, signal);
    return () => watching.abort();
  }, [pages, isEnabled, filter]);

  const reload = () => void pages.loadFeedPage(filter, { retry: true });
  return { ...state, pages, filter, reload };
}

/** Loads the next page before its place is reached. */
export function useNextPageOnScroll({ pages, filter, pagination }: FeedPagesState, isDetailOpen: boolean) {
  // Installed anew only with a new page, never when a request ends: the first look below would
  // otherwise ask a failing server without pause.
  useEffect(() => {
    const { page, seed, hasNextPage } = pagination;
    if (isUgcDisabled() || isDetailOpen || !hasNextPage) return;
    let pausedUntil = 0;
    const loadWhenNear = async () => {
      if (pages.store.getState().isLoadingMore || Date.now() < pausedUntil) return;
      const distance = document.documentElement.scrollHeight - window.scrollY - window.innerHeight;
      if (distance > NEXT_PAGE_DISTANCE) return;
      await pages.loadFeedPage(filter, { append: true, page: page + 1, seed });
      pausedUntil = Date.now() + PAUSE_AFTER_FAILURE_MS;
    };
    void loadWhenNear();
    window.addEventListener('scroll', loadWhenNear, { passive: true });
    return () => window.removeEventListener('scroll', loadWhenNear);
  }, [pages, filter, pagination, isDetailOpen]);
}

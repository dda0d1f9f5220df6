import { useCallback, useEffect, useRef, useState } from 'react';
import type { FeedPages } from '#content/feed/paging/feedPages.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { type ContentComment, type ContentItem, type FeedLists, sameId } from '#records/work/contentItem.ts';
import { loadWork, type WorkKind } from '#records/work/loadPublicContent.ts';
import { markLocalFavorites } from '#social/localFavorites.ts';

export interface OpenWork {
  item: ContentItem;
  /** Null until the server has been asked for them, and for the latest state of the work with them. */
  comments: ContentComment[] | null;
  /** The card's video that the detail view may take over. */
  cardVideo?: HTMLVideoElement | null;
}

export type OpenWorkState = ReturnType<typeof useOpenWork>;

type Collection = Pick<ContentItem, 'isCollected' | 'collectionCount'>;

const LISTS = { video: ['blockbusters', 'vlogs'], story: ['stories'] } as const;

function mergeIntoLists(lists: FeedLists, kind: WorkKind, id: unknown, fields: ContentItem): FeedLists {
  const merged = { ...lists };
  for (const name of LISTS[kind]) {
    merged[name] = lists[name].map((item) => (sameId(item.id, id) ? { ...item, ...fields } : item));
  }
  return merged;
}

/** The server knows nothing of the videos that a local preview session has collected. */
const asViewerSees = (kind: WorkKind, item: ContentItem) => (kind === 'video' && markLocalFavorites([item])[0]) || item;

/** The video or the picture story that is open over the feed, kept the same there and in the lists. */
export function useOpenWork(kind: WorkKind, updateLists: FeedPages['updateLists'], leftOpen?: ContentItem) {
  const [work, open] = useState<OpenWork | null>(leftOpen ? { item: leftOpen, comments: null } : null);

  const merge = useCallback(
    (id: unknown, fields: ContentItem) => {
      updateLists((lists) => mergeIntoLists(lists, kind, id, fields));
      open((shown) => (shown && sameId(shown.item.id, id) ? { ...shown, item: { ...shown.item, ...fields } } : shown));
    },
    [kind, updateLists],
  );

  // A slow refresh tells of the time before the press on "collect".
  const collectedMeanwhile = useRef(new Map<string, Collection>());
  const staleId = work?.comments === null ? String(work.item.id ?? '') : '';
  useEffect(() => {
    if (!staleId) return;
    let isCurrent = true;
    collectedMeanwhile.current.clear();
    void loadWork(apiClient, kind, staleId)
      .catch(() => null)
      .then((answer) => {
        if (!isCurrent) return;
        if (answer) merge(staleId, { ...asViewerSees(kind, answer.item), ...collectedMeanwhile.current.get(staleId) });
        open((shown) => shown && { ...shown, comments: answer?.comments ?? [] });
      });
    return () => {
      isCurrent = false;
    };
  }, [staleId, kind, merge]);

  return {
    work,
    open,
    /** Opens what the server has just sent. */
    openLoaded(loaded: ContentItem, comments: ContentComment[]) {
      const item = asViewerSees(kind, loaded);
      open({ item, comments });
      merge(item.id, item);
    },
    setCollection(id: unknown, collection: Collection) {
      collectedMeanwhile.current.set(String(id), collection);
      merge(id, collection);
    },
  };
}

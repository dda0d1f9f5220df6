/*
 * Switches a work between collected and not, then writes the resulting flag and count into the
 * matching open-work state. Server toggles run through useWrite, with sendToggle as the request
 * and findToggled to find out what became of it. Videos in a local preview session skip all that
 * and change the favourites on the device.
 */
import type { OpenWorkState } from '#content/feed/openWorks/useOpenWork.ts';
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { posterUrl } from '#records/work/contentDisplay.ts';
import { type ContentItem, firstPlayableUrl, readContentItem } from '#records/work/contentItem.ts';
import { loadWork, type WorkKind } from '#records/work/loadPublicContent.ts';
import { localFavoriteId, toggleLocalFavorite } from '#social/localFavorites.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

/**
 * The kind is part of the key because a video and a story may have the same id. isCollecting must
 * build its key the same way to find a running toggle.
 */
const keyOf = (kind: WorkKind, { id }: ContentItem) => `${kind}:${id}`;

const sendToggle = (kind: WorkKind, { id = '' }: ContentItem) =>
  dataOf(
    kind === 'video'
      ? apiClient.post('/social/collections/toggle', { videoId: id })
      : apiClient.post(address`/image-stories/${id}/collections/toggle`),
    readContentItem,
  );

/** Pressed again, a toggle that was carried out would be undone. */
async function findToggled(kind: WorkKind, { id, isCollected = false }: ContentItem) {
  // Loads the work afresh and compares it with the flag before the press. If it was false and is
  // now true, the toggle took effect and the fresh work serves as the answer; an unchanged flag
  // gives undefined.
  const now = (await loadWork(apiClient, kind, String(id)))?.item;
  return now && Boolean(now.isCollected) !== isCollected ? now : undefined;
}

const toLocalFavorite = (item: ContentItem) => ({
  id: localFavoriteId('video', item.id),
  videoId: item.id,
  type: 'media',
  vid: firstPlayableUrl(item),
  poster: posterUrl(item),
  isVideo: true,
  isVertical: item.isVertical === true,
  title: item.title || item.caption || '影像',
  caption: item.caption || item.title || '影像',
  author: item.author || item.authorName || '',
});

/** Collects a work or lets it go: on the server, or for videos of a local preview session on the device. */
export function useCollecting(works: Readonly<Record<WorkKind, OpenWorkState>>) {
  const { submit, busyKeys } = useWrite(sendToggle, {
    key: keyOf,
    findOut: findToggled,
    subject: (_, { title }) => title ?? '',
    failure: useI18n().copy.feed.feedback.collectionFailed,
  });

  async function toggleCollection(kind: WorkKind, item: ContentItem) {
    // Reads the token at the moment of the press, not from an earlier render.
    if (kind === 'video' && isLocalPreviewToken(useAuthStore.getState().token)) {
      const { isCollected } = toggleLocalFavorite(toLocalFavorite(item));
      // A missing count is taken as 0, and letting go at 0 gives max(0, -1) = 0, never a negative
      // count.
      const collectionCount = Math.max(0, (item.collectionCount ?? 0) + (isCollected ? 1 : -1));
      works.video.setCollection(item.id, { isCollected, collectionCount });
      return;
    }
    const { answer } = await tellFailure(submit(kind, item));
    // Without an answer the shown flag and count stay as they were.
    if (!answer) return;
    // An answer may lack the count; the one the item had is then kept unchanged.
    const { isCollected = false, collectionCount = item.collectionCount } = answer;
    works[kind].setCollection(item.id, { isCollected, collectionCount });
  }

  return { toggleCollection, isCollecting: (kind: WorkKind, item: ContentItem) => busyKeys.has(keyOf(kind, item)) };
}

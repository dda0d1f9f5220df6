/*
 * Stores favourites as a list of records under one device storage key and announces each change on
 * the window. Toggling and removing both end in `store`, which writes the list and then fires the
 * event. Ids are compared as trimmed text, so callers must use the same prefixed form throughout.
 * markLocalFavorites lays the stored marks over a list of works for display.
 */
import { isRecord, listOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { deviceStorage } from '#platform/storage.ts';
import type { ContentItem } from '#records/work/contentItem.ts';

/** Favourites of local preview sessions: they live on the device, newest first. */

const STORAGE_KEY = 'BRISEL_MOCK_FAVORITES';
export const LOCAL_FAVORITES_CHANGED_EVENT = 'ql-local-favorites-changed';

/** Whatever the caller stored, with its id and the time of adding. */
export interface LocalFavorite extends ServerRecord {
  id: string;
  createdAt: string;
}

const trimmedId = (id: unknown): string => textOf(id).trim();

export function localFavoriteId(kind: string, id: unknown): string {
  const own = trimmedId(id);
  // With the kind 'video', '12' becomes 'video_12', and 'video_12' stays as it is. An empty id
  // stays empty, so callers can still recognise it.
  return !own || own.startsWith(`${kind}_`) ? own : `${kind}_${own}`;
}

export function readLocalFavorites(): LocalFavorite[] {
  return listOf(deviceStorage.readJson(STORAGE_KEY))
    .filter(isRecord)
    .map((record) => ({ ...record, id: trimmedId(record.id), createdAt: textOf(record.createdAt) }));
}

export function isLocalFavorite(id: unknown): boolean {
  const wanted = trimmedId(id);
  // Stored records without an id are read back with an empty one, so a blank question would match
  // them without the first check.
  return wanted !== '' && readLocalFavorites().some((favorite) => favorite.id === wanted);
}

export function toggleLocalFavorite(item: ServerRecord): { isCollected: boolean; favorites: LocalFavorite[] } {
  const id = trimmedId(item.id);
  // An item without an id is never stored, as it couldn't be found or removed again.
  if (!id) return { isCollected: false, favorites: readLocalFavorites() };
  if (isLocalFavorite(id)) return { isCollected: false, favorites: removeLocalFavorite(id) };
  const createdAt = textOf(item.createdAt) || new Date().toISOString();
  // The trimmed id and the time come after the spread to replace the item's own values.
  const favorites = [{ ...item, id, createdAt }, ...readLocalFavorites()];
  store(favorites, id, true);
  return { isCollected: true, favorites };
}

export function removeLocalFavorite(id: unknown): LocalFavorite[] {
  const removed = trimmedId(id);
  const favorites = readLocalFavorites();
  // A blank id changes nothing, so there is neither a write nor an event.
  if (!removed) return favorites;
  const rest = favorites.filter((favorite) => favorite.id !== removed);
  store(rest, removed, false);
  return rest;
}

function store(favorites: LocalFavorite[], id: string, isCollected: boolean) {
  // Must come before the event: listeners run during dispatchEvent and may read the list at once.
  deviceStorage.writeJson(STORAGE_KEY, favorites);
  window.dispatchEvent(new CustomEvent(LOCAL_FAVORITES_CHANGED_EVENT, { detail: { id, isCollected } }));
}

/** A local preview session knows of its favourites itself; every other session is told by the server. */
export function markLocalFavorites(items: ContentItem[]): ContentItem[] {
  if (!isLocalPreviewToken(useAuthStore.getState().token)) return items;
  // Collected once, so that storage isn't read again for each item.
  const kept = new Set(readLocalFavorites().map(({ id }) => id));
  return items.map((item) => {
    const id = localFavoriteId('video', item.id);
    if (!id) return item;
    const isCollected = kept.has(id);
    // The own mark raises the count to at least 1 but isn't added to it: a missing count becomes 1
    // when kept and 0 otherwise, while 7 stays 7.
    return { ...item, isCollected, collectionCount: Math.max(item.collectionCount ?? 0, isCollected ? 1 : 0) };
  });
}

/*
 * Lists the user's favourites for the account page, filters them by category and removes them one
 * at a time. The items come from the server, or from the device in a preview session, while an
 * operator gets an empty list and no request. A removal on the server goes through a write whose
 * answer is cut out of the loaded list; one on the device leaves it to the listeners below to read
 * the list again. The category is applied to the loaded items at render, so changing it loads
 * nothing.
 */
import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { useList } from '#account/me/useList.ts';
import type { Viewer } from '#account/me/viewer.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useEntryChoice } from '#core/useEntryChoice.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { LOCAL_FAVORITES_CHANGED_EVENT, readLocalFavorites, removeLocalFavorite } from '#social/localFavorites.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { loadMyFavorites, toggleMyFavorite } from './collectionsApi.ts';
import {
  FAVORITE_CATEGORIES,
  type FavoriteCategoryId,
  type FavoriteItem,
  favoriteDestination,
  favoriteKey,
  matchesFavoriteCategory,
  normalizeFavorite,
} from './favoriteItem.ts';

const CATEGORY_IDS = FAVORITE_CATEGORIES.map(({ id }) => id);

const REMOVED = { isCollected: false, collectionCount: 0 };

/**
 * Compares by key because a reload builds new item objects, which would not be equal by reference.
 */
const isSame = (item: FavoriteItem) => (other: FavoriteItem) => favoriteKey(other) === favoriteKey(item);

const readFromDevice = async () => readLocalFavorites().map(normalizeFavorite);

export type MyFavorites = ReturnType<typeof useMyFavorites>;

export function useMyFavorites({ isHqOperator, isPreview }: Viewer) {
  const { feedback } = useI18n().copy.me;
  const navigate = useNavigate();
  const hasPublicPages = usePublicPages();
  // The operator test comes first, so an operator in a preview session has no list either.
  // isPreview is an input because it decides the source.
  const list = useList([isPreview], isHqOperator ? null : isPreview ? readFromDevice : loadMyFavorites);
  const [activeFavTab, setFavTab] = useEntryChoice('favorites', CATEGORY_IDS, 'works');
  const [isEditingFav, setEditingFav] = useState(false);

  useEffect(() => {
    if (!isPreview) return;
    const listening = new AbortController();
    // The browser fires 'storage' only in other documents, so a change made in this one needs the
    // custom event as well. One signal takes both listeners off again.
    for (const name of [LOCAL_FAVORITES_CHANGED_EVENT, 'storage']) {
      window.addEventListener(name, list.reload, { signal: listening.signal });
    }
    return () => listening.abort();
  }, [isPreview, list.reload]);

  // The server call toggles, so an answer with isCollected true means that the item is kept and
  // the list stays untouched. findOut judges by a fresh list: an absent item counts as REMOVED,
  // while an item still there, or a reload that brings no list, gives undefined and settles
  // nothing.
  const removal = useWrite(toggleMyFavorite, {
    key: favoriteKey,
    failure: feedback.removeFavoriteFailed,
    // Toggled again, an item that is gone already would be kept anew.
    findOut: async (item) => ((await list.reload())?.some(isSame(item)) === false ? REMOVED : undefined),
    subject: ({ title }) => title,
    onSuccess: ({ isCollected }, item) =>
      isCollected || list.change((items) => items.filter((other) => !isSame(item)(other))),
  });

  async function remove(item: FavoriteItem) {
    if (!(await askConfirmation(feedback.removeFavoriteConfirm))) return;
    // The device finds its entry by item.id, not by favoriteKey, and the write with its busy state
    // is not involved.
    if (isPreview) return void removeLocalFavorite(item.id);
    await tellFailure(removal.submit(item));
  }

  function open(item: FavoriteItem) {
    const destination = favoriteDestination(item, hasPublicPages);
    // An item without a destination stays where it is: the click does nothing.
    if (destination) navigate(destination.path, { state: destination.state });
  }

  return {
    list,
    shown: list.data?.filter((item) => matchesFavoriteCategory(item, activeFavTab)) ?? [],
    activeFavTab,
    // Leaves editing along with the category, so that the next one does not open ready for
    // removal.
    changeFavTab(id: FavoriteCategoryId) {
      setFavTab(id);
      setEditingFav(false);
    },
    isEditingFav,
    setEditingFav,
    isRemoving: (item: FavoriteItem) => removal.busyKeys.has(favoriteKey(item)),
    remove,
    open,
  };
}

/*
 * Shows the kept items of one category, with chips to change it and a mode in which items can be
 * removed. The state and the actions belong to `favorites`; this component adds the wording of
 * each layout and a hint that more chips lie to the right. Until `list.data` is there, neither
 * count nor grid is drawn, so an unread list never passes for zero items.
 */
import { Building2, ChevronRight, Images, MapPin, Minus, Play, ShoppingBag, Ticket, UserRound } from 'lucide-react';
import { useCallback, useState } from 'react';
import { AccountMedia } from '#account/me/AccountMedia.tsx';
import { ListStatus } from '#account/me/ListStatus.tsx';
import type { MeLayout } from '#account/me/sections.ts';
import { PlacedList } from '#ui/list/PlacedList.tsx';
import { useChosenInSight } from '#ui/tabs/useChosenInSight.ts';
import { FAVORITE_CATEGORIES, favoriteCategoryWord, favoriteKey } from './favoriteItem.ts';
import type { MyFavorites } from './useMyFavorites.ts';

/**
 * The names must match the `iconKey` values of `FAVORITE_CATEGORIES`, which are looked up here.
 */
const ICONS = { Images, UserRound, MapPin, Building2, Ticket, ShoppingBag };

/**
 * Both layouts need the same members, as the component reads them without asking which layout it
 * has. Only the phone's `empty` uses the category: `products` gives 暂无物产收藏.
 */
const WORDS = {
  mobile: {
    categories: '收藏分类，可横向滑动',
    count: (count: number) => `共 ${count} 项内容`,
    manage: '管理',
    empty: (category: string) => `暂无${favoriteCategoryWord(category)}收藏`,
  },
  web: {
    categories: '收藏分类',
    count: (count: number) => `共 ${count} 项`,
    manage: '管理收藏',
    empty: () => '还没有收藏这一类内容。遇到喜欢的，记得留下来。',
  },
};

export function FavoritesSection({ favorites, layout }: { favorites: MyFavorites; layout: MeLayout }) {
  // `list` is the read with its state, `shown` what the active category leaves of it. The count
  // and the empty message go by `shown`, so a category can be empty while others are not.
  const { list, shown, activeFavTab, isEditingFav } = favorites;
  const words = WORDS[layout];
  const [chipRow, hasMoreChips] = useHasMoreToTheRight();
  return (
    <>
      <div ref={useChosenInSight(activeFavTab)} className="me-categories">
        <fieldset ref={chipRow} aria-label={words.categories}>
          {FAVORITE_CATEGORIES.map(({ id, label, iconKey }) => {
            const Icon = ICONS[iconKey];
            return (
              <button
                key={id}
                type="button"
                aria-pressed={id === activeFavTab}
                onClick={() => favorites.changeFavTab(id)}
              >
                <Icon size={16} strokeWidth={1.6} aria-hidden="true" />
                {label}
              </button>
            );
          })}
        </fieldset>
        {hasMoreChips && (
          <span className="me-categories-more">
            <ChevronRight size={18} aria-hidden="true" />
          </span>
        )}
      </div>

      {list.data && (
        <div className="me-count">
          <p role="status">{words.count(shown.length)}</p>
          {shown.length > 0 && (
            <button type="button" onClick={() => favorites.setEditingFav(!isEditingFav)}>
              {isEditingFav ? '完成' : words.manage}
            </button>
          )}
        </div>
      )}
      {list.data && (
        <PlacedList key={activeFavTab} as="ul" className="me-grid">
          {shown.map((item) => (
            <li key={favoriteKey(item)}>
              <button type="button" className="me-tile" disabled={isEditingFav} onClick={() => favorites.open(item)}>
                <AccountMedia item={item} />
                <strong>{item.title}</strong>
              </button>
              <div className="me-tile-corner">
                {item.isVideo && !isEditingFav && <Play className="me-mark" aria-hidden="true" />}
                {isEditingFav && (
                  <button
                    type="button"
                    className="paper-icon-button"
                    aria-label={`取消收藏${item.title}`}
                    disabled={favorites.isRemoving(item)}
                    onClick={() => favorites.remove(item)}
                  >
                    <Minus className="me-mark is-danger" aria-hidden="true" />
                  </button>
                )}
              </div>
            </li>
          ))}
        </PlacedList>
      )}
      <ListStatus list={list} empty={shown.length === 0 && words.empty(activeFavTab)} />
    </>
  );
}

/**
 * `scrollLeft` can be fractional while the two widths are rounded, so the end may never measure
 * exactly 0. With 600 wide content in a 360 wide row, 237 scrolled leaves 3 and hides the hint;
 * 200 leaves 40 and shows it.
 */
const SLACK_PX = 4;

/** The ref of a row that scrolls sideways, and whether its end is still out of sight. */
function useHasMoreToTheRight() {
  const [hasMore, setHasMore] = useState(false);
  // The empty dependency list keeps this ref the same function; a new one on each render would
  // make React detach and attach the row every time.
  const watch = useCallback((row: HTMLElement | null) => {
    if (!row) return;
    const measure = () => setHasMore(row.scrollWidth - row.clientWidth - row.scrollLeft > SLACK_PX);
    const watching = new AbortController();
    // Measures once without waiting for an event, as a row that is never scrolled would otherwise
    // keep the initial `false`.
    const frame = requestAnimationFrame(measure);
    row.addEventListener('scroll', measure, { signal: watching.signal, passive: true });
    window.addEventListener('resize', measure, { signal: watching.signal });
    // React runs this when the row goes. One abort removes both listeners, including the one on
    // `window`, which would outlive the row.
    return () => {
      cancelAnimationFrame(frame);
      watching.abort();
    };
  }, []);
  return [watch, hasMore] as const;
}

/*
 * Shows works as a row of links while the parent owns the selection. The filmstrip hook scrolls
 * the track and reports an index once a card is centred; here that index becomes a work and goes
 * to `onSelect`. The parent's new `selected` then moves the highlight, the tab stop and the
 * disabled state of the buttons. Buttons and side arrows both go through `step`, which only
 * scrolls, so the selection follows from the scrolling.
 */
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { homeItemTitle, homePlayableUrl } from '#content/home/home.ts';
import { centreCard, onSideArrow } from '#content/home/homeScrolling.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { publicStoryPath } from '#records/work/workPaths.ts';
import { NamedLink } from '#site/NamedLink.tsx';
import { HomeFilmThumbnail } from './HomeFilmThumbnail.tsx';
import { useFilmstrip } from './useFilmstrip.ts';
import './homeFilmstrip.css';

interface HomeFilmstripProps {
  works: readonly ContentItem[];
  /**
   * Must be the very object held in `works`: it is compared by identity, so a copy with the same
   * id would match no card.
   */
  selected: ContentItem;
  onSelect: (work: ContentItem) => void;
}

/** All works in one row. The keyboard meets it as one stop, the selected card, and moves on with the arrows. */
export function HomeFilmstrip({ works, selected, onSelect }: HomeFilmstripProps) {
  const selectedIndex = works.indexOf(selected);
  // An index with no work behind it falls back to the current selection, so `onSelect` gets a work
  // in either case.
  const { track, step, dropAim } = useFilmstrip(works.length, selectedIndex, (index) =>
    onSelect(works[index] ?? selected),
  );
  // With one work both ends are reached at once and both buttons would be disabled, so they are
  // left out.
  const hasArrows = works.length > 1;

  // `step` already starts the scroll to the card it returns. Focusing with `preventScroll` keeps
  // the browser from adding a scroll of its own.
  return (
    <nav
      className="home-filmstrip"
      aria-label="首页内容流"
      onKeyDown={onSideArrow((direction) => step(direction)?.focus({ preventScroll: true }))}
    >
      {hasArrows && (
        <button type="button" aria-label="向前浏览内容" disabled={selectedIndex === 0} onClick={() => step(-1)}>
          <ChevronLeft size={20} strokeWidth={1.5} aria-hidden="true" />
        </button>
      )}
      <div className="home-filmstrip-track" ref={track} onWheel={dropAim} onPointerDown={dropAim}>
        {works.map((work, index) => (
          <NamedLink
            key={work.id}
            className={work === selected ? 'home-film-card is-selected' : 'home-film-card'}
            to={publicStoryPath(work)}
            name={`查看内容：${homeItemTitle(work)}`}
            aria-current={work === selected || undefined}
            data-content-id={work.id}
            tabIndex={work === selected ? 0 : -1}
            onFocus={({ currentTarget }) => {
              // A card under the mouse has to stay there until the button is let go.
              if (currentTarget.matches(':focus-visible')) centreCard(track.current, index, 'auto');
            }}
          >
            <HomeFilmThumbnail work={work} active={work === selected} />
            <span className="home-film-caption">
              <small>{homePlayableUrl(work) ? '影像' : '图文'}</small>
              <span>{homeItemTitle(work)}</span>
            </span>
          </NamedLink>
        ))}
      </div>
      {hasArrows && (
        <button
          type="button"
          aria-label="向后浏览内容"
          disabled={selectedIndex === works.length - 1}
          onClick={() => step(1)}
        >
          <ChevronRight size={20} strokeWidth={1.5} aria-hidden="true" />
        </button>
      )}
    </nav>
  );
}

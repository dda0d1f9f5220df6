/*
 * Draws the feed screen: top bar, column of cards or a state panel, the about sheet and the open
 * work. The lists that useFeedPages loads pass through arrangeFeed into slots, and FeedColumn
 * turns each slot into a card. One Map of mounted cards is shared by the column, useFeedDetail and
 * usePlaceAcrossPages, so all three speak of the same elements. useFeedDetail also gets the lists
 * and the function that updates them, and whether a work is open feeds back into paging and card
 * previews.
 */
import { ChevronDown, Funnel } from 'lucide-react';
import { memo, type Ref, Suspense, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { useHoldsFirstPicture, useIsPastFirstPicture } from '#core/firstPicture.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import type { FeedSlot } from '#records/work/contentItem.ts';
import { FirstLaunchGuideOverlay } from '#ui/guide/FirstLaunchGuideOverlay.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { FeedCard } from './cards/FeedCard.tsx';
import { arrangeFeed } from './cards/feedArrangement.ts';
import { useLabelWithWords } from './cards/useLabelWithWords.ts';
import { FeedStatePanel } from './FeedStatePanel.tsx';
import { FeedDetail } from './openWorks/FeedDetail.tsx';
import { type FeedDetailOptions, useFeedDetail } from './openWorks/useFeedDetail.ts';
import { usePlaceAcrossPages } from './paging/feedPlace.ts';
import { useFeedPages, useNextPageOnScroll } from './paging/useFeedPages.ts';
import { useCardPreviews } from './previews/useCardPreviews.ts';
import { useIpadLayout } from './useIpadLayout.ts';
import './feed.css';

const AboutSheet = lazyScreen(() => import('#site/about/AboutSheet.tsx'), 'AboutSheet');

/**
 * Joins the time and up to six random base-36 digits. slice(2, 8) drops the leading "0.", so 0.5,
 * written "0.i", gives just "i".
 */
const makeScreenSeed = () => `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 8)}`;

type OpenCard = (slot: FeedSlot, card: HTMLElement) => void;

/** The feed: one column of works that play as they come to the middle, with the open work laid over it. */
export function Feed(options: FeedDetailOptions) {
  const { managedDetailPlayback = false, directContentLoader } = options;
  // With a direct loader but no managed playback, showsFeed stays false, so neither the top bar
  // nor the column is ever drawn. MobileFeed passes managed playback, so there the feed follows
  // once the first picture is past.
  const isPastFirstPicture = useIsPastFirstPicture();
  // A work that the page opens on comes first, the feed under it later.
  const showsFeed = !directContentLoader || (managedDetailPlayback && isPastFirstPicture);
  const navigate = useNavigate();
  const { copy } = useI18n();
  const [isAboutOpen, setAboutOpen] = useState(false);
  // Passing the function itself makes React call it on the first render only. A new seed on each
  // render would rearrange the cards under the reader.
  const [screenSeed] = useState(makeScreenSeed);

  const feed = useFeedPages({ isEnabled: showsFeed, reloadOn: [directContentLoader, managedDetailPlayback] });
  const { lists, pagination, filter } = feed;
  // An empty page seed also falls back to the screen's own. Slots are computed again only when the
  // lists or the seed change.
  const seed = pagination.seed || screenSeed;
  const slots = useMemo(() => arrangeFeed(lists, seed), [lists, seed]);
  const column = useRef<HTMLDivElement>(null);
  useHoldsFirstPicture(showsFeed && feed.status === 'loading');

  // Created once and changed in place: registering a card renders nothing, and the column's memo
  // sees the same Map each time.
  const [cards] = useState(() => new Map<string, HTMLElement>());
  const { updateLists } = feed.pages;
  const detail = useFeedDetail({ ...options, lists, updateLists, cards });
  const openVideo = detail.video.work;
  const openStory = detail.story.work;
  // A work that is still awaited counts as open too, before there is a video or story to show.
  const isDetailOpen = Boolean(openVideo ?? openStory ?? detail.awaited);
  useNextPageOnScroll(feed, isDetailOpen);
  usePlaceAcrossPages(cards, feed.pages);

  // Previews count as covered by an open work, by the about sheet, and until the first picture is
  // past.
  const isCovered = isDetailOpen || isAboutOpen || !isPastFirstPicture;
  useCardPreviews({ column, slots, isCovered, managedDetailPlayback });

  // Any code can close the about sheet by sending this window event. The empty dependency list is
  // enough, since a state setter keeps its identity.
  useEffect(() => {
    const closeAbout = () => setAboutOpen(false);
    window.addEventListener('reset-feed-view', closeAbout);
    return () => window.removeEventListener('reset-feed-view', closeAbout);
  }, []);

  // Its identity must not change: an open detail renders the feed several times a second.
  const latestOpen = useRef(detail.openFromCard);
  // Set on every render, so the callback below, which is created once, still reaches the newest
  // handler and the lists it works with.
  latestOpen.current = detail.openFromCard;
  const openCard = useCallback<OpenCard>((slot, card) => latestOpen.current(slot, card), []);

  // The first label or code that is not empty wins. It names the top bar, the main landmark and
  // the panel for an empty region.
  const region = filter.territoryLabel || filter.filter || filter.cityCode || filter.provinceCode;
  const openFilter = () => navigate('/guest/filter');
  const openMap = () => navigate('/guest/map');

  return (
    <div className="feed-runtime-shell" data-ipad-layout={useIpadLayout()}>
      {showsFeed && <FeedTopBar region={region} onOpenAbout={() => setAboutOpen(true)} onOpenFilter={openFilter} />}
      {isAboutOpen && (
        <Suspense>
          <AboutSheet
            aboutSections={copy.feed.aboutSections.filter((section) => section.trim())}
            copy={copy}
            onClose={() => setAboutOpen(false)}
          />
        </Suspense>
      )}
      {showsFeed && (
        <main aria-label={region || '首页'}>
          {slots.length > 0 ? (
            <FeedColumn
              columnRef={column}
              slots={slots}
              cards={cards}
              onOpen={openCard}
              isPastFirstPicture={isPastFirstPicture}
            />
          ) : (
            <FeedStatePanel
              status={feed.status}
              activeTerritoryLabel={region}
              onRetry={feed.reload}
              onOpenFilter={openFilter}
              onOpenMap={openMap}
            />
          )}
        </main>
      )}
      <FeedDetail {...options} detail={detail} />
      {!openStory && <FirstLaunchGuideOverlay surface={openVideo ? 'video-detail' : 'feed'} />}
    </div>
  );
}

interface FeedTopBarProps {
  /** Empty on the whole feed. */
  region: string;
  onOpenAbout: () => void;
  onOpenFilter: () => void;
}

function FeedTopBar({ region, onOpenAbout, onOpenFilter }: FeedTopBarProps) {
  // The hook supplies both the button's props and the id of the visible words, so the two must
  // stay together. Pressing down already starts loading the about sheet, before the click that
  // opens it.
  const name = useLabelWithWords('Open feed intro');
  return (
    <header className="feed-topbar">
      <h1>
        <button
          type="button"
          className="feed-topbar-brand"
          {...name.button}
          onPointerDown={AboutSheet.preload}
          onClick={onOpenAbout}
        >
          <span id={name.wordsId}>
            QuenloTavrin <small>BRISEL</small>
          </span>
          <ChevronDown size={16} strokeWidth={1.6} aria-hidden="true" />
        </button>
      </h1>
      {region && <p>{region}</p>}
      <button
        type="button"
        className="feed-topbar-filter"
        aria-label="Open filter"
        data-onboarding-target="feed-filter"
        onClick={onOpenFilter}
      >
        <Funnel size={20} strokeWidth={1.6} aria-hidden="true" />
      </button>
    </header>
  );
}

interface FeedColumnProps {
  columnRef: Ref<HTMLDivElement>;
  slots: readonly FeedSlot[];
  /** Holds each mounted card under the text of its item's id. */
  cards: Map<string, HTMLElement>;
  onOpen: OpenCard;
  isPastFirstPicture: boolean;
}

/**
 * The memo pays off only while every prop keeps its identity: slots come from useMemo, the Map
 * from state, and onOpen from a callback without dependencies. An inline function passed here
 * would render all cards again with each update of an open detail.
 */
const FeedColumn = memo(function FeedColumn({ columnRef, slots, cards, onOpen, isPastFirstPicture }: FeedColumnProps) {
  const register = (slot: FeedSlot) => (card: HTMLElement | null) => {
    const id = String(slot.video.id ?? '');
    if (card) cards.set(id, card);
    // Serves as the cleanup of the ref, run when the card leaves or the ref is replaced.
    return () => {
      // The same work can stand in two slots, and the later card then holds the entry. The
      // comparison keeps the earlier card from deleting an entry that is no longer its own.
      if (cards.get(id) === card) cards.delete(id);
    };
  };
  // The index in the key keeps two slots with the same work and variant apart. Card 0 starts
  // active, and the others hold their pictures back until the first picture is past.
  return (
    <div className="feed-page-shell">
      <div className="feed-stack" ref={columnRef}>
        {slots.map((slot, index) => (
          <FeedCard
            key={`${slot.video.id}-${slot.variant.key}-${index}`}
            video={slot.video}
            variant={slot.variant}
            onOpen={(event) => onOpen(slot, event.currentTarget)}
            cardRef={register(slot)}
            isInitiallyActive={index === 0}
            holdsPictureBack={index > 0 && !isPastFirstPicture}
          />
        ))}
      </div>
    </div>
  );
});

import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';
import { useLocation, useNavigate, useParams } from 'react-router';
import type { StoryProps, TheaterProps } from '#content/detail/detailProps.ts';
import type { FeedPages } from '#content/feed/paging/feedPages.ts';
import { type FeedCards, handOverFeedPlace, useFeedPlace } from '#content/feed/paging/feedPlace.ts';
import { addressOrNull } from '#core/address.ts';
import { goBackOrFallback, type ReturnTarget, returnTargetOf, returnToPage } from '#core/navigation.ts';
import { recordOf } from '#core/serverValues.ts';
import { type ContentItem, type FeedLists, type FeedSlot, sameId } from '#records/work/contentItem.ts';
import type { WorkKind } from '#records/work/loadPublicContent.ts';
import { guestContentPath } from '#records/work/workPaths.ts';
import { closingTarget } from './detailRoute.ts';
import { prepareTheaterItem } from './openFromCard.ts';
import { type DirectContentLoader, type FoundWork, useDirectWork, useRequestedWork } from './useAddressedWork.ts';
import { useCoverEntry } from './useCoverEntry.ts';
import { useOpenWork } from './useOpenWork.ts';

/** What the route that mounts the feed decides about its details. */
export interface FeedDetailOptions {
  /** The feed is part of the public web site and leads back to its pages. */
  officialWebMode?: boolean;
  /** The detail view plays the video itself. */
  managedDetailPlayback?: boolean;
  TheaterComponent?: ComponentType<TheaterProps>;
  StoryComponent?: ComponentType<StoryProps>;
  /** Loads the work that the address names. */
  directContentLoader?: DirectContentLoader;
}

interface FeedDetailInputs extends FeedDetailOptions {
  lists: FeedLists;
  updateLists: FeedPages['updateLists'];
  cards: FeedCards;
}

/** What was open when the feed was left, for who comes back to that history entry by the browser's own buttons. */
let left: { key: string; video?: ContentItem; story?: ContentItem; isMinimized: boolean } | undefined;

export type FeedDetailState = ReturnType<typeof useFeedDetail>;

/** Which work is open over the feed, how it got there and where closing it leads. */
export function useFeedDetail(inputs: FeedDetailInputs) {
  const { directContentLoader, managedDetailPlayback: isManaged = false, lists, updateLists, cards } = inputs;
  const route = { ...useLocation(), ...useParams<'id' | 'storyId'>() };
  const navigate = useNavigate();
  // The entry on which the page was loaded has no key of its own, and no work was opened from a card on it.
  const [leftHere] = useState(() => (left?.key === route.key && route.key !== 'default' ? left : undefined));
  const video = useOpenWork('video', updateLists, leftHere?.video);
  const story = useOpenWork('story', updateLists, leftHere?.story);
  const [isMinimized, setMinimized] = useState(leftHere?.isMinimized ?? false);
  const showCard = useFeedPlace(cards, lists);

  const keepOpenWorks = useEffectEvent(() => {
    left = { key: route.key, video: video.work?.item, story: story.work?.item, isMinimized };
  });
  useEffect(() => {
    const item = leftHere?.story ?? leftHere?.video;
    if (item) showCard(String(item.id));
    return () => keepOpenWorks();
  }, [leftHere, showCard]);

  function dismiss(kind: WorkKind) {
    ({ video, story })[kind].open(null);
    if (kind === 'video') setMinimized(false);
  }

  function dismissAll() {
    dismiss('video');
    dismiss('story');
  }

  // The addresses of single works share one mounted feed.
  const [shownAt, setShownAt] = useState(route.pathname);
  if (shownAt !== route.pathname) {
    setShownAt(route.pathname);
    dismissAll();
  }

  const resetView = useEffectEvent(dismissAll);
  useEffect(() => {
    const reset = () => resetView();
    window.addEventListener('reset-feed-view', reset);
    return () => window.removeEventListener('reset-feed-view', reset);
  }, []);

  const openWorks = Number(video.work !== null) + Number(story.work !== null);
  const addCoverEntry = useCoverEntry(openWorks, (count) => {
    if (count >= openWorks) dismissAll();
    else dismiss(isMinimized ? 'story' : 'video');
  });

  function openFound({ kind, item, comments }: FoundWork) {
    const holder = { video, story }[kind];
    if (comments) holder.openLoaded(item, comments);
    else holder.open({ item, comments: null });
    if (kind === 'video') setMinimized(false);
    showCard(String(item.id));
  }
  const missing = useRequestedWork(route, lists, !directContentLoader, openFound);
  const awaited = useDirectWork(directContentLoader, route.id, openFound) ?? missing;

  /** The feed that shows next starts where this one stands. */
  const keepPlace = () => handOverFeedPlace(cards);

  function goTo({ path, state }: ReturnTarget) {
    keepPlace();
    navigate(path, { replace: true, state });
  }

  function openFromCard(slot: FeedSlot, card: HTMLElement) {
    const { id = '' } = slot.video;
    if (isManaged && directContentLoader) {
      const path = addressOrNull(() => guestContentPath(id));
      if (sameId(id, route.id)) setMinimized(false);
      else if (path) goTo({ path, state: recordOf(route.state) });
    } else if (slot.slotType === 'story') {
      addCoverEntry();
      story.open({ item: { ...slot.video, feedSlotType: slot.slotType }, comments: null });
    } else {
      // A work with an address of its own has its entry already.
      if (!video.work && !route.id) addCoverEntry();
      setMinimized(false);
      if (!video.work || !sameId(id, video.work.item.id)) video.open(prepareTheaterItem(slot, card, isManaged));
    }
  }

  function close(kind: WorkKind) {
    const target = closingTarget(kind, route, isManaged);
    const hasOpener = Boolean(route.storyId || (route.id && (isManaged || returnTargetOf(route).returnTo)));
    // A work with an address of its own stays until that is left, so that no feed flashes up behind it.
    if (!target || !hasOpener) dismiss(kind);
    if (!target) return;
    keepPlace();
    if (hasOpener) goBackOrFallback(navigate, target);
    else returnToPage(navigate, target.path, { replace: true, state: target.state });
  }

  return {
    video,
    story,
    awaited,
    isMinimized,
    minimize: () => setMinimized(true),
    unminimize: () => setMinimized(false),
    openFromCard,
    close,
    updateLists,
    keepPlace,
  };
}

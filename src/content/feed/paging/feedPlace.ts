import { useCallback, useEffect, useRef } from 'react';
import { useLocation } from 'react-router';
import type { FeedPages } from './feedPages.ts';

/** The mounted cards by the text of their item's id. */
export type FeedCards = ReadonlyMap<string, HTMLElement>;

interface FeedPlace {
  cardId: string;
  /** How far the card was from the top of the window; without it the card goes to the middle. */
  top?: number;
}

/** On its way from one address of the feed to the next: the app shows every new path from its top. */
let handedOver: FeedPlace | null = null;

/** To be called right before the feed changes its address or its order. */
export function handOverFeedPlace(cards: FeedCards): void {
  const middle = [...cards].find(([, card]) => card.dataset.active === 'true');
  handedOver = middle ? { cardId: middle[0], top: middle[1].getBoundingClientRect().top } : null;
}

/** A next page arranges the whole column anew: the card that is being watched stays where it is on the screen. */
export function usePlaceAcrossPages(cards: FeedCards, { store }: FeedPages): void {
  useEffect(() => {
    return store.subscribe((now, before) => {
      if (before.isLoadingMore && now.pagination !== before.pagination) handOverFeedPlace(cards);
    });
  }, [cards, store]);
}

/** Keeps the feed where the person was; the returned function brings a work's card to the middle. */
export function useFeedPlace(cards: FeedCards, lists: unknown) {
  const wanted = useRef<FeedPlace | null>(null);
  const { pathname } = useLocation();

  const settle = useCallback(() => {
    const card = wanted.current && cards.get(wanted.current.cardId);
    if (!wanted.current || !card) return;
    const { top } = wanted.current;
    wanted.current = null;
    if (top === undefined) card.scrollIntoView({ block: 'center' });
    else window.scrollBy(0, card.getBoundingClientRect().top - top);
  }, [cards]);

  // A new path has lost the place, new lists may bring the card.
  useEffect(() => {
    wanted.current = handedOver ?? wanted.current;
    handedOver = null;
    settle();
  }, [pathname, lists, settle]);

  return useCallback(
    (cardId: string) => {
      wanted.current ??= { cardId };
      requestAnimationFrame(settle);
    },
    [settle],
  );
}

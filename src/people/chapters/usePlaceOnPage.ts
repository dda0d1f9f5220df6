import { type RefObject, useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { useLocation } from 'react-router';
import { recordOf, textOf } from '#core/serverValues.ts';

/**
 * How far below the window's top the chapters began, for each history entry of a person's page. Counted from there,
 * a place stays the same when the bio above has been folded again.
 */
const places = new Map<string, number>();

const OWN_MOVES = ['wheel', 'touchstart', 'pointerdown', 'keydown'];

/**
 * Puts a visitor who comes back where they were: by history to the entry itself, or by a page's button to a new entry
 * that names the one they left. True when the current entry has such a place.
 */
export function usePlaceOnPage(personKey: string, chapters: RefObject<HTMLElement | null>, isShown: boolean): boolean {
  const { key, state } = useLocation();
  const entry = `${personKey} ${key}`;
  // The state is handed on to later entries, for which the one that was left means nothing.
  const [arrival] = useState({ entry, left: `${personKey} ${textOf(recordOf(state).leftEntry)}` });
  const place = useMemo(
    () => places.get(entry) ?? (entry === arrival.entry ? places.get(arrival.left) : undefined),
    [entry, arrival],
  );

  // A layout effect, so that it has ended before the next page moves the window.
  useLayoutEffect(() => {
    const listening = new AbortController();
    const note = () => chapters.current && places.set(entry, chapters.current.getBoundingClientRect().top);
    window.addEventListener('scroll', note, { passive: true, signal: listening.signal });
    window.addEventListener('click', note, { capture: true, signal: listening.signal });
    return () => listening.abort();
  }, [entry, chapters]);

  useEffect(() => {
    if (isShown && place !== undefined && chapters.current) return bringTo(chapters.current, place);
  }, [isShown, place, chapters]);

  return place !== undefined;
}

/** A list may still be on its way: tries again as the page grows, unless the visitor has moved on by themselves. */
function bringTo(element: HTMLElement, top: number) {
  if (!window.ResizeObserver) return;
  const distance = () => element.getBoundingClientRect().top - top;
  const listening = new AbortController();
  const growth = new ResizeObserver(() => {
    window.scrollBy({ top: distance(), behavior: 'instant' });
    if (Math.abs(distance()) < 1) stop();
  });
  function stop() {
    growth.disconnect();
    listening.abort();
  }
  growth.observe(element.parentElement ?? element);
  for (const move of OWN_MOVES) window.addEventListener(move, stop, { passive: true, signal: listening.signal });
  return stop;
}

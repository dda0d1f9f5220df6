/*
 * Holds the behaviour of the tab bar. A press starts the screen's load, tells the feed to stop its
 * media when another tab is chosen, marks the tab as pending, and opens the destination one frame
 * later. Preloads also run by themselves in idle time after the first picture.
 */
import { useEffect, useRef, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useAfterFirstPicture } from '#core/firstPicture.ts';
import { isTabActive, isWholeFeed, type TabKey, type TabPreloads, tabPath } from './guestTabs.ts';

const PENDING_MS = 4500;
const IDLE_DEADLINE_MS = 3200;
const IDLE_GUESS_MS = 2200;

/** Returns what cancels the work. */
function whenIdle(work: () => void): () => void {
  // Not every browser has `requestIdleCallback`; the others get a plain delay.
  if (typeof requestIdleCallback === 'function') {
    const request = requestIdleCallback(work, { timeout: IDLE_DEADLINE_MS });
    return () => cancelIdleCallback(request);
  }
  const timer = setTimeout(work, IDLE_GUESS_MS);
  return () => clearTimeout(timer);
}

function useTabPreloads(preloads: TabPreloads) {
  const started = useRef(new Set<TabKey>()).current;

  function preload(key: TabKey) {
    const load = preloads[key];
    if (!load || started.has(key)) return;
    // Noted before the load settles, so that a second call meanwhile starts nothing. A failure
    // removes the key and allows another try.
    started.add(key);
    load().catch(() => started.delete(key));
  }

  useAfterFirstPicture(() =>
    whenIdle(() => {
      preload('map');
      preload('me');
    }),
  );

  return preload;
}

export function useGuestTabs(preloads: TabPreloads) {
  const { pathname, search } = useLocation();
  const navigate = useNavigate();
  const preload = useTabPreloads(preloads);
  const [pending, setPending] = useState<{ key: TabKey; pressedAt: string } | null>(null);
  // Setting state during render makes React render again at once, so the old mark is not painted
  // on the new path. The condition is then false, which ends the loop.
  if (pending && pending.pressedAt !== pathname) setPending(null);

  // For presses that leave the path as it is. Each press stores a new object, so pressing again
  // restarts the time.
  useEffect(() => {
    if (!pending) return;
    const timer = setTimeout(() => setPending(null), PENDING_MS);
    return () => clearTimeout(timer);
  }, [pending]);

  function open(key: TabKey) {
    if (key === 'feed' && isWholeFeed(pathname, search)) window.dispatchEvent(new CustomEvent('reset-feed-view'));
    else navigate(tabPath(key, search));
  }

  function press(key: TabKey) {
    preload(key);
    if (key !== 'feed' && isTabActive('feed', pathname)) {
      window.dispatchEvent(new CustomEvent('brisel-feed-stop-media'));
    }
    setPending({ key, pressedAt: pathname });
    // The press shows before the work of the next screen begins.
    requestAnimationFrame(() => open(key));
  }

  return { isActive: (key: TabKey) => isTabActive(key, pathname), pendingKey: pending?.key, preload, press };
}

export type GuestTabs = ReturnType<typeof useGuestTabs>;

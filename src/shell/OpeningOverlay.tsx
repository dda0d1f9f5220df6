/*
 * Covers the change from the opening to the next page. An exit event stores what to show; once the
 * address differs from the one left, whenPageIsDrawn waits for the page, then the cover fades and
 * is unmounted. Each new exit or address cancels the running wait and timer first, so only one
 * sequence is ever under way.
 */
import { useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { useLocation } from 'react-router';
import { OpeningArtwork } from '#content/opening/OpeningArtwork.tsx';
import { OPENING_EXIT_EVENT, type OpeningExit } from '#content/opening/openingCampaign.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';
import './OpeningOverlay.css';

/**
 * Counted from the change of address; it keeps a feed that never draws its top bar from staying
 * covered.
 */
const LONGEST_WAIT_MS = 2000;
/** A little longer than the fade itself takes in OpeningOverlay.css. */
const FADE_MS = 460;

/**
 * Only the feed has a sign to wait for; other paths count as drawn immediately.
 */
const isPageDrawn = (path: string) => path !== GUEST_FEED_PATH || document.querySelector('.feed-topbar') !== null;

/** Calls back once, two frames after the page stands or the longest wait is over. Returns what cancels it. */
function whenPageIsDrawn(path: string, proceed: () => void): () => void {
  let frame = 0;
  const observer = new MutationObserver(() => isPageDrawn(path) && finish());
  const timer = setTimeout(finish, LONGEST_WAIT_MS);

  function stopWaiting() {
    observer.disconnect();
    clearTimeout(timer);
  }
  function finish() {
    // Stops both sources first, so the observer and the timer can't each start the frames.
    stopWaiting();
    // The first callback still runs before a paint, the second after it, so the page has been
    // painted once beneath the cover. The variable holds whichever frame is pending, for
    // cancelling.
    frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(proceed);
    });
  }

  if (isPageDrawn(path)) finish();
  else observer.observe(document.body, { childList: true, subtree: true });
  // Needed in either phase: the wait may be running, or already over with a frame pending.
  return () => {
    stopWaiting();
    cancelAnimationFrame(frame);
  };
}

/** Keeps the opening's picture over the next page until that page stands, then fades it out. */
export function OpeningOverlay() {
  const { pathname } = useLocation();
  const [exit, setExit] = useState<OpeningExit | null>(null);
  const [isFading, setFading] = useState(false);

  useEffect(() => {
    function coverNextPage(event: CustomEvent<OpeningExit>) {
      // An exit during a fade must show its picture in full. The changed exit also clears the old
      // removal timer, which would otherwise take the new cover away early.
      setFading(false);
      setExit(event.detail);
    }
    window.addEventListener(OPENING_EXIT_EVENT, coverNextPage);
    return () => window.removeEventListener(OPENING_EXIT_EVENT, coverNextPage);
  }, []);

  useEffect(() => {
    // The event can come before the navigation; until the address changes, the cover stays without
    // a time limit.
    if (!exit || pathname === exit.from) return;
    let removal: ReturnType<typeof setTimeout> | undefined;
    const stopWaiting = whenPageIsDrawn(pathname, () => {
      setFading(true);
      removal = setTimeout(() => setExit(null), FADE_MS);
    });
    return () => {
      stopWaiting();
      clearTimeout(removal);
    };
  }, [exit, pathname]);

  if (!exit) return null;
  return createPortal(
    <div className={`m31-opening m31-opening-exit${isFading ? ' is-fading' : ''}`} aria-hidden="true" inert>
      <OpeningArtwork campaign={exit.campaign} />
      {exit.campaign && (
        <>
          <img className="m31-ad-image" src={exit.campaign.imageUrl} alt="" decoding="sync" />
          <span className="m31-ad-label">广告</span>
        </>
      )}
      <span className="m31-opening-skip">跳过</span>
    </div>,
    document.body,
  );
}

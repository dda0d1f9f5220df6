/*
 * Decides at the entry and guest addresses whether a screen shows or the reader moves on. The
 * guards tell each other through the query how far the opening has come: `introTarget` names where
 * to go after it, and `intro=done` says that it is over. FirstLaunchRedirect also relies on two
 * module variables that live as long as the loaded page. DesktopPublicRedirect takes its targets
 * from `legacyPublicPath`.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { type Location, Navigate, useLocation } from 'react-router';
import {
  GUEST_FEED_PATH,
  isMobilePresentation,
  isUgcDisabled,
  isWebSiteMode,
  mobileFeedUrl,
  resolveHomePath,
  withoutTrailingSlashes,
} from '#platform/surface.ts';
import { useDesktopViewport, usePublicPages } from '#platform/useDesktopViewport.ts';
import { legacyPublicPath } from './legacyPaths.ts';
import { WebSurface } from './surfaces.tsx';

const addressOf = ({ pathname, search, hash }: Pick<Location, 'pathname' | 'search' | 'hash'>) =>
  pathname + search + hash;

/** The opening screen at "/", which leaves for `introTarget` afterwards. */
export function introEntryUrl({ search }: Pick<Location, 'search'>, target = ''): string {
  const query = new URLSearchParams(search);
  // A leftover `intro=done` would make RootRoute skip the opening. For `/guest/feed?a=1` as the
  // target, the result is `/?a=1&mobile=1&introTarget=%2Fguest%2Ffeed%3Fa%3D1`.
  query.delete('intro');
  query.set('mobile', '1');
  if (target) query.set('introTarget', target);
  return `/?${query}`;
}

/** "/" opens the phone's client; the official web site has its own home. */
export function RootRoute({ opening }: { opening: ReactNode }) {
  const { search } = useLocation();
  if (isWebSiteMode()) return <Navigate to={resolveHomePath()} replace />;
  const isOpened = isMobilePresentation() && new URLSearchParams(search).get('intro') === 'done';
  return isOpened ? <Navigate to={mobileFeedUrl(search)} replace /> : opening;
}

export function ShopRoute({ home }: { home: ReactNode }) {
  const { search } = useLocation();
  if (isMobilePresentation()) return <Navigate to={mobileFeedUrl(search)} replace />;
  return isUgcDisabled() ? <Navigate to={GUEST_FEED_PATH} replace /> : home;
}

/**
 * Read when the module loads, so later navigation doesn't change it.
 */
const INITIAL_LOCATION = typeof window === 'undefined' ? '' : addressOf(window.location);
let hasDetoured = false;

/**
 * A page that is opened directly on the feed shows the opening first. Only once: coming back to the same
 * address later (closing a work does) must keep the reader's place.
 */
export function FirstLaunchRedirect({ children }: { children: ReactNode }) {
  const location = useLocation();
  // The initialiser fixes the decision for as long as the component is mounted, so a later render
  // can't reverse it.
  const [target] = useState(() => {
    const current = addressOf(location);
    const isFirstVisit = !hasDetoured && current === INITIAL_LOCATION;
    const isFeed = withoutTrailingSlashes(location.pathname) === GUEST_FEED_PATH;
    const isOpened = new URLSearchParams(location.search).get('intro') === 'done';
    return isFirstVisit && isFeed && !isOpened && isMobilePresentation() ? introEntryUrl(location, current) : null;
  });
  useEffect(() => {
    // Any first mount sets this, redirected or not. Waiting for the effect matters because
    // StrictMode runs the initialiser twice, and both runs must see the same value.
    hasDetoured = true;
  }, []);
  return target ? <Navigate to={target} replace /> : children;
}

const STATE_KEEPING_PATHS = /^\/guest\/(performance|habitat)\//;
const HOME_TONED_PATHS = ['/guest/filter', '/guest/map'];

/** On a desktop the guest catalogue moves to its public pages. */
export function DesktopPublicRedirect({ children }: { children: ReactNode }) {
  const location = useLocation();
  const isDesktop = useDesktopViewport();
  const target = legacyPublicPath(location);
  // `usePublicPages` is a hook and has to stand before `&&`; after it, the hook would be skipped
  // whenever there is no target.
  if (usePublicPages() && target) {
    // Other addresses move without their state, even a quote, whose state has already served to
    // find the target.
    const state = STATE_KEEPING_PATHS.test(location.pathname) ? location.state : undefined;
    return <Navigate to={target} replace state={state} />;
  }
  if (isDesktop && HOME_TONED_PATHS.includes(withoutTrailingSlashes(location.pathname))) {
    return (
      <WebSurface atmosphere="HOME" publicDisplay>
        {children}
      </WebSurface>
    );
  }
  return children;
}

export function VolumeGalleryRedirect() {
  const { search, state } = useLocation();
  return <Navigate to={`/guest/travel-list${search}`} replace state={state} />;
}

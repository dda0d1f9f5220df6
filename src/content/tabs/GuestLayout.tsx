/*
 * Frames the routed screen with a bar of three tabs, or returns it bare for the account page
 * outside the mobile presentation. One `useGuestTabs` call holds the state for all tabs; each
 * `Tab` reads its active and pending marks from it and hands presses back. The account tab takes
 * its picture from the session store.
 */
import { House, LoaderCircle, Map as MapGlyph, UserRound } from 'lucide-react';
import { type ReactNode, Suspense, useState } from 'react';
import { Outlet, useLocation } from 'react-router';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { isMobilePresentation } from '#platform/surface.ts';
import type { TabKey, TabPreloads } from './guestTabs.ts';
import { type GuestTabs, useGuestTabs } from './useGuestTabs.ts';
import './guestLayout.css';

interface GuestLayoutProps {
  preloads: TabPreloads;
  /** Stands in for a screen that is still loading, so that the tabs stay within reach. */
  loadingNotice: ReactNode;
}

/** The frame of the phone presentation: the current screen above the three tabs. */
export function GuestLayout({ preloads, loadingNotice }: GuestLayoutProps) {
  const { pathname } = useLocation();
  const tabs = useGuestTabs(preloads);
  const screen = (
    <Suspense fallback={loadingNotice}>
      <Outlet />
    </Suspense>
  );

  // This return has to stay below the hooks, which React needs to run in the same order on every
  // render.
  if (!isMobilePresentation() && pathname === '/guest/me') return screen;
  return (
    <div className="guest-mobile-shell">
      <div className="guest-mobile-content">{screen}</div>
      <nav className="guest-mobile-nav" aria-label="主导航">
        <Tab tabs={tabs} tab="feed" name="首页" glyph={<House />} />
        <Tab tabs={tabs} tab="map" name="Quenlo中国" glyph={<MapGlyph />} guideMark="feed-map" />
        <Tab tabs={tabs} tab="me" name="我的" glyph={<AccountGlyph />} />
      </nav>
    </div>
  );
}

interface TabProps {
  tabs: GuestTabs;
  tab: TabKey;
  name: string;
  glyph: ReactNode;
  guideMark?: string;
}

/**
 * Loading starts at pointer down, a little before the click. A click from the keyboard has no
 * pointer down, but `press` preloads too.
 */
function Tab({ tabs, tab, name, glyph, guideMark }: TabProps) {
  const isActive = tabs.isActive(tab);
  const isPending = tabs.pendingKey === tab;
  // Pressing the tab that is already open sets the `is-pending` class but shows no spinner, as no
  // other screen is awaited.
  const isAwaited = isPending && !isActive;
  return (
    <button
      type="button"
      className={isPending ? 'is-pending' : undefined}
      aria-label={name}
      aria-current={isActive ? 'page' : undefined}
      aria-busy={isAwaited}
      data-tab={tab}
      data-onboarding-target={guideMark}
      onPointerDown={() => tabs.preload(tab)}
      onClick={() => tabs.press(tab)}
    >
      <span>{isAwaited ? <LoaderCircle className="guest-tab-spinner" /> : glyph}</span>
    </button>
  );
}

function AccountGlyph() {
  const avatar = useAuthStore(({ isAuthenticated, user }) => (isAuthenticated ? user?.avatar : undefined));
  // Remembers which address failed instead of a plain flag: after `/face.png` breaks, a different
  // picture is still tried.
  const [brokenAvatar, setBrokenAvatar] = useState('');
  if (!avatar || avatar === brokenAvatar) return <UserRound />;
  return <img src={avatar} alt="Avatar" onError={() => setBrokenAvatar(avatar)} />;
}

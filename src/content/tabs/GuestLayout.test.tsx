/*
 * Mounts the layout around a catch-all route and checks where each tab leads, how long a press
 * stays marked, when screens are preloaded, and when the tabs are left out. `openLayout` gathers
 * window events and the protected action in one list, so a test can assert both what happened and
 * that nothing else did. Time runs on a fake clock, which the tests move forward by hand.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { Route, Routes } from 'react-router';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { buildWebSite, buildWith } from '#testing/buildWith.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { GuestLayout } from './GuestLayout.tsx';
import type { TabPreloads } from './guestTabs.ts';

function openLayout(at: string, preloads: TabPreloads = {}) {
  const happened: string[] = [];
  // The window outlives a test, so each listener is removed when its test finishes; otherwise
  // later events would still be noted in an old list.
  for (const name of ['reset-feed-view', 'brisel-feed-stop-media']) {
    const note = () => happened.push(name);
    window.addEventListener(name, note);
    onTestFinished(() => window.removeEventListener(name, note));
  }
  function Screen() {
    const requireAuth = useRequireAuth();
    return (
      <button type="button" onClick={() => requireAuth(() => happened.push('collected'))}>
        收藏
      </button>
    );
  }
  const routes = (
    <Routes>
      <Route element={<GuestLayout preloads={preloads} loadingNotice={null} />}>
        <Route path="*" element={<Screen />} />
      </Route>
    </Routes>
  );
  return { ...renderScreen(routes, { at }), happened };
}

const button = (name: string) => screen.getByRole('button', { name });
/**
 * Advancing inside `act` lets React apply the state updates that timers and promises cause before
 * the next assertion.
 */
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

beforeEach(() => {
  // The idle callbacks are kept out of the fake clock. Where the environment has none, `whenIdle`
  // falls back to its 2200 ms timer, which the preload test relies on.
  vi.useFakeTimers({ toNotFake: ['requestIdleCallback', 'cancelIdleCallback'] });
  return () => vi.useRealTimers();
});

// A feed without filters is only reset, so its address stays. Elsewhere the feed tab drops filters
// and empty values, and keeps the listed parameters in their fixed order: `verify=x&mobile=0`
// becomes `mobile=1&verify=x&intro=done`.
test.each([
  ['/guest/feed?build29=1', '首页', '/guest/feed?build29=1', ['reset-feed-view']],
  ['/guest/feed?provinceCode=11', '首页', '/guest/feed?mobile=1&intro=done', []],
  ['/guest/feed?provinceCode=11', '我的', '/guest/me', ['brisel-feed-stop-media']],
  ['/guest/content/42', 'Quenlo中国', '/guest/map', []],
  ['/guest/content/42', '首页', '/guest/feed?mobile=1&intro=done', []],
  ['/guest/map?verify=x&cityCode=1&build29=', '首页', '/guest/feed?verify=x&mobile=1&intro=done', []],
  ['/guest/me?verify=x&mobile=0', '首页', '/guest/feed?mobile=1&verify=x&intro=done', []],
])('at %s the tab %s leads to %s', async (at, tab, destination, events) => {
  const { path, happened } = openLayout(at);
  fireEvent.click(button(tab));
  // The tab opens in the next animation frame, and 20 ms is enough for one on the fake clock.
  await pass(20);
  expect(path()).toBe(destination);
  expect(happened).toEqual(events);
});

// The last row has "story" as its second path segment, which is no tab key, so no tab is current.
test.each([
  ['/guest/feed', '首页'],
  ['/guest/map', 'Quenlo中国'],
  ['/guest/me', '我的'],
  ['/guest/story/home-by-the-maple', undefined],
])('at %s the active tab is %s', (at, tab) => {
  openLayout(at);
  expect(screen.queryByRole('button', { current: 'page' })?.getAttribute('aria-label')).toBe(tab);
});

test('a pressed tab is marked until the path changes, or for a while when it does not', async () => {
  openLayout('/guest/feed');
  const map = button('Quenlo中国');
  fireEvent.click(map);
  expect(map).toHaveAttribute('aria-busy', 'true');
  await pass(20);
  expect(map).not.toHaveClass('is-pending');

  // The second press happens on the map itself, so the path does not change and only the 4500 ms
  // timer clears the mark: still there after 4400 ms, gone after 4600.
  fireEvent.click(map);
  await pass(4400);
  expect(map).toHaveClass('is-pending');
  expect(map).toHaveAttribute('aria-busy', 'false');
  await pass(200);
  expect(map).not.toHaveClass('is-pending');
});

test('screens are loaded ahead once, and again after a failure', async () => {
  const map = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(null);
  const me = vi.fn().mockResolvedValue(null);
  openLayout('/guest/feed', { map, me });
  await pass(2100);
  expect(map).not.toHaveBeenCalled();
  await pass(200);
  // Both screens were requested once after 2200 ms. The failed map load released its key, so the
  // first press requests it again; the second press and the one on the account tab find theirs
  // already started.
  for (const tab of ['Quenlo中国', 'Quenlo中国', '我的']) fireEvent.pointerDown(button(tab));
  expect(map).toHaveBeenCalledTimes(2);
  expect(me).toHaveBeenCalledTimes(1);
});

test('a protected action sends a visitor to the login with the way back, and runs for a user', () => {
  const { location, happened } = openLayout('/guest/feed?cityCode=110100');
  fireEvent.click(button('收藏'));
  expect(location()).toMatchObject({ pathname: '/login', state: { from: '/guest/feed?cityCode=110100' } });
  expect(happened).toEqual([]);

  // The catch-all route also matches `/login`, so the same button is still on the screen after the
  // redirect.
  act(() => useAuthStore.getState().login({ id: 'u1' }, 'token'));
  fireEvent.click(button('收藏'));
  expect(happened).toEqual(['collected']);
});

test("the account tab wears the user's picture unless it is broken", () => {
  useAuthStore.getState().login({ id: 'u1', avatar: '/face.png' }, 'token');
  openLayout('/guest/feed');
  fireEvent.error(screen.getByAltText('Avatar'));
  expect(screen.queryByAltText('Avatar')).toBeNull();
});

test.each([
  ['localhost', '', false],
  ['elsewhere.example', '', false],
  ['localhost', '?mobile=1', true],
])('the account page on the host %s with the query "%s" has tabs: %s', (OFFICIAL_WEB_DOMAIN, query, hasTabs) => {
  buildWebSite();
  buildWith({ OFFICIAL_WEB_DOMAIN });
  // The router starts without the query, so in the last row the tabs can only come from the
  // window's own address.
  window.history.replaceState(null, '', `/guest/me${query}`);
  openLayout('/guest/me');
  expect(button('收藏')).toBeInTheDocument();
  expect(screen.queryAllByRole('navigation')).toHaveLength(hasTabs ? 1 : 0);
});

/*
 * Renders the guards at chosen addresses and checks where the reader ends up, by path, history
 * state or visible text. `signIn` puts a user into the shared session store, and `buildWebSite` or
 * `buildWith` sets the presentation and switches before a screen is rendered. Where the
 * presentation matters, a test that calls neither expects the mobile one. The address rules of
 * legacyPaths.ts are also tested directly, without rendering.
 */
import { expect, test, vi } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { buildWebSite, buildWith } from '#testing/buildWith.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import {
  ADMISSIONS,
  ApplicationLinkRoute,
  CommerceRoute,
  LegacyConsoleRoute,
  LegacyWorkbenchRedirect,
  legacyWorkbenchTarget,
  principalConsoleTarget,
  RequireLogin,
  UgcRoute,
  WebOnlyRoute,
} from './access.tsx';
import { HqConsoleErrorBoundary } from './HqConsoleErrorBoundary.tsx';
import { legacyPublicPath } from './legacyPaths.ts';
import { DesktopPublicRedirect, RootRoute, ShopRoute, VolumeGalleryRedirect } from './redirects.tsx';

/**
 * The id is needed because RequireLogin treats a user without one as signed out.
 */
const signIn = (user: object) => useAuthStore.getState().login({ id: 'u1', ...user }, 'token');

test('a guarded address leads to login and names the way back', () => {
  buildWebSite();
  // The test admits everyone, so only the missing session can cause the redirect.
  const screen = <RequireLogin allowWhen={() => true}>inside</RequireLogin>;
  const { path } = renderScreen(screen, { at: '/admin/dashboard?section=users#top', route: '/admin/dashboard' });
  // The whole way back is percent-encoded. A bare `#top` would become the fragment of the login
  // address and be lost from `next`.
  expect(path()).toBe('/login?mode=login&next=%2Fadmin%2Fdashboard%3Fsection%3Dusers%23top');
});

test('a refused user lands on the account page; an admitted one sees the screen', () => {
  signIn({ isHqOperator: false });
  const screen = <RequireLogin allowWhen={(_, user) => user.isHqOperator}>inside</RequireLogin>;
  // The query `a=1` is gone: RequireLogin goes to the bare fallback path, whereas WebOnlyRoute
  // carries the query along.
  expect(renderScreen(screen, { at: '/admin/dashboard?a=1', route: '/admin/dashboard' }).path()).toBe('/guest/me');
  signIn({ isHqOperator: true });
  const { container, path } = renderScreen(screen, { at: '/admin/dashboard', route: '/admin/dashboard' });
  expect([path(), container.textContent]).toEqual(['/admin/dashboard', 'inside']);
});

test('the mobile presentation sends web-only addresses to the account page, before any login', () => {
  const screen = (
    <WebOnlyRoute>
      <RequireLogin allowWhen={() => true}>inside</RequireLogin>
    </WebOnlyRoute>
  );
  // Nobody is signed in here, so with the two guards the other way round the path would be
  // `/login`.
  const { path, location } = renderScreen(screen, { at: '/web/platform/commerce?section=x', route: '/web/*' });
  expect(path()).toBe('/guest/me?section=x&mobile=1');
  expect(location().state).toEqual({ webOnlyRoute: '/web/platform/commerce' });
});

/**
 * Called without keys, this still yields a V2 user, but one with no entrance to any console. The
 * rows with `roles` carry no such block.
 */
const entrances = (...keys: string[]) => ({
  operatingSystemV2: { version: 2, managementEntrances: keys.map((key) => ({ key, visible: true })) },
});

// The first two rows have the same user and differ only in the address: the workbench tries the
// supplier's console first, the principal's address the principal's. In the third row the
// principal's check fails and the workbench target answers, hence its `from` value.
test.each([
  // user, retired address, where it leads today
  [
    entrances('SUPPLIER_CENTER', 'PRINCIPAL_CONTENT_CENTER'),
    'workbench',
    '/web/supplier/dashboard?from=legacy-business-workbench',
  ],
  [
    entrances('SUPPLIER_CENTER', 'PRINCIPAL_CONTENT_CENTER'),
    'principal',
    '/creator/collaborators?from=principal-console',
  ],
  [entrances('SUPPLIER_CENTER'), 'principal', '/web/supplier/dashboard?from=legacy-business-workbench'],
  [entrances(), 'workbench', '/guest/me'],
  [{ roles: ['PRINCIPAL'] }, 'workbench', '/creator/collaborators?from=legacy-business-workbench'],
  [{ roles: ['USER'] }, 'workbench', '/guest/me'],
])('%o on the retired %s address', (user, retired, target) => {
  // In the mobile presentation WebOnlyRoute would redirect before the user's consoles played any
  // part.
  buildWebSite();
  signIn(user);
  const screen = (
    <LegacyConsoleRoute
      allowLegacy={ADMISSIONS.legacyWorkbench}
      resolveV2Target={retired === 'workbench' ? legacyWorkbenchTarget : principalConsoleTarget}
    >
      <LegacyWorkbenchRedirect />
    </LegacyConsoleRoute>
  );
  expect(renderScreen(screen, { at: '/old', route: '/old' }).path()).toBe(target);
});

test('switched-off surfaces lead elsewhere; goods stay open while commerce is off', () => {
  buildWith({ IOS_REVIEW_NO_COMMERCE: 'true' });
  const pathOf = (screen: React.ReactNode) => renderScreen(screen, { at: '/buy', route: '/buy' }).path();
  expect(pathOf(<UgcRoute>inside</UgcRoute>)).toBe('/guest/me');
  expect(pathOf(<CommerceRoute>inside</CommerceRoute>)).toBe('/guest/feed');
  // Staying on `/buy` shows that this route follows the goods switch, which the setting above
  // leaves open.
  expect(pathOf(<CommerceRoute allowGoodsCommerce>inside</CommerceRoute>)).toBe('/buy');
});

// `%2F` must stay encoded, or the one segment would become two. `$&` has a special meaning in a
// replacement string, so the id is inserted through a function. A feed address with a
// `provinceCode` must be caught before the exact rule that sends the feed to `/shop`. The rows
// with null have no public counterpart and stay where they are.
test.each([
  ['/guest/tour/abc/itinerary?d=1', '/travel/abc/schedule?d=1'],
  ['/guest/profile?tab=a#b', '/shop?tab=a#creators'],
  ['/guest/profile/#b', '/shop#creators#b'],
  ['/guest/story/%E6%AD%8C%2F1', '/stories/%E6%AD%8C%2F1'],
  ['/profile/$&', '/creators/$&'],
  ['/guest/feed?filter=x', '/shop?filter=x'],
  ['/guest/feed?provinceCode=530000&cityCode=532900', '/guest/filter?provinceCode=530000&cityCode=532900'],
  ['/guest/content/c1', null],
  ['/guest/map', null],
  ['/guest/habitat-list', null],
])('%s moves to %s on a desktop', (from, to) => {
  // `URL` needs an absolute address to parse; the host plays no part in the result.
  const { pathname, search, hash } = new URL(from, 'https://site.example');
  expect(legacyPublicPath({ pathname, search, hash })).toBe(to);
});

test("a quote moves to its route's page, and stays when the route isn't known", () => {
  const quote = { pathname: '/guest/quote/r1-2-dining', search: '', hash: '' };
  // The route comes from the history state, not from the quote's own id, and its slash is escaped
  // so that it stays one segment.
  expect(legacyPublicPath({ ...quote, state: { routeId: 'r/1' } })).toBe('/travel/r%2F1');
  expect(legacyPublicPath(quote)).toBeNull();
});

test('the desktop redirect keeps the state of a performance and respects the switch for user content', () => {
  const at = { pathname: '/guest/performance/p1', state: { performanceItem: { id: 'p1' } } };
  const screen = <DesktopPublicRedirect>guest page</DesktopPublicRedirect>;
  buildWebSite();
  const moved = renderScreen(screen, { at, route: '/guest/*' });
  expect([moved.path(), moved.location().state]).toEqual(['/performances/p1', at.state]);
  buildWith({ DISABLE_UGC_SURFACES: 'true' });
  // The address still has a public counterpart, so staying put can only come from `usePublicPages`
  // answering false.
  expect(renderScreen(screen, { at, route: '/guest/*' }).path()).toBe('/guest/performance/p1');
});

test('the entry addresses', () => {
  const root = <RootRoute opening="opening" />;
  const shop = <ShopRoute home="home" />;
  expect(renderScreen(root, { at: '/' }).container.textContent).toBe('opening');
  // `intro` keeps its place in the query because it was there already; in the next case it is
  // missing and is added at the end.
  expect(renderScreen(root, { at: '/?intro=done&a=1', route: '/' }).path()).toBe('/guest/feed?intro=done&a=1&mobile=1');
  expect(renderScreen(shop, { at: '/shop?x=1', route: '/shop' }).path()).toBe('/guest/feed?x=1&mobile=1&intro=done');
  // From here on the same two elements are rendered for the web site, where neither leads to the
  // feed.
  buildWebSite();
  expect(renderScreen(root, { at: '/', route: '/' }).path()).toBe('/shop');
  expect(renderScreen(shop, { at: '/shop', route: '/shop' }).container.textContent).toBe('home');
});

test('an old volume gallery keeps its query and state', () => {
  const at = { pathname: '/guest/volume/abc/gallery', search: '?from=x', state: { a: 1 } };
  const { path, location } = renderScreen(<VolumeGalleryRedirect />, { at, route: '/guest/volume/*' });
  expect([path(), location().state]).toEqual(['/guest/travel-list?from=x', { a: 1 }]);
});

test('an application link is explained on a phone and followed on the web', () => {
  const screen = <ApplicationLinkRoute webRedirectTo="/Apply" explanation="explanation" />;
  expect(renderScreen(screen, { at: '/old', route: '/old' }).container.textContent).toBe('explanation');
  buildWebSite();
  expect(renderScreen(screen, { at: '/old', route: '/old' }).path()).toBe('/Apply');
});

test('a headquarters console that fails shows ways out instead of a blank page', () => {
  // React reports errors to the console even when a boundary catches them; the spy keeps this
  // expected one out of the test output.
  vi.spyOn(console, 'error').mockReturnValue();
  function Console(): never {
    throw new Error('broken');
  }
  const { getByRole } = renderScreen(
    <HqConsoleErrorBoundary>
      <Console />
    </HqConsoleErrorBoundary>,
  );
  // The thrown error must not escape `renderScreen`; the alert proves that the boundary's panel
  // took the console's place.
  expect(getByRole('alert')).toHaveTextContent('总部工作台刚刚没有正常展开');
});

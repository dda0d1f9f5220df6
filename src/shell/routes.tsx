import type { ReactNode } from 'react';
import { Navigate, type RouteObject, useRoutes } from 'react-router';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { declareOpenScreens } from '#core/openScreens.ts';
import { GUEST_FEED_PATH, isMobilePresentation } from '#platform/surface.ts';
import {
  ADMISSIONS,
  LegacyConsoleRoute,
  LegacyWorkbenchRedirect,
  legacyWorkbenchTarget,
  PrincipalAgreementsRedirect,
  principalAgreementsTarget,
  principalConsoleTarget,
} from './guards/access.tsx';
import { DesktopPublicRedirect, FirstLaunchRedirect, RootRoute, ShopRoute } from './guards/redirects.tsx';
import { WebSurface } from './guards/surfaces.tsx';
import { LoadingFallback } from './LoadingFallback.tsx';

/**
 * The client's site map: an address, who may see it and how it is framed, and the screen. Each screen is
 * fetched when it is first shown.
 */

const Intro = lazyScreen(() => import('#content/opening/Intro.tsx'), 'Intro');
const GuestLayout = lazyScreen(() => import('#content/tabs/GuestLayout.tsx'), 'GuestLayout');
const MobileFeed = lazyScreen(() => import('#content/feed/MobileFeed.tsx'), 'MobileFeed');
const MapPage = lazyScreen(() => import('#map/page/MapPage.tsx'), 'MapPage');
const FilterPage = lazyScreen(() => import('#map/search/FilterPage.tsx'), 'FilterPage');
const MePage = lazyScreen(() => import('#account/MePage.tsx'), 'MePage');
const LoginPage = lazyScreen(() => import('#access/login/LoginPage.tsx'), 'LoginPage');
const OfficialHome = lazyScreen(() => import('#content/home/OfficialHome.tsx'), 'OfficialHomePage');
const PublicStoryDetail = lazyScreen(() => import('#content/workPage/PublicDetailPages.tsx'), 'PublicStoryDetail');
const PublicCreatorDetail = lazyScreen(() => import('#people/PublicCreatorDetail.tsx'), 'PublicCreatorDetail');
const MobileCreator = lazyScreen(() => import('#people/MobileCreator.tsx'), 'MobileCreator');
const AppPrivacyPolicy = lazyScreen(() => import('#applications/legal/AppCompliancePages.tsx'), 'AppPrivacyPolicy');
const AppTermsOfService = lazyScreen(() => import('#applications/legal/AppCompliancePages.tsx'), 'AppTermsOfService');

const TAB_PRELOADS = {
  map: () => Promise.all([MapPage.preload(), import('#map/preloadMap.ts').then((map) => map.preloadMapExperience())]),
  me: MePage.preload,
};

/** The way to the feed leads through three screens; fetched side by side, none waits for the one before. */
export function preloadWayToFeed(): void {
  const path = window.location.pathname;
  if (!isMobilePresentation() || (path !== '/' && path !== GUEST_FEED_PATH)) return;
  for (const screen of [Intro, GuestLayout, MobileFeed]) void screen.preload();
}

const at = (path: string, element: ReactNode, children?: RouteObject[]): RouteObject => ({ path, element, children });
const to = (path: string) => <Navigate to={path} replace />;

const guest = (screen: ReactNode) => <DesktopPublicRedirect>{screen}</DesktopPublicRedirect>;
const firstLaunch = (screen: ReactNode) => <FirstLaunchRedirect>{screen}</FirstLaunchRedirect>;
const legal = (screen: ReactNode) => <WebSurface>{screen}</WebSurface>;
const account = (screen: ReactNode) => (
  <WebSurface atmosphere="ACCOUNT" publicDisplay>
    {screen}
  </WebSurface>
);

const SCREENS = [
  at('/', <RootRoute opening={<Intro />} />),

  // The official web site
  at('/shop', <ShopRoute home={<OfficialHome />} />),
  at('/commerce', <OfficialHome />),
  at('/stories/:id', <PublicStoryDetail />),
  at('/story/:id', <PublicStoryDetail />),
  at('/creators/:id', <PublicCreatorDetail />),
  at('/privacy', legal(<AppPrivacyPolicy />)),
  at('/terms', legal(<AppTermsOfService />)),

  // The three tabs and what opens inside them
  at('/guest', <GuestLayout preloads={TAB_PRELOADS} loadingNotice={<LoadingFallback />} />, [
    { index: true, element: guest(to('feed')) },
    at('/guest/feed', guest(firstLaunch(<MobileFeed />))),
    at('/guest/content/:id', guest(<MobileFeed />)),
    at('/guest/story/:storyId', guest(<MobileFeed />)),
    at('/guest/filter', guest(<FilterPage />)),
    at('/guest/map', guest(<MapPage />)),
    at('/guest/profile', guest(<MobileCreator />)),
    at('/guest/me', account(<MePage />)),
  ]),
  at('/profile/:id', guest(<MobileCreator />)),

  at('/login', account(<LoginPage />)),
];

// The page of all kit pieces is for developers; a production build leaves it out.
if (import.meta.env.DEV) {
  const KitPage = lazyScreen(() => import('#ui/console/kit/KitPage.tsx'), 'KitPage');
  SCREENS.push(at('/kit', <KitPage />));
}

const workbench = (
  <LegacyConsoleRoute allowLegacy={ADMISSIONS.legacyWorkbench} resolveV2Target={legacyWorkbenchTarget}>
    <LegacyWorkbenchRedirect />
  </LegacyConsoleRoute>
);

/** Addresses of earlier releases, which bookmarks and messages still hold. */
const RETIRED = [
  at('/industry-news', to('/shop')),
  at('/guest/content-income', to('/guest/me')),
  at('/web/seller/dashboard', to('/guest/me')),
  at('/creator/dashboard', workbench),
  at('/creator/orders', workbench),
  at('/manager/dashboard', workbench),
  at(
    '/principal/console',
    <LegacyConsoleRoute allowLegacy={ADMISSIONS.principalConsole} resolveV2Target={principalConsoleTarget}>
      {to('/creator/collaborators?from=principal-console')}
    </LegacyConsoleRoute>,
  ),
  at(
    '/creator/agreements',
    <LegacyConsoleRoute allowLegacy={ADMISSIONS.principalConsole} resolveV2Target={principalAgreementsTarget}>
      <PrincipalAgreementsRedirect />
    </LegacyConsoleRoute>,
  ),
];

const ROUTES = [...SCREENS, ...RETIRED, at('*', to('/'))];

declareOpenScreens(SCREENS.flatMap((route) => [route, ...(route.children ?? [])]).flatMap(({ path }) => path ?? []));

export function RouteTable() {
  return useRoutes(ROUTES);
}

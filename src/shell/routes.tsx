import { useRoutes } from 'react-router';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { declareOpenScreens } from '#core/openScreens.ts';
import {
  ADMISSIONS,
  LegacyWorkbenchRedirect,
  legacyWorkbenchTarget,
  PrincipalAgreementsRedirect,
  principalAgreementsTarget,
  principalConsoleTarget,
} from './guards/access.tsx';
import { RootRoute, ShopRoute } from './guards/redirects.tsx';
import { LoadingFallback } from './LoadingFallback.tsx';
import { account, at, guest, legacyConsole, openingFirst, to, web, within } from './routeWords.tsx';
import * as screen from './screens.ts';

/** The client's site map, a line for each address: who may see it and how it is framed, then the screen. */

const SCREENS = [
  at('/', <RootRoute opening={<screen.Intro />} />),

  // The official web site
  at('/shop', <ShopRoute home={<screen.OfficialHome />} />),
  at('/commerce', <screen.OfficialHome />),
  at(['/stories/:id', '/story/:id'], <screen.PublicStoryDetail />),
  at('/creators/:id', <screen.PublicCreatorDetail />),

  // Legal pages
  at('/privacy', web, <screen.AppPrivacyPolicy />),
  at('/terms', web, <screen.AppTermsOfService />),

  // The three tabs and what opens inside them
  within('/guest', <screen.GuestLayout preloads={screen.TAB_PRELOADS} loadingNotice={<LoadingFallback />} />, [
    at('/guest', guest, to('/guest/feed')),
    at('/guest/feed', guest, openingFirst, <screen.MobileFeed />),
    at(['/guest/content/:id', '/guest/story/:storyId'], guest, <screen.MobileFeed />),
    at('/guest/filter', guest, <screen.FilterPage />),
    at('/guest/map', guest, <screen.MapPage />),
    at('/guest/profile', guest, <screen.MobileCreator />),
    at('/guest/me', account, <screen.MePage />),
  ]),

  // The phone's pages without tabs
  at('/profile/:id', guest, <screen.MobileCreator />),

  // Account
  at('/login', account, <screen.LoginPage />),
].flat();

// The page of all kit pieces is for developers; a production build leaves it out.
if (import.meta.env.DEV) {
  const KitPage = lazyScreen(() => import('#ui/console/kit/KitPage.tsx'), 'KitPage');
  SCREENS.push(...at('/kit', <KitPage />));
}

const oldWorkbench = legacyConsole(ADMISSIONS.legacyWorkbench, legacyWorkbenchTarget);
const oldPrincipalConsole = legacyConsole(ADMISSIONS.principalConsole, principalConsoleTarget);
const oldPrincipalAgreements = legacyConsole(ADMISSIONS.principalConsole, principalAgreementsTarget);

/** Addresses of earlier releases, which bookmarks and messages still hold. */
const RETIRED = [
  at('/industry-news', to('/shop')),
  at(['/guest/content-income', '/web/seller/dashboard'], to('/guest/me')),
  at(['/creator/dashboard', '/creator/orders', '/manager/dashboard'], oldWorkbench, <LegacyWorkbenchRedirect />),
  at('/principal/console', oldPrincipalConsole, to('/creator/collaborators?from=principal-console')),
  at('/creator/agreements', oldPrincipalAgreements, <PrincipalAgreementsRedirect />),
].flat();

const ROUTES = [...SCREENS, ...RETIRED, ...at('*', to('/'))];

declareOpenScreens(SCREENS.flatMap((route) => [route, ...(route.children ?? [])]).flatMap(({ path }) => path ?? []));

export function RouteTable() {
  return useRoutes(ROUTES);
}

import { lazyScreen } from '#core/lazyScreen.tsx';

/** Where the screens of the route table live, by area. Each is fetched when it is first shown. */

// Except the way to the feed: it comes with the application, which spares every start a round of requests.
export { MobileFeed } from '#content/feed/MobileFeed.tsx';
export { Intro } from '#content/opening/Intro.tsx';
export { GuestLayout } from '#content/tabs/GuestLayout.tsx';

export const LoginPage = lazyScreen(() => import('#access/login/LoginPage.tsx'), 'LoginPage');

export const MapPage = lazyScreen(() => import('#map/page/MapPage.tsx'), 'MapPage');
export const FilterPage = lazyScreen(() => import('#map/search/FilterPage.tsx'), 'FilterPage');

export const MobileCreator = lazyScreen(() => import('#people/MobileCreator.tsx'), 'MobileCreator');
export const PublicCreatorDetail = lazyScreen(() => import('#people/PublicCreatorDetail.tsx'), 'PublicCreatorDetail');

export const MePage = lazyScreen(() => import('#account/MePage.tsx'), 'MePage');

export const OfficialHome = lazyScreen(() => import('#content/home/OfficialHome.tsx'), 'OfficialHomePage');
export const PublicStoryDetail = lazyScreen(
  () => import('#content/workPage/PublicDetailPages.tsx'),
  'PublicStoryDetail',
);

const legalPages = () => import('#applications/legal/AppCompliancePages.tsx');
export const AppPrivacyPolicy = lazyScreen(legalPages, 'AppPrivacyPolicy');
export const AppTermsOfService = lazyScreen(legalPages, 'AppTermsOfService');

/** What the tabs fetch ahead of their screens. */
export const TAB_PRELOADS = {
  map: () => Promise.all([MapPage.preload(), import('#map/preloadMap.ts').then((map) => map.preloadMapExperience())]),
  me: MePage.preload,
};

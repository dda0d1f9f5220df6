/*
 * Builds the client's route objects once, when the module loads, by putting screens into the
 * wrappers of routeWords.tsx. SCREENS holds the addresses in use, RETIRED those that only lead on,
 * and ROUTES joins them with a catch-all. The same array has two readers: `preloadOpenedScreen`
 * matches it against the window's address before the first render, and RouteTable renders from it,
 * so both work from the same rules. Each line carries its bare screen as `handle`, past all
 * wrappers, which is how the preloading reaches it.
 */
import { matchRoutes, useRoutes } from 'react-router';
import { MobileFeed } from '#content/feed/MobileFeed.tsx';
import { Intro } from '#content/opening/Intro.tsx';
import { GuestLayout } from '#content/tabs/GuestLayout.tsx';
import { lazyScreen } from '#core/lazyScreen.tsx';
import {
  ADMISSIONS,
  LegacyWorkbenchRedirect,
  legacyWorkbenchTarget,
  PrincipalAgreementsRedirect,
  principalAgreementsTarget,
  principalConsoleTarget,
} from './guards/access.tsx';
import { RootRoute, ShopRoute, VolumeGalleryRedirect } from './guards/redirects.tsx';
import { LoadingFallback } from './LoadingFallback.tsx';
import { page, preloadOf, preloadPage } from './page.ts';
import {
  account,
  admitting,
  agreementSurface,
  at,
  commerce,
  consoleBoundary,
  goodsCommerce,
  guest,
  hqErrorBoundary,
  legacyConsole,
  onTheWeb,
  openingFirst,
  operations,
  publicField,
  to,
  userContent,
  web,
  webOnly,
  within,
} from './routeWords.tsx';

/**
 * Nothing is fetched here: these are functions, and GuestLayout receives them to call. The feed
 * has no entry because MobileFeed is imported at the top and arrives with this module.
 */
const TAB_PRELOADS = {
  // Both requests start at once, and the promise settles only when the screen and the map's own
  // preparation are done, or when one fails. The dynamic import lets this module load without
  // preloadMap.ts.
  map: () =>
    Promise.all([preloadPage('MapPage'), import('#map/preloadMap.ts').then((map) => map.preloadMapExperience())]),
  // `preloadPage` and `page` share one screen per name in page.ts, so the route for `/guest/me`
  // finds the very screen that was preloaded here.
  me: () => preloadPage('MePage'),
};

/**
 * The order runs from the outside in. `webOnly` stands before `admitting`, so a phone is sent away
 * without being asked to log in. `hqErrorBoundary` encloses the loading fallback, the login guard
 * and the screen, so an error thrown while any of them renders reaches its panel, and the
 * operations frame stays around it. The screen isn't part of the list: `at` takes its last
 * argument as the screen, so the list is spread before it.
 */
const HQ_TRADE = [operations, webOnly, hqErrorBoundary, consoleBoundary, admitting(ADMISSIONS.hqTrade)];

/**
 * The client's site map, a line for each address: who may see it and how it is framed, then the screen. A `page` is
 * fetched from its file in screens.ts; the way to the feed comes with the application, which spares it a round trip.
 */
const SCREENS = [
  at('/', <RootRoute opening={<Intro />} />),

  // The official web site
  at('/shop', <ShopRoute home={page('OfficialHomePage')} />),
  at('/commerce', page('OfficialHomePage')),
  at(['/stories/:id', '/story/:id'], page('PublicStoryDetail')),
  at('/creators/:id', page('PublicCreatorDetail')),

  // Legal pages
  at('/privacy', web, page('AppPrivacyPolicy')),
  at('/terms', web, page('AppTermsOfService')),
  at('/licenses', web, page('AppLicenseDisclosure')),
  at('/support', web, page('AppSupportPage')),
  at('/business-identity', web, page('AppBusinessIdentityPage')),
  at('/community-guidelines', web, page('AppCommunityGuidelines')),
  at('/account-deletion', web, page('AppAccountDeletionGuide')),

  // The three tabs and what opens inside them
  within('/guest', <GuestLayout preloads={TAB_PRELOADS} loadingNotice={<LoadingFallback />} />, [
    at('/guest', guest, to('/guest/feed')),
    at('/guest/feed', guest, openingFirst, <MobileFeed />),
    at(['/guest/content/:id', '/guest/story/:storyId'], guest, <MobileFeed />),
    at('/guest/filter', guest, page('FilterPage')),
    at('/guest/map', guest, page('MapPage')),
    at('/guest/profile', guest, page('MobileCreator')),
    at('/guest/me', account, page('MePage')),
  ]),

  // The phone's pages without tabs
  at('/profile/:id', guest, page('MobileCreator')),

  // Stays
  at(['/guest/habitat-list', '/guest/hotel-list'], guest, page('HabitatList')),
  at('/guest/habitat-list/gallery', guest, page('HabitatListGallery')),
  at(['/habitats/:id', '/habitat/:id', '/hotels/:id'], page('PublicHabitatDetail')),
  at('/guest/habitat/:id', guest, page('PublicHabitatDetail')),
  at('/guest/habitat/:id/gallery', guest, page('HabitatGallery')),
  at('/guest/habitat/:id/schedule', guest, publicField('TRAVEL'), page('HabitatSchedule')),
  at('/guest/booking/:id', commerce, publicField('TRAVEL'), page('StayBookingPage')),

  // Journeys
  at('/travel', page('PublicTravelList')),
  at('/travel/:id', page('PublicTravelDetail')),
  at('/travel/:id/gallery', page('PublicTravelGallery')),
  at('/travel/:id/schedule', page('PublicTravelSchedule')),
  at('/travel/:id/booking', commerce, page('PublicTravelBooking')),
  at('/guest/travel-list', guest, page('TravelList')),
  at('/guest/volume/:volumeKey', guest, page('TravelVolume')),
  at('/guest/volume/:volumeKey/gallery', guest, <VolumeGalleryRedirect />),
  at('/guest/tour/:id', guest, page('PublicTravelDetail')),
  at('/guest/tour/:id/gallery', guest, page('TravelGallery')),
  at('/guest/tour/:id/schedule', guest, page('TravelSchedule')),
  at('/guest/tour/:id/itinerary', guest, page('TravelItinerary')),
  at('/guest/tour/:id/booking', commerce, guest, page('TourBooking')),
  at('/guest/quote/:id', guest, page('RouteQuoteDetail')),

  // The published catalogue
  at('/catalog', publicField('GOODS'), page('Phase1CatalogList', { surface: 'WEB' })),
  at('/catalog/:id', page('WebCatalogDetailRoute')),
  at('/guest/catalog', guest, page('Phase1CatalogList')),
  at('/guest/catalog/:id', guest, page('GuestCatalogDetailRoute')),

  // Goods and shows
  at('/products/:id', page('CommerceProductDetail')),
  at('/guest/product/:id', guest, page('CommerceProductDetail')),
  at('/guest/product/:id/gallery', guest, page('ProductGallery')),
  at('/guest/product/:id/brand', guest, page('ProductBrandIntro')),
  at('/guest/showcase-gallery', guest, page('ShowcaseGallery')),
  at('/performances/:id', page('PublicPerformanceDetail')),
  at('/guest/performance/:id', guest, page('PublicPerformanceDetail')),
  at('/guest/performance/:id/gallery', guest, page('PerformanceGallery')),
  at('/guest/performance/:id/booking', commerce, guest, page('PerformanceBooking')),

  // Buying
  at('/products', page('CommerceProducts')),
  at('/cart', page('CommerceCart')),
  at('/service-center', page('ServiceCenter')),
  at(['/merchant-entry', '/merchant-onboarding'], page('MerchantOnboarding')),
  at('/guest/checkout', goodsCommerce, publicField('GOODS'), page('CheckoutPage')),
  at('/guest/payment-confirm', goodsCommerce, publicField('GOODS'), page('PaymentConfirmRoute')),
  at('/guest/orders', goodsCommerce, publicField('GOODS'), page('BuyerOrdersRoute')),

  // Settings and messages
  at('/guest/settings', account, page('SettingsPage')),
  at('/guest/messages', publicField(), page('Messages')),
  at('/guest/messages/:threadId', publicField(), page('Conversation')),

  // Publishing
  at('/guest/publish', operations, userContent, admitting(ADMISSIONS.publishing), page('Publish')),

  // Applying for a role
  at('/Apply', account, page('IdentityApplicationCenter')),
  at('/Apply/quenlo', page('ApplyArtist')),
  at('/Apply/principal', page('ApplyPrincipal')),
  at('/guest/business-identity-application', onTheWeb('/Apply'), page('ApplyWebRedirect')),
  at('/guest/apply-artist', onTheWeb('/Apply/quenlo'), page('ApplyWebRedirect')),
  at('/guest/apply-manager', onTheWeb('/Apply/principal'), page('ApplyWebRedirect')),
  at('/guest/apply-supplier', onTheWeb('/Apply/supplier'), page('ApplyWebRedirect')),
  at(['/guest/apply-seller', '/guest/apply-host'], onTheWeb('/guest/apply-supplier'), page('ApplyWebRedirect')),
  at('/guest/apply-cobuild', operations, userContent, page('ApplyCoBuild')),

  // Supplier onboarding
  at('/Apply/supplier', page('SupplierSelfApplication')),

  // Agreements and collaborations
  at('/guest/agreements', agreementSurface, page('AgreementCenterMobile')),
  at('/creator/collaborators', operations, webOnly, admitting(ADMISSIONS.principalConsole), page('Collaborators')),

  // The supplier's workspace
  at(
    '/web/supplier/dashboard',
    operations,
    webOnly,
    consoleBoundary,
    admitting(ADMISSIONS.supplierConsole),
    page('SupplierWorkspacePage'),
  ),

  // The supplier's console
  at(
    '/web/supplier/legacy',
    operations,
    webOnly,
    consoleBoundary,
    admitting(ADMISSIONS.supplierConsole),
    page('LegacySupplierConsole'),
  ),

  // Operating centre and payouts
  at('/guest/operating-center', operations, webOnly, admitting(ADMISSIONS.operatingCenter), page('OperatingCenter')),
  at('/guest/operating-info', operations, admitting(ADMISSIONS.operatingCenter), page('OperatingInfo')),
  at('/guest/operating-income', operations, webOnly, commerce, page('OperatingIncomeDetail')),
  at('/account/settlement', page('SettlementAccountManagement')),

  // The host's console
  at('/guest/host-habitats', operations, webOnly, admitting(ADMISSIONS.hostConsole), page('HostHabitats')),

  // Headquarters
  at('/admin/dashboard', operations, webOnly, admitting(ADMISSIONS.hqReview), page('AdminConsole')),
  at('/web/platform/commerce', ...HQ_TRADE, page('CommerceDashboardPage')),
  at('/web/platform/products/admission', ...HQ_TRADE, page('ProductAdmissionPage')),

  // Account
  at('/login', account, page('LoginPage')),
].flat();

// The page of all kit pieces is for developers; a production build leaves it out.
if (import.meta.env.DEV) {
  // Vite replaces `import.meta.env.DEV` with a constant, so in production the branch is dead code
  // and goes, together with this import. That works only while the import stays inside the
  // condition; a `page` would need an entry in screens.ts, which is outside it.
  const KitPage = lazyScreen(() => import('#ui/console/kit/KitPage.tsx'), 'KitPage');
  // This changes SCREENS in place and has to happen before ROUTES copies its entries further down;
  // a later push would never reach the router. `at` returns an array even for one path, hence the
  // spread.
  SCREENS.push(...at('/kit', <KitPage />));
}

/**
 * The two arguments serve two kinds of user: the admission test decides for those without V2, the
 * target for those with it. The screen inside, LegacyWorkbenchRedirect, uses the same target
 * function, so both kinds are led by one rule. Somebody who may enter the supplier's console and
 * opens `/creator/orders` arrives at `/web/supplier/dashboard?from=legacy-business-workbench`
 * either way.
 */
const oldWorkbench = legacyConsole(ADMISSIONS.legacyWorkbench, legacyWorkbenchTarget);
/**
 * A V2 user without the principal's console can still be led to the supplier's dashboard. Users
 * without V2 have to pass the admission test and then meet the fixed redirect inside, which must
 * name the same address as `principalConsoleTarget`; whoever fails goes to `/guest/me`.
 */
const oldPrincipalConsole = legacyConsole(ADMISSIONS.principalConsole, principalConsoleTarget);
/**
 * Unlike the console above, this has no second choice: a V2 user without the principal's console
 * gets null as the target and ends on `/guest/me`. The others arrive at the agreements with
 * `scope=principal-content`, which makes AgreementSurface choose the operations frame.
 */
const oldPrincipalAgreements = legacyConsole(ADMISSIONS.principalConsole, principalAgreementsTarget);

/** Addresses of earlier releases, which bookmarks and messages still hold. */
const RETIRED = [
  at('/industry-news', to('/shop')),
  at('/web/platform/commerce/legacy', to('/web/platform/commerce')),
  at('/web/platform/commerce/admission', to('/web/platform/products/admission')),
  at(['/guest/content-income', '/web/seller/dashboard'], to('/guest/me')),
  at(['/creator/dashboard', '/creator/orders', '/manager/dashboard'], oldWorkbench, <LegacyWorkbenchRedirect />),
  at('/principal/console', oldPrincipalConsole, to('/creator/collaborators?from=principal-console')),
  at('/creator/agreements', oldPrincipalAgreements, <PrincipalAgreementsRedirect />),
].flat();

/**
 * React Router ranks routes by how specific they are, so `*` wins only where nothing else matches,
 * and `/guest/habitat-list/gallery` needs no place ahead of patterns with parameters. An unknown
 * address goes to `/`, where RootRoute decides what to show.
 */
const ROUTES = [...SCREENS, ...RETIRED, ...at('*', to('/'))];

/** Fetches the screen that the page opens on, so that it shows at once, without a loading notice before it. */
export function preloadOpenedScreen() {
  // Matches run from parent to child, so the last one is the screen: `/guest/map` matches the tab
  // layout first and then the map. For `/stories/7` the parameters are `{ id: '7' }`. The index
  // route behind `/guest` has no `handle`, so nothing is preloaded for it. The empty object covers
  // the null that `matchRoutes` returns without a match.
  const { route, params = {} } = matchRoutes(ROUTES, window.location)?.at(-1) ?? {};
  // Guards aren't asked here, so a screen is fetched even if its guard redirects afterwards.
  // `mountApplication` waits for the result before it renders; a redirect such as `<Navigate>`
  // yields undefined, which holds nothing up.
  return preloadOf(route?.handle, params);
}

/**
 * Has to render inside a router, because `useRoutes` takes the location from its context and
 * matches again after each navigation. ROUTES is built outside the component, so its elements stay
 * the same objects from one render to the next.
 */
export function RouteTable() {
  return useRoutes(ROUTES);
}

/**
 * The file that exports each screen of the route table, by area. With every loader the bundler lists all the files that
 * it needs, so this table is fetched by itself and weighs nothing on the feed's first view.
 */
export const SCREEN_FILES = {
  // Reading the table fetches nothing, because the import starts only when a loader is called. The
  // promise it returns holds the whole module and not a component, so the caller still has to take
  // the export it wants, and a failed fetch rejects that promise. The path has to stay a literal
  // string, since from a computed one a bundler can't tell which file to split off.
  LoginPage: () => import('#access/login/LoginPage.tsx'),

  MapPage: () => import('#map/page/MapPage.tsx'),
  FilterPage: () => import('#map/search/FilterPage.tsx'),

  MobileCreator: () => import('#people/MobileCreator.tsx'),
  PublicCreatorDetail: () => import('#people/PublicCreatorDetail.tsx'),

  // Stays
  HabitatList: () => import('#catalogue/stays/list/HabitatList.tsx'),
  HabitatListGallery: () => import('#catalogue/stays/gallery/HabitatListGallery.tsx'),
  PublicHabitatDetail: () => import('#catalogue/stays/detail/PublicHabitatDetail.tsx'),
  // Not to be mixed up with HabitatListGallery above: that is another file in the same folder, and
  // both keys would resolve without an error if their paths were swapped.
  HabitatGallery: () => import('#catalogue/stays/gallery/HabitatGallery.tsx'),
  HabitatSchedule: () => import('#catalogue/stays/schedule/HabitatSchedule.tsx'),
  // The groups follow the subject and not the folder: this one stands among the stays while its
  // file lies under #commerce.
  StayBookingPage: () => import('#commerce/stayBooking/StayBookingPage.tsx'),

  // Journeys
  TravelList: () => import('#catalogue/travel/list/TravelList.tsx'),
  // The same file as for TravelList. Both loaders resolve to one module, which is evaluated once,
  // so after either has run the other has nothing left to download.
  PublicTravelList: () => import('#catalogue/travel/list/TravelList.tsx'),
  TravelVolume: () => import('#catalogue/travel/list/TravelVolume.tsx'),
  // Key and file name differ here, so a path can't be worked out from a key.
  PublicTravelDetail: () => import('#catalogue/travel/detail/TourDetail.tsx'),
  TravelGallery: () => import('#catalogue/travel/reading/TravelGallery.tsx'),
  PublicTravelGallery: () => import('#catalogue/travel/reading/TravelGallery.tsx'),
  TravelItinerary: () => import('#catalogue/travel/reading/TravelItinerary.tsx'),
  RouteQuoteDetail: () => import('#catalogue/travel/reading/RouteQuoteDetail.tsx'),
  TravelSchedule: () => import('#catalogue/travel/schedule/TravelSchedule.tsx'),
  PublicTravelSchedule: () => import('#catalogue/travel/schedule/TravelSchedule.tsx'),
  TourBooking: () => import('#catalogue/travel/booking/TourBooking.tsx'),
  // Shares its module with TourBooking, as the gallery and schedule pairs above share theirs: an
  // import added to such a file weighs on both screens.
  PublicTravelBooking: () => import('#catalogue/travel/booking/TourBooking.tsx'),

  // The published catalogue
  Phase1CatalogList: () => import('#catalogue/published/list/Phase1CatalogList.tsx'),
  WebCatalogDetailRoute: () => import('#catalogue/published/CatalogDetailRoutes.tsx'),
  // One file holds both detail routes, so whoever opens either also loads what the other needs
  // through static imports.
  GuestCatalogDetailRoute: () => import('#catalogue/published/CatalogDetailRoutes.tsx'),

  // Goods and shows
  CommerceProductDetail: () => import('#catalogue/products/CommerceProductDetail.tsx'),
  ProductGallery: () => import('#catalogue/products/pictures/ProductGallery.tsx'),
  ProductBrandIntro: () => import('#catalogue/products/pictures/ProductBrandIntro.tsx'),
  ShowcaseGallery: () => import('#catalogue/products/pictures/ShowcaseGallery.tsx'),
  PublicPerformanceDetail: () => import('#catalogue/performances/PublicPerformanceDetail.tsx'),
  PerformanceGallery: () => import('#catalogue/performances/gallery/PerformanceGallery.tsx'),
  PerformanceBooking: () => import('#catalogue/performances/sessions/PerformanceBooking.tsx'),

  // Buying
  CommerceProducts: () => import('#commerce/shop/CommerceProducts.tsx'),
  CommerceCart: () => import('#commerce/shop/CommerceCart.tsx'),
  ServiceCenter: () => import('#commerce/info/ServiceCenter.tsx'),
  MerchantOnboarding: () => import('#commerce/info/MerchantOnboarding.tsx'),
  CheckoutPage: () => import('#commerce/checkout/CheckoutPage.tsx'),
  // The key names the screen, not its file, which is MyOrdersPage.tsx.
  BuyerOrdersRoute: () => import('#commerce/orders/MyOrdersPage.tsx'),
  PaymentConfirmRoute: () => import('#commerce/payment/PaymentConfirmPage.tsx'),

  // Settings and messages
  SettingsPage: () => import('#account/settings/SettingsPage.tsx'),
  Messages: () => import('#account/messages/inbox/Messages.tsx'),
  Conversation: () => import('#account/messages/conversation/Conversation.tsx'),

  // The account page and publishing
  MePage: () => import('#account/me/MePage.tsx'),
  Publish: () => import('#account/publish/Publish.tsx'),

  // Applying for a role
  IdentityApplicationCenter: () => import('#applications/hub/IdentityApplicationCenter.tsx'),
  ApplyArtist: () => import('#applications/performer/ApplyArtist.tsx'),
  ApplyPrincipal: () => import('#applications/principal/ApplyPrincipal.tsx'),
  ApplyWebRedirect: () => import('#applications/signposts/ApplyWebRedirect.tsx'),
  ApplyCoBuild: () => import('#applications/signposts/ApplyCoBuild.tsx'),

  // Supplier onboarding
  SupplierSelfApplication: () => import('#applications/supplier/SupplierSelfApplication.tsx'),

  // Agreements and collaborations
  AgreementCenterMobile: () => import('#applications/agreements/center/AgreementCenterMobile.tsx'),
  // Another screen whose group and folder differ: its file belongs to #operating.
  Collaborators: () => import('#operating/collaborators/Collaborators.tsx'),

  // The supplier's workspace
  SupplierWorkspacePage: () => import('#supplier/workspace/SupplierWorkspacePage.tsx'),

  // The supplier's console
  LegacySupplierConsole: () => import('#supplier/console/LegacySupplierConsole.tsx'),

  // Operating centre and payouts
  OperatingCenter: () => import('#operating/centre/OperatingCenter.tsx'),
  OperatingInfo: () => import('#operating/information/OperatingInfo.tsx'),
  SettlementAccountManagement: () => import('#operating/payee/SettlementAccountManagement.tsx'),
  OperatingIncomeDetail: () => import('#operating/income/OperatingIncomeDetail.tsx'),

  // The host's console
  HostHabitats: () => import('#operating/host/HostHabitats.tsx'),

  // Headquarters
  HqConsoleErrorBoundary: () => import('./guards/HqConsoleErrorBoundary.tsx'),
  // The boundary above is found relative to this folder, the consoles through a # path. If this
  // table moved, the boundary's path would have to change and these would not.
  AdminConsole: () => import('#hq/admin/AdminConsole.tsx'),
  CommerceDashboardPage: () => import('#hq/commerce/CommerceDashboardPage.tsx'),
  ProductAdmissionPage: () => import('#hq/admission/ProductAdmissionPage.tsx'),

  OfficialHomePage: () => import('#content/home/OfficialHome.tsx'),
  PublicStoryDetail: () => import('#content/workPage/PublicDetailPages.tsx'),

  // This and the six entries below share one module. Opening the privacy policy brings the other
  // pages with it, so going on to the terms calls another loader but causes no second download.
  AppPrivacyPolicy: () => import('#applications/legal/AppCompliancePages.tsx'),
  AppTermsOfService: () => import('#applications/legal/AppCompliancePages.tsx'),
  AppLicenseDisclosure: () => import('#applications/legal/AppCompliancePages.tsx'),
  AppSupportPage: () => import('#applications/legal/AppCompliancePages.tsx'),
  AppBusinessIdentityPage: () => import('#applications/legal/AppCompliancePages.tsx'),
  AppCommunityGuidelines: () => import('#applications/legal/AppCompliancePages.tsx'),
  AppAccountDeletionGuide: () => import('#applications/legal/AppCompliancePages.tsx'),
};

/*
 * Builds the platform's API as one Hono app, put together from route functions that each receive
 * the same `api` and `world`. A request passes through fault injection first, then compression and
 * the settling of what is due, and then reaches the matching route. Routes refuse by throwing a
 * `Refusal`, which a shared handler turns into the reply. Whoever creates the app also gets its
 * world, its faults and a way to read login codes, so that tests can steer it from outside.
 */
import { Hono } from 'hono';
import { compress } from 'hono/compress';
import { addControls } from './controls.ts';
import { addDeletionRoutes } from './domains/account/deletion.ts';
import { addIdentityRoutes } from './domains/account/identity.ts';
import { addOwnListRoutes } from './domains/account/ownLists.ts';
import { addOwnProfileRoutes } from './domains/account/ownProfile.ts';
import { addAccountRoutes, smsCodesOf } from './domains/accounts.ts';
import { ADMIN_DOMAINS } from './domains/admin/routes.ts';
import { addAgreementCenterRoutes } from './domains/agreements/center.ts';
import { addCollaboratorRoutes } from './domains/agreements/collaborators.ts';
import { addOperatingAgreementRoutes } from './domains/agreements/operatingAgreements.ts';
import { addAgreementRoutes } from './domains/agreements/requirements.ts';
import { addApplicationRoutes } from './domains/applications/applications.ts';
import { addEntityRoutes } from './domains/applications/entities.ts';
import { addProviderRoutes } from './domains/applications/provider.ts';
import { addAfterSalesRoutes } from './domains/buying/afterSales.ts';
import { addOrderRoutes } from './domains/buying/orders.ts';
import { addPaymentRoutes } from './domains/buying/payments.ts';
import { addFavoriteRoutes } from './domains/content/favorites.ts';
import { addFeedRoutes } from './domains/content/feed.ts';
import { addOwnWorkRoutes } from './domains/content/ownWorks.ts';
import { addPublishingRoutes } from './domains/content/publishing.ts';
import { addSocialRoutes } from './domains/content/social.ts';
import { addVideoUploadRoutes } from './domains/content/videoUploads.ts';
import { addWorkRoutes } from './domains/content/works.ts';
import { addProductRoutes } from './domains/listings/products.ts';
import { addThreadRoutes } from './domains/messages/threads.ts';
import { addIncomeRoutes } from './domains/payouts/income.ts';
import { addPayeeRoleRoutes } from './domains/payouts/payeeRoles.ts';
import { addPayoutProfileRoutes } from './domains/payouts/payoutProfile.ts';
import { addDiscoveryRoutes } from './domains/people/discovery.ts';
import { addProfileRoutes } from './domains/people/profiles.ts';
import { addCatalogRoutes } from './domains/published/catalog.ts';
import { addCatalogOrderRoutes } from './domains/published/orders.ts';
import { addSupplierProductRoutes } from './domains/published/supplierProducts.ts';
import { addProductVersionRoutes } from './domains/published/versions.ts';
import { addMediaRoutes } from './domains/site/media.ts';
import { addRegionRoutes } from './domains/site/regions.ts';
import { addRuntimeConfigRoutes } from './domains/site/runtimeConfig.ts';
import { addTradeCapabilityRoutes } from './domains/site/tradeCapabilities.ts';
import { addStayBookingRoutes } from './domains/stays/bookings.ts';
import { addHabitatRoutes } from './domains/stays/habitats.ts';
import { addHostConsoleRoutes } from './domains/stays/hostConsole.ts';
import { addOperationsRoutes } from './domains/stays/operations.ts';
import { addSupplierApplicationRoutes } from './domains/supplier/applications.ts';
import { addGovernanceRoutes } from './domains/supplier/governance.ts';
import { addSupplierListingRoutes } from './domains/supplier/listings.ts';
import { addMerchantProfileRoutes } from './domains/supplier/merchantProfiles.ts';
import { addSupplierOrderRoutes } from './domains/supplier/orders.ts';
import { addQualificationRoutes } from './domains/supplier/qualifications.ts';
import { addReconciliationRoutes } from './domains/supplier/reconciliation.ts';
import { addSupplierServiceRoutes } from './domains/supplier/service.ts';
import { addRouteBookingRoutes } from './domains/travel/bookings.ts';
import { addTravelRoutes } from './domains/travel/routes.ts';
import { Faults } from './faults.ts';
import { settleDue } from './records/money/settlements.ts';
import { Refusal, refuse } from './replies.ts';
import type { World } from './world.ts';

/** Everything the platform answers; a new domain is one more line. */
const DOMAINS = [
  addAccountRoutes,
  addAgreementRoutes,
  addRegionRoutes,
  addFavoriteRoutes,
  addFeedRoutes,
  addWorkRoutes,
  addProfileRoutes,
  addDiscoveryRoutes,
  addSocialRoutes,
  addMediaRoutes,
  addRuntimeConfigRoutes,
  addTradeCapabilityRoutes,

  // Stays
  addHabitatRoutes,
  addStayBookingRoutes,

  // Journeys
  addTravelRoutes,
  addRouteBookingRoutes,

  // The published catalogue
  addCatalogRoutes,
  addCatalogOrderRoutes,

  // Goods and shows
  addProductRoutes,

  // Settings and messages
  addOwnProfileRoutes,
  addIdentityRoutes,
  addDeletionRoutes,
  addThreadRoutes,

  // The account page and publishing
  addOwnListRoutes,
  addOwnWorkRoutes,
  addVideoUploadRoutes,
  addPublishingRoutes,

  // Buying
  addOrderRoutes,
  addPaymentRoutes,
  addAfterSalesRoutes,

  // Applying for a role
  addApplicationRoutes,
  addEntityRoutes,
  addProviderRoutes,

  // Supplier onboarding
  addSupplierApplicationRoutes,
  addQualificationRoutes,

  // Agreements and collaborations
  addAgreementCenterRoutes,
  addCollaboratorRoutes,
  addOperatingAgreementRoutes,
  addMerchantProfileRoutes,

  // The supplier's workspace
  addSupplierProductRoutes,
  addProductVersionRoutes,

  // The supplier's console
  addSupplierOrderRoutes,
  addSupplierServiceRoutes,
  addReconciliationRoutes,
  addGovernanceRoutes,

  // Operating centre and payouts
  addIncomeRoutes,
  addPayeeRoleRoutes,
  addPayoutProfileRoutes,

  // The host's console
  addHostConsoleRoutes,
  addOperationsRoutes,

  // The listing workbench
  addSupplierListingRoutes,

  ...ADMIN_DOMAINS,
];

/** A fresh platform with its own state, mounted at /api. */
export function createLocalApi({ name = 'default', sendSms = () => {} }: Partial<World> = {}) {
  // Made anew on each call and handed to the domains, the settling step and the controls alike, so
  // two platforms in one process do not share this object. Without a `sendSms` of its own, a
  // platform sends nothing, but its codes can still be read through `smsCode`.
  const world: World = { name, sendSms };
  const faults = new Faults();
  const app = new Hono();
  const api = app.basePath('/api');
  // Hono runs handlers in the order in which they were added, so this and the settling step have
  // to stand before the routes; added after them, they would be passed over by routes that answer
  // directly.
  api.use(compress());
  // No clock runs here, so what has fallen due is done before anybody looks.
  api.use((_, next) => {
    // Runs on each request that gets this far, before its route reads anything. Something that
    // fell due an hour ago is therefore settled by the next request, not at its hour, and that
    // request already sees the result.
    settleDue(world);
    return next();
  });
  // The order of the list counts where two domains match the same path and method: the earlier one
  // answers.
  for (const addRoutes of DOMAINS) addRoutes(api, world);
  // Gets the same `faults` that wrap `fetch` below, so what is set through the controls takes
  // effect on later requests.
  addControls(api, world, faults);

  // An unknown address is refused through the same `refuse` as any other refusal, so callers need
  // not handle a second form of reply.
  app.notFound((c) => refuse(c, new Refusal(404, 'NOT_FOUND', '接口不存在')));
  app.onError((error, c) => {
    // A refusal is an expected outcome and is not logged. Anything else is logged in full here,
    // while the caller gets a general 500 without the details of the error.
    if (error instanceof Refusal) return refuse(c, error);
    console.error(error);
    return refuse(c, new Refusal(500, 'INTERNAL_ERROR', '服务器开小差了，请稍后再试'));
  });

  // Kept before `fetch` is replaced; calling `app.fetch` within the replacement would call itself
  // without end.
  const answer = app.fetch;
  // The real answer is passed on as a function, not as a finished response, so `faults` has its
  // say before any middleware or route has run. Faults thus apply to the whole app, including
  // addresses without a route.
  app.fetch = (request, ...rest) => faults.apply(request, () => answer(request, ...rest));

  // The extras are added to the app itself, so the result can still be served like any Hono app.
  // `smsCode` gives undefined for a number that has no code.
  return Object.assign(app, {
    world,
    faults,
    /** The code that was last sent to a phone number. */
    smsCode: (phone: string) => smsCodesOf(world).get(phone)?.code,
  });
}

/**
 * Taken from the function's result, so that a field added to the returned object appears here by
 * itself.
 */
export type LocalApi = ReturnType<typeof createLocalApi>;

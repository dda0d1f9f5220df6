/*
 * Holds the addresses that the phone and web specs hand to `openEach`, together with the account
 * each is opened as. Two builders turn plain paths into entries, and the shared list is spread at
 * the end of both exports, so an address added there is covered on phones and on the web. Account
 * names are checked against the keys of `DEMO_ACCOUNTS` at compile time, through an import that
 * leaves nothing behind at run time.
 */
import type { DEMO_ACCOUNTS } from '#local-api/demoAccounts.ts';

/** An address with the account that may see it; without one a visitor does. */
export interface Address {
  /**
   * Starts at the root and may carry a query, as `/guest/feed?intro=done` does.
   */
  path: string;
  /**
   * A key of the demo accounts, not a phone number or a nickname.
   */
  as?: keyof typeof DEMO_ACCOUNTS;
}

/**
 * `as('host', '/guest/me')` gives `[{ path: '/guest/me', as: 'host' }]`. It returns an array even
 * for a single path, so callers spread it.
 */
const as = (account: keyof typeof DEMO_ACCOUNTS, ...paths: string[]): Address[] =>
  paths.map((path) => ({ path, as: account }));
/**
 * Leaves `as` out altogether, which is what marks an entry as a visitor's.
 */
const visited = (...paths: string[]): Address[] => paths.map((path) => ({ path }));

/** What phones and the web site both show. */
const EVERYWHERE = [
  ...visited(
    '/login',
    '/privacy',
    '/terms',
    '/licenses',
    '/support',
    '/business-identity',
    '/community-guidelines',
    '/account-deletion',
    '/stories/film-gulou-wange',
    '/stories/image-story-geshi',
    '/creators/duan-ruoxi',
    '/habitats/stay-huang-azan',
    '/travel',
    '/travel/route-cangshan-lan',
    '/travel/route-cangshan-lan/gallery',
    '/travel/route-cangshan-lan/schedule',
    '/catalog',
    '/catalog/gantong-tea',
    '/catalog/cangshan-indigo-journey',
    '/catalog/gulou-grand-song',
    '/catalog/xizhou-courtyard',
    '/products/goods-zhoucheng-zharan',
    '/performances/show-gulou-yege',
    '/products',
    '/service-center',
    '/merchant-entry',
  ),
  ...as(
    'traveller',
    '/travel/route-cangshan-lan/booking',
    '/guest/booking/stay-huang-azan',
    '/cart',
    '/guest/checkout',
    '/guest/orders',
    '/guest/me',
    '/guest/settings',
    '/guest/messages',
    '/guest/messages/thread-wanqiu',
    '/guest/agreements',
    '/Apply',
    '/Apply/quenlo',
    '/Apply/principal',
    '/Apply/supplier',
    '/guest/profile',
    '/guest/payment-confirm',
    '/guest/business-identity-application',
    '/guest/apply-cobuild',
  ),
  ...as('performer', '/guest/me', '/account/settlement', '/guest/operating-info'),
  ...as('host', '/guest/me'),
  ...as('principal', '/guest/me'),
  ...as('supplier', '/guest/me'),
];

/**
 * Phone-only addresses come first, then the shared ones. A path alone doesn't identify an entry:
 * `/guest/me` occurs five times, for traveller, performer, host, principal and supplier, so path
 * and account have to be read together.
 */
export const PHONE_ADDRESSES: Address[] = [
  ...visited(
    '/guest/feed?intro=done',
    '/guest/content/film-gulou-wange',
    '/guest/story/image-story-geshi',
    '/guest/filter',
    '/guest/map',
    '/profile/duan-ruoxi',
    '/profile/yang-wanqiu',
    '/guest/habitat-list',
    '/guest/habitat-list/gallery',
    '/guest/habitat/stay-huang-azan',
    '/guest/habitat/stay-huang-azan/gallery',
    '/guest/habitat/stay-huang-azan/schedule',
    '/guest/travel-list',
    '/guest/volume/southwest',
    '/guest/tour/route-cangshan-lan',
    '/guest/tour/route-cangshan-lan/gallery',
    '/guest/tour/route-cangshan-lan/schedule',
    '/guest/tour/route-cangshan-lan/itinerary',
    '/guest/quote/route-cangshan-lan',
    '/guest/catalog',
    '/guest/catalog/gantong-tea',
    '/guest/catalog/cangshan-indigo-journey',
    '/guest/product/goods-zhoucheng-zharan',
    '/guest/product/goods-zhoucheng-zharan/gallery',
    '/guest/product/goods-zhoucheng-zharan/brand',
    '/guest/showcase-gallery',
    '/guest/performance/show-gulou-yege',
    '/guest/performance/show-gulou-yege/gallery',
  ),
  ...as('traveller', '/guest/tour/route-cangshan-lan/booking', '/guest/performance/show-gulou-yege/booking'),
  ...EVERYWHERE,
];

/**
 * Workplaces that the phone list leaves out, followed by the shared addresses. One path with
 * different queries counts as several entries, as with the supplier's legacy page, listed bare and
 * with two tabs. `/guest/host-habitats` is listed for two host accounts, and
 * `/guest/operating-center` for performer and principal.
 */
export const WEB_ADDRESSES: Address[] = [
  ...visited('/shop', '/commerce'),
  ...as('performer', '/guest/publish', '/guest/operating-center', '/guest/operating-income'),
  ...as('principal', '/creator/collaborators', '/guest/operating-center'),
  ...as('host', '/guest/host-habitats'),
  ...as('newHost', '/guest/host-habitats'),
  ...as(
    'supplier',
    '/web/supplier/dashboard',
    '/web/supplier/dashboard?tab=products',
    '/web/supplier/legacy',
    '/web/supplier/legacy?tab=products',
    '/web/supplier/legacy?tab=reconciliation',
  ),
  ...as(
    'headquarters',
    '/admin/dashboard',
    '/admin/dashboard?section=approvals',
    '/admin/dashboard?section=users',
    '/admin/dashboard?section=ai-agents',
    '/web/platform/commerce',
    '/web/platform/products/admission',
  ),
  ...EVERYWHERE,
];

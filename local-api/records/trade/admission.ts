import type { Context } from 'hono';
import { dayInChina, todayInChina } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import { conflict, invalid } from '../../replies.ts';
import type { World } from '../../world.ts';
import { type AgreementFamily, hasLostAgreement } from '../agreements/operatingAgreements.ts';
import { isMerchantActive, merchantProfilesFor } from '../merchants/merchantProfiles.ts';
import { currentOrders, type Order, type OrderType } from '../orders/orders.ts';
import { type Person, personOf } from '../people/people.ts';
import { hasRole, type Role } from '../people/roles.ts';
import { capabilitiesOf, SURFACES, type Surface } from './configuration.ts';

/** Which new orders the published configuration admits. Orders that were placed go on, whatever it says. */

export interface Shopper {
  surface: Surface;
  buyerId?: string;
}

interface Offer {
  sellerId: string;
  productId: string;
  /** Of a published product it may be missing. */
  orderType?: OrderType;
  /** Local goods have none. */
  categoryCode?: string;
  skuId?: string;
}

export function requireSurface(sent: unknown = 'WEB'): Surface {
  const surface = SURFACES.find((known) => known === sent);
  if (!surface) throw invalid('surface', '客户端类型不正确');
  return surface;
}

/** For the forms whose request doesn't name it. */
export const clientSurfaceOf = (c: Context): Surface =>
  SURFACES.find((surface) => c.req.header('X-BR-Client-Surface') === `${surface}_APP`) ?? 'WEB';

export function takesOrders(world: World, { surface, buyerId = '' }: Shopper): boolean {
  const { runtimeMode, enabledSurfaces, whitelist } = capabilitiesOf(world);
  const isAdmitted = runtimeMode === 'LIVE' || (runtimeMode === 'WHITELIST' && whitelist.userIds?.includes(buyerId));
  return Boolean(isAdmitted) && enabledSurfaces.includes(surface);
}

/** As what somebody may sell it. Anything else is sold by suppliers alone. */
const SELLING_ROLES: Partial<Record<OrderType, Role[]>> = {
  TRAVEL_ROUTE: ['SUPPLIER', 'ARTIST_HOST', 'PRINCIPAL'],
  TRAVEL_HABITAT: ['SUPPLIER', 'ARTIST_HOST'],
};

const AGREEMENTS: Partial<Record<Role, AgreementFamily>> = {
  SUPPLIER: 'SUPPLIER',
  ARTIST_HOST: 'HOST',
  PRINCIPAL: 'PRINCIPAL',
};

const salesPaused = () => conflict('SALES_PAUSED', '该产品当前未开放在线预订');

type Sale = Pick<Offer, 'sellerId' | 'orderType'>;

/** Those that they ever had, for what they sell. */
const sellingRolesOf = ({ roles }: Person, { orderType = 'STANDARD_PRODUCT' }: Sale) =>
  (SELLING_ROLES[orderType] ?? ['SUPPLIER']).filter((role) => roles[role]);

/** Nobody could send what is bought from who was banned, or whose business headquarters has ended. */
export function isClosedBusiness(world: World, sale: Sale): boolean {
  const seller = personOf(world, sale.sellerId);
  const roles = sellingRolesOf(seller, sale);
  return seller.accountStatus === 'BANNED' || (roles.length > 0 && !roles.some((role) => hasRole(seller, role)));
}

/** Whether a seller's standing allows it. A calendar that didn't ask would show free days that nobody can order. */
export function maySell(world: World, sale: Sale): boolean {
  if (isClosedBusiness(world, sale)) return false;
  const seller = personOf(world, sale.sellerId);
  const roles = sellingRolesOf(seller, sale).filter((role) => hasRole(seller, role));
  const merchants = merchantProfilesFor(world, seller);
  // A supplier is paid as a merchant; whoever sells as host or principal, too, has a card.
  const canBePaid = roles.join() !== 'SUPPLIER' || merchants.some(isMerchantActive);
  const isSuspended = merchants.some(({ suspendedFor }) => suspendedFor);
  const agreements = roles.flatMap((role) => AGREEMENTS[role] ?? []);
  return canBePaid && !isSuspended && !hasLostAgreement(world, seller, agreements);
}

/** For forms with a calendar, whose own refusal would send the buyer to look for another day. */
export function requireSeller(world: World, sale: Sale): void {
  if (!maySell(world, sale)) throw salesPaused();
}

/** A whitelist of suppliers, products or specifications that is left empty narrows nothing. */
export function isOnSale(world: World, offer: Offer): boolean {
  const { sellerId, productId, categoryCode, skuId } = offer;
  const { runtimeMode, transactionCategoryCodes, whitelist } = capabilitiesOf(world);
  const isListed = (ids: string[] = [], id?: string) => !id || ids.length === 0 || ids.includes(id);
  const isWhitelisted =
    isListed(whitelist.supplierIds, sellerId) &&
    isListed(whitelist.productIds, productId) &&
    isListed(whitelist.skuIds, skuId);
  return (
    (!categoryCode || transactionCategoryCodes.includes(categoryCode)) &&
    (runtimeMode !== 'WHITELIST' || isWhitelisted) &&
    maySell(world, offer)
  );
}

const BOOKING_CATEGORIES: Record<string, string> = { TRAVEL_HABITAT: 'HABITAT_STAY', TRAVEL_ROUTE: 'TRAVEL_DOMESTIC' };

export function requireAdmitted(world: World, order: Order, surface: Surface): void {
  const { orderType, buyerId, totalCents } = order;
  const categoryCode = /^PHASE1_(.+)/.exec(orderType)?.[1] ?? BOOKING_CATEGORIES[orderType];
  if (!takesOrders(world, { surface, buyerId })) throw conflict('TRADE_CLOSED', '平台当前暂未开放新订单');
  if (!isOnSale(world, { ...order, categoryCode, skuId: order.metadata?.skuId as string | undefined })) {
    throw salesPaused();
  }

  const { runtimeMode, limits } = capabilitiesOf(world);
  if (runtimeMode !== 'WHITELIST') return;
  const today = currentOrders(world).filter(
    ({ status, createdAt }) => status !== 'CART' && status !== 'CANCELLED' && dayInChina(createdAt) === todayInChina(),
  );
  const isOverLimit =
    totalCents > toCents(limits.maxOrderAmount) ||
    today.filter((other) => other.buyerId === buyerId).length >= limits.dailyOrderCount ||
    today.reduce((cents, other) => cents + other.totalCents, totalCents) > toCents(limits.dailyGrossAmount);
  if (isOverLimit) throw conflict('TRADE_LIMIT_EXCEEDED', '已超出验收期间的交易限额');
}

import type { Context } from 'hono';
import { dayInChina, todayInChina } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import { conflict, invalid } from '../../replies.ts';
import type { World } from '../../world.ts';
import { type AgreementFamily, hasLostAgreement } from '../agreements/operatingAgreements.ts';
import { isSuspendedMerchant } from '../merchants/merchantProfiles.ts';
import { currentOrders, type Order, type OrderType } from '../orders/orders.ts';
import { peopleOf } from '../people/people.ts';
import type { Role } from '../people/roles.ts';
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

/** Anything else is sold by suppliers alone. */
const SELLING_ROLES: Partial<Record<OrderType, Role[]>> = {
  TRAVEL_ROUTE: ['SUPPLIER', 'ARTIST_HOST', 'PRINCIPAL'],
  TRAVEL_HABITAT: ['SUPPLIER', 'ARTIST_HOST'],
};

/** Nobody could send what is bought from who was banned, or whose business headquarters has ended. */
export function isClosedBusiness(
  world: World,
  { sellerId, orderType = 'STANDARD_PRODUCT' }: Pick<Offer, 'sellerId' | 'orderType'>,
): boolean {
  const { roles = {}, accountStatus } = peopleOf(world).get(sellerId) ?? {};
  const businesses = (SELLING_ROLES[orderType] ?? ['SUPPLIER']).flatMap((role) => roles[role] ?? []);
  return accountStatus === 'BANNED' || (businesses.length > 0 && !businesses.includes('ACTIVE'));
}

/** A whitelist of suppliers, products or specifications that is left empty narrows nothing. */
export function isOnSale(world: World, offer: Offer): boolean {
  const { sellerId, productId, orderType, categoryCode, skuId } = offer;
  const { runtimeMode, transactionCategoryCodes, whitelist } = capabilitiesOf(world);
  const agreements: AgreementFamily[] = orderType === 'TRAVEL_ROUTE' ? ['SUPPLIER', 'PRINCIPAL'] : ['SUPPLIER'];
  const isListed = (ids: string[] = [], id?: string) => !id || ids.length === 0 || ids.includes(id);
  const isWhitelisted =
    isListed(whitelist.supplierIds, sellerId) &&
    isListed(whitelist.productIds, productId) &&
    isListed(whitelist.skuIds, skuId);
  return (
    (!categoryCode || transactionCategoryCodes.includes(categoryCode)) &&
    (runtimeMode !== 'WHITELIST' || isWhitelisted) &&
    !isClosedBusiness(world, offer) &&
    !isSuspendedMerchant(world, sellerId) &&
    !hasLostAgreement(world, { id: sellerId }, agreements)
  );
}

const BOOKING_CATEGORIES: Record<string, string> = { TRAVEL_HABITAT: 'HABITAT_STAY', TRAVEL_ROUTE: 'TRAVEL_DOMESTIC' };

export function requireAdmitted(world: World, order: Order, surface: Surface): void {
  const { orderType, buyerId, totalCents } = order;
  const categoryCode = /^PHASE1_(.+)/.exec(orderType)?.[1] ?? BOOKING_CATEGORIES[orderType];
  if (!takesOrders(world, { surface, buyerId })) throw conflict('TRADE_CLOSED', '平台当前暂未开放新订单');
  if (!isOnSale(world, { ...order, categoryCode, skuId: order.metadata?.skuId as string | undefined })) {
    throw conflict('SALES_PAUSED', '该产品当前未开放在线预订');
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

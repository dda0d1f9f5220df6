import { address, addressOrNull } from '#core/address.ts';
import { ACCEPTANCE_ORDER_TYPES, CONTACT_CONFIRMATION_ORDER_TYPES } from '#core/suppliers/orderAlerts.ts';
import type { Order } from './order.ts';

/** The older stay and route orders are neither goods nor services. */
export const isGoodsOrder = ({ orderType }: Order) => ACCEPTANCE_ORDER_TYPES.includes(orderType);
export const isServiceOrder = ({ orderType }: Pick<Order, 'orderType'>) =>
  CONTACT_CONFIRMATION_ORDER_TYPES.includes(orderType);

const isFromCatalogue = ({ orderType }: Order) => orderType.startsWith('PHASE1_');

export const isCancellablePendingOrder = (order: Order) => order.status === 'PENDING_PAY' && isFromCatalogue(order);

export const isPayable = ({ status }: Order) => status === 'PENDING_PAY' || status === 'CART';

export const canConfirmReceipt = (order: Order) =>
  order.status === 'SHIPPING' && (!isServiceOrder(order) || order.fulfillmentStage === 'AWAITING_BUYER_CONFIRMATION');

const PRODUCT_PAGES = new Map([
  ['PHASE1_', { mobile: '/guest/catalog', web: '/catalog' }],
  ['STANDARD_PRODUCT', { mobile: '/guest/product', web: '/products' }],
  ['TRAVEL_HABITAT', { mobile: '/guest/habitat', web: '/habitats' }],
  ['TRAVEL_ROUTE', { mobile: '/guest/tour', web: '/travel' }],
]);

/** The page that an order was bought from. */
export function productPathForOrder(order: Order, mobile = false): string | null {
  const pages = PRODUCT_PAGES.get(isFromCatalogue(order) ? 'PHASE1_' : order.orderType);
  if (!pages) return null;
  return addressOrNull(() => pages[mobile ? 'mobile' : 'web'] + address`/${order.productId}`);
}

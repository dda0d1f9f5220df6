import { address, addressOrNull } from '#core/address.ts';
import { orderTypeOf } from '#core/orders/orderTypes.ts';
import type { Order } from './order.ts';
import { WORKFLOW_STAGE_TONES } from './statusLabels.ts';

type Typed = Pick<Order, 'orderType'>;

/** The older stay and route orders are neither goods nor services. */
export const isGoodsOrder = ({ orderType }: Typed) => orderTypeOf(orderType).isGoods;
export const isServiceOrder = ({ orderType }: Typed) => orderTypeOf(orderType).isService;

/** A stay, journey or show, also one of the older kinds. */
export function endsAsService({ orderType }: Typed): boolean {
  const { isService, isTravel } = orderTypeOf(orderType);
  return isService || isTravel;
}

const isServiceStage = (stage: string) => stage === 'AWAITING_BUYER_CONFIRMATION' || stage in WORKFLOW_STAGE_TONES;

/** Of the older stay and route orders only some tell a stage of a service; the others are sent and end as goods do. */
export const goesByStages = (order: Typed, stage: string): boolean =>
  isServiceOrder(order) || (orderTypeOf(order.orderType).isTravel && isServiceStage(stage));

const isFromCatalogue = ({ orderType }: Typed) => orderTypeOf(orderType).isPublished;

export const isCancellablePendingOrder = (order: Order) => order.status === 'PENDING_PAY' && isFromCatalogue(order);

export const isPayable = ({ status }: Order) => status === 'PENDING_PAY' || status === 'CART';

/** Goods at once, a service when it is over. */
export function canConfirmReceipt(order: Order): boolean {
  const { status, fulfillmentStage: stage } = order;
  return status === 'SHIPPING' && (!goesByStages(order, stage) || stage === 'AWAITING_BUYER_CONFIRMATION');
}

/** How many of the ordered pieces no parcel holds, as far as their seller has counted. */
export function unsentCountOf({ quantity, shipments }: Order): number {
  const parcels = shipments.filter(({ shipmentScope }) => shipmentScope === 'ORDER_FULFILLMENT');
  const isCounted = parcels.length > 0 && parcels.every(({ itemCount }) => itemCount > 0);
  return isCounted ? Math.max(0, quantity - parcels.reduce((sum, { itemCount }) => sum + itemCount, 0)) : 0;
}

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

import type { Day } from '#core/calendarDay.ts';
import { type Fields, notFound } from '../../replies.ts';
import { seedOrders } from '../../seed/orders/orders.ts';
import { byId, part, type World } from '../../world.ts';
import type { Person } from '../people/people.ts';
import type { AfterSalesCase } from './afterSales.ts';
import type { Payment } from './payments.ts';
import type { Shipment } from './shipments.ts';

export type OrderType =
  | 'STANDARD_PRODUCT'
  | 'TRAVEL_HABITAT'
  | 'TRAVEL_ROUTE'
  | 'PHASE1_GOODS_PREPACKAGED_FOOD'
  | 'PHASE1_GOODS_CULTURAL_CREATIVE'
  | 'PHASE1_TRAVEL_DOMESTIC'
  | 'PHASE1_HABITAT_STAY'
  | 'PHASE1_PERFORMANCE_LIVE';

export type OrderStatus =
  'CART' | 'PENDING_PAY' | 'TO_SHIP' | 'SHIPPING' | 'DELIVERED' | 'CANCELLED' | 'REFUNDING' | 'REFUNDED';

/** How far the seller has come with a paid order. */
export type Stage =
  | 'PENDING_ACCEPTANCE'
  | 'READY_TO_SHIP'
  | 'SHIPPED'
  | 'PENDING_CONTACT_CONFIRMATION'
  | 'READY_FOR_FULFILLMENT'
  | 'IN_FULFILLMENT'
  | 'AWAITING_BUYER_CONFIRMATION'
  | 'OBSERVATION_PERIOD'
  | 'SETTLED'
  | 'REVERSED';

export interface Recipient {
  name: string;
  phone: string;
  shippingAddress?: string;
  travelerName?: string;
  specialRequests?: string;
}

/** The order's entry in the ledger, from its payment on. */
export interface Settlement {
  status: 'FROZEN' | 'AFTER_SALES_HOLD' | 'SETTLED' | 'REVERSED';
  updatedAt: string;
}

/** What was bought, as it was offered then. */
export interface OrderLine {
  orderType: OrderType;
  sellerId: string;
  /** The product, stay or route, as its page names it. */
  productId: string;
  title: string;
  cover?: string;
  /** The chosen specification, room or package in words. */
  spec: string;
  quantity: number;
  /** All that is owed, shipping included. */
  totalCents: number;
  /** The seller's part of it, where they have named a base price; shipping is theirs too. Buyers never see it. */
  sellerCents?: number;
  /**
   * What it takes off sale, by keys of the seller's own making:
   * `{ 'sku:tea-357': 2 }`, `{ 'night:room-1:2026-05-01': 1, 'night:room-1:2026-05-02': 1 }`.
   */
  holds: Record<string, number>;
  recipient?: Recipient;
  /** Told to every role as it stands: `startDate`, `endDate`, `sessionId`, `snapshot`, `deliveryQuote`. */
  metadata?: Fields;
}

/** One purchase, whichever form it came from and whoever looks at it. */
export interface Order extends OrderLine {
  id: string;
  orderNo: string;
  buyerId: string;
  createdAt: string;
  status: OrderStatus;
  /** Unpaid by then, it is cancelled. */
  payBy?: string;
  cancelReason?: string;
  /** The consent to the order contract, as it was given. */
  contract?: Fields;
  stage?: Stage;
  /** What the seller has agreed with the buyer, such as the nights of a stay that was sold without dates. */
  agreed?: string;
  remindedAt?: string;
  /** When its buyer, or the time that they had for it, has confirmed it. */
  receivedAt?: string;
  /** The day on which the guests of a stay left. */
  leftOn?: Day;
  /** Where headquarters has moved it to. */
  rescheduled?: { rescheduledStartAt: string; rescheduledEndAt?: string; rescheduledSessionName?: string };
  /** Oldest first, like the two lists below. */
  payments: Payment[];
  shipments: Shipment[];
  afterSales: AfterSalesCase[];
  settlement?: Settlement;
}

export const ordersOf = part(() => byId(seedOrders()));

export const isGoods = ({ orderType }: OrderLine) => orderType === 'STANDARD_PRODUCT' || orderType.includes('_GOODS_');

/** Of a host's stay or a creator's journey. */
export const isBooking = ({ orderType }: OrderLine) => orderType === 'TRAVEL_HABITAT' || orderType === 'TRAVEL_ROUTE';

export function cancelOrder(order: Order, reason: string): void {
  order.status = 'CANCELLED';
  order.cancelReason = reason;
  for (const payment of order.payments) if (payment.status === 'PENDING') payment.status = 'CLOSED';
}

/** All orders, the newest first. No clock runs here, so an order expires when it is next looked at. */
export function currentOrders(world: World): Order[] {
  const orders = [...ordersOf(world).values()];
  for (const order of orders) {
    const isOverdue = order.status === 'PENDING_PAY' && Date.parse(order.payBy ?? '') < Date.now();
    if (isOverdue) cancelOrder(order, '超时未支付');
  }
  return orders.reverse().sort((a, b) => b.createdAt.localeCompare(a.createdAt));
}

export const ordersBoughtBy = (world: World, buyer: Person) =>
  currentOrders(world).filter(({ buyerId }) => buyerId === buyer.id);

/** Somebody else's order doesn't exist. */
export function requireOwnOrder(world: World, buyer: Person, id: string): Order {
  const order = ordersBoughtBy(world, buyer).find((candidate) => candidate.id === id);
  if (!order) throw notFound('订单不存在');
  return order;
}

const haveComeBack = ({ requestType, status, neverCameBack }: AfterSalesCase) =>
  requestType === 'RETURN_REFUND' && status === 'COMPLETED' && !neverCameBack;

/** Goods stay with the buyer unless they have been sent back. */
const areGone = (order: Order) => isGoods(order) && order.shipments.length > 0 && !order.afterSales.some(haveComeBack);

/** As many pieces as were bought have left once more. */
export function holdAgain(order: Order): void {
  order.holds = Object.fromEntries(Object.entries(order.holds).map(([key, count]) => [key, count + order.quantity]));
}

/** What an order, paid or waiting to be, keeps off sale by now. */
export function holdsOf(order: Order): Order['holds'] {
  const { status, holds, leftOn, afterSales } = order;
  if (status === 'CART' || status === 'CANCELLED') return {};
  if (status === 'REFUNDED') return areGone(order) ? holds : {};
  // Who left early has paid for the other nights, until a part of the price is given back.
  if (!leftOn || !afterSales.some((request) => request.status === 'COMPLETED' && request.refundCents)) return holds;
  return Object.fromEntries(Object.entries(holds).filter(([key]) => key.slice(-leftOn.length) < leftOn));
}

export const ordersHolding = (world: World, key: string) =>
  currentOrders(world).filter((order) => Object.hasOwn(holdsOf(order), key));

/** All that is kept off sale, for a calendar that asks about many days at once. */
export const heldKeys = (world: World, isCounted = (_: Order) => true) =>
  new Set(
    currentOrders(world)
      .filter(isCounted)
      .flatMap((order) => Object.keys(holdsOf(order))),
  );

/** How many pieces, nights or places are taken. What is left is the seller's figure less this. */
export const heldCount = (world: World, key: string, isCounted = (_: Order) => true) =>
  ordersHolding(world, key)
    .filter(isCounted)
    .reduce((count, { holds }) => count + (holds[key] ?? 0), 0);

export const isUnpaidBookingOf = (order: Order, productId: string, buyerId?: string) =>
  order.buyerId === buyerId && order.productId === productId && order.status === 'PENDING_PAY' && isBooking(order);

/** To a buyer, their own unpaid booking of the same stay or journey doesn't count as taken: they may be correcting it. */
export const countsFor = (productId: string, buyer?: Person) => (order: Order) =>
  !isUnpaidBookingOf(order, productId, buyer?.id);

export function setSettlement(order: Order, status: Settlement['status']): void {
  order.settlement = { status, updatedAt: new Date().toISOString() };
}

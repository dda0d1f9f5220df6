import { randomUUID } from 'node:crypto';
import { addDays, dayInChina, isDay, todayInChina } from '#core/calendarDay.ts';
import { recordsOf } from '#core/serverValues.ts';
import { isFields, notFound, Refusal, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { type Person, personOf } from '../people/people.ts';
import { hasRole } from '../people/roles.ts';
import { isRunning } from './afterSales.ts';
import { currentOrders, isBooking, isGoods, type Order, type OrderStatus, type Stage } from './orders.ts';
import type { Shipment } from './shipments.ts';

/** What a seller does with a paid order, parcels apart. */
export const FULFILMENT_STEPS = {
  accept: { from: 'PENDING_ACCEPTANCE', stage: 'READY_TO_SHIP', status: 'TO_SHIP' },
  'confirm-contact': { from: 'PENDING_CONTACT_CONFIRMATION', stage: 'READY_FOR_FULFILLMENT', status: 'TO_SHIP' },
  'start-fulfillment': { from: 'READY_FOR_FULFILLMENT', stage: 'IN_FULFILLMENT', status: 'SHIPPING' },
  'complete-fulfillment': { from: 'IN_FULFILLMENT', stage: 'AWAITING_BUYER_CONFIRMATION', status: 'SHIPPING' },
} satisfies Record<string, { from: Stage; stage: Stage; status: OrderStatus }>;

export type FulfilmentStep = keyof typeof FULFILMENT_STEPS;

const movedOn = () => new Refusal(409, 'ORDER_STATE_CONFLICT', '订单状态已变化，请刷新后再处理');

export const ordersSoldBy = (world: World, seller: Person) =>
  currentOrders(world).filter(({ sellerId, status }) => sellerId === seller.id && status !== 'CART');

const SELLERS_TURN: (Stage | undefined)[] = [
  'READY_TO_SHIP',
  ...Object.values(FULFILMENT_STEPS).map(({ from }) => from),
];

export const awaitsSeller = ({ stage }: Order) => SELLERS_TURN.includes(stage);

/** What they still owe to buyers, or are owed: money is held from the payment until all is delivered and settled. */
export const openOrdersOf = (world: World, seller: Person) =>
  ordersSoldBy(world, seller).filter(
    ({ settlement, afterSales }) =>
      ['FROZEN', 'AFTER_SALES_HOLD'].includes(settlement?.status ?? '') || afterSales.some(isRunning),
  );

/** Another seller's order doesn't exist. */
export function requireSoldOrder(world: World, seller: Person, id: string): Order {
  const order = ordersSoldBy(world, seller).find((candidate) => candidate.id === id);
  if (!order) throw notFound('订单不存在');
  return order;
}

/** Its day of arrival or departure, or that of the show. */
function firstDayOf({ metadata }: Order): unknown {
  const { sessions } = isFields(metadata?.snapshot) ? metadata.snapshot : {};
  const session = recordsOf(sessions).find(({ id }) => id === metadata?.sessionId);
  return session ? dayInChina(textOf(session, 'startsAt')) : metadata?.startDate;
}

export function takeStep(order: Order, step: FulfilmentStep): void {
  const { from, stage, status } = FULFILMENT_STEPS[step];
  if (order.stage !== from) throw movedOn();
  const firstDay = firstDayOf(order);
  if (step === 'start-fulfillment' && isDay(firstDay) && firstDay > todayInChina()) {
    throw new Refusal(
      409,
      'NOT_YET_DUE',
      `${order.title}（${order.recipient?.name}）${firstDay} 才开始，请到当天再办理`,
    );
  }
  Object.assign(order, { stage, status });
}

/** On which orders are confirmed and complaints answered. Hosts and principals have none. */
export const hasDesk = (world: World, sellerId: string) => hasRole(personOf(world, sellerId), 'SUPPLIER');

/**
 * A booking whose seller has no desk stands as soon as it is paid, and then follows its dates. A host checks guests in and
 * out; a day after the stay, what was forgotten is done, so that its buyer can confirm it. Nothing moves under a request.
 */
export function followDates(world: World, orders: Order[]): void {
  const today = todayInChina();
  for (const order of orders) {
    if (!isBooking(order) || hasDesk(world, order.sellerId)) continue;
    if (order.stage === 'PENDING_CONTACT_CONFIRMATION') takeStep(order, 'confirm-contact');
    const { startDate, endDate } = order.metadata ?? {};
    if (!isDay(startDate) || !isDay(endDate) || order.afterSales.some(isRunning)) continue;
    const isJourney = order.orderType === 'TRAVEL_ROUTE';
    const isOver = (isJourney ? endDate : addDays(endDate, 1)) < today;
    const hasBegun = isOver || (isJourney && startDate <= today);
    if (order.stage === 'READY_FOR_FULFILLMENT' && hasBegun) takeStep(order, 'start-fulfillment');
    if (order.stage === 'IN_FULFILLMENT' && isOver) takeStep(order, 'complete-fulfillment');
  }
}

type Parcel = Omit<Shipment, 'id' | 'status' | 'sentAt' | 'events'>;

export function addParcel(order: Order, parcel: Parcel): void {
  const isTaken = order.shipments.some(
    ({ carrier, trackingNo }) => carrier === parcel.carrier && trackingNo === parcel.trackingNo,
  );
  if (isTaken) throw new Refusal(409, 'TRACKING_NO_EXISTS', '该运单号已登记在本订单的另一个包裹上');
  order.shipments.push({
    ...parcel,
    id: `shipment-${randomUUID()}`,
    status: 'CREATED',
    sentAt: new Date().toISOString(),
    events: [],
  });
}

/** Its price is on the way back. */
const isCalledOff = ({ status, afterSales }: Order) =>
  status === 'TO_SHIP' &&
  afterSales.some((request) => request.status === 'APPROVED' && request.requestType === 'REFUND_ONLY');

/** Goods of the published catalogue are accepted first; the older kinds of order leave at once. */
export function shipOrder(order: Order, parcel: Omit<Parcel, 'shipmentScope'>): void {
  const isFromCatalogue = order.orderType.startsWith('PHASE1_');
  const isReady = order.status === 'TO_SHIP' && (!isFromCatalogue || order.stage === 'READY_TO_SHIP');
  if (!isGoods(order) || !(isReady || order.status === 'SHIPPING')) throw movedOn();
  if (isCalledOff(order)) throw new Refusal(409, 'REFUND_GRANTED', '退款已通过，请勿再发货');
  addParcel(order, { ...parcel, shipmentScope: 'ORDER_FULFILLMENT' });
  order.status = 'SHIPPING';
  order.stage = 'SHIPPED';
}

export function correctWaybill(shipment: Shipment, carrier: string, trackingNo: string, reason: string): void {
  if (shipment.status === 'DELIVERED') throw new Refusal(409, 'SHIPMENT_DELIVERED', '已签收的包裹不能更正运单');
  Object.assign(shipment, {
    carrier,
    trackingNo,
    previousTrackingNo: shipment.trackingNo,
    correctionReason: reason,
    correctedAt: new Date().toISOString(),
  });
}

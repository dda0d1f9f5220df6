/*
 * Provides the building blocks for seeded orders. The order function takes an item from BOUGHT,
 * its age in days and the facts that set it apart, and works out amounts, payment and settlement
 * from them. The other exported helpers make the stay dates, show session, parcel and after-sales
 * case that callers pass in as facts. Ages count back from now.
 */
import { addDays, dayInChina, todayInChina } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import { pictureOf } from '../../pictures/addresses.ts';
import type { AfterSalesCase } from '../../records/orders/afterSales.ts';
import type { Order, OrderLine, OrderType, Settlement } from '../../records/orders/orders.ts';
import type { Shipment } from '../../records/orders/shipments.ts';
import { daysAgo } from '../daysAgo.ts';
import { SATURDAY, timeInChina, weekdayAfter } from '../published/sketch.ts';
import { BOUGHT, type Bought } from './bought.ts';

const inDays = (days: number) => addDays(todayInChina(), days);

/**
 * Used for orders without a parcel; HOME adds the address for those that are shipped.
 */
const CONTACT = { name: '李远山', phone: '13800000001' };
const HOME = { ...CONTACT, shippingAddress: '浙江省杭州市西湖区桂花巷 18 号 2 幢 301 室' };

/**
 * Negative days lie in the past: stayFrom(-8, 3) began eight days ago and ended five days ago.
 */
export const stayFrom = (days: number, nights: number) => ({ startDate: inDays(days), endDate: inDays(days + nights) });

/** On the first Saturday that is at least `days` ahead, when the shows are. */
export function showOn(days: number, id = 'session-1') {
  const session = { id, name: '夜场', startsAt: timeInChina(weekdayAfter(days, SATURDAY), '19:30') };
  return { sessionId: session.id, snapshot: { sessions: [session] } };
}

/** Posted `days` ago; one that has arrived took two days. */
export function parcel(trackingNo: string, days: number, from: string, status: Shipment['status']): Shipment {
  const way = [
    ['已揽收', `${from}营业点已收取快件`],
    ['运输中', `快件已离开${from}转运中心，发往杭州`],
    ['派送中', '杭州西湖营业点正在派送'],
    ['已签收', '本人已签收'],
  ] as const;
  // Arrival decides between all four events and the first two. Steps are 0.63 days apart, so the
  // last falls 1.89 days after posting; a delivered parcel needs at least that age.
  const hasArrived = status === 'DELIVERED';
  return {
    id: `shipment-${trackingNo}`,
    shipmentScope: 'ORDER_FULFILLMENT',
    status,
    carrier: '山海速运',
    trackingNo,
    estimatedDeliveryAt: hasArrived ? undefined : daysAgo(days - 3),
    events: way
      .slice(0, hasArrived ? 4 : 2)
      .map(([eventLabel, description], step) => ({ eventAt: daysAgo(days - step * 0.63), eventLabel, description })),
  };
}

/**
 * A list of one, ready to be an order's afterSales.
 */
export function complaint(
  id: string,
  days: number,
  facts: Pick<AfterSalesCase, 'status' | 'requestType' | 'reason'> & Partial<AfterSalesCase>,
) {
  return [{ id: `after-sales-${id}`, createdAt: daysAgo(days), details: '', evidenceUrls: [], ...facts }];
}

/**
 * The stage is asked first, so a settled order stays SETTLED despite a rejected case. Otherwise a
 * case that is not COMPLETED, even an approved one, holds the money.
 */
function settlementOf({ stage, afterSales = [] }: Partial<Order>): Settlement['status'] {
  if (stage === 'SETTLED' || stage === 'REVERSED') return stage;
  return afterSales.some(({ status }) => status !== 'COMPLETED') ? 'AFTER_SALES_HOLD' : 'FROZEN';
}

/** The seeded offers' base prices: the catalogue adds 40 % to them, and local goods name 70 % of their price. */
function baseCentsOf(orderType: OrderType, totalCents: number): number | undefined {
  // 14,000 cents come back to 10,000 here; a standard product of 10,000 gives 7,000. Other types
  // have no base price.
  if (orderType.startsWith('PHASE1_')) return Math.round(totalCents / 1.4);
  return orderType === 'STANDARD_PRODUCT' ? Math.round(totalCents * 0.7) : undefined;
}

/** An order with a stage has been paid. These hold nothing, so that no offer depends on them. */
export function order(name: keyof typeof BOUGHT, days: number, facts: Pick<Order, 'status'> & Partial<Order>): Order {
  const { price, picture, quantity = 1, company, ...line }: Bought = BOUGHT[name];
  const createdAt = daysAgo(days);
  const isParcel = /GOODS|STANDARD/.test(line.orderType);
  // A settled order last moved when its parcel's last event happened, but the latest after-sales
  // case takes precedence; with neither, the order's creation counts.
  const receivedAt = facts.stage === 'SETTLED' ? facts.shipments?.at(-1)?.events.at(-1)?.eventAt : undefined;
  const movedAt = facts.afterSales?.at(-1)?.createdAt ?? receivedAt;
  const offered: OrderLine = {
    ...line,
    cover: pictureOf(...picture),
    quantity,
    totalCents: toCents(price) * quantity,
    sellerCents: baseCentsOf(line.orderType, toCents(price) * quantity),
    holds: {},
    recipient: isParcel ? HOME : CONTACT,
  };
  // Facts replace the defaults, while metadata is merged so that the supplier's name survives. The
  // order number ends in 9001 plus the item's position in BOUGHT, so inserting an item there
  // renumbers those after it.
  return {
    ...offered,
    id: `order-${name}`,
    orderNo: `QT${dayInChina(createdAt).replaceAll('-', '')}${9001 + Object.keys(BOUGHT).indexOf(name)}`,
    buyerId: 'user-traveller',
    createdAt,
    payBy: daysAgo(days - 1),
    payments: facts.stage ? [{ id: `pay-${name}`, status: 'SUCCEEDED', paidAt: createdAt }] : [],
    settlement: facts.stage && { status: settlementOf(facts), updatedAt: movedAt ?? createdAt },
    shipments: [],
    afterSales: [],
    ...facts,
    metadata: { ...(company && { supplierName: company }), ...facts.metadata },
  };
}

/*
 * Sorts orders into three groups and puts them into words for the order list. The group found by
 * orderGroupOf governs the rest: which status words apply, whether service days are shown, and how
 * the quantity is counted. Dates with a zone are turned into Chinese time first, while those
 * without one are taken as written.
 */
import { describeGoodsLine, ORDER_CARD_STATUS_LABELS } from '#commerce/orderWords.ts';
import { clockInChina, dayInChina, isDay } from '#core/calendarDay.ts';
import { orderTypeOf, type Purchase } from '#core/orders/orderTypes.ts';
import { dotted, joinTexts } from '#core/texts.ts';
import type { Order } from '#records/order/order.ts';
import { formatDateTime } from '#ui/dateTime.ts';

/**
 * TO_SHIP and SHIPPING are named after the order statuses because statusWord reads them by status.
 * Renaming either breaks that lookup.
 */
export const ORDER_GROUPS = [
  { id: 'TRAVEL', label: '旅行民宿', description: '出行安排、入住与服务进度', TO_SHIP: '待服务', SHIPPING: '服务中' },
  { id: 'PERFORMANCE', label: '演出', description: '演出场次、入场与履约进度', TO_SHIP: '待演出', SHIPPING: '演出中' },
  { id: 'GOODS', label: '物产文创', description: '商品配送、物流与退换货', TO_SHIP: '待发货', SHIPPING: '待收货' },
] as const;

export type OrderGroup = (typeof ORDER_GROUPS)[number];

/**
 * Taken by position, so reordering ORDER_GROUPS would silently swap the groups.
 */
const [TRAVEL, PERFORMANCE, GOODS] = ORDER_GROUPS;

export const groupCalled = (id: unknown): OrderGroup | undefined => ORDER_GROUPS.find((group) => group.id === id);

const GROUPS: Record<Purchase, OrderGroup> = { JOURNEY: TRAVEL, STAY: TRAVEL, SHOW: PERFORMANCE, GOODS };

/** An order without a known type is told by its words. */
export function orderGroupOf({ orderType, categoryCode }: Order): OrderGroup {
  const { purchase } = orderTypeOf(orderType);
  if (purchase) return GROUPS[purchase];
  // The category counts only where the type is empty. Whatever matches neither pattern ends up as
  // goods.
  const kind = orderType || categoryCode;
  if (/TRAVEL|HABITAT|LODGING/.test(kind)) return TRAVEL;
  return /PERFORMANCE|TICKET/.test(kind) ? PERFORMANCE : GOODS;
}

/** Where who has only just ordered finds it. */
export function newestGroupOf(orders: readonly Order[]): OrderGroup {
  // A date that can't be parsed counts as 0, making its order the oldest instead of upsetting the
  // comparison with NaN.
  const time = ({ createdAt }: Order) => Date.parse(createdAt) || 0;
  // On equal times the order that stands earlier in the list wins.
  const newest = orders.reduce<Order | undefined>((a, b) => (a && time(a) >= time(b) ? a : b), undefined);
  return newest ? orderGroupOf(newest) : TRAVEL;
}

function statusWord(status: string, group: OrderGroup): string | undefined {
  return status === 'TO_SHIP' || status === 'SHIPPING' ? group[status] : ORDER_CARD_STATUS_LABELS[status];
}

/**
 * A status without a word of its own is shown as the server sent it.
 */
export const statusWordOf = (order: Order) => statusWord(order.status, orderGroupOf(order)) ?? order.statusAsSent;

export const ORDER_FILTERS = ['ALL', 'PENDING_PAY', 'TO_SHIP', 'SHIPPING', 'AFTER_SALES', 'DELIVERED'] as const;

export type OrderFilter = (typeof ORDER_FILTERS)[number];

export function filterLabel(filter: OrderFilter, group: OrderGroup): string {
  return statusWord(filter, group) ?? (filter === 'ALL' ? '全部订单' : '售后');
}

export function visibleOrders(orders: readonly Order[], group: OrderGroup, filter: OrderFilter): Order[] {
  const isKept = (order: Order) =>
    filter === 'ALL' || (filter === 'AFTER_SALES' ? order.latestAfterSales !== null : order.status === filter);
  // Groups are compared as objects, which works because orderGroupOf returns the very entries of
  // ORDER_GROUPS. A copied group would match no order.
  return orders.filter((order) => orderGroupOf(order) === group && isKept(order));
}

export const formatOrderTime = (moment: string) => formatDateTime(moment);

/**
 * Demands a time of day before the zone: "2026-05-01T16:30:00Z" matches, while "2026-05-01" and
 * "2026-05-01T23:30" don't and are cut out of the text as they stand.
 */
const WITH_ZONE = /[T ]\d.*(Z|[+-]\d{2}:?\d{2})$/i;

/** Services take place in China, so a moment counts for the day that it is there. */
export const serviceDay = (time: string) => (WITH_ZONE.test(time) && dayInChina(time)) || time.slice(0, 10);

/** A show may be played twice on one day. */
function showStart(time: string): string {
  // Characters 11 to 15 are the hour and minute: "2026-05-01T23:30" gives "23:30", and a bare day
  // gives nothing.
  const hour = WITH_ZONE.test(time) ? clockInChina(time) : time.slice(11, 16);
  return joinTexts([serviceDay(time), hour], ' ');
}

/** Empty for goods, and where the order names none. */
export function describeServiceDays(order: Order): string {
  const { start, end, sessionStart } = order.times;
  const group = orderGroupOf(order);
  if (group === PERFORMANCE) return showStart(sessionStart);
  // An end without a start is left out, since alone it would read like the day of arrival. A start
  // without an end gives a single day.
  return group === TRAVEL && start ? [start, end].filter(Boolean).map(serviceDay).join(' — ') : '';
}

export function describeOrderLine(order: Order): string {
  const { snapshot, times, quantity } = order;
  const group = orderGroupOf(order);
  if (group === GOODS) return describeGoodsLine(order);
  const days = describeServiceDays(order);
  // No line may end between the number and its unit.
  const parts =
    group === TRAVEL
      ? [snapshot.spec, days, `${quantity}\u00a0份预订`]
      : [snapshot.spec || times.sessionName, days, `${quantity}\u00a0张`];
  return dotted(...parts);
}

/** Stays and journeys are moved to days, which have no hour. */
const movedTo = (time: string) => (isDay(time) ? time : formatOrderTime(time));

/** Empty unless the service was moved. */
export function describeRescheduling({ times }: Order): string {
  if (!times.rescheduledStartAt) return '';
  // Filtering first keeps a missing end from leaving a dangling 至 behind the start.
  const span = [times.rescheduledStartAt, times.rescheduledEndAt].filter(Boolean).map(movedTo).join(' 至 ');
  return dotted(span, times.rescheduledSessionName);
}

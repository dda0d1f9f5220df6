/*
 * Condenses lists of supplier and operations records into at most one item per kind. Each
 * `Backlog` constant says which records wait and how to name them, and `itemsOf` applies it to a
 * raw list. The two exported functions pair the constants with their lists and so fix the order of
 * the items. Input is untyped server data: absent lists and entries that aren't records simply
 * yield nothing.
 */
import { codeOf, firstText, isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { readOrderReference } from '#records/order/orderReference.ts';
import { TICKET_CLOSED } from '#records/ticket/ticket.ts';
import { createOperatingInfoItem, lastChangeOf, type OperatingInfoItem } from './operatingInfoItem.ts';

/** What waits for a supplier or a host: one item for each kind of record, however many there are. */

interface Backlog {
  /**
   * Passed on as the id of the item; as there is one item per kind, it needs to differ only
   * between the constants.
   */
  id: string;
  title: string;
  body: (count: number) => string;
  statusLabel: string;
  /**
   * Gets the raw record, so fields may be absent and status codes go through `codeOf` before they
   * are compared.
   */
  isWaiting: (record: ServerRecord) => boolean;
  /**
   * Supplies one detail line, and ends in a fixed word for records without any name.
   */
  nameOf: (record: ServerRecord) => string;
}

const AFTER_SALES_FOR_SUPPLIER = ['PENDING_SUPPLIER', 'PENDING_REVIEW', 'BUYER_SHIP_BACK', 'APPROVED'];
/**
 * Everything that closes a ticket closes an operation too, so a code added to `TICKET_CLOSED`
 * takes effect here as well.
 */
const OPERATION_CLOSED = [...TICKET_CLOSED, 'COMPLETED', 'DONE'];
const BOOKING_STAGES_FOR_SUPPLIER = ['PENDING_CONTACT_CONFIRMATION', 'AFTER_SALES_HOLD', 'READY_FOR_FULFILLMENT'];

/**
 * The title lies in the order's `snapshot`; the nested `recordOf` calls let either level be
 * absent.
 */
const titleOfOrder = (order: unknown) => recordOf(recordOf(order).snapshot).title;

const ORDERS: Backlog = {
  id: 'supplier:orders:to-ship',
  title: '有供应商服务信息待查看',
  body: (count) => `有 ${count} 条供应商服务信息发生变化。`,
  statusLabel: '需处理',
  isWaiting: ({ status }) => codeOf(status) === 'TO_SHIP',
  nameOf: (order) => firstText(titleOfOrder(order), order.orderNo) ?? '供应商服务信息',
};

const AFTER_SALES: Backlog = {
  id: 'supplier:after-sales:attention',
  title: '有售后状态需要留意',
  body: (count) => `有 ${count} 个售后或退换货状态发生变化。`,
  statusLabel: '售后',
  // An allowlist: a status that isn't in it, or none at all, doesn't count as waiting.
  isWaiting: ({ status }) => AFTER_SALES_FOR_SUPPLIER.includes(codeOf(status)),
  nameOf: ({ order, statusLabel }) => firstText(titleOfOrder(order), statusLabel) ?? '售后单',
};

const TICKETS: Backlog = {
  id: 'supplier:tickets:active',
  title: '有服务工单更新',
  body: (count) => `有 ${count} 个服务工单仍在处理中。`,
  statusLabel: '工单',
  // Works the other way round from orders: only closed codes are left out, so a ticket without a
  // status counts as waiting.
  isWaiting: ({ status }) => !TICKET_CLOSED.includes(codeOf(status)),
  nameOf: ({ subject, ticketNo }) => firstText(subject, ticketNo) ?? '服务工单',
};

const RISKS: Backlog = {
  id: 'operations:risk-events',
  title: '在地运营风险需要留意',
  body: (count) => `有 ${count} 条风险信息尚未归档。`,
  statusLabel: '风险',
  // Either sign is enough to settle a risk: a `resolvedAt` without a status, or a closed status
  // without a time.
  isWaiting: ({ status, resolvedAt }) => !resolvedAt && !OPERATION_CLOSED.includes(codeOf(status)),
  nameOf: ({ title, summary }) => firstText(title, summary) ?? '风险信息',
};

const CLEANING: Backlog = {
  id: 'operations:cleaning',
  title: '房态与保洁信息有更新',
  body: (count) => `有 ${count} 条房态或保洁信息需要查看。`,
  statusLabel: '房态',
  isWaiting: ({ status }) => !OPERATION_CLOSED.includes(codeOf(status)),
  nameOf: ({ property, title }) => firstText(recordOf(property).name, title) ?? '房态信息',
};

const BOOKINGS: Backlog = {
  id: 'operations:bookings',
  title: '旅行与民宿履约状态有更新',
  body: (count) => `有 ${count} 条履约状态需要查看。`,
  statusLabel: '履约',
  // The stage in the summary takes precedence: COMPLETED there settles the booking even if
  // `workflowStage` still says AFTER_SALES_HOLD. The latter is read only when the summary has
  // none.
  isWaiting: ({ workflowSummary, workflowStage }) =>
    BOOKING_STAGES_FOR_SUPPLIER.includes(codeOf(firstText(recordOf(workflowSummary).stage, workflowStage))),
  // One function serves both kinds of booking: routes carry a title, homestays a property name,
  // and the order number stands in for either.
  nameOf: ({ route, property, order }) =>
    firstText(recordOf(route).title, recordOf(property).name, readOrderReference(order).orderNo) ?? '履约信息',
};

/**
 * The functions are split off, so `words` holds just the id, title and status label that go into
 * the item unchanged.
 */
function itemsOf({ body, isWaiting, nameOf, ...words }: Backlog, records: unknown): OperatingInfoItem[] {
  const waiting = listOf(records).filter(isRecord).filter(isWaiting);
  const [first] = waiting;
  // Without a waiting record there is no item at all, rather than one that counts 0.
  if (!first) return [];
  // The count covers all waiting records, but only the first three are named: 4 tickets give 4 in
  // the body and three lines. The time is that of the first waiting record in list order.
  return [
    createOperatingInfoItem({
      ...words,
      body: body(waiting.length),
      identityLabel: '供应商',
      priority: 'attention',
      createdAt: lastChangeOf(first),
      detailLines: waiting.slice(0, 3).map(nameOf),
    }),
  ];
}

export const supplierServiceItems = (orders: unknown, afterSales: unknown, tickets: unknown) => [
  ...itemsOf(ORDERS, orders),
  ...itemsOf(AFTER_SALES, afterSales),
  ...itemsOf(TICKETS, tickets),
];

export function operationsDashboardItems(dashboard: unknown): OperatingInfoItem[] {
  const { riskEvents, cleaningTickets, travelHabitatBookings, travelRouteBookings } = recordOf(dashboard);
  // Homestay bookings go before routes in one list, so they share a single count and are the first
  // to fill the three detail lines.
  return [
    ...itemsOf(RISKS, riskEvents),
    ...itemsOf(CLEANING, cleaningTickets),
    ...itemsOf(BOOKINGS, [...listOf(travelHabitatBookings), ...listOf(travelRouteBookings)]),
  ];
}

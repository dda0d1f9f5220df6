import { ORDER_TYPES, orderTypeOf } from '#core/orders/orderTypes.ts';
import { codeOf, firstText, isRecord, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';

/** Which paid orders a supplier is told about, and in which words. Orders are read as the server sends them. */

export const ORDER_ALERT_POLL_MS = 10_000;
export const SUPPLIER_ORDERS_PAGE = '/web/supplier/legacy';
export const SUPPLIER_ORDER_LIST_URL = `${SUPPLIER_ORDERS_PAGE}?tab=orders&from=new-order-alert`;

/** The supplier contacts the customer first. */
export const CONTACT_CONFIRMATION_ORDER_TYPES = ORDER_TYPES.filter((type) => orderTypeOf(type).isService);

/** The supplier accepts the order first. */
export const ACCEPTANCE_ORDER_TYPES = ORDER_TYPES.filter((type) => orderTypeOf(type).isGoods);

function awaitsSupplier({ status, orderType, metadata }: ServerRecord): boolean {
  const type = codeOf(orderType);
  const stage = codeOf(recordOf(recordOf(metadata).fulfillmentWorkflow).stage);
  if (codeOf(status) !== 'TO_SHIP') return false;
  if (CONTACT_CONFIRMATION_ORDER_TYPES.includes(type)) return stage === 'PENDING_CONTACT_CONFIRMATION';
  return ACCEPTANCE_ORDER_TYPES.includes(type) && (stage === '' || stage === 'PENDING_ACCEPTANCE');
}

const createdAt = (order: ServerRecord) => Date.parse(textOf(order.createdAt)) || 0;

/** The orders that wait for the supplier, newest first. */
export function alertableOrders(orders: unknown = []): ServerRecord[] {
  return listOf(orders)
    .filter(isRecord)
    .filter(awaitsSupplier)
    .sort((a, b) => createdAt(b) - createdAt(a));
}

export function newOrderTitle(order: unknown): string {
  const { snapshot, metadata } = recordOf(order);
  return firstText(recordOf(snapshot).title, recordOf(recordOf(metadata).snapshot).title) ?? '新订单';
}

export function newOrderAlertText(order: unknown): string {
  const { isService, isTravel } = orderTypeOf(codeOf(recordOf(order).orderType));
  return isService && isTravel
    ? '顾客已付款，请尽快联系顾客确认出行信息，并在订单处理中登记联系结果。'
    : '顾客已付款，请尽快确认接单并安排履约。';
}

/** The supplier has been told of a new order: what was left for sale before it no longer is. */
export const ORDER_ALERT_EVENT = 'supplier-order-alert';

/** Session storage marks an order as seen under this key. */
export function orderAlertSeenKey(userId: string, order: unknown): string {
  const { id, orderNo } = recordOf(order);
  return `BRISEL_SUPPLIER_ORDER_ALERT:${userId}:${firstText(id, orderNo) ?? ''}`;
}

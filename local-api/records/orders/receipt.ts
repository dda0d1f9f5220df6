import { toCents } from '#core/money.ts';
import { isFields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { postNotice } from '../messages/threads.ts';
import { settle } from '../money/batches.ts';
import { capabilitiesOf } from '../trade/configuration.ts';
import { isRunning, refundsOf } from './afterSales.ts';
import { isGoods, type Order, setSettlement } from './orders.ts';
import { markDelivered, type Shipment } from './shipments.ts';

/** The buyer has what was bought: goods are paid for now, a service is observed first. */
export function confirmReceipt(world: World, order: Order, description: string): void {
  order.status = 'DELIVERED';
  order.receivedAt = new Date().toISOString();
  for (const shipment of order.shipments) markDelivered(shipment, description);
  // Headquarters may have released the money already.
  const isReleased = order.settlement?.status === 'SETTLED';
  const isDue = isGoods(order) && !order.afterSales.some(isRunning);
  order.stage = isReleased || isDue ? 'SETTLED' : 'OBSERVATION_PERIOD';
  if (isDue && !isReleased) settle(world, order);
  // A service is observed from now on.
  else if (order.settlement && !isReleased) setSettlement(order, order.settlement.status);
}

/** As far as their seller has counted them, no piece is still to be sent. Nobody waits for one whose price came back. */
function isAllSent(order: Order): boolean {
  const { quantity, shipments, totalCents, metadata = {} } = order;
  const sent = shipments
    .filter(({ shipmentScope }) => shipmentScope === 'ORDER_FULFILLMENT')
    .reduce((sum, { itemCount = quantity }) => sum + itemCount, 0);
  const { deliveryQuote: quote } = metadata;
  const goodsCents = isFields(quote) ? toCents(quote.goodsAmount) : totalCents;
  const refundedCents = refundsOf(order).reduce((sum, { refundCents = 0 }) => sum + refundCents, 0);
  return refundedCents * quantity >= goodsCents * (quantity - sent);
}

/**
 * Goods of which nothing has been heard for so long, neither from the courier nor from the buyer, have arrived, unless
 * their seller expects them to take longer.
 */
export function receiveOverdue(world: World, orders: Order[]): void {
  const days = capabilitiesOf(world).policies.physicalAutoConfirmDays || 10;
  const isOverdue = ({ status, events, sentAt = '', estimatedDeliveryAt = '' }: Shipment) => {
    const isOnItsWay = status !== 'DELIVERED' && Date.parse(estimatedDeliveryAt) > Date.now();
    const heardOf = events.at(-1)?.eventAt ?? sentAt;
    return status !== 'EXCEPTION' && !isOnItsWay && Date.parse(heardOf) + days * 86_400_000 <= Date.now();
  };
  for (const order of orders) {
    const { buyerId, orderNo, title, status, shipments, afterSales } = order;
    const haveArrived = isAllSent(order) && shipments.every(isOverdue);
    if (!isGoods(order) || status !== 'SHIPPING' || !haveArrived || afterSales.some(isRunning)) continue;
    confirmReceipt(world, order, '超过确认期限，已自动确认收货');
    postNotice(
      world,
      buyerId,
      `订单 ${orderNo}（${title}）发出已超过 ${days} 天，已自动确认收货。如有问题仍可申请售后。`,
    );
  }
}

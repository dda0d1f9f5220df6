/*
 * Sums up a buyer's orders in one short line. Each order is projected to its status as a buyer
 * sees it, and the first entry of LINES that matches at least one of them gives the words and the
 * count.
 */
import type { Order } from '#records/order/order.ts';
import { type OrderStatusProjection, projectOrderStatus } from '#records/order/orderStatusProjection.ts';

/** The most pressing first. */
const LINES: readonly (readonly [words: string, counts: (status: OrderStatusProjection) => boolean])[] = [
  ['待支付', ({ transaction }) => transaction.code === 'PENDING_PAY'],
  ['售后处理中', ({ afterSales }) => afterSales.active],
  ['运输中', ({ fulfillment }) => fulfillment.code === 'SHIPPING'],
  ['标准商品', () => true],
];

export function orderStatusOverview(orders: readonly Order[]): string {
  const statuses = orders.map((order) => projectOrderStatus({ order, audience: 'buyer' }));
  // An order may fit several entries, but one entry is reported: with one unpaid and two shipping
  // orders the result is 待支付 1 单. The last entry fits every order, so the text after the loop is
  // for an empty list.
  for (const [words, counts] of LINES) {
    const { length } = statuses.filter(counts);
    if (length > 0) return `${words} ${length} 单`;
  }
  return '暂无标准商品订单';
}

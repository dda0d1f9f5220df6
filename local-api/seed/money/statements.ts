/*
 * Derives statements from the seeded orders, so that dates, numbers and amounts agree with them.
 */
import { dayInChina } from '#core/calendarDay.ts';
import type { Difference, Statement } from '../../records/money/batches.ts';
import type { Order } from '../../records/orders/orders.ts';

/** The provider's statements of the days on which some of the seeded orders were paid. */
export function seedStatements(orders: Order[]): Statement[] {
  // Returns a list so that an order missing from `orders` yields no statement instead of an error.
  // Differences are empty by default, which makes a statement that matches.
  function statementWith(orderId: string, differencesOf: (order: Order) => Difference[] = () => []): Statement[] {
    const day = { provider: 'YEEPAY', providerMode: 'LIVE' };
    return orders
      .filter(({ id }) => id === orderId)
      .map((order) => ({ ...day, businessDate: dayInChina(order.createdAt), differences: differencesOf(order) }));
  }
  // The first difference is 2000 cents short of the order's total. The second swaps the last four
  // digits of the order number for 0007 and names no orderId, since it belongs to no order here.
  return [
    ...statementWith('order-songs', ({ id, orderNo, totalCents }) => [
      {
        id: 'difference-amount',
        differenceType: 'PAYMENT_AMOUNT_MISMATCH',
        externalRef: `YP${orderNo.slice(2)}`,
        orderId: id,
        expectedCents: totalCents,
        actualCents: totalCents - 2000,
      },
      {
        id: 'difference-unknown',
        differenceType: 'MISSING_ON_PLATFORM',
        externalRef: `YP${orderNo.slice(2, -4)}0007`,
        actualCents: 1,
        resolutionNotes: '系通道联调的 0.01 元验证付款，已原路退回。',
      },
    ]),
    ...statementWith('order-sold-stuck'),
    ...statementWith('order-sold-cracked'),
  ];
}

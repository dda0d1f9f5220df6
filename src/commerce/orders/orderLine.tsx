import type { Order } from '#records/order/order.ts';
import { describeOrderLine } from './orderList.ts';

const UNBROKEN = { whiteSpace: 'nowrap' } as const;

/** What was ordered. A line would break at a day's hyphens, and between any two characters after a number. */
export const orderLine = (order: Order) =>
  describeOrderLine(order)
    .split(/(\d{4}-\d\d-\d\d|\d+\u00a0\S+)/)
    .map((piece, index) =>
      index % 2 ? (
        <span key={index} style={UNBROKEN}>
          {piece}
        </span>
      ) : (
        piece
      ),
    );

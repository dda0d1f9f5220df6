/*
 * Pins which status wins when an order, its own payment and a separate payment order disagree.
 */
import { expect, it } from 'vitest';
import { isOrderPaid } from './orderPayment.ts';

it('an order is paid by its payment or by how far it got', () => {
  expect(isOrderPaid({ status: 'SHIPPING' })).toBe(true);
  expect(isOrderPaid({ status: 'PENDING', payment: { status: 'succeeded' } })).toBe(true);
  // FAILED on the payment order hides the order's own SUCCEEDED.
  expect(isOrderPaid({ payment: { status: 'SUCCEEDED' } }, { status: 'FAILED' })).toBe(false);
  expect(isOrderPaid({ status: 'PENDING' }, { status: 'SUCCEEDED' })).toBe(true);
  expect(isOrderPaid({ status: 'refunded' }, { status: 'SUCCEEDED' })).toBe(false);
});

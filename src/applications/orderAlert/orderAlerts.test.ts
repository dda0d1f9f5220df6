/*
 * Checks the plain rules behind the alert: which orders wait for the supplier, how they are
 * sorted, and which title, text and key an order gets. The orders are small records with just the
 * fields that the rules read.
 */
import { expect, it } from 'vitest';
import { alertableOrders, newOrderAlertText, newOrderTitle, orderAlertSeenKey } from './orderAlerts.ts';

/**
 * Without a stage the workflow record is still there, but its stage is undefined, which goods
 * accept and services do not.
 */
const order = (orderType: string, stage?: string, status = 'TO_SHIP') => ({
  orderType,
  status,
  metadata: { fulfillmentWorkflow: { stage } },
});

it.each([
  [order('phase1_performance_live', 'pending_contact_confirmation'), true],
  [order('PHASE1_HABITAT_STAY'), false],
  [order('STANDARD_PRODUCT'), true],
  [order('STANDARD_PRODUCT', 'PENDING_ACCEPTANCE'), true],
  [order('STANDARD_PRODUCT', 'ACCEPTED'), false],
  [order('STANDARD_PRODUCT', '', 'SHIPPING'), false],
  [order('OTHER'), false],
  [null, false],
])('%j waits for the supplier: %j', (candidate, waits) => {
  expect(alertableOrders([candidate])).toHaveLength(waits ? 1 : 0);
});

it('the newest order comes first', () => {
  // The offset matters: 08:00+08:00 on 2 May is midnight UTC, 16 hours after the first order. The
  // order without a date counts as time 0 and comes last.
  const orders = ['2026-05-01T08:00:00Z', undefined, '2026-05-02T08:00:00+08:00'].map((createdAt, id) => ({
    ...order('STANDARD_PRODUCT'),
    createdAt,
    id,
  }));
  expect(alertableOrders(orders).map(({ id }) => id)).toEqual([2, 0, 1]);
  expect(alertableOrders({ orders })).toEqual([]);
});

it('the alert names the order and what to do', () => {
  expect(newOrderTitle({ snapshot: { title: '' }, metadata: { snapshot: { title: '古树茶' } } })).toBe('古树茶');
  expect(newOrderTitle({})).toBe('新订单');
  expect(newOrderAlertText(order('PHASE1_HABITAT_STAY'))).toContain('联系顾客');
  expect(newOrderAlertText(order('PHASE1_PERFORMANCE_LIVE'))).toContain('确认接单');
  // The id goes before the order number. An order with neither gets a key that ends in the colon,
  // so all such orders of one user share a mark.
  expect([{ id: 'o1', orderNo: 'n1' }, { orderNo: 'n1' }, {}].map((seen) => orderAlertSeenKey('u1', seen))).toEqual([
    'BRISEL_SUPPLIER_ORDER_ALERT:u1:o1',
    'BRISEL_SUPPLIER_ORDER_ALERT:u1:n1',
    'BRISEL_SUPPLIER_ORDER_ALERT:u1:',
  ]);
});

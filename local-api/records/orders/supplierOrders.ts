/*
 * Gives each world its own supplier orders, kept apart from those in `ordersOf` and starting with
 * one order that waits to be sent.
 */
import { DEMO_ACCOUNTS } from '../../demoAccounts.ts';
import type { Fields } from '../../replies.ts';
import { part } from '../../world.ts';

const WAITING_ORDER = {
  id: 'order-zharan',
  orderNo: 'QT202605180001',
  status: 'TO_SHIP',
  orderType: 'PHASE1_GOODS_CULTURAL_CREATIVE',
  createdAt: '2026-05-18T02:20:00.000Z',
  snapshot: { title: '周城扎染方巾' },
};

/** Orders by the supplier's id. */
export const supplierOrdersOf = part(() => new Map<string, Fields[]>([[DEMO_ACCOUNTS.supplier.id, [WAITING_ORDER]]]));

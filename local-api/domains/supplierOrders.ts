/*
 * Shows a signed-in supplier the orders filed under its account id, after checking the role on its
 * record.
 */
import type { Hono } from 'hono';
import { DEMO_ACCOUNTS } from '../demoAccounts.ts';
import { type Fields, Refusal, reply } from '../replies.ts';
import { part, type World } from '../world.ts';
import { requireUser } from './accounts.ts';

const WAITING_ORDER = {
  id: 'order-zharan',
  orderNo: 'QT202605180001',
  status: 'TO_SHIP',
  orderType: 'PHASE1_GOODS_CULTURAL_CREATIVE',
  createdAt: '2026-05-18T02:20:00.000Z',
  snapshot: { title: '周城扎染方巾' },
};

/** Orders by the supplier's account id. */
export const supplierOrdersOf = part(() => new Map<string, Fields[]>([[DEMO_ACCOUNTS.supplier.id, [WAITING_ORDER]]]));

/**
 * Either field may hold one role or a list; flat() levels both, and a missing field matches
 * nothing.
 */
const isSupplier = ({ roles, effectiveRoles }: Fields) => [roles, effectiveRoles].flat().includes('SUPPLIER');

export function addSupplierOrderRoutes(api: Hono, world: World) {
  api.get('/supplier/orders', (c) => {
    const { id, record } = requireUser(c, world);
    if (!isSupplier(record)) throw new Refusal(403, 'FORBIDDEN', '当前账号没有供应商身份');
    // A supplier without an entry gets an empty list.
    return reply(c, supplierOrdersOf(world).get(id) ?? []);
  });
}

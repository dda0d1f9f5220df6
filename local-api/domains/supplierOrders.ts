import type { Hono } from 'hono';
import { type Fields, Refusal, reply } from '../replies.ts';
import { part, type World } from '../world.ts';
import { requireUser } from './accounts.ts';

/** Orders by the supplier's account id. */
export const supplierOrdersOf = part(() => new Map<string, Fields[]>());

const isSupplier = ({ roles, effectiveRoles }: Fields) => [roles, effectiveRoles].flat().includes('SUPPLIER');

export function addSupplierOrderRoutes(api: Hono, world: World) {
  api.get('/supplier/orders', (c) => {
    const { id, record } = requireUser(c, world);
    if (!isSupplier(record)) throw new Refusal(403, 'FORBIDDEN', '当前账号没有供应商身份');
    return reply(c, supplierOrdersOf(world).get(id) ?? []);
  });
}

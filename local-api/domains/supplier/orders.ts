import type { Hono } from 'hono';
import { supplierOrdersOf } from '../../records/orders/supplierOrders.ts';
import { hasRole } from '../../records/people/roles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { Refusal, reply } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addSupplierOrderRoutes(api: Hono, world: World) {
  api.get('/supplier/orders', (c) => {
    const person = requireUser(c, world);
    if (!hasRole(person, 'SUPPLIER')) throw new Refusal(403, 'FORBIDDEN', '当前账号没有供应商身份');
    return reply(c, supplierOrdersOf(world).get(person.id) ?? []);
  });
}

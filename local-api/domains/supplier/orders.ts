import type { Hono } from 'hono';
import { currentOrders } from '../../records/orders/orders.ts';
import { orderView } from '../../records/orders/views.ts';
import { hasRole } from '../../records/people/roles.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { Refusal, reply } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addSupplierOrderRoutes(api: Hono, world: World) {
  api.get('/supplier/orders', (c) => {
    const person = requireUser(c, world);
    if (!hasRole(person, 'SUPPLIER')) throw new Refusal(403, 'FORBIDDEN', '当前账号没有供应商身份');
    const sold = currentOrders(world).filter(({ sellerId, status }) => sellerId === person.id && status !== 'CART');
    return reply(
      c,
      sold.map((order) => orderView(world, order)),
    );
  });
}

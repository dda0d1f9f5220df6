/*
 * Takes goods into the bag or places them as an order, then lets the buyer cancel, redirect, chase
 * and confirm it. Routes for a single order fetch it through ownOrder, which ties it to the
 * signed-in buyer, and check its status before changing it. Changes are made on the stored order
 * itself, and most answers show it through orderView.
 */
import type { Context, Hono } from 'hono';
import { dayInChina, todayInChina } from '#core/calendarDay.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { sendTo } from '../../records/orders/delivery.ts';
import { goodsLineOf } from '../../records/orders/goodsOrders.ts';
import { cancelOrder, isGoods, type Order, ordersBoughtBy, requireOwnOrder } from '../../records/orders/orders.ts';
import { addressOf, placeOrder, putInBag } from '../../records/orders/placeOrder.ts';
import { confirmReceipt } from '../../records/orders/receipt.ts';
import { shipmentView } from '../../records/orders/shipments.ts';
import { orderView } from '../../records/orders/views.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { clientSurfaceOf } from '../../records/trade/admission.ts';
import { Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/**
 * One code serves for all refusals due to the order's state; only the message tells them apart.
 */
const tooLate = (message: string) => new Refusal(409, 'ORDER_STATE_CONFLICT', message);

/** Ordering local goods, and what a buyer does with any order apart from paying and complaining. */
export function addOrderRoutes(api: Hono, world: World) {
  const ownOrder = (c: Context) => requireOwnOrder(world, requireUser(c, world), c.req.param('id') ?? '');
  const replyWith = (c: Context, order: Order) => reply(c, { order: orderView(world, order) });

  api.get('/me/orders', (c) =>
    reply(
      c,
      ordersBoughtBy(world, requireUser(c, world)).map((order) => orderView(world, order)),
    ),
  );

  api.post('/orders', async (c) => {
    const body = await readBody(c);
    const buyer = requireUser(c, world);
    const line = goodsLineOf(world, body);
    const request = { ...body, surface: clientSurfaceOf(c) };
    // Only placing an order looks up an address and takes the request with its surface. An order
    // in the bag does without both until it is paid.
    const order =
      body.mode === 'CART'
        ? putInBag(world, buyer, line)
        : placeOrder(world, buyer, { ...line, recipient: addressOf(buyer, textOf(body, 'addressId')) }, request);
    // Counted after the order was made, so a line just put in the bag is included.
    const cartCount = ordersBoughtBy(world, buyer).filter(({ status }) => status === 'CART').length;
    return reply(c, { order: orderView(world, order), cartCount });
  });

  api.post('/v2/orders/:id/cancel', async (c) => {
    const reason = requireText(await readBody(c), 'reason', '请填写取消原因');
    const order = ownOrder(c);
    if (order.status !== 'PENDING_PAY') throw tooLate('只有待支付的订单可以取消');
    cancelOrder(order, reason);
    return replyWith(c, order);
  });

  api.patch('/orders/:id/shipping-address', async (c) => {
    const body = await readBody(c);
    const order = ownOrder(c);
    // Up to TO_SHIP the goods haven't left, so the address can still change; bookings have no
    // parcel to redirect.
    if (!isGoods(order) || !['CART', 'PENDING_PAY', 'TO_SHIP'].includes(order.status)) {
      throw tooLate('当前订单不能修改收货信息');
    }
    const addressId = textOf(body, 'addressId');
    // A saved address wins over a typed one when both are sent.
    if (addressId) {
      sendTo(order, addressOf(requireUser(c, world), addressId));
    } else {
      const shippingAddress = requireText(body, 'shippingAddress', '请完整填写收货人、电话与地址');
      // Later entries win: blanks first, then the present recipient, then the new address. Name
      // and phone are thus kept if known and are empty strings if the order had no recipient.
      sendTo(order, { name: '', phone: '', ...order.recipient, shippingAddress });
    }
    return replyWith(c, order);
  });

  api.post('/orders/:id/remind-shipment', (c) => {
    const order = ownOrder(c);
    if (order.status !== 'TO_SHIP') throw tooLate('当前订单无需提醒');
    // At most one notice per calendar day in China. An order never reminded passes an empty
    // string, which must not count as today.
    if (dayInChina(order.remindedAt ?? '') !== todayInChina()) {
      postNotice(world, order.sellerId, `买家提醒：订单 ${order.orderNo}（${order.title}）还在等你履约。`);
    }
    // Stamped even when no notice went out. That is harmless, as the comparison looks at the day
    // alone, and the buyer gets the same answer either way.
    order.remindedAt = new Date().toISOString();
    return replyWith(c, order);
  });

  api.post('/orders/:id/confirm-receipt', (c) => {
    const order = ownOrder(c);
    // The status alone isn't enough: an order can be SHIPPING while its stage says that the
    // service is still under way.
    if (order.status !== 'SHIPPING' || order.stage === 'IN_FULFILLMENT') throw tooLate('当前订单还不能确认完成');
    confirmReceipt(world, order, '买家已确认收货');
    return replyWith(c, order);
  });

  // map makes a new array, so reversing it puts the last shipment first without turning round the
  // list stored in the order.
  api.get('/orders/:id/logistics', (c) => reply(c, { shipments: ownOrder(c).shipments.map(shipmentView).reverse() }));

  api.post('/orders/:id/logistics/map', (c) => reply(c, { orderId: ownOrder(c).id }));
}

/*
 * Opens a payment for a buyer's order and then plays the cashier on which it succeeds or fails.
 * The first two routes need a session and the buyer's own order; the cashier routes find order and
 * payment by the payment id alone. Paying completes the payment, notifies the buyer and those who
 * receive the order, and leads back to the confirmation page.
 */
import type { Context, Hono } from 'hono';
import { joinTexts } from '#core/texts.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { hasDesk } from '../../records/orders/fulfilment.ts';
import { confirmBagOrder } from '../../records/orders/goodsOrders.ts';
import { arrivalOf, guestsOf, receiversOf } from '../../records/orders/guests.ts';
import { currentOrders, isBooking, requireOwnOrder } from '../../records/orders/orders.ts';
import { completePayment, openPayment } from '../../records/orders/payments.ts';
import { orderView, paymentView } from '../../records/orders/views.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { clientSurfaceOf } from '../../records/trade/admission.ts';
import { notFound, readBody, reply } from '../../replies.ts';
import type { World } from '../../world.ts';
import { cashierPage } from './cashierPage.ts';

export function addPaymentRoutes(api: Hono, world: World) {
  api.get('/orders/:id/payment-context', (c) => {
    const order = requireOwnOrder(world, requireUser(c, world), c.req.param('id'));
    return reply(c, { order: orderView(world, order), paymentOrder: paymentView(order), directPayment: null });
  });

  api.post('/orders/:id/pay', async (c) => {
    // Paying for an order already placed needs no details, so a missing or unreadable body counts
    // as empty.
    const body = await readBody(c).catch(() => ({}));
    const buyer = requireUser(c, world);
    const order = requireOwnOrder(world, buyer, c.req.param('id'));
    // An order from the bag must be confirmed before a payment is opened. If that throws, for
    // instance because the stock is gone, no payment comes into being.
    if (order.status === 'CART') confirmBagOrder(world, buyer, order, { ...body, surface: clientSurfaceOf(c) });
    openPayment(order);
    return reply(c, { order: orderView(world, order), paymentOrder: paymentView(order) });
  });

  // From here on the payment provider is played, who knows payments and no sessions.

  function visitOf(c: Context) {
    for (const order of currentOrders(world)) {
      const payment = order.payments.find(({ id }) => id === c.req.param('id'));
      if (payment) return { order, payment };
    }
    throw notFound('支付单不存在');
  }

  api.get('/cashier/:id', (c) => {
    const { order, payment } = visitOf(c);
    return c.html(cashierPage(order, payment), 200, { 'Cache-Control': 'no-store' });
  });

  api.post('/cashier/:id', async (c) => {
    const { outcome } = await c.req.parseBody();
    const { order, payment } = visitOf(c);
    // Only a pending payment can be completed, so a form left open after the payment was closed or
    // has failed changes nothing and sends no notices.
    if (payment.status === 'PENDING' && outcome === 'pay') {
      completePayment(order, payment);
      const paid = `订单 ${order.orderNo}（${order.title}）已付款，可在“我的订单”查看进度。`;
      postNotice(world, order.buyerId, joinTexts([paid, arrivalOf(world, order)], '\n'));
      const guests = isBooking(order) ? `客人：${guestsOf(order)}` : '';
      // A seller without a desk has nothing to confirm for a booking, so the notice asks them just
      // to receive the guests on the dates.
      const todo = isBooking(order) && !hasDesk(world, order.sellerId) ? '请按日期接待' : '请尽快确认并安排履约';
      for (const id of receiversOf(world, order)) {
        postNotice(world, id, `新订单 ${order.orderNo}（${order.title}）已付款，${todo}。${guests}`);
      }
    }
    // Failing touches the payment only; the order keeps its status.
    if (payment.status === 'PENDING' && outcome === 'fail') payment.status = 'FAILED';
    // A 303 makes the browser fetch the next page with GET, so reloading that page doesn't post
    // the outcome again. All outcomes end here, leaving included.
    return c.redirect(`/guest/payment-confirm?${new URLSearchParams({ orderId: order.id, paymentReturn: '1' })}`, 303);
  });
}

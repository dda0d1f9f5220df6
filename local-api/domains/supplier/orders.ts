/*
 * Lets a supplier see the orders sold to buyers and carry them through fulfilment. The list needs
 * the supplier role alone, while every change also needs the fulfilment capability. A change finds
 * the order or parcel among the supplier's own sales, applies it through the records functions,
 * and replies from the changed record. Buyers learn of shipments, and of steps that carry a note,
 * through a posted notice.
 */
import type { Context, Hono } from 'hono';
import { isDay } from '#core/calendarDay.ts';
import { SUPPLIER_CAPABILITY } from '#core/session/operatingSystem.ts';
import { requireSupplier } from '../../records/governance/suppliers.ts';
import { postNotice } from '../../records/messages/threads.ts';
import {
  awaitsSeller,
  correctWaybill,
  FULFILMENT_STEPS,
  type FulfilmentStep,
  ordersSoldBy,
  requireSoldOrder,
  shipOrder,
  takeStep,
} from '../../records/orders/fulfilment.ts';
import { STAGE_LABELS, sellerOrderView } from '../../records/orders/views.ts';
import { type Fields, invalid, isFields, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

/**
 * Also used for replacements in after-sales cases, so both kinds of parcel need the same two
 * fields.
 */
export const waybillOf = (body: Fields) => ({
  carrier: requireText(body, 'logisticsCarrier', '请填写物流公司'),
  trackingNo: requireText(body, 'logisticsNo', '请填写物流单号'),
});

function parcelOf(body: Fields) {
  const items = Array.isArray(body.items) ? body.items.filter(isFields) : [];
  const day = textOf(body, 'estimatedDeliveryAt');
  // Needed before the date is built below, where toISOString throws on an invalid date.
  if (day && !isDay(day)) throw invalid('estimatedDeliveryAt', '预计送达时间格式应如 2026-08-20');
  // Quantities that are no number count as 0, and a total of 0 becomes undefined: 2, "3" and "x"
  // give 5. A day stands for 18:00 at UTC+8, so 2026-08-20 is kept as 2026-08-20T10:00:00.000Z.
  return {
    ...waybillOf(body),
    packageLabel: textOf(body, 'packageLabel'),
    itemSummary: items.map((item) => textOf(item, 'summary')).join('、'),
    itemCount: items.reduce((count, { quantity }) => count + (Number(quantity) || 0), 0) || undefined,
    estimatedDeliveryAt: day ? new Date(`${day}T18:00:00+08:00`).toISOString() : undefined,
  };
}

export function addSupplierOrderRoutes(api: Hono, world: World) {
  const fulfiller = (c: Context) => requireSupplier(c, world, SUPPLIER_CAPABILITY.FULFILLMENT);
  const soldOrder = (c: Context) => requireSoldOrder(world, fulfiller(c), c.req.param('id') ?? '');

  api.get('/supplier/orders', (c) =>
    reply(
      c,
      ordersSoldBy(world, requireSupplier(c, world))
        .sort((a, b) => Number(awaitsSeller(b)) - Number(awaitsSeller(a)))
        .map((order) => sellerOrderView(world, order)),
    ),
  );

  // One route per key of FULFILMENT_STEPS, so a step added there gets its address here.
  for (const step of Object.keys(FULFILMENT_STEPS) as FulfilmentStep[]) {
    api.post(`/supplier/orders/:id/${step}`, async (c) => {
      // A step may be sent without a body; it then counts as having no note.
      const body = await readBody(c).catch(() => ({}));
      const order = soldOrder(c);
      // Comes before the note is kept or posted, so a step that is refused tells the buyer
      // nothing.
      takeStep(order, step);
      const [note, done] = [textOf(body, 'note'), STAGE_LABELS[FULFILMENT_STEPS[step].stage]];
      // Of a stay without dates nothing else tells which night was agreed.
      if (step === 'confirm-contact') order.agreed = note;
      if (note) postNotice(world, order.buyerId, `订单 ${order.orderNo}（${order.title}）${done}。供应方说明：${note}`);
      return reply(c, { order: sellerOrderView(world, order) });
    });
  }

  api.post('/supplier/orders/:id/ship', async (c) => {
    const body = await readBody(c);
    const order = soldOrder(c);
    // The whole parcel is read before the order changes, so bad input leaves it unshipped.
    const parcel = parcelOf(body);
    shipOrder(order, parcel);
    const waybill = `${parcel.carrier} ${parcel.trackingNo}`;
    postNotice(world, order.buyerId, `订单 ${order.orderNo}（${order.title}）已发货：${waybill}。`);
    return reply(c, { order: sellerOrderView(world, order) });
  });

  api.patch('/supplier/shipments/:id', async (c) => {
    const body = await readBody(c);
    // Searching only the supplier's own sales makes another seller's parcel simply not found.
    const shipments = ordersSoldBy(world, fulfiller(c)).flatMap((order) => order.shipments);
    const shipment = shipments.find(({ id }) => id === c.req.param('id'));
    if (!shipment) throw notFound('包裹不存在');
    const { carrier, trackingNo } = waybillOf(body);
    // The reason is demanded while the arguments are evaluated, before the waybill is touched.
    correctWaybill(shipment, carrier, trackingNo, requireText(body, 'reason', '请填写更正原因'));
    return reply(c, null);
  });
}

/*
 * Lets a buyer upload evidence, file an after-sales case and report goods sent back, and lets
 * either side of the order call in the platform. A case is reached through the orders of whoever
 * asks, so the list of orders handed to disputeAmong decides who may act on it. Filing builds the
 * case, opens it as a dispute, escalates it at once if the seller has no desk, and then tells the
 * seller.
 */
import { randomUUID } from 'node:crypto';
import type { Context, Hono } from 'hono';
import { toCents } from '#core/money.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { type AfterSalesCase, afterSalesOptionsOf, asksForAll, TYPE_LABELS } from '../../records/orders/afterSales.ts';
import {
  type Dispute,
  disputeConflict,
  disputesOf,
  escalateDispute,
  inHours,
  openDispute,
  unrefundedCents,
} from '../../records/orders/disputes.ts';
import { hasDesk, ordersSoldBy } from '../../records/orders/fulfilment.ts';
import { type Order, ordersBoughtBy, requireOwnOrder } from '../../records/orders/orders.ts';
import { afterSalesView } from '../../records/orders/views.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { capabilitiesOf } from '../../records/trade/configuration.ts';
import { keepDataUrl } from '../../records/uploads.ts';
import { invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addAfterSalesRoutes(api: Hono, world: World) {
  // Searches only the orders given. A case of somebody else's order therefore answers exactly like
  // one that doesn't exist.
  function disputeAmong(c: Context, orders: Order[]): Dispute {
    const found = disputesOf(orders).find(({ afterSales }) => afterSales.id === c.req.param('id'));
    if (!found) throw notFound('售后申请不存在');
    return found;
  }

  api.post('/orders/:id/after-sales/evidence', async (c) => {
    requireOwnOrder(world, requireUser(c, world), c.req.param('id'));
    const dataUrl = textOf(await readBody(c), 'dataUrl');
    // The semicolon must follow the type directly, so "data:image/png;base64,..." passes and
    // "data:image/gif;..." is refused before anything is kept.
    if (!/^data:image\/(jpeg|png|webp);/.test(dataUrl)) throw invalid('dataUrl', '凭证仅支持 JPG、PNG、WebP');
    return reply(c, { url: keepDataUrl(world, dataUrl, 'dataUrl') });
  });

  api.post('/orders/:id/after-sales', async (c) => {
    const body = await readBody(c);
    const order = requireOwnOrder(world, requireUser(c, world), c.req.param('id'));
    // The type must be among the options this order has right now; the option found, not the body,
    // then supplies the type that is stored.
    const option = afterSalesOptionsOf(world, order).find(({ type }) => type === body.requestType);
    if (!option) throw disputeConflict('当前订单不能申请这类售后');
    const typedCents = option.amountRequired ? toCents(body.requestedAmount) : undefined;
    // A type that asks for all ignores any typed amount and takes what is still unrefunded. A type
    // that needs no amount and doesn't ask for all stays undefined and skips the range check. With
    // 10000 cents unrefunded, 1 to 10000 pass, while 0 and 10001 are refused; with nothing left,
    // asking for all is refused too.
    const requestedCents = asksForAll(option.type) ? unrefundedCents(order) : typedCents;
    if (requestedCents !== undefined && (requestedCents <= 0 || requestedCents > unrefundedCents(order))) {
      throw invalid('requestedAmount', '申请金额须大于 0，且不高于订单实付减去已退款');
    }
    // Anything but an array counts as no evidence, which is allowed.
    const evidenceUrls = Array.isArray(body.evidenceUrls) ? body.evidenceUrls.map(String) : [];
    if (evidenceUrls.length > 5) throw invalid('evidenceUrls', '图片凭证最多 5 张');
    // A missing reason throws while this object is being built, before openDispute runs, so a
    // refused request files no case.
    const filed: AfterSalesCase = {
      id: `after-sales-${randomUUID()}`,
      createdAt: new Date().toISOString(),
      status: 'PENDING_SUPPLIER',
      requestType: option.type,
      reason: requireText(body, 'reason', '请填写申请原因'),
      details: textOf(body, 'details'),
      evidenceUrls,
      requestedCents,
      supplierDeadlineAt: inHours(capabilitiesOf(world).policies.afterSalesResponseHours || 24),
    };
    const dispute = { order, afterSales: filed };
    // The dispute is opened before it may be escalated, and both calls get the same object.
    openDispute(world, dispute);
    const { sellerId, orderNo, title } = order;
    if (!hasDesk(world, sellerId)) {
      escalateDispute(world, dispute, '卖家没有售后处理入口，由平台直接处理');
    }
    postNotice(
      world,
      sellerId,
      `订单 ${orderNo}（${title}）的买家申请${TYPE_LABELS[filed.requestType]}：${filed.reason}`,
    );
    return reply(c, { afterSales: afterSalesView({ order, afterSales: filed }) });
  });

  api.post('/after-sales/:id/escalate', async (c) => {
    const note = requireText(await readBody(c), 'note', '请说明需要平台介入的原因');
    const party = requireUser(c, world);
    // Bought and sold orders are searched together, so buyer and seller can both escalate.
    const dispute = disputeAmong(c, [...ordersBoughtBy(world, party), ...ordersSoldBy(world, party)]);
    escalateDispute(world, dispute, note);
    return reply(c, { afterSales: afterSalesView(dispute) });
  });

  api.post('/after-sales/:id/ship-back', async (c) => {
    const body = await readBody(c);
    const dispute = disputeAmong(c, ordersBoughtBy(world, requireUser(c, world)));
    const { order } = dispute;
    // Shipping back is accepted only while the case waits for it, and both the carrier and the
    // number are read before either is stored, so no half-filled waybill remains.
    if (dispute.afterSales.status !== 'BUYER_SHIP_BACK') throw disputeConflict('当前不需要寄回商品');
    const logisticsCarrier = requireText(body, 'logisticsCarrier', '请填写物流公司');
    const logisticsNo = requireText(body, 'logisticsNo', '请填写物流单号');
    Object.assign(dispute.afterSales, { logisticsCarrier, logisticsNo });
    const waybill = `${logisticsCarrier} ${logisticsNo}`;
    postNotice(world, order.sellerId, `订单 ${order.orderNo}（${order.title}）的买家已寄回商品：${waybill}。`);
    return reply(c, { afterSales: afterSalesView(dispute) });
  });
}

/*
 * Serves the commerce side of the admin console under /admin/commerce: settlements, reconciliation
 * batches and differences, exported sheets and an operations summary. Handlers check the request
 * and then hand over to the money records, which read or change the shared world. Replies are
 * built from those records after any change has been made. The writing routes call audit only once
 * the change has gone through, so a step that throws leaves no entry.
 */
import type { Hono } from 'hono';
import { isDay, todayInChina } from '#core/calendarDay.ts';
import { addBatch, batchesOf, batchView, resolveDifference } from '../../records/money/batches.ts';
import { operationsView } from '../../records/money/operations.ts';
import { PACKS } from '../../records/money/packs.ts';
import {
  isReleasable,
  paidOrdersOf,
  poolsOf,
  releaseEarly,
  settlementIdOf,
  settlementView,
} from '../../records/money/settlements.ts';
import { invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import { replyWithSheet } from '../../sheets.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

export function addMoneyAdminRoutes(api: Hono, world: World) {
  api.get('/admin/commerce/reconciliation', (c) => {
    // The console shows only the first few, so what can be released comes before the rest.
    const orders = paidOrdersOf(world).sort((a, b) => Number(isReleasable(world, b)) - Number(isReleasable(world, a)));
    // The summary gets the same orders as the list, so both describe one set; the sorting matters
    // only to the list.
    return reply(c, { summary: poolsOf(orders), settlements: orders.map((order) => settlementView(world, order)) });
  });

  api.post('/admin/commerce/settlements/:id/release', (c) => {
    // The id in the path belongs to a settlement, not to an order. It is compared with the
    // settlement id derived from each paid order in turn, so an order outside the paid ones ends
    // as not found.
    const order = paidOrdersOf(world).find((paid) => settlementIdOf(paid) === c.req.param('id'));
    if (!order) throw notFound('结算记录不存在');
    releaseEarly(world, order);
    audit(c, { summary: '提前释放结算', domainType: 'SETTLEMENT', domainRefId: order.orderNo, detail: order.title });
    return reply(c, settlementView(world, order));
  });

  api.get('/admin/commerce/reconciliation-batches', (c) => reply(c, batchesOf(world).map(batchView)));

  api.post('/admin/commerce/reconciliation-batches', async (c) => {
    const body = await readBody(c);
    const businessDate = textOf(body, 'businessDate');
    if (!isDay(businessDate)) throw invalid('businessDate', '对账业务日应为 YYYY-MM-DD 格式的日期');
    // This compares text, which follows the calendar only because isDay has already accepted the
    // format: "2024-05-09" sorts before "2024-05-10". Today itself passes.
    if (businessDate > todayInChina()) throw invalid('businessDate', '对账业务日不能晚于今天');
    const batch = addBatch(world, {
      businessDate,
      provider: requireText(body, 'provider', '缺少支付机构'),
      providerMode: requireText(body, 'providerMode', '缺少对账方式'),
    });
    audit(c, { summary: '生成支付机构对账批次', domainType: 'RECONCILIATION', domainRefId: businessDate });
    return reply(c, batchView(batch), `${businessDate} 的对账批次已生成`);
  });

  api.post('/admin/commerce/reconciliation-differences/:id/resolve', async (c) => {
    const notes = requireText(await readBody(c), 'resolutionNotes', '请填写差异复核结论');
    resolveDifference(world, c.req.param('id'), notes);
    audit(c, { summary: '复核并关闭对账差异', domainType: 'RECONCILIATION', detail: notes });
    return reply(c, { id: c.req.param('id') }, '对账差异已关闭');
  });

  // The keys of PACKS become path segments, so a new entry there gets its export route without a
  // change here. The rows are gathered at the time of the request, not when the routes are
  // registered.
  for (const [pack, { name, rowsOf }] of Object.entries(PACKS)) {
    api.get(`/admin/commerce/${pack}/export`, (c) => replyWithSheet(c, name, rowsOf(world)));
  }

  api.get('/admin/commerce/operations', (c) => reply(c, operationsView(world)));
}

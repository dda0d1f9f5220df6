/*
 * Registers the operator's endpoints for after-sales disputes and for support tickets. Each
 * dispute decision is a row in a table that pairs a message with the function that carries it out,
 * and one loop turns the rows into POST routes. A request is decided first; the text of its
 * outcome then goes into the audit note, the notices to buyer and receivers, and the reply.
 * Tickets take a shorter path, with the requested status checked against a fixed list.
 */
import type { Hono } from 'hono';
import { postNotice } from '../../records/messages/threads.ts';
import { type Dispute, disputesOf, updateTicket } from '../../records/orders/disputes.ts';
import { guestsOf, receiversOf } from '../../records/orders/guests.ts';
import { currentOrders } from '../../records/orders/orders.ts';
import { concludeDispute, dismissDispute, executeRefund, upholdDispute } from '../../records/orders/rulings.ts';
import { isOpenTicket, type Ticket, ticketsOf, ticketView } from '../../records/orders/tickets.ts';
import { arbitrationView, outcomeOf } from '../../records/orders/views.ts';
import { type Fields, invalid, notFound, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit } from './guard.ts';

/** Each with what the operator is told, and the audit trail keeps. */
const DECISIONS: Record<string, [done: string, decide: (world: World, dispute: Dispute, body: Fields) => void]> = {
  approve: ['售后已裁定通过', upholdDispute],
  reject: [
    '售后已裁定驳回',
    (world, dispute, body) => dismissDispute(world, dispute, requireText(body, 'adminNotes', '请填写驳回原因')),
  ],
  'execute-refund': ['退款已执行', executeRefund],
  complete: [
    '售后已完结',
    (world, dispute, body) =>
      concludeDispute(world, dispute, textOf(body, 'resolutionNotes'), {
        carrier: textOf(body, 'logisticsCarrier'),
        trackingNo: textOf(body, 'logisticsNo'),
      }),
  ],
};

/**
 * The only statuses that a request may set. Anything else, a missing status included, is refused
 * before the ticket is touched.
 */
const TICKET_TARGETS: Ticket['status'][] = [
  'IN_PROGRESS',
  'WAITING_SUPPLIER',
  'WAITING_BUYER',
  'ESCALATED',
  'RESOLVED',
  'CLOSED',
];

export function addDisputeRoutes(api: Hono, world: World) {
  // A function rather than a list, so that each request searches the orders as they stand at that
  // moment.
  const disputes = () => disputesOf(currentOrders(world));

  api.get('/admin/after-sales', (c) =>
    reply(
      c,
      disputes().map((dispute) => arbitrationView(world, dispute)),
    ),
  );

  for (const [name, [done, decide]] of Object.entries(DECISIONS)) {
    api.post(`/admin/after-sales/:id/${name}`, async (c) => {
      const body = await readBody(c);
      // The body is awaited before this lookup, so from here to the reply nothing else can change
      // the dispute in between.
      const dispute = disputes().find(({ afterSales }) => afterSales.id === c.req.param('id'));
      if (!dispute) throw notFound('售后申请不存在');
      decide(world, dispute, body);
      // Built after the decision and from the same dispute object. If the decision throws, neither
      // an audit note nor a notice is left.
      const outcome = outcomeOf(done, dispute);
      const { order, afterSales } = dispute;
      audit(c, { summary: `订单 ${order.orderNo}：${outcome}` });
      // Only an approved reschedule adds this second line; for other requests and decisions it is
      // an empty string.
      const moved = name === 'approve' && afterSales.requestType === 'RESCHEDULE' ? `\n改期后：${guestsOf(order)}` : '';
      for (const id of [order.buyerId, ...receiversOf(world, order)]) {
        postNotice(world, id, `订单 ${order.orderNo}（${order.title}）：${outcome}。${moved}`);
      }
      return reply(c, { afterSales: arbitrationView(world, dispute) }, outcome);
    });
  }

  // Open tickets come first: an open b against a closed a gives 1 - 0, which puts b ahead. Within
  // each group the later createdAt wins.
  api.get('/admin/commerce/tickets', (c) =>
    reply(
      c,
      [...ticketsOf(world).values()]
        .sort((a, b) => Number(isOpenTicket(b)) - Number(isOpenTicket(a)) || b.createdAt.localeCompare(a.createdAt))
        .map((ticket) => ticketView(world, ticket)),
    ),
  );

  api.post('/admin/commerce/tickets/:id/status', async (c) => {
    const body = await readBody(c);
    const ticket = ticketsOf(world).get(c.req.param('id'));
    if (!ticket) throw notFound('工单不存在');
    const status = TICKET_TARGETS.find((target) => target === body.status);
    if (!status) throw invalid('status', '工单不能改为这个状态');
    updateTicket(world, ticket, status, textOf(body, 'note'), 'PLATFORM');
    // Taken after the update, so that the audit note carries the label of the new status.
    const view = ticketView(world, ticket);
    audit(c, { summary: `工单 ${ticket.ticketNo}：${view.statusLabel}` });
    return reply(c, { ticket: view });
  });
}

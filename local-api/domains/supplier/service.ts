/*
 * Handles what happens after a sale: a supplier reads after-sales cases and service tickets,
 * answers the cases, and moves the tickets along. Cases are reached through the supplier's own
 * orders, tickets through the seller id they carry. Reading needs the supplier role, while
 * answering also needs the fulfilment capability. An answer first changes the case, then tells the
 * buyer the outcome, then replies with the updated view.
 */
import type { Context, Hono } from 'hono';
import { SUPPLIER_CAPABILITY } from '#core/session/operatingSystem.ts';
import { requireSupplier } from '../../records/governance/suppliers.ts';
import { postNotice } from '../../records/messages/threads.ts';
import { CASE_STATUS_LABELS } from '../../records/orders/afterSales.ts';
import {
  approveDispute,
  confirmReturn,
  type Dispute,
  disputesOf,
  rejectDispute,
  shipReplacement,
  updateTicket,
} from '../../records/orders/disputes.ts';
import { ordersSoldBy } from '../../records/orders/fulfilment.ts';
import { type Ticket, ticketsOf, ticketView } from '../../records/orders/tickets.ts';
import { disputeView, outcomeOf } from '../../records/orders/views.ts';
import type { Person } from '../../records/people/people.ts';
import { type Fields, invalid, notFound, Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { waybillOf } from './orders.ts';

const notesOf = (body: Fields) => textOf(body, 'supplierNotes');

/**
 * The keys become the last part of each address. Only two answers demand input: a rejection needs
 * its reason, and a replacement needs a full waybill. Notes are optional for the others.
 */
const ANSWERS: Record<string, (world: World, dispute: Dispute, body: Fields) => void> = {
  approve: (world, dispute, body) => approveDispute(world, dispute, notesOf(body)),
  reject: (world, dispute, body) => rejectDispute(world, dispute, requireText(body, 'supplierNotes', '请填写驳回原因')),
  'confirm-return': (world, dispute, body) => confirmReturn(world, dispute, notesOf(body)),
  'ship-exchange': (world, dispute, body) => shipReplacement(world, dispute, waybillOf(body), notesOf(body)),
};

/**
 * The statuses a supplier may choose. CLOSED is left out, so a supplier cannot close a ticket
 * here.
 */
const TICKET_TARGETS: Ticket['status'][] = ['IN_PROGRESS', 'WAITING_BUYER', 'ESCALATED', 'RESOLVED'];

/** The supplier's side of after-sales cases and service tickets. */
export function addSupplierServiceRoutes(api: Hono, world: World) {
  const fulfiller = (c: Context) => requireSupplier(c, world, SUPPLIER_CAPABILITY.FULFILLMENT);
  const disputesWith = (supplier: Person) => disputesOf(ordersSoldBy(world, supplier));
  // Newest first. The times are compared as text, which relies on createdAt being written in one
  // format that sorts by time. The spread gives a fresh array, so sorting does not touch the
  // stored tickets.
  const ticketsFor = (supplier: Person) =>
    [...ticketsOf(world).values()]
      .filter(({ sellerId }) => sellerId === supplier.id)
      .sort((a, b) => b.createdAt.localeCompare(a.createdAt));

  api.get('/supplier/after-sales', (c) =>
    reply(
      c,
      disputesWith(requireSupplier(c, world)).map((dispute) => disputeView(world, dispute)),
    ),
  );

  for (const [name, answer] of Object.entries(ANSWERS)) {
    api.post(`/supplier/after-sales/:id/${name}`, async (c) => {
      const body = await readBody(c);
      // Only cases on the supplier's own orders are searched, so any other id counts as not found.
      const dispute = disputesWith(fulfiller(c)).find(({ afterSales }) => afterSales.id === c.req.param('id'));
      if (!dispute) throw notFound('售后申请不存在');
      answer(world, dispute, body);
      const { order, afterSales } = dispute;
      // Read after the answer has run, so the label names the new status and not the one the case
      // had before.
      const outcome = outcomeOf(CASE_STATUS_LABELS[afterSales.status], dispute);
      // Every answer is announced, with the notes added at the end when there are some.
      postNotice(world, order.buyerId, `订单 ${order.orderNo}（${order.title}）的售后：${outcome}。${notesOf(body)}`);
      return reply(c, { afterSales: disputeView(world, dispute) });
    });
  }

  api.get('/supplier/tickets', (c) =>
    reply(
      c,
      ticketsFor(requireSupplier(c, world)).map((ticket) => ticketView(world, ticket)),
    ),
  );

  api.post('/supplier/tickets/:id/status', async (c) => {
    const body = await readBody(c);
    const ticket = ticketsFor(fulfiller(c)).find(({ id }) => id === c.req.param('id'));
    if (!ticket) throw notFound('工单不存在');
    // Finding the value in the list, instead of testing it, gives a properly typed status; input
    // of any other type matches nothing.
    const status = TICKET_TARGETS.find((target) => target === body.status);
    if (!status) throw invalid('status', '供应商不能把工单改为这个状态');
    // Checked after the status, so an invalid status is reported first even on a closed ticket.
    if (ticket.status === 'CLOSED') throw new Refusal(409, 'TICKET_CLOSED', '工单已关闭，不能再更新');
    updateTicket(world, ticket, status, textOf(body, 'note'), 'SUPPLIER');
    return reply(c, { ticket: ticketView(world, ticket) });
  });
}

/*
 * Moves a case by writing to the order and case objects in place. Opening one puts the order's
 * settlement on hold and opens a ticket; after that each change of status goes through
 * moveDispute, which updates the case, then its ticket, then the money once the case has stopped
 * running. The functions for the seller's answers, escalation, returns and replacements first
 * check that the case stands where they need it, and throw a conflict before anything is changed.
 * updateTicket comes from the other side and takes the case along with its ticket.
 */
import { Refusal } from '../../replies.ts';
import type { World } from '../../world.ts';
import { postNotice } from '../messages/threads.ts';
import { settle } from '../money/batches.ts';
import { type AfterSalesCase, isRunning, kindOf, refundsOf, TYPE_LABELS } from './afterSales.ts';
import { addParcel } from './fulfilment.ts';
import { currentOrders, holdAgain, isGoods, type Order, ordersOf, setSettlement } from './orders.ts';
import { type Handler, isOpenTicket, moveTicket, openTicket, type Ticket, ticketsOf } from './tickets.ts';

/** How an after-sales case moves, and with it the order, its money and its ticket. */

export interface Dispute {
  order: Order;
  afterSales: AfterSalesCase;
}

type Status = AfterSalesCase['status'];

/**
 * Typed over every case status, so a new status without a ticket status doesn't compile.
 */
const TICKET_STATUSES: Record<Status, Ticket['status']> = {
  PENDING_SUPPLIER: 'OPEN',
  SUPPLIER_REJECTED: 'WAITING_BUYER',
  PENDING_PLATFORM: 'ESCALATED',
  APPROVED: 'IN_PROGRESS',
  BUYER_SHIP_BACK: 'WAITING_BUYER',
  COMPLETED: 'RESOLVED',
  REJECTED: 'CLOSED',
};

export const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString();

export const disputeConflict = (message = '售后状态已变化，请刷新后再处理') =>
  new Refusal(409, 'AFTER_SALES_CONFLICT', message);

/** The newest first. */
export const disputesOf = (orders: Order[]): Dispute[] =>
  orders
    .flatMap((order) => order.afterSales.map((afterSales) => ({ order, afterSales })))
    .sort((a, b) => b.afterSales.createdAt.localeCompare(a.afterSales.createdAt));

export function openDispute(world: World, dispute: Dispute): void {
  dispute.order.afterSales.push(dispute.afterSales);
  setSettlement(dispute.order, 'AFTER_SALES_HOLD');
  openTicketFor(world, dispute);
}

/**
 * Undefined where no ticket names the case; moveDispute copes with that.
 */
const ticketAbout = (world: World, { afterSales }: Dispute) =>
  [...ticketsOf(world).values()].find(({ afterSalesId }) => afterSalesId === afterSales.id);

const disputeBehind = (world: World, { afterSalesId }: Ticket) =>
  disputesOf(currentOrders(world)).find(({ afterSales }) => afterSales.id === afterSalesId);

/**
 * An empty reason or empty details are dropped before joining, so the summary has no stray space.
 */
function openTicketFor(world: World, { order, afterSales }: Dispute): Ticket {
  return openTicket(world, {
    sellerId: order.sellerId,
    buyerId: order.buyerId,
    orderId: order.id,
    afterSalesId: afterSales.id,
    category: 'AFTER_SALES',
    priority: 'HIGH',
    subject: `买家申请${TYPE_LABELS[afterSales.requestType]}`,
    summary: [afterSales.reason, afterSales.details].filter(Boolean).join(' '),
    aiSuggestedAction: '核对订单与凭证，在首轮响应时限内答复售后单。',
  });
}

export function moveDispute(world: World, dispute: Dispute, status: Status, facts: Partial<AfterSalesCase>): void {
  const { afterSales } = dispute;
  // A deadline belongs to the turn that ends here.
  const ended = { supplierDeadlineAt: undefined, platformDeadlineAt: undefined };
  // The order matters: old deadlines are cleared first, so that one in `facts` survives, and
  // status and time come last, so that `facts` can't override them. An escalation thus ends with
  // the new 72-hour platform deadline and no supplier deadline.
  Object.assign(afterSales, ended, facts, { status, updatedAt: new Date().toISOString() });
  // A case without a ticket gets one only when it goes to headquarters; otherwise it moves on
  // without.
  const ticket = ticketAbout(world, dispute) ?? (status === 'PENDING_PLATFORM' && openTicketFor(world, dispute));
  if (ticket) {
    // Replacements are the seller's to send; whatever else is approved waits for headquarters.
    moveTicket(ticket, TICKET_STATUSES[status], '', kindOf(afterSales).sentAgain ? 'SUPPLIER' : 'PLATFORM');
    if (status === 'PENDING_PLATFORM') ticket.aiSuggestedAction = '核对双方说明与凭证，在平台时限内裁定售后单。';
  }
  // Comes after the case is written, because the money follows from its new status and
  // refundCents.
  if (!isRunning(afterSales)) releaseMoney(world, dispute);
}

/**
 * Starts at the order's total and takes off each refund; one without an amount counts as 0. A
 * total of 10000 with refunds of 3000 and 2000 leaves 5000.
 */
export const unrefundedCents = (order: Order) =>
  refundsOf(order).reduce((cents, { refundCents = 0 }) => cents - refundCents, order.totalCents);

/**
 * The first match decides, so a cancellation refunded in full is reversed and never reaches
 * settle.
 */
function releaseMoney(world: World, { order, afterSales }: Dispute): void {
  if (unrefundedCents(order) === 0) {
    order.status = 'REFUNDED';
    order.stage = 'REVERSED';
    setSettlement(order, 'REVERSED');
  } else if (afterSales.requestType === 'CANCEL' && afterSales.status === 'COMPLETED') {
    // The booking ends all the same, and what was not refunded is the seller's.
    order.status = afterSales.refundCents ? 'REFUNDED' : 'CANCELLED';
    // A refund of 0 counts as none. With 4000 of 10000 refunded the order reads REFUNDED and
    // REVERSED, yet settle still runs for it; with nothing refunded it reads CANCELLED and
    // SETTLED.
    order.stage = afterSales.refundCents ? 'REVERSED' : 'SETTLED';
    settle(world, order);
  } else if (order.status === 'DELIVERED' && isGoods(order)) {
    order.stage = 'SETTLED';
    settle(world, order);
  } else {
    // Writes a fresh updatedAt, from which observedUntil counts the observation days again.
    setSettlement(order, 'FROZEN');
  }
}

/** What the buyer asks for, as far as it has not been refunded before. */
export const claimedCents = ({ order, afterSales }: Dispute) =>
  Math.min(afterSales.requestedCents ?? order.totalCents, unrefundedCents(order));

/**
 * The claim is worked out before the case holds its own refund, so it isn't subtracted from
 * itself. With 8000 asked of 10000 and 5000 refunded earlier, 5000 goes back.
 */
function refund(world: World, dispute: Dispute, supplierNotes: string): void {
  moveDispute(world, dispute, 'COMPLETED', { supplierNotes, refundCents: claimedCents(dispute) });
}

export function requireStatus({ afterSales }: Dispute, status: Status): void {
  if (afterSales.status !== status) throw disputeConflict();
}

/**
 * Goods that must come back are asked for first, even where a replacement follows; confirmReturn
 * then moves such a case to APPROVED.
 */
export function approveDispute(world: World, dispute: Dispute, supplierNotes: string): void {
  requireStatus(dispute, 'PENDING_SUPPLIER');
  const { goodsGoBack, sentAgain, getsNewTime } = kindOf(dispute.afterSales);
  if (goodsGoBack) {
    moveDispute(world, dispute, 'BUYER_SHIP_BACK', { supplierNotes });
  } else if (sentAgain) {
    moveDispute(world, dispute, 'APPROVED', { supplierNotes });
  } else if (getsNewTime || dispute.afterSales.requestType === 'FULFILLMENT_DISPUTE') {
    // A new date, or who owes what, is headquarters' to put on record.
    moveDispute(world, dispute, 'PENDING_PLATFORM', { supplierNotes, platformDeadlineAt: inHours(72) });
  } else {
    refund(world, dispute, supplierNotes);
  }
}

export function rejectDispute(world: World, dispute: Dispute, supplierNotes: string): void {
  requireStatus(dispute, 'PENDING_SUPPLIER');
  moveDispute(world, dispute, 'SUPPLIER_REJECTED', { supplierNotes });
}

/**
 * A case already with headquarters is left out, so escalating twice can't restart its 72 hours.
 */
const mayEscalate = ({ afterSales }: Dispute) => ['PENDING_SUPPLIER', 'SUPPLIER_REJECTED'].includes(afterSales.status);

export function escalateDispute(world: World, dispute: Dispute, escalationNote: string): void {
  if (!mayEscalate(dispute)) throw disputeConflict('当前不能申请平台介入');
  moveDispute(world, dispute, 'PENDING_PLATFORM', { escalationNote, platformDeadlineAt: inHours(72) });
}

/** A ticket that is escalated takes its case along, and none ends while its case waits for a ruling. */
export function updateTicket(world: World, ticket: Ticket, status: Ticket['status'], note: string, by: Handler): void {
  const dispute = disputeBehind(world, ticket);
  if (dispute?.afterSales.status === 'PENDING_PLATFORM' && !isOpenTicket({ status })) {
    throw disputeConflict('关联的售后单还在等待平台裁定，请先裁定');
  }
  // Escalating moves the linked ticket too, but with an empty note; the call below passes on the
  // caller's note and handler. Where the case can't be escalated, the ticket moves alone.
  if (status === 'ESCALATED' && dispute && mayEscalate(dispute)) escalateDispute(world, dispute, note);
  moveTicket(ticket, status, note, by);
  if (status !== 'WAITING_BUYER') return;
  // Buyers have no desk on which they would find it.
  const title = ordersOf(world).get(ticket.orderId ?? '')?.title ?? ticket.productName;
  postNotice(world, ticket.buyerId, `「${title}」的服务工单等待你的回复。${note}`);
}

export function confirmReturn(world: World, dispute: Dispute, supplierNotes: string): void {
  requireStatus(dispute, 'BUYER_SHIP_BACK');
  if (kindOf(dispute.afterSales).sentAgain) moveDispute(world, dispute, 'APPROVED', { supplierNotes });
  else refund(world, dispute, supplierNotes);
}

export function shipReplacement(
  world: World,
  dispute: Dispute,
  waybill: { carrier: string; trackingNo: string },
  supplierNotes: string,
): void {
  requireStatus(dispute, 'APPROVED');
  const { requestType } = dispute.afterSales;
  if (!kindOf(dispute.afterSales).sentAgain) throw disputeConflict('这类售后不需要补发');
  const packageLabel = `${TYPE_LABELS[requestType]}包裹`;
  // Throws if the order already has this waybill, so it runs before the hold is raised and the
  // case completed. For a resend of 2 pieces, holdAgain then turns a hold of 2 into 4.
  addParcel(dispute.order, { ...waybill, packageLabel, shipmentScope: 'AFTER_SALES_EXCHANGE' });
  // For an exchange, as many came back before.
  if (requestType === 'RESEND') holdAgain(dispute.order);
  moveDispute(world, dispute, 'COMPLETED', { supplierNotes });
}

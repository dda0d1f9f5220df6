import { Refusal } from '../../replies.ts';
import type { World } from '../../world.ts';
import { type AfterSalesCase, isRunning, refundsOf, TYPE_LABELS } from './afterSales.ts';
import { addParcel } from './fulfilment.ts';
import { isGoods, type Order, setSettlement } from './orders.ts';
import { moveTicket, openTicket, type Ticket, ticketsOf } from './tickets.ts';

/** How an after-sales case moves, and with it the order, its money and its ticket. */

export interface Dispute {
  order: Order;
  afterSales: AfterSalesCase;
}

type Status = AfterSalesCase['status'];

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

export function openDispute(world: World, { order, afterSales }: Dispute): void {
  order.afterSales.push(afterSales);
  setSettlement(order, 'AFTER_SALES_HOLD');
  openTicket(world, {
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

function move(world: World, { order, afterSales }: Dispute, status: Status, facts: Partial<AfterSalesCase>): void {
  // A deadline belongs to the turn that ends here.
  const ended = { supplierDeadlineAt: undefined, platformDeadlineAt: undefined };
  Object.assign(afterSales, ended, facts, { status, updatedAt: new Date().toISOString() });
  for (const ticket of ticketsOf(world).values()) {
    if (ticket.afterSalesId === afterSales.id) moveTicket(ticket, TICKET_STATUSES[status]);
  }
  if (!isRunning(afterSales)) releaseMoney(order);
}

const unrefundedCents = (order: Order) =>
  refundsOf(order).reduce((cents, { refundCents = 0 }) => cents - refundCents, order.totalCents);

function releaseMoney(order: Order): void {
  if (unrefundedCents(order) === 0) {
    order.status = 'REFUNDED';
    order.stage = 'REVERSED';
    setSettlement(order, 'REVERSED');
  } else if (order.status === 'DELIVERED' && isGoods(order)) {
    order.stage = 'SETTLED';
    setSettlement(order, 'SETTLED');
  } else {
    setSettlement(order, 'FROZEN');
  }
}

function refund(world: World, dispute: Dispute, supplierNotes: string): void {
  const left = unrefundedCents(dispute.order);
  const refundCents = Math.min(dispute.afterSales.requestedCents ?? left, left);
  move(world, dispute, 'COMPLETED', { supplierNotes, refundCents });
}

function requireStatus({ afterSales }: Dispute, status: Status): void {
  if (afterSales.status !== status) throw disputeConflict();
}

export function approveDispute(world: World, dispute: Dispute, supplierNotes: string): void {
  requireStatus(dispute, 'PENDING_SUPPLIER');
  const { requestType } = dispute.afterSales;
  if (requestType === 'RETURN_REFUND' || requestType === 'EXCHANGE') {
    move(world, dispute, 'BUYER_SHIP_BACK', { supplierNotes });
  } else if (requestType === 'RESEND') {
    move(world, dispute, 'APPROVED', { supplierNotes });
  } else if (requestType === 'RESCHEDULE' || requestType === 'FULFILLMENT_DISPUTE') {
    // A new date, or who owes what, is headquarters' to put on record.
    move(world, dispute, 'PENDING_PLATFORM', { supplierNotes, platformDeadlineAt: inHours(72) });
  } else {
    refund(world, dispute, supplierNotes);
  }
}

export function rejectDispute(world: World, dispute: Dispute, supplierNotes: string): void {
  requireStatus(dispute, 'PENDING_SUPPLIER');
  move(world, dispute, 'SUPPLIER_REJECTED', { supplierNotes });
}

export function escalateDispute(world: World, dispute: Dispute, escalationNote: string): void {
  if (!['PENDING_SUPPLIER', 'SUPPLIER_REJECTED'].includes(dispute.afterSales.status)) {
    throw disputeConflict('当前不能申请平台介入');
  }
  move(world, dispute, 'PENDING_PLATFORM', { escalationNote, platformDeadlineAt: inHours(72) });
}

export function confirmReturn(world: World, dispute: Dispute, supplierNotes: string): void {
  requireStatus(dispute, 'BUYER_SHIP_BACK');
  if (dispute.afterSales.requestType === 'EXCHANGE') move(world, dispute, 'APPROVED', { supplierNotes });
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
  if (requestType !== 'EXCHANGE' && requestType !== 'RESEND') throw disputeConflict('这类售后不需要补发');
  const packageLabel = `${TYPE_LABELS[requestType]}包裹`;
  addParcel(dispute.order, { ...waybill, packageLabel, shipmentScope: 'AFTER_SALES_EXCHANGE' });
  move(world, dispute, 'COMPLETED', { supplierNotes });
}

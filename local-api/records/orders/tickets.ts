/*
 * Keeps the tickets of each world, from the seeded ones on. A new ticket starts as OPEN and is
 * then changed in place, with its latest note and whoever handled it. For display, the status
 * decides whose turn it is, codes become labels, and the ids of buyer, seller and order are
 * replaced by names and titles looked up at that moment.
 */
import { randomUUID } from 'node:crypto';
import { todayInChina } from '#core/calendarDay.ts';
import { joinTexts } from '#core/texts.ts';
import type { Fields } from '../../replies.ts';
import { seedTickets } from '../../seed/orders/tickets.ts';
import { byId, part, type World } from '../../world.ts';
import { personOf } from '../people/people.ts';
import { operatorsOf } from '../published/operators.ts';
import { ordersOf } from './orders.ts';

/** Each status with its label and with whose turn it is; without one, it is that of whoever took the ticket up. */
const STATUSES = {
  OPEN: ['待处理', 'SUPPLIER'],
  IN_PROGRESS: ['处理中'],
  WAITING_SUPPLIER: ['等待供应商', 'SUPPLIER'],
  WAITING_BUYER: ['等待买家', 'BUYER'],
  WAITING_PLATFORM: ['等待平台', 'PLATFORM'],
  ESCALATED: ['已升级平台', 'PLATFORM'],
  RESOLVED: ['已解决'],
  CLOSED: ['已关闭', 'PLATFORM'],
} as const;

const CATEGORY_LABELS = { PRE_SALES: '售前咨询', LOGISTICS: '物流异常', AFTER_SALES: '售后处理' };
const PRIORITY_LABELS = { URGENT: '紧急', HIGH: '高优先级', MEDIUM: '中优先级', LOW: '低优先级' };

export type Handler = 'SUPPLIER' | 'PLATFORM';

/** A matter that a person has to take up. The platform opens them; no client does. */
export interface Ticket {
  id: string;
  ticketNo: string;
  sellerId: string;
  buyerId: string;
  orderId?: string;
  afterSalesId?: string;
  /** What a question before buying is about. */
  productName?: string;
  category: keyof typeof CATEGORY_LABELS;
  priority: keyof typeof PRIORITY_LABELS;
  status: keyof typeof STATUSES;
  subject: string;
  summary: string;
  aiSuggestedAction?: string;
  latestNote?: string;
  /**
   * Missing until somebody moves the ticket; `ticketView` then counts it as the supplier's.
   */
  handler?: Handler;
  createdAt: string;
  updatedAt: string;
}

export const ticketsOf = part(() => byId(seedTickets()));

export function openTicket(
  world: World,
  facts: Omit<Ticket, 'id' | 'ticketNo' | 'status' | 'createdAt' | 'updatedAt'>,
): Ticket {
  const tickets = ticketsOf(world);
  const id = `ticket-${randomUUID()}`;
  // The serial is the number of tickets present plus one, seeded ones included, and doesn't
  // restart each day. With 41 tickets on 2026-08-20 the next is TK20260820042. Numbers stay
  // distinct only while no ticket is removed from the map.
  const ticketNo = `TK${todayInChina().replaceAll('-', '')}${String(tickets.size + 1).padStart(3, '0')}`;
  const now = new Date().toISOString();
  const ticket: Ticket = { ...facts, id, ticketNo, status: 'OPEN', createdAt: now, updatedAt: now };
  tickets.set(id, ticket);
  return ticket;
}

/**
 * Waiting and escalated tickets count as open too.
 */
export const isOpenTicket = ({ status }: Pick<Ticket, 'status'>) => status !== 'RESOLVED' && status !== 'CLOSED';

/**
 * Changes the very object in the map, so nothing has to be stored again. It accepts a move from
 * any status to any other; which moves make sense is up to the caller.
 */
export function moveTicket(ticket: Ticket, status: Ticket['status'], latestNote: string, handler: Handler): void {
  Object.assign(ticket, { status, latestNote, handler, updatedAt: new Date().toISOString() });
}

export function ticketView(world: World, ticket: Ticket): Fields {
  const { sellerId, buyerId, orderId, productName, handler = 'SUPPLIER', ...told } = ticket;
  // The default applies to statuses that name no role: IN_PROGRESS handled by PLATFORM is assigned
  // to PLATFORM, while WAITING_BUYER is assigned to BUYER whoever handled it.
  const [statusLabel, assignedRole = handler] = STATUSES[told.status];
  const order = ordersOf(world).get(orderId ?? '');
  // The note is signed by its handler, not by whose turn it is: when the platform sets
  // WAITING_SUPPLIER, the note still reads as the platform's.
  const note = told.latestNote && `${handler === 'PLATFORM' ? '平台' : '供应商'}说明：${told.latestNote}`;
  return {
    ...told,
    summary: joinTexts([told.summary, note], ' '),
    statusLabel,
    assignedRole,
    categoryLabel: CATEGORY_LABELS[told.category],
    priorityLabel: PRIORITY_LABELS[told.priority],
    buyer: { nickname: personOf(world, buyerId).profile.nickname },
    supplier: {
      companyName: operatorsOf(world).get(sellerId)?.companyName ?? personOf(world, sellerId).profile.nickname,
    },
    product: productName ? { name: productName } : null,
    order: order ? { orderNo: order.orderNo, snapshot: { title: order.title } } : null,
  };
}

/*
 * Sorts after-sales cases into waiting, active and completed by the status the server sent, and
 * derives two counts. Inputs left undefined count as empty, so it can run before anything has
 * loaded.
 */
import type { CommerceOverview } from '#hq/commerce/overview.ts';
import { type CommerceTicket, TICKET_CLOSED } from '#records/ticket/ticket.ts';
import type { ArbitrationCase } from './arbitrationCase.ts';

interface AfterSalesData {
  afterSales?: readonly ArbitrationCase[];
  overview?: Pick<CommerceOverview, 'pendingAfterSales'> | null;
  tickets?: readonly CommerceTicket[];
}

export function deriveAfterSalesQueues({ afterSales = [], overview, tickets = [] }: AfterSalesData) {
  // The sent status may come in any case, so the names passed in must be upper case.
  const having = (...statuses: string[]) =>
    afterSales.filter(({ statusAsSent }) => statuses.includes(statusAsSent.toUpperCase()));
  const pendingAfterSales = having('PENDING_PLATFORM');
  // If the server counts 5 and the list holds 3, the gap is 2; a longer list gives 0.
  return {
    pendingAfterSales,
    activeAfterSales: having('PENDING_SUPPLIER', 'PENDING_REVIEW', 'SUPPLIER_REJECTED', 'APPROVED', 'BUYER_SHIP_BACK'),
    completedAfterSales: having('COMPLETED', 'REJECTED'),
    /** Counted by the server as waiting, and missing from its list. */
    pendingAfterSalesGap: Math.max(0, (overview?.pendingAfterSales ?? 0) - pendingAfterSales.length),
    ticketFocusCount: pendingAfterSales.length + tickets.filter(({ status }) => !TICKET_CLOSED.includes(status)).length,
  };
}

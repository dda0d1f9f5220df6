/*
 * Turns ticket records from the server into the flat shape that the cards and desks use, and loads
 * and updates a supplier's tickets. Loading passes each record through the reader; an update sends
 * only a status and a note.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, firstText, isRecord, recordOf, requireList, type ServerRecord, textOf } from '#core/serverValues.ts';
import { readPurchase } from '#records/order/purchase.ts';

/**
 * `CommerceTicket` is derived from what this returns, so a field added or removed here changes the
 * type for its users.
 */
export function readTicket(sent: ServerRecord) {
  // The order's fields are read from the same record; `orderTitle` is used only as the product
  // name when the product itself has none.
  const { buyerName, orderTitle, orderNo } = readPurchase(sent);
  return {
    id: textOf(sent.id),
    ticketNo: textOf(sent.ticketNo),
    subject: textOf(sent.subject),
    category: codeOf(sent.category),
    categoryLabel: textOf(sent.categoryLabel),
    status: codeOf(sent.status),
    statusLabel: textOf(sent.statusLabel),
    priority: codeOf(sent.priority),
    priorityLabel: textOf(sent.priorityLabel),
    assignedRole: codeOf(sent.assignedRole),
    buyerName,
    orderNo,
    supplierName: textOf(recordOf(sent.supplier).companyName),
    productName: textOf(recordOf(sent.product).name) || orderTitle,
    updatedAt: textOf(sent.updatedAt),
    summary: firstText(sent.aiSummary, sent.summary),
    suggestedAction: textOf(sent.aiSuggestedAction),
  };
}

/** A question, a stuck parcel or a dispute that a person has to take up. */
export type CommerceTicket = ReturnType<typeof readTicket>;

/** It waits for nobody any more. */
export const TICKET_CLOSED = ['RESOLVED', 'CLOSED', 'CANCELLED'];

/**
 * `map` also passes an index, so a second parameter on `readTicket` would silently receive it.
 */
export const loadSupplierTickets = (signal: AbortSignal): Promise<CommerceTicket[]> =>
  dataOf(apiClient.get('/supplier/tickets', { signal }), (data) => requireList(data).filter(isRecord).map(readTicket));

/**
 * Resolves with the answer of the request as it comes, not with a `CommerceTicket`.
 */
export const updateSupplierTicket = (id: string, status: string, note: string) =>
  apiClient.post(address`/supplier/tickets/${id}/status`, { status, note });

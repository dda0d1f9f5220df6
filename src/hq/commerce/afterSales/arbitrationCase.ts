import { firstText, recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';
import { readOrder } from '#records/order/order.ts';
import { readTicket } from '#records/ticket/ticket.ts';
import { type AfterSalesCase, readAfterSalesCase } from '#supplier/console/afterSales/afterSalesCase.ts';

const readSession = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  name: textOf(sent.name),
  startsAt: textOf(sent.startsAt),
  remainingCapacity: textOf(sent.remainingCapacity),
  status: (firstText(sent.status) ?? 'ACTIVE').toUpperCase(),
});

const readRefundInstruction = ({ provider, providerMode, status, failureReason }: ServerRecord) => ({
  provider: textOf(provider),
  providerMode: textOf(providerMode),
  status: textOf(status),
  failureReason: textOf(failureReason),
});

export function readArbitrationCase(sent: ServerRecord) {
  const metadata = recordOf(recordOf(sent.order).metadata);
  const snapshot = recordOf(metadata.snapshot);
  return {
    ...(readAfterSalesCase(sent) as AfterSalesCase),
    /** What is offered to be done with a case depends on this, not on its tidied `status`. */
    statusAsSent: textOf(sent.status),
    createdAt: textOf(sent.createdAt),
    refunds: recordsOf(sent.refunds).map(readRefundInstruction),
    order: readOrder(sent.order),
    bookedSessionId: textOf(metadata.sessionId),
    sessions: recordsOf(snapshot.sessions).map(readSession),
    /** As they were when it was bought. */
    cancellationTerms: textOf(recordOf(snapshot.policies).cancellation),
  };
}

/** An after-sales request with all that headquarters needs to rule on it. */
export type ArbitrationCase = ReturnType<typeof readArbitrationCase>;

/** Names the purchase where money is about to move. */
export const purchaseOf = ({ order, orderTitle }: ArbitrationCase) => dotted(orderTitle || order.title, order.orderNo);

/** What the buyer asks back, as far as no earlier refund has returned it; null where nobody knows. */
export function claimedAmountOf({ requestedAmount, order }: ArbitrationCase): number | null {
  const limits = [requestedAmount ?? order.totalAmount, order.refundableAmount].filter((amount) => amount !== null);
  return limits.length > 0 ? Math.min(...limits) : null;
}

export const loadArbitrationCases = (signal: AbortSignal) =>
  readAdmin('/admin/after-sales', asList(readArbitrationCase), { signal });

export const loadCommerceTickets = (signal: AbortSignal) =>
  readAdmin('/admin/commerce/tickets', asList(readTicket), { signal });

/*
 * Builds the operations overview from the current orders, a few seeded unfinished records and the
 * audit log. Payments, refunds and shipments are first flattened out of the orders; the outbox and
 * the callbacks are then derived from those refunds and payments. The summary counts the full
 * lists, and only afterwards is each list cut to its latest entries. Nothing is stored, so each
 * call reflects the orders as they are then.
 */
import type { Fields } from '../../replies.ts';
import { UNFINISHED_CALLBACKS, UNFINISHED_TASKS } from '../../seed/money/exchanges.ts';
import type { World } from '../../world.ts';
import { auditOf, personLine } from '../governance/audit.ts';
import { disputesOf } from '../orders/disputes.ts';
import { yuanOf } from '../orders/ledger.ts';
import { currentOrders, type Order } from '../orders/orders.ts';
import { shipmentView } from '../orders/shipments.ts';
import { refundInstructionsOf } from '../orders/views.ts';

/** What passed between the platform and outside parties. Nearly all of it follows from the orders. */

const RECENT = 20;

/**
 * Compares the timestamps as text, which gives the order of time only while they share one ISO
 * format. Sorting a copy leaves the caller's list, such as the audit log, in its own order.
 */
const recent = <T extends { createdAt: string }>(records: T[]) =>
  records.toSorted((a, b) => b.createdAt.localeCompare(a.createdAt)).slice(0, RECENT);

const countIn = (records: { status: string }[], ...statuses: string[]) =>
  records.filter(({ status }) => statuses.includes(status)).length;

/**
 * The amount is the order's total for each attempt at paying. An attempt without a payment time is
 * dated by the order's creation.
 */
const paymentsOf = ({ orderNo, totalCents, createdAt, payments }: Order) =>
  payments.map(({ id, status, paidAt }) => ({
    id,
    order: { orderNo },
    provider: 'LOCAL_CASHIER',
    providerMode: 'MOCK',
    amount: yuanOf(totalCents),
    // The platform's books know no closed payment: it is one that didn't come about.
    status: status === 'CLOSED' ? 'FAILED' : status,
    rawStatus: status,
    paidAt,
    createdAt: paidAt ?? createdAt,
    updatedAt: paidAt ?? createdAt,
  }));

const refundsIn = (orders: Order[]) =>
  disputesOf(orders).flatMap((dispute) => {
    // The default for updatedAt reads createdAt, so createdAt has to stand before it in this
    // pattern.
    const { id, requestType, refundCents = 0, createdAt, updatedAt = createdAt } = dispute.afterSales;
    // One dispute can yield several instructions. The status in the id tells them apart, and the
    // id must come after the spread to win over one in the instruction.
    return refundInstructionsOf(dispute).map((instruction) => ({
      ...instruction,
      id: `refund-${id}-${instruction.status}`,
      order: { orderNo: dispute.order.orderNo },
      amount: yuanOf(refundCents),
      afterSalesRequest: { requestType },
      createdAt: updatedAt,
      updatedAt,
    }));
  });

const shipmentsOf = ({ orderNo, createdAt, shipments }: Order) =>
  shipments.map((shipment) => {
    // The last event in the list dates the parcel; without events the order's creation does.
    const updatedAt = shipment.events.at(-1)?.eventAt ?? createdAt;
    // The stored status is set after the view's fields because the summary looks for the raw
    // DELIVERED. Anything else, EXCEPTION included, counts as active.
    return { ...shipmentView(shipment), status: shipment.status, order: { orderNo }, createdAt: updatedAt, updatedAt };
  });

export function operationsView(world: World): Fields {
  const orders = currentOrders(world);
  const payments = orders.flatMap(paymentsOf);
  const refunds = refundsIn(orders);
  const shipments = orders.flatMap(shipmentsOf);
  // Refunds keep their own status here, so one that is PENDING or FAILED also raises the outbox
  // counts.
  const outbox = [
    ...UNFINISHED_TASKS,
    ...refunds.map(({ order, amount, afterSalesRequest, ...refund }) => ({
      ...refund,
      actionType: 'REFUND_REQUEST',
      domainType: 'REFUND',
      attempts: 1,
    })),
  ];
  // A callback is derived only for a payment with a payment time, which is then also the
  // callback's time.
  const callbacks = [
    ...UNFINISHED_CALLBACKS,
    ...payments
      .filter(({ paidAt }) => paidAt)
      .map(({ id, provider, createdAt }) => ({
        id: `callback-${id}`,
        callbackType: 'PAYMENT_NOTIFY',
        status: 'PROCESSED',
        provider,
        domainType: 'PAYMENT',
        signatureValid: true,
        createdAt,
      })),
  ];
  // With 35 succeeded payments the summary says 35 while the list below holds 20.
  return {
    summary: {
      successfulPayments: countIn(payments, 'SUCCEEDED'),
      successfulRefunds: countIn(refunds, 'SUCCEEDED'),
      activeShipments: shipments.length - countIn(shipments, 'DELIVERED'),
      pendingOutboxCount: countIn(outbox, 'PENDING'),
      failedOutboxCount: countIn(outbox, 'FAILED'),
      callbackLogCount: callbacks.length,
    },
    payments: recent(payments),
    refunds: recent(refunds),
    shipments: recent(shipments),
    outbox: recent(outbox),
    callbacks: recent(callbacks),
    audits: recent(auditOf(world)).map(({ operatorId, ...entry }) => ({
      ...entry,
      actorUser: personLine(world, operatorId),
      actorRole: 'ADMIN',
    })),
  };
}

/*
 * Turns the answer of the operations endpoint into six lists and a summary of counts for the
 * channel and audit view. The readers build on each other by spreading: a channel record grows
 * into a shipment or a transfer, and a transfer into a payment or a refund, while outbox tasks and
 * callbacks share a second base. Each of the six lists ends up with its time under the same name,
 * `at`, although the server keeps it in different fields.
 */
import { firstText, recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';
import { readOrderReference } from '#records/order/orderReference.ts';
import { personNameOrPhone } from '#records/person/personName.ts';

/** What passed between the platform and the parties outside it, and who decided what. */

const readChannelRecord = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  orderNo: readOrderReference(sent.order).orderNo,
  status: textOf(sent.status),
});

/**
 * The amount stays text, and an empty one becomes '0'. The rawStatus is kept beside the status and
 * does not replace it.
 */
const readTransfer = (sent: ServerRecord) => ({
  ...readChannelRecord(sent),
  provider: textOf(sent.provider),
  providerMode: textOf(sent.providerMode),
  amount: textOf(sent.amount) || '0',
  rawStatus: textOf(sent.rawStatus),
});

/**
 * A payment without a paidAt is dated by its last update.
 */
const readPayment = (sent: ServerRecord) => ({ ...readTransfer(sent), at: firstText(sent.paidAt, sent.updatedAt) });

/**
 * The request type lies one level down, in the after-sales request, and recordOf spares a null
 * test on the way there.
 */
const readRefund = (sent: ServerRecord) => ({
  ...readTransfer(sent),
  statusLabel: textOf(sent.statusLabel),
  requestType: textOf(recordOf(sent.afterSalesRequest).requestType),
  at: firstText(sent.refundedAt, sent.updatedAt),
});

/**
 * The time of the latest event comes first, and the last update stands in when there is none.
 */
const readShipment = (sent: ServerRecord) => ({
  ...readChannelRecord(sent),
  shipmentScope: textOf(sent.shipmentScope),
  carrier: textOf(sent.carrier),
  trackingNo: textOf(sent.trackingNo),
  latestEventLabel: textOf(sent.latestEventLabel),
  at: firstText(sent.latestEventAt, sent.updatedAt),
});

const readExchange = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  status: textOf(sent.status),
  provider: textOf(sent.provider),
  domainType: textOf(sent.domainType),
  failureReason: textOf(sent.failureReason),
});

/**
 * A task that has not been attempted yet shows '0' attempts and the time it was created.
 */
const readOutboxTask = (sent: ServerRecord) => ({
  ...readExchange(sent),
  actionType: textOf(sent.actionType),
  attempts: textOf(sent.attempts) || '0',
  at: firstText(sent.lastAttemptAt, sent.createdAt),
});

/**
 * Only a literal null keeps the unchecked state, so a callback without the field reads false.
 */
const readCallback = (sent: ServerRecord) => ({
  ...readExchange(sent),
  callbackType: textOf(sent.callbackType),
  /** Null while it is not yet checked. What isn't known to be valid is not. */
  signatureValid: sent.signatureValid === null ? null : sent.signatureValid === true,
  at: textOf(sent.createdAt),
});

function readAudit(sent: ServerRecord) {
  return {
    id: textOf(sent.id),
    summary: textOf(sent.summary),
    at: textOf(sent.createdAt),
    domainType: textOf(sent.domainType),
    domainRefId: textOf(sent.domainRefId),
    actorName: personNameOrPhone(sent.actorUser),
    actorRole: textOf(sent.actorRole),
    detail: textOf(sent.detail),
  };
}

function readOperations(sent: ServerRecord) {
  // The counts are the server's own and are not taken from the lengths of the lists below. The
  // name is a plain string, so a misspelt one would show '0' and raise no type error.
  const count = (name: string) => textOf(recordOf(sent.summary)[name]) || '0';
  return {
    summary: {
      successfulPayments: count('successfulPayments'),
      successfulRefunds: count('successfulRefunds'),
      activeShipments: count('activeShipments'),
      pendingOutboxCount: count('pendingOutboxCount'),
      failedOutboxCount: count('failedOutboxCount'),
      callbackLogCount: count('callbackLogCount'),
    },
    payments: recordsOf(sent.payments).map(readPayment),
    refunds: recordsOf(sent.refunds).map(readRefund),
    shipments: recordsOf(sent.shipments).map(readShipment),
    outbox: recordsOf(sent.outbox).map(readOutboxTask),
    callbacks: recordsOf(sent.callbacks).map(readCallback),
    audits: recordsOf(sent.audits).map(readAudit),
  };
}

/**
 * Derived from the reader, so a field added or renamed there changes this type with it.
 */
export type CommerceOperations = ReturnType<typeof readOperations>;

export const loadCommerceOperations = (signal: AbortSignal) =>
  readAdmin('/admin/commerce/operations', asRecordOrEmpty(readOperations), { signal });

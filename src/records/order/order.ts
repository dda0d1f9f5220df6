import { amountOf } from '#core/money.ts';
import { codeOf, isRecord, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { firstCleanText } from '#core/texts.ts';
import { type AfterSalesOption, type AfterSalesRequest, readAfterSales, readAfterSalesOption } from './afterSales.ts';
import { orderIdOf, orderNoOf } from './orderId.ts';
import { readShipment, type Shipment } from './shipment.ts';

/** One payment of an order at the provider. */
export interface PaymentOrder {
  orderId: string;
  status: string;
  statusLabel: string;
  /** How to reach the cashier, in the provider's own shapes. */
  payload: ServerRecord;
}

/** Where the order's money stands. */
export interface Settlement {
  status: string;
  statusLabel: string;
  /** The messages of the ledger's findings; one without words is the empty text. */
  integrityIssues: string[];
}

export interface TravelWorkflowSummary {
  stage: string;
  label: string;
  actionHint: string;
}

/** When a stay, journey or show takes place. Each is a day, a moment or empty. */
interface ServiceTimes {
  start: string;
  end: string;
  sessionName: string;
  sessionStart: string;
  rescheduledStartAt: string;
  rescheduledEndAt: string;
  rescheduledSessionName: string;
}

/** One product line that somebody has bought, or has in their bag. Codes are in capitals; a missing text is empty. */
export interface Order {
  id: string;
  /** The id stands in for a missing one. */
  orderNo: string;
  status: string;
  statusAsSent: string;
  orderType: string;
  /** A second place for the type, in older records. */
  type: string;
  categoryCode: string;
  productId: string;
  quantity: number;
  totalAmount: number | null;
  /** What is left of it after all refunds; null where the platform doesn't tell. */
  refundableAmount: number | null;
  createdAt: string;
  title: string;
  snapshot: { title: string; cover: string; image: string; spec: string; price: string };
  fulfillmentParty: string;
  recipient: { name: string; phone: string; shippingAddress: string };
  times: ServiceTimes;
  /** How far the seller has come. */
  fulfillmentStage: string;
  travelWorkflowSummary: TravelWorkflowSummary | null;
  payment: PaymentOrder | null;
  settlement: Settlement | null;
  shipments: Shipment[];
  latestAfterSales: AfterSalesRequest | null;
  afterSalesOptions: AfterSalesOption[];
  /** Where a stay, journey or show begins, line by line. */
  arrivalNote: string;
  /** As it came, for handing on to another screen. */
  raw: ServerRecord;
}

export function fulfillmentPartyName(order: unknown): string {
  const { principalEntityName, metadata } = recordOf(order);
  const { snapshot, supplierName } = recordOf(metadata);
  const { companyName, displayName } = recordOf(recordOf(snapshot).operator);
  return firstCleanText(companyName, principalEntityName, supplierName, displayName) || '平台已审核供应方';
}

export function readPaymentOrder(sent: unknown): PaymentOrder | null {
  if (!isRecord(sent)) return null;
  const { orderId, status, statusLabel, payload } = sent;
  return {
    orderId: textOf(orderId),
    status: codeOf(status),
    statusLabel: textOf(statusLabel),
    payload: recordOf(payload),
  };
}

export function readSettlement(sent: unknown): Settlement | null {
  if (!isRecord(sent)) return null;
  return {
    status: codeOf(sent.status),
    statusLabel: textOf(sent.statusLabel),
    integrityIssues: listOf(sent.integrityIssues).map((issue) => textOf(recordOf(issue).message)),
  };
}

export function readWorkflowSummary(sent: unknown): TravelWorkflowSummary | null {
  if (!isRecord(sent)) return null;
  return { stage: codeOf(sent.stage), label: textOf(sent.label), actionHint: textOf(sent.actionHint) };
}

function readServiceTimes(metadata: ServerRecord): ServiceTimes {
  const service = recordOf([metadata.fulfillment, metadata.booking, metadata.travelBooking].find(isRecord));
  const catalogue = recordOf(metadata.snapshot);
  const workflow = recordOf(metadata.fulfillmentWorkflow);
  const isBooked = ({ id }: ServerRecord) => id !== undefined && id === metadata.sessionId;
  const session = recordOf(listOf(catalogue.sessions).map(recordOf).find(isBooked));
  const firstOf = (date: string, stayDate: string, moment: string) =>
    firstCleanText(
      service[date],
      service[stayDate],
      catalogue[date],
      catalogue[stayDate],
      metadata[date],
      session[moment],
    );
  return {
    start: firstOf('startDate', 'checkInDate', 'startsAt'),
    end: firstOf('endDate', 'checkOutDate', 'endsAt'),
    sessionName: textOf(session.name),
    sessionStart: textOf(session.startsAt),
    rescheduledStartAt: textOf(workflow.rescheduledStartAt),
    rescheduledEndAt: textOf(workflow.rescheduledEndAt),
    rescheduledSessionName: textOf(workflow.rescheduledSessionName),
  };
}

/**
 * A telephone number, by which a buyer who changes "李远山 13800000001 云南省…" has written who gets the parcel. The
 * number of a house ("12-3-1502") is none.
 */
const NAMES_RECIPIENT = /(?:^|\D)(?:86[ -]?)?(?:1[3-9]\d[ -]?\d{4}|0\d{2,3}[ -]?\d{3,4})[ -]?\d{4}(?!\d)/;

export const namesRecipient = (shippingAddress: string) => NAMES_RECIPIENT.test(shippingAddress);

/** Name and phone beside a text that names its own are those from before the change. */
function readRecipient(sent: ServerRecord): Order['recipient'] {
  const shippingAddress = textOf(sent.shippingAddress);
  if (namesRecipient(shippingAddress)) return { name: '', phone: '', shippingAddress };
  return { name: textOf(sent.name), phone: textOf(sent.phone), shippingAddress };
}

export function readOrder(value: unknown): Order {
  const sent = recordOf(value);
  const metadata = recordOf(sent.metadata);
  const snapshot = recordOf(sent.snapshot);
  return {
    id: orderIdOf(sent),
    orderNo: orderNoOf(sent),
    status: codeOf(sent.status),
    statusAsSent: textOf(sent.status),
    orderType: codeOf(sent.orderType),
    type: codeOf(sent.type),
    categoryCode: codeOf(sent.categoryCode) || codeOf(metadata.categoryCode),
    productId: firstCleanText(sent.productId, sent.itemId, metadata.productId),
    quantity: Number(sent.quantity) || 1,
    totalAmount: amountOf(sent.totalAmount),
    refundableAmount: amountOf(sent.refundableAmount),
    createdAt: textOf(sent.createdAt),
    title: firstCleanText(snapshot.title, metadata.title, recordOf(metadata.snapshot).title),
    snapshot: {
      title: textOf(snapshot.title),
      cover: textOf(snapshot.cover),
      image: textOf(snapshot.image),
      spec: textOf(snapshot.spec),
      price: textOf(snapshot.price),
    },
    fulfillmentParty: fulfillmentPartyName(sent),
    recipient: readRecipient(recordOf(sent.recipient)),
    times: readServiceTimes(metadata),
    fulfillmentStage: codeOf(recordOf(metadata.fulfillmentWorkflow).stage),
    travelWorkflowSummary: readWorkflowSummary(sent.travelWorkflowSummary),
    payment: readPaymentOrder(sent.payment),
    settlement: readSettlement(sent.settlement),
    shipments: listOf(sent.shipments).map(readShipment),
    latestAfterSales: readAfterSales(sent.latestAfterSales),
    afterSalesOptions: listOf(sent.afterSalesOptions).map(readAfterSalesOption),
    arrivalNote: textOf(sent.arrivalNote),
    raw: sent,
  };
}

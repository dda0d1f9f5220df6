/*
 * Turns the orders the server sends into the shape the supplier's cards and actions use, decides
 * which steps each one offers, and makes the requests that carry them out. loadSupplierOrders
 * reads every record through readSupplierOrder, whose stage, type and status then drive isServed
 * and orderSteps. The writing functions return the bare reply and don't touch orders already
 * loaded, so callers have to load them again to see the effect.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { orderTypeOf } from '#core/orders/orderTypes.ts';
import { isRecord, listOf, recordOf, recordsOf, requireList, type ServerRecord, textOf } from '#core/serverValues.ts';
import { readOrder } from '#records/order/order.ts';
import { goesByStages } from '#records/order/orderKinds.ts';
import { readShipment } from '#records/order/shipment.ts';
import { refundStatusLabel } from '#ui/labels.ts';

/**
 * The index is the place among all shipments sent, since the list is filtered only afterwards.
 * Items without a summary drop out of the contents: flatMap removes the empty array put in their
 * stead.
 */
function readPackage(sent: ServerRecord, index: number) {
  return {
    ...readShipment(sent, index),
    latestEventLabel: textOf(sent.latestEventLabel),
    contents: listOf(sent.itemSnapshot).flatMap((item) => textOf(recordOf(item).summary) || []),
    previousTrackingNo: textOf(sent.previousTrackingNo),
    correctionReason: textOf(sent.correctionReason),
  };
}

export type OrderPackage = ReturnType<typeof readPackage>;

/**
 * With 48 hours in the policy the text ends in "；48 小时内发货"; without hours it stops after the
 * freight. Anything but a record gives an empty string.
 */
function quoteText(quote: unknown): string {
  if (!isRecord(quote)) return '';
  const hours = textOf(recordOf(quote.policy).shipWithinHours);
  return `商品 ¥${textOf(quote.goodsAmount)} ＋ 运费 ¥${textOf(quote.shippingFee)}${hours && `；${hours} 小时内发货`}`;
}

/**
 * The raw code is added only where it differs from the status, so that the same word isn't shown
 * twice. Empty parts are filtered out before joining and leave no stray slashes.
 */
function refundText(refund: unknown): string {
  if (!isRecord(refund)) return '';
  const rawStatus = textOf(refund.rawStatus);
  return [
    textOf(refund.statusLabel) || refundStatusLabel(refund.status),
    rawStatus && rawStatus !== refund.status && `原始码 ${rawStatus}`,
    textOf(refund.gatewayRefundNo),
  ]
    .filter(Boolean)
    .join(' / ');
}

/**
 * The fields of readOrder come first, and those named below replace them. The stage is taken from
 * the workflow summary if it has one, and otherwise from the order's own fulfilment stage. The
 * refund shown is the first in the list, so it depends on the order in which the server sends
 * them.
 */
export function readSupplierOrder(sent: ServerRecord) {
  const order = readOrder(sent);
  const metadata = recordOf(sent.metadata);
  const recipient = recordOf(sent.recipient);
  const logistics = recordOf(sent.logistics);
  return {
    ...order,
    orderType: order.orderType || order.type,
    totalAmountLabel: textOf(sent.totalAmountLabel),
    deliveryQuote: quoteText(metadata.deliveryQuote),
    stage: order.travelWorkflowSummary?.stage || order.fulfillmentStage,
    stageLabel: order.travelWorkflowSummary?.label || textOf(recordOf(metadata.fulfillmentWorkflow).label),
    travelerName: textOf(recipient.travelerName),
    specialRequests: textOf(recipient.specialRequests),
    /** With the guest, such as the nights of a stay that was sold without dates. */
    agreed: textOf(sent.agreed),
    logistics: {
      carrier: textOf(logistics.carrier),
      trackingNo: textOf(logistics.trackingNo),
      latestEventLabel: textOf(recordOf(logistics.latestShipment).latestEventLabel),
    },
    latestRefund: refundText(listOf(sent.refunds)[0]),
    /** What was sent anew for a complaint is none of them. */
    packages: recordsOf(sent.shipments)
      .map(readPackage)
      .filter(({ shipmentScope }) => shipmentScope === 'ORDER_FULFILLMENT'),
  };
}

/** An order as its seller sees it. */
export type SupplierOrder = ReturnType<typeof readSupplierOrder>;

/** Guests are received, not sent. */
export const isServed = (order: SupplierOrder) => goesByStages(order, order.stage);

type OrderStep = 'confirmContact' | 'start' | 'complete' | 'accept' | 'ship' | 'addPackage';

/**
 * A stage missing here, such as AWAITING_BUYER_CONFIRMATION, leaves the supplier nothing to press.
 */
const SERVICE_STEPS: Record<string, OrderStep> = {
  PENDING_CONTACT_CONFIRMATION: 'confirmContact',
  READY_FOR_FULFILLMENT: 'start',
  IN_FULFILLMENT: 'complete',
};

/** What the supplier can do with it now. */
export function orderSteps(order: SupplierOrder): OrderStep[] {
  const { stage, statusAsSent: status } = order;
  // Flattening makes a list of one step or of none: IN_FULFILLMENT gives complete, and an unlisted
  // stage gives an empty list.
  if (isServed(order)) return [SERVICE_STEPS[stage] ?? []].flat();
  const { isGoods, isPublished } = orderTypeOf(order.orderType);
  // Only published goods have to be accepted first. At PENDING_ACCEPTANCE they offer accept, and
  // ship follows at READY_TO_SHIP; other orders offer ship as soon as the status is TO_SHIP. Once
  // in SHIPPING, either kind can take further packages.
  const needsAcceptance = isGoods && isPublished;
  const steps: OrderStep[] = [];
  if (needsAcceptance && stage === 'PENDING_ACCEPTANCE') steps.push('accept');
  if (status === 'TO_SHIP' && (!needsAcceptance || stage === 'READY_TO_SHIP')) steps.push('ship');
  if (status === 'SHIPPING') steps.push('addPackage');
  return steps;
}

/**
 * Entries that aren't records are left out, so one of them doesn't keep the other orders from
 * being shown.
 */
export const loadSupplierOrders = (signal?: AbortSignal): Promise<SupplierOrder[]> =>
  dataOf(apiClient.get('/supplier/orders', { signal }), (data) =>
    requireList(data).filter(isRecord).map(readSupplierOrder),
  );

/**
 * The id is encoded into one path segment, so "../a/b" becomes "..%2Fa%2Fb". Starting the
 * fulfilment sends no body.
 */
export const advanceOrder = (
  id: string,
  step: 'accept' | 'confirm-contact' | 'start-fulfillment' | 'complete-fulfillment',
  body?: { note: string },
) => apiClient.post(address`/supplier/orders/${id}/${step}`, body);

/**
 * Common to a shipment and its correction, which lets one comparison serve both when an answer was
 * lost. The number is held as typed, with any spaces around it.
 */
export interface Waybill {
  logisticsCarrier: string;
  logisticsNo: string;
}

export interface ShipmentRequest extends Waybill {
  packageLabel: string;
  items: { summary: string; quantity: number }[];
  estimatedDeliveryAt: string | null;
}

export const shipOrder = (id: string, request: ShipmentRequest) =>
  apiClient.post(address`/supplier/orders/${id}/ship`, request);

/**
 * The id is the shipment's and not the order's.
 */
export const correctShipment = (id: string, correction: Waybill & { reason: string }) =>
  apiClient.patch(address`/supplier/shipments/${id}`, correction);

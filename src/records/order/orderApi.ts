/*
 * Sends the requests about a user's orders: listing, paying, what follows a purchase, evidence and
 * parcels. Those that go through `dataOf` resolve with values already read into types and reject
 * when a reader throws. The others hand back the reply itself, so their callers have to look at it
 * before they take the step as done.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, isRecord, recordOf, requireList, requireRecord } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { WordedError } from '#core/WordedError.ts';
import { type Order, type PaymentOrder, readOrder, readPaymentOrder } from './order.ts';
import { readShipment, type Shipment } from './shipment.ts';
import type { OrderAgreementConsentPayload } from './useOrderAgreementConsent.ts';

/** The user's orders, those in the bag ("CART") too. */
export const loadOrders = (): Promise<Order[]> =>
  dataOf(apiClient.get('/me/orders'), (data) => requireList(data).filter(isRecord).map(readOrder));

// Paying

export interface PaymentContext {
  order: Order;
  /**
   * Null when the server sends no payment order along; the order itself is required.
   */
  paymentOrder: PaymentOrder | null;
  directPaymentType: string;
}

function readPaymentContext(data: unknown): PaymentContext {
  const { order, paymentOrder, directPayment } = recordOf(data);
  // Thrown before `readOrder`, which would otherwise build an order of empty texts from nothing.
  if (!isRecord(order)) throw new TypeError('Unreadable answer: the order is missing.');
  return {
    order: readOrder(order),
    paymentOrder: readPaymentOrder(paymentOrder),
    directPaymentType: codeOf(recordOf(directPayment).type),
  };
}

/** A request that hangs must not hold the next check back. */
const PAYMENT_CHECK_TIMEOUT_MS = 15_000;

export function loadPaymentContext(id: string, signal?: AbortSignal): Promise<PaymentContext> {
  // The caller's `signal` can end the check sooner than the timeout does.
  const options = { signal, timeout: PAYMENT_CHECK_TIMEOUT_MS };
  return dataOf(apiClient.get(address`/orders/${id}/payment-context`, options), readPaymentContext);
}

/** Asks for a payment order; it may be repeated. An order from the bag brings the consent to the contract. */
export function payOrder(id: string, consent?: { orderAgreement: OrderAgreementConsentPayload | null }) {
  // Without a consent the request has no body.
  return dataOf(apiClient.post(address`/orders/${id}/pay`, consent), (data) => {
    const { order, paymentOrder } = recordOf(data);
    // Unlike in `readPaymentContext`, a missing order is no error here and gives null, so callers
    // must be ready for either part to be missing.
    return { order: isRecord(order) ? readOrder(order) : null, paymentOrder: readPaymentOrder(paymentOrder) };
  });
}

// What follows. These resolve with the reply, whose `message` is for the buyer and whose `success` must be read.

export const cancelOrder = (id: string, reason: string) => apiClient.post(address`/v2/orders/${id}/cancel`, { reason });

/**
 * Takes either the id of an address or a whole address as text, never both by its type. A text
 * with a telephone number in it makes `readOrder` leave the separate name and phone empty.
 */
export const changeShippingAddress = (id: string, to: { addressId: string } | { shippingAddress: string }) =>
  apiClient.patch(address`/orders/${id}/shipping-address`, to);

export const confirmReceipt = (id: string) => apiClient.post(address`/orders/${id}/confirm-receipt`);

export const remindShipment = (id: string) => apiClient.post(address`/orders/${id}/remind-shipment`);

export interface AfterSalesFiling {
  requestType: string;
  /**
   * In yuan, as the amounts of a request are; left out when no sum is named.
   */
  requestedAmount?: number;
  reason: string;
  details: string;
  /**
   * Addresses as `uploadEvidence` returns them, so pictures are uploaded before the request is
   * filed.
   */
  evidenceUrls: string[];
}

export const fileAfterSales = (id: string, filing: AfterSalesFiling) =>
  apiClient.post(address`/orders/${id}/after-sales`, filing);

/**
 * Takes the id of the after-sales request, as `registerShipBack` does, and not the id of the order
 * that the calls above need.
 */
export const escalateAfterSales = (afterSalesId: string, note: string) =>
  apiClient.post(address`/after-sales/${afterSalesId}/escalate`, { note });

export const registerShipBack = (afterSalesId: string, parcel: { logisticsCarrier: string; logisticsNo: string }) =>
  apiClient.post(address`/after-sales/${afterSalesId}/ship-back`, parcel);

// Pictures and packages

/** Gives the address at which the picture is kept. */
export function uploadEvidence(id: string, dataUrl: string): Promise<string> {
  return dataOf(apiClient.post(address`/orders/${id}/after-sales/evidence`, { dataUrl }), (data) => {
    const url = cleanText(recordOf(data).url);
    // An answer without an address counts as a failed upload, so no empty entry gets into
    // `evidenceUrls`.
    if (!url) throw new WordedError('凭证上传失败');
    return url;
  });
}

/**
 * Passes over the cache, so that parcels registered since the last look are seen. An answer
 * without a list of shipments is an error and not an empty list.
 */
export const loadShipments = (id: string): Promise<Shipment[]> =>
  dataOf(apiClient.get(address`/orders/${id}/logistics`, { skipCache: true }), (data) =>
    requireList(requireRecord(data).shipments).map(readShipment),
  );

/**
 * Drops whatever data comes back; the shipments have to be read again with `loadShipments`.
 */
export const refreshTrackingMaps = (id: string): Promise<void> =>
  dataOf(apiClient.post(address`/orders/${id}/logistics/map`, {}), () => {});

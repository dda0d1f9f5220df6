/*
 * Turns the server's after-sales records into cases for the seller's console and posts the
 * seller's answers back. The list loader runs entries through readAfterSalesCase, which joins the
 * request itself, the purchase it belongs to and the order's status into one flat object. The two
 * senders return the result of the post as it is, without reading a new case from it.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, recordOf, requireList } from '#core/serverValues.ts';
import { type AfterSalesRequest, readAfterSales } from '#records/order/afterSales.ts';
import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import { readPurchase } from '#records/order/purchase.ts';
import type { Waybill } from '#supplier/console/orders/supplierOrder.ts';

/** A buyer's request as the seller and headquarters see it. */
export interface AfterSalesCase extends AfterSalesRequest {
  orderTitle: string;
  orderNo: string;
  buyerName: string;
  /** Known to lie at the seller's still. */
  isUnsent: boolean;
}

const WAITING_NOTES: Readonly<Record<string, string>> = {
  SUPPLIER_REJECTED: '已驳回，等待买家决定是否申请平台介入。',
  PENDING_PLATFORM: '当前已升级平台介入，等待总部仲裁。',
};

/** Where a complaint waits for somebody else than its seller, who only sends the replacements of what was granted. */
export function waitingNoteOf(request: AfterSalesRequest | null): string {
  // A null request becomes two empty strings, finds no entry in the notes and so ends as an empty
  // note.
  const { status = '', requestType = '' } = request ?? {};
  // An approved request of a kind that is sent again falls through to the table, which has no
  // APPROVED entry, so it gets no waiting note: the next step is the seller's.
  if (status === 'APPROVED' && !afterSalesKindOf(requestType).sentAgain) return '售后已通过，等待平台执行。';
  return WAITING_NOTES[status] ?? '';
}

export function readAfterSalesCase(sent: unknown): AfterSalesCase | null {
  const request = readAfterSales(sent);
  const { status } = recordOf(recordOf(sent).order);
  // A null request is returned as it is. In the spread, purchase fields replace request fields of
  // the same name, and isUnsent comes last so that neither can overwrite it.
  return request && { ...request, ...readPurchase(sent), isUnsent: codeOf(status) === 'TO_SHIP' };
}

/**
 * The empty array makes flatMap drop an entry that gave null: three entries with one unreadable
 * yield two cases, not a failed list.
 */
export const loadSupplierAfterSales = (signal: AbortSignal): Promise<AfterSalesCase[]> =>
  dataOf(apiClient.get('/supplier/after-sales', { signal }), (data) =>
    requireList(data).flatMap((sent) => readAfterSalesCase(sent) ?? []),
  );

/**
 * The answer is the last path segment, so id 7 with reject posts to
 * /supplier/after-sales/7/reject; the three literals must match the server's routes.
 */
export const answerAfterSales = (id: string, answer: 'approve' | 'reject' | 'confirm-return', supplierNotes: string) =>
  apiClient.post(address`/supplier/after-sales/${id}/${answer}`, { supplierNotes });

export const shipExchange = (id: string, request: Waybill & { supplierNotes: string }) =>
  apiClient.post(address`/supplier/after-sales/${id}/ship-exchange`, request);

import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { recordOf, requireList, textOf } from '#core/serverValues.ts';
import { type AfterSalesRequest, readAfterSales } from '#records/order/afterSales.ts';
import { personNameOf } from '#records/person/personName.ts';
import type { Waybill } from '#supplier/console/orders/supplierOrder.ts';

/** A buyer's request as the seller and headquarters see it. */
export interface AfterSalesCase extends AfterSalesRequest {
  orderTitle: string;
  buyerName: string;
}

/** Who bought what, as cases and tickets name it. */
export function readPurchase(sent: unknown) {
  const { buyer, order } = recordOf(sent);
  return {
    buyerName: personNameOf(buyer) || '--',
    orderTitle: textOf(recordOf(recordOf(order).snapshot).title),
  };
}

export function readAfterSalesCase(sent: unknown): AfterSalesCase | null {
  const request = readAfterSales(sent);
  return request && { ...request, ...readPurchase(sent) };
}

export const loadSupplierAfterSales = (signal: AbortSignal): Promise<AfterSalesCase[]> =>
  dataOf(apiClient.get('/supplier/after-sales', { signal }), (data) =>
    requireList(data).flatMap((sent) => readAfterSalesCase(sent) ?? []),
  );

export const answerAfterSales = (id: string, answer: 'approve' | 'reject' | 'confirm-return', supplierNotes: string) =>
  apiClient.post(address`/supplier/after-sales/${id}/${answer}`, { supplierNotes });

export const shipExchange = (id: string, request: Waybill & { supplierNotes: string }) =>
  apiClient.post(address`/supplier/after-sales/${id}/ship-exchange`, request);

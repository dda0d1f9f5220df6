import { isRefused, unlessRefused } from '#core/api/types.ts';
import { hasActiveAfterSales } from '#records/order/afterSales.ts';
import { type AfterSalesFiling, fileAfterSales, loadOrders } from '#records/order/orderApi.ts';

const FOUND = { message: '' };

/**
 * A filing whose answer was lost may have arrived, which only the orders can tell: while its order's id is in
 * `unanswered`, nothing is sent before they were read.
 */
export async function fileAfterSalesOnce(orderId: string, filing: AfterSalesFiling, unanswered: Set<string>) {
  const isFiled = async () => (await loadOrders()).some((order) => order.id === orderId && hasActiveAfterSales(order));
  if (unanswered.has(orderId) && (await isFiled())) return FOUND;
  try {
    return unlessRefused(await fileAfterSales(orderId, filing));
  } catch (error) {
    if (isRefused(error)) throw error;
    unanswered.add(orderId);
    if (await isFiled().catch(() => false)) return FOUND;
    throw error;
  }
}

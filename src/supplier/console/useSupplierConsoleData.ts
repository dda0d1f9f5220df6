/*
 * Loads what the supplier's console shows and returns it as one object. Each entry of the loader
 * table names the capability that it needs, and useSources gets a predicate that checks it against
 * the supplier's access. The sources then pass through freshData, apart from the agreement, which
 * is also handed out as last read. loadAll reads the sources again, and the failures come back as
 * labels for a warning.
 */
import { loadMerchantProfiles } from '#applications/merchant/merchantProfiles.ts';
import { useSources } from '#core/data/useSources.ts';
import type { SupplierCapabilityAccess } from '#core/session/operatingSystem.ts';
import { loadTradeCapabilities } from '#core/suppliers/tradeCapabilities.ts';
import { useEveryReturn } from '#core/useEveryReturn.ts';
import { loadSupplierTickets } from '#records/ticket/ticket.ts';
import { loadListingProducts } from '#supplier/listings/listingProduct.ts';
import { freshData } from '#ui/console/freshData.ts';
import { loadSupplierAfterSales } from './afterSales/afterSalesCase.ts';
import { loadSupplierAgreement } from './agreement/supplierAgreement.ts';
import { loadSupplierOrders } from './orders/supplierOrder.ts';
import { loadReconciliation } from './reconciliation/reconciliation.ts';

/** In the order in which the warning names them. */
const SUPPLIER_CONSOLE_LOADERS = {
  tickets: { label: '服务工单', load: loadSupplierTickets, needs: 'canViewOrders' },
  agreement: { label: '供应商协议', load: loadSupplierAgreement, needs: null },
  products: { label: '产品与服务', load: loadListingProducts, needs: 'canViewProducts' },
  orders: { label: '订单履约', load: loadSupplierOrders, needs: 'canViewOrders' },
  afterSales: { label: '售后与退换货', load: loadSupplierAfterSales, needs: 'canViewOrders' },
  commerceCapabilities: { label: '服务器经营说明', load: loadTradeCapabilities, needs: null },
  paymentMerchantProfiles: { label: '支付机构商户准入', load: loadMerchantProfiles, needs: 'canViewSettlement' },
  reconciliation: { label: '对账与结算', load: loadReconciliation, needs: 'canViewSettlement' },
} as const;

/** Only what the supplier's capabilities open is asked for. */
export function useSupplierConsoleData(access: SupplierCapabilityAccess) {
  // A null need opens the source to every supplier; otherwise the need is the name of a flag in
  // access. Without canViewSettlement, for example, neither the reconciliation nor the merchant
  // profiles are asked for.
  const sources = useSources(SUPPLIER_CONSOLE_LOADERS, (key) => {
    const { needs } = SUPPLIER_CONSOLE_LOADERS[key];
    return needs === null || access[needs];
  });
  // Buyers move and complain, and colleagues ship, while the page lies open.
  useEveryReturn(() => {
    // Each list is refreshed by itself, not through sources.reload, so the other sources are left
    // alone.
    for (const list of [sources.orders, sources.afterSales, sources.tickets]) list.refresh();
  });
  // The agreement appears twice on purpose: buildSupplierConsoleView takes agreementState for its
  // gate, while anything that offers an action on the agreement needs currentAgreement. Swapping
  // them would close the gate after a failed read or offer an outdated action.
  return {
    /** As it was last read: one failed read takes no business away. */
    agreementState: sources.agreement.data,
    // A card from before an action would offer that action again.
    currentAgreement: freshData(sources.agreement),
    products: freshData(sources.products),
    orders: freshData(sources.orders),
    afterSales: freshData(sources.afterSales),
    tickets: freshData(sources.tickets),
    commerceCapabilities: freshData(sources.commerceCapabilities),
    paymentMerchantProfiles: freshData(sources.paymentMerchantProfiles),
    reconciliation: freshData(sources.reconciliation),
    loading: sources.isLoading || sources.isReloading,
    loadWarnings: sources.failures.map(({ label }) => label),
    loadAll: sources.reload,
  };
}

/**
 * Derived from the hook, so a field renamed above shows up as a type error where the view is
 * built.
 */
export type SupplierConsoleData = ReturnType<typeof useSupplierConsoleData>;

/*
 * Turns the loaded data and the supplier's access rights into what the console draws: section tabs
 * with badges, overview metrics and the agreement gate. buildSupplierConsoleView works out the
 * gate first, because its attention flag feeds the badge of the agreement tab. Sections and
 * metrics that the access does not open are left out altogether.
 */
import type { SupplierCapabilityAccess } from '#core/session/operatingSystem.ts';
import { normalizeKey } from '#core/texts.ts';
import { ACTIVE_AFTER_SALES_STATUSES } from '#records/order/afterSales.ts';
import { endsAsService } from '#records/order/orderKinds.ts';
import { supplierAgreementGate } from './agreement/supplierAgreement.ts';
import type { Metric } from './ConsoleMetricGrid.tsx';
import { amountText } from './reconciliation/reconciliation.ts';
import type { SupplierConsoleData } from './useSupplierConsoleData.ts';

export type SectionId = 'orders' | 'reconciliation' | 'products' | 'agreement';

export interface Section {
  id: SectionId;
  label: string;
  badge: number;
  isWaiting?: boolean;
}

/**
 * Several spellings lead to one section: 'finance' and 'reconciliation' both open
 * 'reconciliation'. A key that is not listed gives undefined, which leaves the default to the
 * caller.
 */
const SECTIONS_BY_TAB = new Map<string, SectionId>([
  ['orders', 'orders'],
  ['order', 'orders'],
  ['reconciliation', 'reconciliation'],
  ['finance', 'reconciliation'],
  ['products', 'products'],
  ['product', 'products'],
  ['agreement', 'agreement'],
]);

export const sectionAskedBy = (search: string) =>
  SECTIONS_BY_TAB.get(normalizeKey(new URLSearchParams(search).get('tab')));

/**
 * An unread list counts as 0, so that the sums in the badges stay numbers.
 */
const lengthOf = (records: readonly unknown[] | undefined) => records?.length ?? 0;

function supplierConsoleSections(data: SupplierConsoleData, access: SupplierCapabilityAccess, isBlocked: boolean) {
  const money = data.reconciliation;
  // The agreement entry has no condition, so the list is never empty. The reconciliation badge
  // shows the open settlements, or the number of ledger rows when that count is zero: 0 open with
  // 5 rows gives 5.
  const sections: (Section | false)[] = [
    access.canViewOrders && {
      id: 'orders',
      label: '订单与售后',
      badge: lengthOf(data.orders) + lengthOf(data.afterSales) + lengthOf(data.tickets),
    },
    access.canViewSettlement && {
      id: 'reconciliation',
      label: '对账结算',
      badge: money ? money.summary.openSettlements || money.ledgers.length : 0,
    },
    access.canViewProducts && { id: 'products', label: '产品与服务', badge: lengthOf(data.products) },
    { id: 'agreement', label: '主体与协议', badge: isBlocked ? 1 : 0, isWaiting: true },
  ];
  return sections.filter((section) => section !== false);
}

function overviewMetricsOf(data: SupplierConsoleData, access: SupplierCapabilityAccess) {
  // An unread list stays undefined here, so its metric has no value instead of a false 0. A single
  // order that endsAsService among those to ship is enough to switch the label to 待履约订单.
  const toShip = data.orders?.filter(({ statusAsSent }) => statusAsSent === 'TO_SHIP');
  const openCases = data.afterSales?.filter(({ status }) => ACTIVE_AFTER_SALES_STATUSES.includes(status));
  const metrics: (Metric | false)[] = [
    access.canViewOrders && {
      id: 'to-ship',
      label: toShip?.some(endsAsService) ? '待履约订单' : '待发货订单',
      value: toShip?.length,
    },
    access.canViewOrders && { id: 'after-sales', label: '待处理售后', value: openCases?.length },
    access.canViewSettlement && {
      id: 'frozen',
      label: '冻结供货款',
      value: amountText(data.reconciliation?.summary.frozenAmount),
    },
    access.canViewProducts && { id: 'products', label: '产品与服务', value: data.products?.length },
  ];
  return metrics.filter((metric) => metric !== false);
}

export function buildSupplierConsoleView(data: SupplierConsoleData, access: SupplierCapabilityAccess) {
  const gate = supplierAgreementGate(data.agreementState ?? null);
  return {
    ...gate,
    dashboardTabs: supplierConsoleSections(data, access, gate.supplierAgreementNeedsAttention),
    overviewMetrics: overviewMetricsOf(data, access),
  };
}

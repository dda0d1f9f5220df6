/*
 * Names the reads of the commerce console in one table, runs them together and lets sections share
 * the result through a context. The keys of the table are also the names under which the reads
 * appear in the result, so counts.ts and the agreement lists depend on them. The hook adds the
 * time of the last full pass and a reload that keeps this time current. Sections get it all from
 * useDashboard, which needs a provider above them.
 */
import { createContext, useCallback, useContext, useState } from 'react';
import { useSources } from '#core/data/useSources.ts';
import { loadProductVersions } from '#hq/admission/productVersion.ts';
import { loadArbitrationCases, loadCommerceTickets } from './afterSales/arbitrationCase.ts';
import { agreementsLoader } from './agreements/agreement.ts';
import { loadAgreementTemplates } from './agreements/template.ts';
import { loadHabitatCatalog, loadHabitatQueue } from './listings/habitatReview.ts';
import { loadProductCatalog, loadProductQueue } from './listings/legacyProduct.ts';
import { loadRouteCatalog, loadRouteQueue } from './listings/travelRouteReview.ts';
import { loadCommerceOverview } from './overview.ts';
import { loadReconciliationBatches } from './reconciliation/batches.ts';
import { loadCommerceOperations } from './reconciliation/operations.ts';
import { loadReconciliationBoard } from './reconciliation/settlements.ts';
import { loadRelationRequirements } from './relations/relationRequirement.ts';
import { loadCapabilityConfigs } from './trade/configuration/capabilityConfig.ts';
import { loadMerchantOnboarding } from './trade/merchants/merchantOnboarding.ts';
import {
  loadPayoutCandidates,
  loadPayoutCapability,
  loadPayoutOrders,
  loadPayoutProfiles,
} from './trade/payouts/naturalPayout.ts';
import { loadLaunchReadiness } from './trade/readiness/launchReadiness.ts';

/** Everything that the commerce console shows, in the order of its warnings. */
export const dashboardLoaders = {
  launchReadiness: { label: '真实交易门槛', load: loadLaunchReadiness },
  capabilityConfigs: { label: '服务器交易配置', load: loadCapabilityConfigs },
  paymentMerchantProfiles: { label: '支付机构商户档案', load: loadMerchantOnboarding },
  naturalPayoutCapability: { label: '易宝银行卡付款基础能力', load: loadPayoutCapability },
  naturalPayoutCandidates: { label: '自然人收款待完善名单', load: loadPayoutCandidates },
  naturalPayoutProfiles: { label: '自然人借记卡收款档案', load: loadPayoutProfiles },
  naturalPayoutOrders: { label: '自然人付款测试记录', load: loadPayoutOrders },

  overview: { label: '电商总览', load: loadCommerceOverview },

  reconciliation: { label: '结算看板', load: loadReconciliationBoard },
  reconciliationBatches: { label: '支付机构对账批次', load: loadReconciliationBatches },
  operations: { label: '通道与审计', load: loadCommerceOperations },

  reviewQueue: { label: '商品处理队列', load: loadProductQueue },
  habitatReviewQueue: { label: '历史民宿审核', load: loadHabitatQueue },
  travelRouteReviewQueue: { label: '历史旅行产品审核', load: loadRouteQueue },
  catalogProducts: { label: '标准品池', load: loadProductCatalog },
  travelRouteCatalog: { label: '旅行线路库', load: loadRouteCatalog },
  habitatCatalog: { label: '民宿产品库', load: loadHabitatCatalog },
  governedPendingProducts: {
    label: '待审核产品',
    // The wrapper is needed because the status comes before the signal; passed as it is,
    // loadProductVersions would get the signal in place of the status.
    load: (signal: AbortSignal) => loadProductVersions('PENDING_REVIEW', signal),
  },
  governedPublishedProducts: {
    label: '已发布产品',
    // The catalogue counts for goods, travel and habitats all rest on this one read.
    load: (signal: AbortSignal) => loadProductVersions('PUBLISHED', signal),
  },

  relationshipAgreementRequirements: {
    label: '协作关系审核',
    load: loadRelationRequirements,
  },
  agreementTemplates: { label: '协议模板', load: loadAgreementTemplates },
  artistAgreements: { label: 'Quenlo协议', load: agreementsLoader('artist') },
  supplierAgreements: { label: '供应商协议', load: agreementsLoader('supplier') },
  hostHabitatAgreements: { label: '民宿协议', load: agreementsLoader('host') },
  principalAgreements: { label: '主理人经营协议', load: agreementsLoader('principal') },
  principalDistributionAgreements: {
    label: '主理人分销协议',
    load: agreementsLoader('principalDistribution'),
  },
  bindingAgreements: {
    label: 'Tavrin、主理人与平台三方协议',
    load: agreementsLoader('binding'),
  },

  afterSales: { label: '售后队列', load: loadArbitrationCases },
  tickets: { label: '服务工单', load: loadCommerceTickets },
};

/** All reads of the console, and when a pass over all of them last ended: null until the first has. */
export function useCommerceDashboardData() {
  // One call covers the whole table, so isLoading and isReloading speak for all reads together and
  // not for a single one.
  const sources = useSources(dashboardLoaders);
  const [lastRefreshedAt, setRefreshedAt] = useState<Date | null>(null);
  // State is set during the render here, which React allows for a component's own state: it
  // renders again at once, and the date now in place keeps the condition from holding a second
  // time. Later passes move the time through reload.
  if (!lastRefreshedAt && !sources.isLoading) setRefreshedAt(new Date());
  // The dependency is the reload function and not sources, so this callback keeps its identity as
  // long as that function does, even when the data changes.
  const reload = useCallback(async () => {
    // The time is taken after the wait, so it marks the end of the pass. If the reload rejects,
    // the next line isn't reached and the earlier time stays.
    await sources.reload();
    setRefreshedAt(new Date());
  }, [sources.reload]);
  // The spread has to come first, so that the reload above replaces the one from useSources; with
  // the bare one, data would be refreshed while the time stood still. For the same reason a read
  // in the table can't be named reload, isReading or lastRefreshedAt, as it would be overwritten
  // here.
  return { ...sources, reload, isReading: sources.isLoading || sources.isReloading, lastRefreshedAt };
}

export type CommerceDashboardData = ReturnType<typeof useCommerceDashboardData>;

/**
 * Null stands for a place outside any provider; it is not a sign of loading, which the reads
 * report themselves.
 */
export const DashboardContext = createContext<CommerceDashboardData | null>(null);

export function useDashboard(): CommerceDashboardData {
  // Throwing on null narrows the type, so callers such as FamilyList can use the result without a
  // check. A section rendered outside the provider fails at once instead of showing empty lists.
  const dashboard = useContext(DashboardContext);
  if (!dashboard) throw new Error('A section needs the data of the commerce console.');
  return dashboard;
}

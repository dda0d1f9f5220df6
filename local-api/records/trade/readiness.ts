/*
 * Reports how far the platform and its published products are from taking real payments.
 * productReadiness judges one product by the trade configuration, its supplier's merchant
 * profiles, its stock and its settled orders. launchReadinessView runs it over the admitted
 * categories and sums the results up, in total and by category. The overall ready flag depends on
 * the payment provider alone, so blocked products don't hold it back. Nothing is stored: each call
 * works from the current world.
 */
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { isMerchantReady, merchantProfilesFor } from '../merchants/merchantProfiles.ts';
import { currentOrders } from '../orders/orders.ts';
import { peopleOf, personOf } from '../people/people.ts';
import { hasRole } from '../people/roles.ts';
import { operatorsOf } from '../published/operators.ts';
import { type CategoryCode, type Publication, publications, stockLeft } from '../published/products.ts';
import { capabilitiesOf } from './configuration.ts';

const CATEGORY_LABELS: Record<CategoryCode, string> = {
  TRAVEL_DOMESTIC: '境内旅行',
  HABITAT_STAY: '民宿',
  GOODS_PREPACKAGED_FOOD: '预包装食品',
  GOODS_CULTURAL_CREATIVE: '文创工艺品',
  PERFORMANCE_LIVE: '演出',
};

/**
 * One ready profile among those of the supplier is enough.
 */
const canBePaid = (world: World, id: string) => merchantProfilesFor(world, { id }).some(isMerchantReady);

/** A product has passed the sandbox once it was paid for, and live trading once that was settled on the live channel. */
function productReadiness(world: World, { product, version }: Publication) {
  const { runtimeMode, enabledSurfaces, provider } = capabilitiesOf(world);
  const { id, supplierId, categoryCode } = product;
  // Only active specifications count. Stocks of 3, 0 and 5 give an activeSkuCount of 3, a
  // purchasableSkuCount of 2 and a productInventory of 8.
  const stocks = version.skus.filter(({ status }) => status === 'ACTIVE').map((sku) => stockLeft(world, product, sku));
  const purchasableSkuCount = stocks.filter(Boolean).length;
  // An order for another product, or one without a settlement, yields an empty list, which flatMap
  // drops.
  const settlements = currentOrders(world).flatMap((order) => (order.productId === id && order.settlement) || []);
  // Each condition gives its label or false, and the flatMap keeps the labels, so a product is
  // ready for web checkout exactly when the list ends up empty. WHITELIST counts as open here,
  // although just the listed buyers can order then.
  const blockers = [
    !(['LIVE', 'WHITELIST'].includes(runtimeMode) && enabledSurfaces.includes('WEB')) && '网页端交易未开放',
    !canBePaid(world, supplierId) && '供应商尚未完成易宝结算准入',
    product.salesState !== 'OPEN' && '供应商已暂停销售',
    purchasableSkuCount === 0 && '没有可售规格',
  ].flatMap((label) => (label ? { label } : []));
  return {
    productId: id,
    title: version.title,
    categoryCode,
    categoryLabel: CATEGORY_LABELS[categoryCode],
    supplierName: operatorsOf(world).get(supplierId)?.companyName ?? personOf(world, supplierId).profile.nickname,
    purchasableSkuCount,
    activeSkuCount: stocks.length,
    productInventory: stocks.reduce((sum, stock) => sum + stock, 0),
    webCheckoutReady: blockers.length === 0,
    acceptance: {
      sandboxAccepted: settlements.length > 0,
      liveTwoPartyAccepted: provider.mode === 'LIVE' && settlements.some(({ status }) => status === 'SETTLED'),
    },
    blockers,
  };
}

/**
 * Used for the summary as well as for each category, so both count by the same rules.
 */
const countsOf = (products: ReturnType<typeof productReadiness>[]) => ({
  publishedProductCount: products.length,
  webCheckoutReadyProductCount: products.filter(({ webCheckoutReady }) => webCheckoutReady).length,
  sandboxAcceptedProductCount: products.filter(({ acceptance }) => acceptance.sandboxAccepted).length,
  liveTwoPartyAcceptedProductCount: products.filter(({ acceptance }) => acceptance.liveTwoPartyAccepted).length,
});

/** Only the provider's channel can be missing here; whatever else a platform needs is played. */
export function launchReadinessView(world: World): Fields {
  const { provider, transactionCategoryCodes } = capabilitiesOf(world);
  // Both are needed: a provider marked ready in another mode than LIVE still leaves the platform
  // not ready.
  const ready = provider.ready === true && provider.mode === 'LIVE';
  // Products outside the admitted categories are left out before counting. Such a category still
  // gets its row below, with zeros. PERFORMANCE_LIVE has no row, so its products, if admitted,
  // show in the summary and the product list alone.
  const products = publications(world)
    .filter(({ product }) => transactionCategoryCodes.includes(product.categoryCode))
    .map((publication) => productReadiness(world, publication));
  // Taken from the role and not from the products, so a supplier who has published nothing is
  // counted too.
  const suppliers = [...peopleOf(world).values()].filter((person) => hasRole(person, 'SUPPLIER'));
  // Refunds go back through the payment channel, so the two issues appear and vanish together.
  const issues = [
    { key: 'payment', blocker: '支付通道尚未切换到已验收的正式通道', detail: provider },
    { key: 'refund', blocker: '退款通道尚未正式启用', detail: '退款沿原支付通道退回，随支付通道一并切换。' },
  ];
  // These checks are fixed as ready and take no part in the overall flag.
  const played = ['logistics', 'sms', 'identity', 'database', 'storage'].map((name) => [name, { ready: true }]);
  return {
    ready,
    blockingIssues: ready ? [] : issues,
    checks: { payment: { ready }, refund: { ready }, ...Object.fromEntries(played) },
    commerce: {
      summary: {
        ...countsOf(products),
        supplierCount: suppliers.length,
        supplierAccountReadyCount: suppliers.filter(({ id }) => canBePaid(world, id)).length,
      },
      categories: Object.entries(CATEGORY_LABELS)
        .filter(([categoryCode]) => categoryCode !== 'PERFORMANCE_LIVE')
        .map(([categoryCode, label]) => ({
          categoryCode,
          label,
          ...countsOf(products.filter((product) => product.categoryCode === categoryCode)),
        })),
      products,
    },
  };
}

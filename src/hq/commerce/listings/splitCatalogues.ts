/*
 * Sorts four catalogues into the groups that the commerce pages list. Older products, routes and
 * habitats are grouped by state. Governed products are first reduced to published ones that no
 * older product or route already represents, then to one entry for each product, and then grouped
 * by category. A catalogue left undefined counts as empty.
 */
import type { ProductVersionReviewItem } from '#hq/admission/productVersion.ts';
import type { HabitatReviewRecord } from './habitatReview.ts';
import type { LegacyProduct } from './legacyProduct.ts';
import type { TravelRouteReviewItem } from './travelRouteReview.ts';

interface Catalogues {
  catalogProducts?: readonly LegacyProduct[];
  travelRouteCatalog?: readonly TravelRouteReviewItem[];
  habitatCatalog?: readonly HabitatReviewRecord[];
  governedPublishedProducts?: readonly ProductVersionReviewItem[];
}

/** The older listings by their state, and the published products that are not among them by their category. */
export function splitCatalogues({
  catalogProducts = [],
  travelRouteCatalog = [],
  habitatCatalog = [],
  governedPublishedProducts = [],
}: Catalogues) {
  const products = (wanted: string) => catalogProducts.filter(({ status }) => status === wanted);
  // A route is sorted by the state of the product it is sold as, not by a state of its own.
  const routes = (wanted: string) => travelRouteCatalog.filter(({ product }) => product.status === wanted);
  const habitats = (wanted: string) => habitatCatalog.filter(({ commerceStatus }) => commerceStatus === wanted);

  const legacy = [...catalogProducts, ...travelRouteCatalog.map(({ product }) => product)];
  // Empty ids are left out, so an older listing without an id cannot hide a published product
  // whose productId is empty too.
  const legacyIds = new Set(legacy.map(({ id }) => id).filter(Boolean));
  const published = governedPublishedProducts.filter(
    ({ status, productId }) => status === 'PUBLISHED' && !legacyIds.has(productId),
  );
  // A later item with the same key replaces the earlier one but takes over its place: versions of
  // p1, p2 and p1 again give the second p1 version, then p2. An item without a productId is keyed
  // by its own id.
  const uniqueGovernedProducts = [...new Map(published.map((item) => [item.productId || item.id, item])).values()];
  const governed = (wanted: string) => uniqueGovernedProducts.filter(({ categoryCode }) => categoryCode === wanted);

  return {
    activeCatalogProducts: products('ACTIVE'),
    inactiveCatalogProducts: products('INACTIVE'),
    archivedCatalogProducts: products('ARCHIVED'),
    activeTravelRouteCatalog: routes('ACTIVE'),
    inactiveTravelRouteCatalog: routes('INACTIVE'),
    archivedTravelRouteCatalog: routes('ARCHIVED'),
    publishedHabitatCatalog: habitats('PUBLISHED'),
    offlineHabitatCatalog: habitats('OFFLINE'),
    uniqueGovernedProducts,
    governedPerformanceProducts: governed('PERFORMANCE_LIVE'),
    governedTravelProducts: governed('TRAVEL_DOMESTIC'),
    governedHabitatProducts: governed('HABITAT_STAY'),
    governedGoodsProducts: uniqueGovernedProducts.filter(({ categoryCode }) => categoryCode.startsWith('GOODS_')),
  };
}

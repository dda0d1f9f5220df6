/*
 * Derives the numbers of waiting tasks and of catalogue entries from the reads of the commerce
 * dashboard. A number is worked out only when the reads it rests on all have fresh data; otherwise
 * it is null, and null carries through into the total. Both groups of counts pass through countOf,
 * but the catalogues are split beforehand from whatever data is fresh.
 */
import type { ServerData } from '#core/data/useServerData.ts';
import { freshData } from '#ui/console/freshData.ts';
import { deriveAfterSalesQueues } from './afterSales/afterSalesQueues.ts';
import { groupAgreements } from './agreements/groupAgreements.ts';
import type { CommerceDashboardData } from './dashboard.ts';
import { splitCatalogues } from './listings/splitCatalogues.ts';

/** Null: a read that it rests on has failed, so it is not known. */
export type Count = number | null;

/**
 * Data is a tuple, so count gets its arguments in the order of the sources, each with its own
 * type. An empty list is a known 0, whereas a source without fresh data makes the result null and
 * count isn't called.
 */
function countOf<Data extends unknown[]>(
  sources: { [Index in keyof Data]: ServerData<Data[Index]> },
  count: (...data: Data) => number,
): Count {
  const data = sources.map(freshData);
  return data.includes(undefined) ? null : count(...(data as Data));
}

/**
 * flat opens one level, so lists of 2, 0 and 3 entries give 5.
 */
const lengthOf = (...lists: (readonly unknown[])[]) => lists.flat().length;

/**
 * Null sticks: 2, null and 3 give null and not 5, as a partial total would look complete. No
 * counts at all give 0.
 */
const sumOf = (...counts: Count[]) =>
  counts.reduce<Count>((sum, count) => (sum === null || count === null ? null : sum + count), 0);

/** The work that waits for headquarters. */
export function deriveTaskCounts(data: CommerceDashboardData) {
  // Whatever stands in this object also goes into allWorkCount, so a number that isn't separate
  // work doesn't belong here. The three agreement lists are those of the families that
  // headquarters decides on and that have a read; the other lists could add nothing to the pending
  // count.
  const counts = {
    productReviewCount: countOf(
      [data.governedPendingProducts],
      (versions) => versions.filter(({ status }) => status === 'PENDING_REVIEW').length,
    ),
    orderAndServiceCount: countOf(
      [data.afterSales, data.tickets],
      (afterSales, tickets) => deriveAfterSalesQueues({ afterSales, tickets }).ticketFocusCount,
    ),
    pendingAgreementCount: countOf(
      [data.supplierAgreements, data.hostHabitatAgreements, data.principalAgreements],
      (...lists) => groupAgreements(...lists).pendingAgreementCount,
    ),
    legacyProductReviewCount: countOf(
      [data.reviewQueue, data.habitatReviewQueue, data.travelRouteReviewQueue],
      (products, habitats, routes) => lengthOf(products, habitats, routes),
    ),
    relationCount: countOf([data.relationshipAgreementRequirements], (items) => items.length),
  };
  return { ...counts, allWorkCount: sumOf(...Object.values(counts)) };
}

export type TaskCounts = ReturnType<typeof deriveTaskCounts>;

export const freshCatalogues = (data: CommerceDashboardData) => ({
  catalogProducts: freshData(data.catalogProducts),
  travelRouteCatalog: freshData(data.travelRouteCatalog),
  habitatCatalog: freshData(data.habitatCatalog),
  governedPublishedProducts: freshData(data.governedPublishedProducts),
});

export function deriveCatalogueCounts(data: CommerceDashboardData) {
  const { catalogProducts, travelRouteCatalog, habitatCatalog, governedPublishedProducts } = data;
  // This runs even while a read has no fresh data; the lists it gives then don't matter, because
  // withPublished returns null.
  const split = splitCatalogues(freshCatalogues(data));
  // The two sources only settle whether the number is known, and the split lists are what is
  // counted. As governedPublishedProducts stands in each call, its failure makes goods, travel and
  // habitats all null.
  const withPublished = (catalogue: ServerData<unknown>, ...lists: (readonly unknown[])[]) =>
    countOf<unknown[]>([catalogue, governedPublishedProducts], () => lengthOf(...lists));
  return {
    goods: withPublished(
      catalogProducts,
      split.activeCatalogProducts,
      split.inactiveCatalogProducts,
      split.archivedCatalogProducts,
      split.governedGoodsProducts,
    ),
    travel: withPublished(
      travelRouteCatalog,
      split.activeTravelRouteCatalog,
      split.inactiveTravelRouteCatalog,
      split.archivedTravelRouteCatalog,
      split.governedTravelProducts,
    ),
    habitats: withPublished(
      habitatCatalog,
      split.publishedHabitatCatalog,
      split.offlineHabitatCatalog,
      split.governedHabitatProducts,
    ),
  };
}

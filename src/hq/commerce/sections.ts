/*
 * Ties the id of a commerce section to the component that draws it. Each import sits inside a
 * function, so listing a section here does not by itself load its module. Ids and modules need not
 * share a name: `overview` is drawn by `TradeSection`.
 */
import type { SectionBody } from '#hq/kit/SectionBodies.tsx';
import { lazyPart } from '#ui/form/lazyPart.tsx';

/**
 * `satisfies` checks the entries yet keeps their literal keys. Annotated as a Record, the table
 * would turn `SectionId` into plain string.
 */
export const SECTION_BODIES = {
  tasks: { Body: lazyPart(() => import('./tasks/TasksSection.tsx'), 'TasksSection') },
  relations: { Body: lazyPart(() => import('./relations/RelationsSection.tsx'), 'RelationsSection') },
  aftersales: { Body: lazyPart(() => import('./afterSales/AfterSalesSection.tsx'), 'AfterSalesSection') },
  reconciliation: {
    Body: lazyPart(() => import('./reconciliation/ReconciliationSection.tsx'), 'ReconciliationSection'),
  },
  overview: { Body: lazyPart(() => import('./trade/TradeSection.tsx'), 'TradeSection') },
  agreements: { Body: lazyPart(() => import('./agreements/AgreementsSection.tsx'), 'AgreementsSection'), stays: true },
  legacyReviews: { Body: lazyPart(() => import('./listings/LegacyReviewsSection.tsx'), 'LegacyReviewsSection') },
  goodsCatalog: { Body: lazyPart(() => import('./listings/GoodsCatalogSection.tsx'), 'GoodsCatalogSection') },
  travelCatalog: { Body: lazyPart(() => import('./listings/TravelCatalogSection.tsx'), 'TravelCatalogSection') },
  habitatCatalog: { Body: lazyPart(() => import('./listings/HabitatCatalogSection.tsx'), 'HabitatCatalogSection') },
} satisfies Record<string, SectionBody>;

export type SectionId = keyof typeof SECTION_BODIES;

import { PerformanceCarousel } from '#catalogue/performances/carousel/PerformanceCarousel.tsx';
import { lazyScreen } from '#core/lazyScreen.tsx';
import type { ProfileParts } from '#people/profileParts.ts';
import { CreatorChapterTabs } from './CreatorChapterTabs.tsx';
import { CreatorCreations } from './CreatorCreations.tsx';
import { CreatorHero, CreatorOverview } from './CreatorHero.tsx';
import { CreatorStatus } from './CreatorStatus.tsx';
import { CreatorSummary } from './CreatorSummary.tsx';

/** A person's page in the official design. */
export const CreatorPageKit = {
  Overview: CreatorOverview,
  Hero: CreatorHero,
  Summary: CreatorSummary,
  Chapters: CreatorChapterTabs,
  Creations: CreatorCreations,
  Status: CreatorStatus,
  Travel: lazyScreen(() => import('./CreatorTravelPanel.tsx'), 'CreatorTravelPanel'),
  Performances: PerformanceCarousel,
  Goods: lazyScreen(() => import('#catalogue/products/region/GoodsRegionList.tsx'), 'GoodsRegionList'),
} satisfies ProfileParts;

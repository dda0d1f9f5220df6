import { PerformanceCarousel } from '#catalogue/performances/carousel/PerformanceCarousel.tsx';
import { GoodsRegionList } from '#catalogue/products/region/GoodsRegionList.tsx';
import type { ProfileParts } from '#people/profileParts.ts';
import { CreatorChapterTabs } from './CreatorChapterTabs.tsx';
import { CreatorCreations } from './CreatorCreations.tsx';
import { CreatorHero, CreatorOverview } from './CreatorHero.tsx';
import { CreatorStatus } from './CreatorStatus.tsx';
import { CreatorSummary } from './CreatorSummary.tsx';
import { CreatorTravelPanel } from './CreatorTravelPanel.tsx';

/** A person's page in the official design. */
export const CreatorPageKit = {
  Overview: CreatorOverview,
  Hero: CreatorHero,
  Summary: CreatorSummary,
  Chapters: CreatorChapterTabs,
  Creations: CreatorCreations,
  Status: CreatorStatus,
  Travel: CreatorTravelPanel,
  Performances: PerformanceCarousel,
  Goods: GoodsRegionList,
} satisfies ProfileParts;

import { CreatorCreations } from './CreatorCreations.tsx';
import { CreatorHero } from './CreatorHero.tsx';
import { CreatorStatus } from './CreatorStatus.tsx';
import { CreatorSummary } from './CreatorSummary.tsx';

/** The parts that draw a person's page. They are views: the page loads and acts. */
export const CreatorPageKit = {
  Hero: CreatorHero,
  Summary: CreatorSummary,
  Creations: CreatorCreations,
  Status: CreatorStatus,
};

export type CreatorPageKit = typeof CreatorPageKit;

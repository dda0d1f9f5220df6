/*
 * Turns a show's record into its normalised view, lets `usePerformancePage` add the actions, and
 * spreads the result into a layout. Callers pass the record as they have it, and may bring a
 * layout of their own.
 */
import type { ComponentType } from 'react';
import {
  builtInPerformances,
  normalizePerformance,
  type PerformanceItem,
} from '#catalogue/performances/record/performance.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { type PerformancePage, usePerformancePage } from './usePerformancePage.ts';

const MosaicPerformanceLayout = lazyScreen(
  () => import('#catalogue/performances/unrouted/MosaicPerformanceLayout.tsx'),
  'MosaicPerformanceLayout',
);

interface PerformanceExperienceViewProps {
  /** The built-in show by default. */
  performanceItem?: PerformanceItem;
  onBack: () => void;
  /**
   * Receives all that `usePerformancePage` returns, so the hook's result is the contract for each
   * layout.
   */
  presentation?: ComponentType<PerformancePage>;
}

/** One show: the view acts, its presentation draws. */
export function PerformanceExperienceView({
  performanceItem,
  onBack,
  presentation: Layout = MosaicPerformanceLayout,
}: PerformanceExperienceViewProps) {
  const performance = performanceItem ? normalizePerformance(performanceItem) : builtInPerformances[0];
  return <Layout {...usePerformancePage(performance, onBack)} />;
}

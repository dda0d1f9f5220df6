import { isRecord, recordOf } from '#core/serverValues.ts';
import { readPerformanceSnapshot } from './performanceSnapshot.ts';

const firstRecord = (...values: unknown[]) => recordOf(values.find(isRecord));

/** What a page without a request knows of a show: from its navigation state, else from the stored snapshot. */
export function handedPerformance(id: string, navigationState: unknown) {
  const state = recordOf(navigationState);
  const snapshot = readPerformanceSnapshot(id);
  const item = firstRecord(state.performanceItem, snapshot?.performanceItem);
  const experience = firstRecord(
    state.performanceExperience,
    item.performanceExperience,
    snapshot?.performanceExperience,
  );
  return { item, experience };
}

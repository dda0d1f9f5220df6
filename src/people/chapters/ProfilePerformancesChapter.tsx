/*
 * Connects a presentation component for shows to the router. The shows come from the profile and
 * go to the presentation with a region label, and the id it reports back is turned into a
 * navigation. While a read of the shows is pending, a placeholder chapter is rendered in its
 * place. The opened page gets the way back to this chapter and a snapshot of the show through the
 * navigation state.
 */
import type { ComponentType } from 'react';
import { useLocation, useNavigate } from 'react-router';
import {
  guestPerformancePath,
  PERFORMANCES_CHAPTER,
  publicPerformancePath,
} from '#catalogue/performances/performancePaths.ts';
import type { PerformanceView } from '#catalogue/performances/record/performance.ts';
import { savePerformanceSnapshot } from '#catalogue/performances/record/performanceSnapshot.ts';
import { addressOrNull } from '#core/address.ts';
import type { Profile } from '#people/useProfile.ts';
import { returnToChapter } from './chapters.ts';
import { PendingChapter } from './PendingChapter.tsx';

export interface PerformancesProps {
  officialWebMode: boolean;
  performances: readonly PerformanceView[];
  regionLabel: string;
  onOpenDetail: (id: string) => void;
}

interface ProfilePerformancesChapterProps {
  presentation: ComponentType<PerformancesProps>;
  profile: Profile;
}

/** The shows in a person's own territory. */
export function ProfilePerformancesChapter({ presentation: Performances, profile }: ProfilePerformancesChapterProps) {
  const { performances, pendingPerformances, person, officialWebMode } = profile;
  const location = useLocation();
  const navigate = useNavigate();

  function openPerformance(id: string) {
    const performance = performances.find((candidate) => candidate.id === id);
    const path = addressOrNull(() =>
      officialWebMode ? `${publicPerformancePath(id)}?via=${encodeURIComponent(profile.id)}` : guestPerformancePath(id),
    );
    // An id that isn't in the current list, or a path that came out null, leaves the visitor where
    // they are.
    if (!performance || !path) return;
    // Where keys coincide the later spread wins, so the snapshot goes before the way back.
    navigate(path, {
      state: {
        ...returnToChapter(location, 'performances'),
        ...PERFORMANCES_CHAPTER,
        ...savePerformanceSnapshot(performance),
      },
    });
  }

  if (pendingPerformances) return <PendingChapter read={pendingPerformances} subject="演出" />;
  return (
    <Performances
      officialWebMode={officialWebMode}
      performances={performances}
      regionLabel={person.cityLabel || person.location}
      onOpenDetail={openPerformance}
    />
  );
}

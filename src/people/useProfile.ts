/*
 * Works out whom a person's page is about and merges two server reads into what the page shows.
 * The route, the location state and the signed-in user give the target; the target gives the key,
 * and an empty key means that nothing is read. The person is built on every render, at first
 * without a profile. What has no data yet is handed on as a pending read with its own reload.
 */
import { useLocation, useParams } from 'react-router';
import { normalizePerformance, performanceMatchesTerritory } from '#catalogue/performances/record/performance.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { recordOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { buildProfilePerson } from './person/profilePerson.ts';
import { profileTarget } from './person/profileTarget.ts';
import { loadOwnVideos, loadProfilePage, OWN_PROFILE } from './profilePageData.ts';
import { NO_WORKS } from './works/profileWork.ts';

/** A read that a chapter is still waiting for, or that failed. */
export interface PendingRead {
  hasFailed: boolean;
  reload: () => unknown;
}

/**
 * An empty message means that the read is still under way.
 */
const pending = ({ message, reload }: { message: string; reload: () => unknown }): PendingRead => ({
  hasFailed: message !== '',
  reload,
});

export type Profile = ReturnType<typeof useProfile>;

/**
 * One filled member of these in the location state is enough for a preview.
 */
const PREVIEW_MEMBERS = ['author', 'avatar', 'location', 'bg'];

/** Whom the page shows, and what it knows of them. */
export function useProfile(officialWebMode: boolean) {
  const { id: routeId } = useParams();
  const state = recordOf(useLocation().state);
  const user = useAuthStore((session) => session.user);
  const target = profileTarget(routeId, state, user);
  // Stays empty on somebody else's page, which keeps the read of the uploads switched off.
  const ownId = target.isSelf ? (user?.id ?? '') : '';

  // The own page is read under a fixed key, so it doesn't wait for the user's id.
  const key = target.isSelf ? OWN_PROFILE : target.id;
  const page = useServerData([key], () => loadProfilePage(key), { enabled: key !== '' });
  const uploads = useServerData([ownId], () => loadOwnVideos(ownId), { enabled: ownId !== '' });

  const { data } = page;
  const works = data?.works ?? NO_WORKS;
  const person = buildProfilePerson({ target, user, profile: data?.profile, state, officialWebMode });
  // Needs the person first, for the territory. The filter sees the items as they were sent, before
  // they are normalized.
  const performances = (data?.performancePage ?? [])
    .filter((item) => performanceMatchesTerritory(item, person.territoryCode))
    .map(normalizePerformance);

  // Data in hand ends the wait, whatever the message says.
  const pendingPage = key && !data ? pending(page) : undefined;
  const pendingUploads = ownId && !uploads.data ? pending(uploads) : undefined;
  // A reduced answer without shows doesn't say that there are none.
  const awaitsFullRecord =
    page.status === 'ready' && page.data.isLite && performances.length === 0 && (page.isReloading || page.message);
  // With a preview the page shows no loading status; a failure shows one in official web mode
  // only.
  const showsPreview = !officialWebMode && PREVIEW_MEMBERS.some((name) => state[name]);

  return {
    officialWebMode,
    target,
    /** Empty for somebody who is known by name only. */
    id: data?.profile.id || target.id || ownId,
    /** What the profile is asked for by. */
    key,
    page,
    person,
    performances,
    works: target.isSelf ? { ...NO_WORKS, ...uploads.data, stories: works.stories } : works,
    pendingPage,
    pendingWorks: pendingPage ?? pendingUploads,
    pendingPerformances: awaitsFullRecord ? pending(page) : pendingPage,
    showsStatus: pendingPage?.hasFailed
      ? officialWebMode
      : pendingPage !== undefined && !target.isSelf && !showsPreview,
  };
}

import { useLocation, useParams } from 'react-router';
import { type ServerData, useServerData } from '#core/data/useServerData.ts';
import { recordOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { buildProfilePerson } from './person/profilePerson.ts';
import { profileTarget } from './person/profileTarget.ts';
import { loadOwnVideos, loadProfilePage, OWN_PROFILE } from './profilePageData.ts';
import { NO_WORKS } from './works/profileWork.ts';

/** A read that a chapter is still waiting for, or that failed. */
export type PendingRead = Pick<ServerData<null>, 'status'> & { reload: () => unknown };

export type Profile = ReturnType<typeof useProfile>;

const PREVIEW_MEMBERS = ['author', 'avatar', 'location', 'bg'];

/** Whom the page shows, and what it knows of them. */
export function useProfile(officialWebMode: boolean) {
  const { id: routeId } = useParams();
  const state = recordOf(useLocation().state);
  const user = useAuthStore((session) => session.user);
  const target = profileTarget(routeId, state, user);
  const ownId = target.isSelf ? (user?.id ?? '') : '';

  const key = target.isSelf ? OWN_PROFILE : target.id;
  const page = useServerData([key], () => loadProfilePage(key), { enabled: key !== '' });
  const listsUploads = ownId !== '' && (!officialWebMode || routeId === ownId);
  const uploads = useServerData([ownId], () => loadOwnVideos(ownId), { enabled: listsUploads });

  const { data } = page;
  const works = data?.works ?? NO_WORKS;
  const pendingPage: PendingRead | undefined = key && !data ? page : undefined;
  const pendingUploads: PendingRead | undefined = listsUploads && !uploads.data ? uploads : undefined;
  const showsPreview = !officialWebMode && PREVIEW_MEMBERS.some((name) => state[name]);

  return {
    officialWebMode,
    target,
    /** Empty for somebody who is known by name only. */
    id: data?.profile.id || target.id || ownId,
    /** What the profile is asked for by. */
    key,
    page,
    person: buildProfilePerson({ target, user, profile: data?.profile, state, officialWebMode }),
    works: target.isSelf ? { ...NO_WORKS, ...uploads.data, stories: works.stories } : works,
    pendingPage,
    pendingWorks: pendingPage ?? pendingUploads,
    showsStatus:
      pendingPage?.status === 'failed' ? officialWebMode : pendingPage !== undefined && !target.isSelf && !showsPreview,
  };
}

/*
 * Keeps the account page's two lists of people and the actions on them. Unfollowing is a write to
 * the server whose answer is then applied to the loaded list, while thanking changes the loaded
 * list alone. Opening a person picks the route by whether the public pages are available.
 */
import { useLocation, useNavigate } from 'react-router';
import { useList } from '#account/me/useList.ts';
import { hasSocialLife, type Viewer } from '#account/me/viewer.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { buildReturnState } from '#core/navigation.ts';
import { usePublicPages } from '#platform/useDesktopViewport.ts';
import { publicCreatorPath } from '#records/person/personPaths.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { type ListedPerson, loadMyFollowers, loadMyFollows, toggleFollow } from './follows.ts';

export type MyPeople = ReturnType<typeof useMyPeople>;

export function useMyPeople(viewer: Viewer) {
  const navigate = useNavigate();
  const location = useLocation();
  const hasPublicPages = usePublicPages();
  // Without a social life the loader is null, so both lists stay empty and no request goes out.
  const follows = useList([], hasSocialLife(viewer) ? loadMyFollows : null);
  const followers = useList([], hasSocialLife(viewer) ? loadMyFollowers : null);

  // The server call toggles, so true means still followed and leaves the list alone. findOut reads
  // the list again: nobody with that id, which holds for an empty list too, means false, while a
  // person still listed or a failed reload decides nothing.
  const unfollowing = useWrite((id: string) => toggleFollow(viewer.USER.id, id), {
    key: (id) => id,
    findOut: async (id) => ((await follows.reload())?.every((one) => one.id !== id) ? false : undefined),
    subject: (id) => follows.data?.find((one) => one.id === id)?.name ?? '',
    onSuccess: (isFollowing, id) => isFollowing || follows.change((people) => people.filter((one) => one.id !== id)),
  });

  return {
    follows,
    followers,
    isUnfollowing: (id: string) => unfollowing.busyKeys.has(id),
    /** A refusal shows in the list, which stays as it is. */
    async unfollow(id: string) {
      // submit reports a failure in its result. Only one marked as in doubt is raised as an alert
      // here.
      const { failure } = await unfollowing.submit(id);
      if (failure?.isInDoubt) browserFeedback.alert(failure.message);
    },
    // Sends nothing. The mark sits on a copy of the person and is gone once the list is read anew.
    thank: (id: string) =>
      followers.change((people) => people.map((one) => (one.id === id ? { ...one, hasThanked: true } : one))),
    // The guest profile has no id in its address, so the person travels in the router state; the
    // public page has the id in its path and takes only the way back.
    open({ id, name, avatar }: ListedPerson) {
      // On the way to the site's public pages the state would be lost, and the person with it.
      if (hasPublicPages) navigate(publicCreatorPath(id), { state: buildReturnState(location) });
      else navigate('/guest/profile', { state: { authorId: id, author: name, isSelf: false, avatar } });
    },
  };
}

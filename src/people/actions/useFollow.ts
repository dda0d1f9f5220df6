/*
 * Tells whether the user follows a person and lets them change it. A press made on this page
 * counts first, then the server's word, then the stored list.
 */
import { useState } from 'react';
import { listOf, recordOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import type { ProfilePerson } from '#people/person/profilePerson.ts';
import { deviceStorage } from '#platform/storage.ts';

const FOLLOWS_KEY = 'BRISEL_MOCK_FOLLOWS';

const readFollows = () => listOf(deviceStorage.readJson(FOLLOWS_KEY));

/** Following is kept on this device, by the person's name. What the server says goes before that list. */
export function useFollow({ name, avatar, likes, followers }: ProfilePerson, serverSays: boolean | undefined) {
  const userId = useAuthStore((session) => session.user?.id);
  // A press holds only for the user, name and server answer it was made under. When one changes,
  // the strings differ and the press no longer counts.
  const subject = JSON.stringify([userId, name, serverSays]);
  const [pressed, setPressed] = useState<{ subject: string; isFollowing: boolean }>();

  const isThisFollow = (entry: unknown) => recordOf(entry).userId === userId && recordOf(entry).name === name;
  const isFollowing =
    pressed?.subject === subject
      ? pressed.isFollowing
      : (serverSays ?? (Boolean(userId) && readFollows().some(isThisFollow)));

  function toggle() {
    // Removing the old entry first prevents duplicates; other users' entries on the device stay.
    const others = readFollows().filter((entry) => !isThisFollow(entry));
    const follows = isFollowing ? others : [{ userId, name, avatar, likes, followers }, ...others];
    deviceStorage.writeJson(FOLLOWS_KEY, follows);
    setPressed({ subject, isFollowing: !isFollowing });
  }

  return { isFollowing, toggle };
}

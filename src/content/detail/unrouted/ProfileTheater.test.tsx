/*
 * Plays a film from a person's page and presses its author. On the author's own page that only
 * closes the film; for another author it navigates, to an address that depends on the design.
 */
import { screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, it, vi } from 'vitest';
import { buildProfilePerson } from '#people/person/profilePerson.ts';
import { PlainProfilePage } from '#people/unrouted/PlainProfilePage.tsx';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { ProfileTheater } from './ProfileTheater.tsx';

// The test DOM has no media playback of its own, so these three are replaced. play must give a
// promise, as it does in a browser.
beforeEach(() => {
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  vi.spyOn(HTMLMediaElement.prototype, 'pause').mockImplementation(() => {});
  vi.spyOn(HTMLMediaElement.prototype, 'load').mockImplementation(() => {});
});

it("plays a film over its author's page, and the way to the author only closes it", async () => {
  startLocalApi();
  const { location } = renderScreen(<PlainProfilePage presentation={{ Theater: ProfileTheater }} />, {
    at: '/profile/yang-wanqiu',
    route: '/profile/:id',
  });
  // Kept for a comparison by identity further down: a navigation would make a new location object,
  // even one to the same address.
  const entry = location();
  await userEvent.click(await screen.findByRole('button', { name: /鼓楼下的晚歌/ }));
  expect(HTMLMediaElement.prototype.play).toHaveBeenCalled();

  // Searched within the dialog alone, since the page under it belongs to the same person and may
  // show the name too.
  await userEvent.click(within(screen.getByRole('dialog')).getByRole('button', { name: /杨晚秋/ }));
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(location()).toBe(entry);
});

// The slash in the author's id must arrive encoded as %2F, or it would split the path into one
// more segment.
it.each([
  [false, '/profile/a%2Fb'],
  [true, '/creators/a%2Fb'],
])('with the official design %s, leads to another author at %s', async (officialWebMode, target) => {
  // The page belongs to "host" and the film to "a/b", so pressing the author has somewhere else to
  // lead.
  const artist = buildProfilePerson({ target: { id: 'host', isSelf: false }, user: null, state: {}, officialWebMode });
  const work = { id: 'v1', vid: '/film.mp4', authorId: 'a/b', author: '客座歌师' };
  const { path, location } = renderScreen(
    <ProfileTheater
      work={work}
      artist={artist}
      profileId="host"
      officialWebMode={officialWebMode}
      onClose={() => {}}
    />,
    { at: '/profile/host' },
  );
  await userEvent.click(screen.getByRole('button', { name: /客座歌师/ }));
  expect(path()).toBe(target);
  // The new page learns where the visitor came from and which film was open.
  expect(location().state).toMatchObject({ returnTo: '/profile/host', fromTheater: 'v1' });
});

/*
 * Renders a profile page with the theater plugged in, opens a film, then presses the author's
 * button inside the dialog. The dialog must go away while the router stays where it was.
 */
import { screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { PlainProfilePage } from '#people/plain/PlainProfilePage.tsx';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { ProfileTheater } from './ProfileTheater.tsx';

it("plays a film over its author's page, and the way to the author only closes it", async () => {
  startLocalApi();
  // Playback is stubbed, so no real media is needed; `play` resolves because the real method
  // returns a promise.
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  vi.spyOn(HTMLMediaElement.prototype, 'pause').mockImplementation(() => {});
  vi.spyOn(HTMLMediaElement.prototype, 'load').mockImplementation(() => {});
  const { location } = renderScreen(<PlainProfilePage presentation={{ Theater: ProfileTheater }} />, {
    at: '/profile/yang-wanqiu',
    route: '/profile/:id',
  });
  // Taken before the film opens. `toBe` compares identity, so even a navigation to the same
  // address would fail the test.
  const entry = location();
  await userEvent.click(await screen.findByRole('button', { name: /鼓楼下的晚歌/ }));
  expect(play).toHaveBeenCalled();

  await userEvent.click(within(screen.getByRole('dialog')).getByRole('button', { name: /杨晚秋/ }));
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(location()).toBe(entry);
});

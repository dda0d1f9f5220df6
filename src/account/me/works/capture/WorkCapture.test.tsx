/*
 * Runs the capture flow against the local API, from choosing a film to pressing publish. One
 * shared helper signs in, renders and clicks; the tests then look either at the published work or
 * at the path the user ends up on.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { WebWorkEditor } from '#account/me/works/WebWorkEditor.tsx';
import { useAuthStore } from '#core/session/sessionStore.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { simulateFilms } from '#testing/films.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { WorkCapture } from './WorkCapture.tsx';

/**
 * The account decides the outcome, as it supplies the user record handed to WorkCapture. Signing
 * in has to come first, because the record is read from the session store.
 */
async function captureAndPublishAs(account: keyof typeof DEMO_ACCOUNTS) {
  await startLocalApi().signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  // Keeps an alert raised on the way from reaching the test environment's own.
  vi.spyOn(window, 'alert').mockReturnValue();
  const onPublished = vi.fn();
  const user = useAuthStore.getState().user as UserRecord;
  const { path } = renderScreen(
    <WorkCapture user={user} Editor={WebWorkEditor} onPublished={onPublished} onClose={() => {}} />,
  );
  fireEvent.change(screen.getByLabelText('相册'), { target: { files: [simulateFilms().filmOf()] } });
  // The draft's button doesn't exist until the film has been read, so it is awaited.
  await userEvent.click(await screen.findByRole('button', { name: '提交作品' }));
  return { onPublished, path };
}

it('publishes a film without a word typed, and lists it as waiting', async () => {
  const { onPublished } = await captureAndPublishAs('performer');
  await waitFor(() => expect(onPublished).toHaveBeenCalled());
  expect(onPublished.mock.lastCall?.[0]).toMatchObject({
    title: '于旷野中的一次栖息。记录在此。',
    desc: '内容已同步云端',
    status: 'FROZEN',
    url: expect.stringContaining('/api/uploads/'),
  });
});

// Relies on this demo account having no territory code.
it('sends a user without a territory to the settings first', async () => {
  const { path } = await captureAndPublishAs('headquarters');
  expect(path()).toBe('/guest/settings?focus=territory&from=publish');
});

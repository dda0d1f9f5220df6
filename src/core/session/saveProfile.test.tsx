/*
 * Checks that saveProfile keeps the session's user in step with the platform when writes overlap,
 * are refused, lose their answer or outlive their session. Most tests sign in to a local API, set
 * a fault for the profile path where one is needed, and read the outcome from the session store.
 * Where the order of events matters, a spy on authApi delays or replaces an answer.
 */
import { render, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { authApi } from './authApi.ts';
import { SessionRefresher } from './SessionRefresher.tsx';
import { saveProfile } from './saveProfile.ts';
import { useAuthStore } from './sessionStore.ts';

/**
 * Asks the store on each call; a state held from before a save would still show the old user.
 */
const session = () => useAuthStore.getState();

async function signedIn() {
  const platform = startLocalApi();
  await platform.signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  return platform;
}

it('is not undone by a reading of the user that was asked for before it', async () => {
  await signedIn();
  const earlier = await authApi.getMe();
  const saved = saveProfile({ nickname: '近水' });
  // The earlier answer, with the old nickname, arrives only once the save has ended, when laying
  // it over the session would undo the save.
  const reading = vi.spyOn(authApi, 'getMe').mockImplementation(() => saved.then(() => earlier));
  render(<SessionRefresher />);
  // Without this wait the nickname would be right simply because the old answer had not come yet.
  await waitFor(() => expect(reading).toHaveResolved());
  expect(session().user?.nickname).toBe('近水');
});

it('goes on after a refusal, which changes nothing', async () => {
  const { api } = await signedIn();
  // The status is 200, so it is success: false that makes answeredUser throw. Only the first save
  // meets it.
  api.faults.add({ path: '/user/profile', once: true, fail: { status: 200, body: { success: false } } });
  // Both start before either is awaited, so the second stands in line behind the one that fails.
  const [refused, next] = [saveProfile({ nickname: '近水' }), saveProfile({ bio: '爱走山路' })];
  await expect(refused).rejects.toMatchObject({ message: '更新失败' });
  await next;
  expect(session().user).toMatchObject({ nickname: '远山', bio: '爱走山路' });
});

it('leaves alone whoever has signed in since', async () => {
  const { requests } = await signedIn();
  const send = authApi.updateProfile;
  // The other user signs in after the answer has come but before saveProfile gets it, since
  // finally runs first.
  vi.spyOn(authApi, 'updateProfile').mockImplementationOnce((changes) =>
    send(changes).finally(() => session().login({ id: 'other', nickname: '别人' }, 'other-token')),
  );
  // The second save was queued under the old token, so expectSession throws before it sends
  // anything: one request, not two.
  await Promise.allSettled([saveProfile({ nickname: '近水' }), saveProfile({ bio: '爱走山路' })]);
  expect([session().user?.nickname, requests.length]).toEqual(['别人', 1]);
});

it('does not keep the next user waiting for an answer to the one before', async () => {
  const { signIn } = await signedIn();
  // This promise never settles. If the line were shared between sessions, the last save would wait
  // behind it until the test timed out.
  const unanswered = vi.spyOn(authApi, 'updateProfile').mockReturnValueOnce(new Promise(() => {}));
  void saveProfile({ nickname: '近水' });
  // The first save must be sent before the next sign-in. Otherwise expectSession would stop it,
  // and the never-ending answer would go to the newcomer's save.
  await waitFor(() => expect(unanswered).toHaveBeenCalled());
  await signIn(DEMO_ACCOUNTS.newcomer.phone, DEMO_PASSWORD);
  await saveProfile({ bio: '爱走山路' });
  expect(session().user).toMatchObject({ nickname: '初来', bio: '爱走山路' });
});

it('stays on the device in a local preview', async () => {
  const { requests } = startLocalApi();
  // This token counts as a local preview, so what was sent is kept without asking the server.
  session().login({ id: 'u1' }, 'local-preview-token:1');
  await saveProfile({ nickname: '近水' });
  expect([session().user?.nickname, requests]).toEqual(['近水', []]);
});

it('keeps the address that the server gave a picture, not the picture that was sent', async () => {
  await signedIn();
  await saveProfile({ bg: 'data:image/jpeg;base64,AAAA' });
  expect(session().user?.bg).toContain('/api/uploads/');
});

it('shows the stored picture to whoever is asked to check whether it was saved', async () => {
  const { api } = await signedIn();
  // The write is stored, but its answer gets lost. The reading that follows finds an address where
  // a data URL was sent, so the save can't be confirmed and rejects; the user read has been kept
  // all the same.
  api.faults.add({ path: '/user/profile', once: true, answer: 'lost' });
  await expect(saveProfile({ avatar: 'data:image/jpeg;base64,AAAA' })).rejects.toThrow();
  expect(session().user?.avatar).toContain('/api/uploads/');
});

it('builds on what another device has saved since', async () => {
  const { api } = await signedIn();
  const { token } = session();
  const headers = { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json' };
  const body = JSON.stringify({ bio: '在别处写下' });
  // Goes round the session, whose user still has the old bio.
  await api.request('/api/user/profile', { method: 'PUT', headers, body });
  // The function is given the user read just before, not the session's older copy, so the other
  // device's words stay.
  await saveProfile(({ bio }) => ({ bio: `${bio}，又添一句` }));
  expect(session().user?.bio).toBe('在别处写下，又添一句');
});

it.each([
  ['is saved although its answer was lost', { answer: 'lost' }, 'resolves'],
  ['stays in doubt when nothing shows it', { fail: { status: 502 } }, 'rejects'],
] as const)('%s', async (_, fault, settles) => {
  const { api } = await signedIn();
  api.faults.add({ path: '/user/profile', once: true, ...fault });
  // The row picks resolves or rejects; toSatisfy accepts any value, as only the way it ends
  // counts.
  await expect(saveProfile({ marketingPushEnabled: true }))[settles].toSatisfy(() => true);
  expect(session().user?.marketingPushEnabled).toBe(settles === 'resolves');
});

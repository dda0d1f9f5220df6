/*
 * Mounts the component against a local API and reads the outcome from the session store. Most
 * tests go through `start`, which logs a user in directly, renders and waits, so that the first
 * question has been dealt with before anything is checked. The stored user is often given an
 * outdated name, because only an answer from the API can then bring the right one.
 */
import { act, render, waitFor } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { SessionRefresher } from './SessionRefresher.tsx';
import { useAuthStore } from './sessionStore.ts';

const session = () => useAuthStore.getState();
/**
 * The 30 ms must outlast the 20 ms by which the last test delays its answer.
 */
const settled = () => act(() => new Promise((resolve) => setTimeout(resolve, 30)));

/** A start with this session in the storage. */
async function start(user: object, token: string) {
  session().login({ ...user }, token);
  render(<SessionRefresher />);
  await settled();
}

describe('a restored session', () => {
  it('is asked about once, and the user comes anew', async () => {
    const { requests, signIn } = startLocalApi();
    await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
    const { token } = session();
    await start({ id: 'old', nickname: '旧名' }, token ?? '');
    await waitFor(() => expect(session().user).toMatchObject({ id: DEMO_ACCOUNTS.traveller.id, nickname: '远山' }));
    expect(session().token).toBe(token);
    expect(requests).toEqual(['GET /api/auth/me']);
  });

  it.each([
    ['no answer', { answer: 'lost' as const }, 'online'],
    ['a breakdown', { fail: { status: 503 } }, 'focus'],
    ['an answer that says nothing', { fail: { status: 200, body: { success: false } } }, 'focus'],
  ])('stands after %s, and is asked about again at the next chance', async (_, fault, chance) => {
    const { api, requests, signIn } = startLocalApi();
    await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
    const token = session().token ?? '';
    api.faults.add({ path: '/auth/me', once: true, ...fault });
    await start({ id: DEMO_ACCOUNTS.traveller.id, nickname: '旧名' }, token);
    expect(session()).toMatchObject({ token, user: { nickname: '旧名' } });
    // The first event repeats the failed question and brings the new name. The second must send
    // nothing, since a successful answer stops further asking; hence two requests in all, not
    // three.
    for (let time = 0; time < 2; time += 1) {
      window.dispatchEvent(new Event(chance));
      await settled();
    }
    expect(session().user?.nickname).toBe('远山');
    expect(requests).toHaveLength(2);
  });

  it('ends when the platform refuses it', async () => {
    startLocalApi();
    await start({ id: 'u1' }, 'expired');
    await waitFor(() => expect(session()).toMatchObject({ token: null, user: null, isHydrated: true }));
  });

  it('of a local preview is left alone', async () => {
    const { requests } = startLocalApi();
    await start({ id: 'u1' }, 'local-preview-token:1');
    expect([session().user?.id, requests]).toEqual(['u1', []]);
  });

  it('without a token ends at once', async () => {
    startLocalApi();
    // An empty token next to a user counts as orphaned, so the component logs out by itself
    // without having asked the API.
    await start({ id: 'u1' }, '');
    expect(session().user).toBeNull();
  });
});

it('a slow answer about an old session changes nothing in the new one', async () => {
  const { api, signIn } = startLocalApi();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  api.faults.add({ path: '/auth/me', once: true, delay: 20 });
  render(<SessionRefresher />);
  // This sign-in comes while the first question is still open. The new token aborts that watch and
  // the stored user is another one, so the late answer about the traveller is dropped.
  await act(() => signIn(DEMO_ACCOUNTS.principal.phone, DEMO_PASSWORD));
  await settled();
  expect(session().user?.id).toBe(DEMO_ACCOUNTS.principal.id);
});

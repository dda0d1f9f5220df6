/*
 * Drives the real store through its own actions and through the record in localStorage, by which a
 * session outlives its page and tabs learn of one another. The other tab is played by writing that
 * record directly, so that it differs from the text the store remembers as its own. Reading it
 * back is synchronous here, so expectations may follow at once.
 */
import { describe, expect, it, vi } from 'vitest';
import { followOtherTabs, useAuthStore } from './sessionStore.ts';

const session = () => useAuthStore.getState();
const SIGNED_OUT = { token: null, user: null, isAuthenticated: false };

describe('a new start', () => {
  /** Reads the storage as the start of the page does. */
  async function restore(stored: string) {
    localStorage.setItem('brisel_auth', stored);
    await useAuthStore.persist.rehydrate();
  }

  it('finds the session that was left', async () => {
    session().login({ id: 'u1', roles: ['PRINCIPAL'], shippingAddresses: ['寨门口'] }, 't1');
    // Logging out overwrites the record with a signed-out one, so its text is taken before and put
    // back by `restore`.
    const stored = localStorage.getItem('brisel_auth') ?? '';
    const { user } = session();
    session().logout();
    await restore(stored);
    expect(session()).toMatchObject({ token: 't1', isAuthenticated: true, isHydrated: true });
    // The user is normalized at login and again when read back, so the second pass must alter
    // nothing.
    expect(session().user).toEqual(user);
  });

  it.each([
    ['no JSON', '{'],
    ['no record', '"text"'],
    ['a record of another version', '{"version":1,"state":{"token":"t1","user":{"id":"u1"}}}'],
    ['members of other types', '{"version":0,"state":{"token":{},"user":["u1"],"login":1,"isAuthenticated":"no"}}'],
  ])('is signed out after %s', async (_, stored) => {
    await restore(stored);
    // `merge` takes three members from a record and no others, so the stored `login: 1` can't
    // replace the action.
    expect(session()).toMatchObject({ ...SIGNED_OUT, isHydrated: true, login: expect.any(Function) });
  });

  it('gives screens a user they can draw, whoever stored it', async () => {
    await restore('{"state":{"token":"t1","user":{"id":"u1","roles":"SUPPLIER"},"isAuthenticated":true}}');
    expect(session().user).toMatchObject({ roles: ['supplier'], shippingAddresses: [] });
  });
});

describe('another tab', () => {
  function signsIn(id: string | null, token: string | null) {
    const state = { token, user: id && { id }, isAuthenticated: id !== null };
    localStorage.setItem('brisel_auth', JSON.stringify({ state, version: 0 }));
  }

  it('is followed, without a word back, and its new user begins on fresh screens', () => {
    session().login({ id: 'u1' }, 't1');
    const { handovers } = session();
    const write = vi.spyOn(Storage.prototype, 'setItem');
    // `fresh` counts from before the loop. A signed-out record doesn't erase who was last here: u1
    // after nobody adds 0, u2 adds 1, and u1 after u2 makes it 2.
    for (const [id, token, fresh] of [
      [null, null, 0],
      ['u1', 't2', 0],
      [null, null, 0],
      ['u2', 't3', 1],
      ['u1', 't4', 2],
    ] as const) {
      signsIn(id, token);
      // `signsIn` writes through the spied method itself, and only writes made by following may
      // count.
      write.mockClear();
      followOtherTabs();
      expect(session()).toMatchObject({ token, isAuthenticated: id !== null, handovers: handovers + fresh });
      expect(write).not.toHaveBeenCalled();
    }
  });

  it.each([
    ['a change', () => session().updateUser({ bio: '歌师' })],
    ['an answer', () => session().hydrateUser({ id: 'u1' })],
    ['a refusal', () => session().logout()],
  ])('keeps its newer session after %s that concerned the one before', (_, late) => {
    session().login({ id: 'u1' }, 't1');
    signsIn('u2', 't2');
    const newer = localStorage.getItem('brisel_auth');
    // The action starts from t1, reads the storage, finds t2 and drops its own change.
    late();
    expect(localStorage.getItem('brisel_auth')).toBe(newer);
    expect(session()).toMatchObject({ token: 't2', user: { id: 'u2' } });
  });
});

it('a storage that refuses leaves the session usable', () => {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  session().login({ id: 'u1' }, 't1');
  expect(session().token).toBe('t1');
});

it('only a signed-in user gets on; everyone else is sent to the login page', () => {
  const navigate = vi.fn();
  const goOn = vi.fn();
  session().requireAuth(navigate, goOn);
  // The token alone sets `isAuthenticated`, but `requireAuth` wants a user's id as well.
  session().login({ nickname: '没有编号' }, 't1');
  session().requireAuth(navigate, goOn);
  expect(navigate.mock.calls).toEqual([['/login'], ['/login']]);
  expect(goOn).not.toHaveBeenCalled();
  session().login({ id: 'u1' }, 't1');
  session().requireAuth(goOn);
  expect(goOn).toHaveBeenCalledOnce();
});

it('a patch changes the signed-in user only', () => {
  // With nobody signed in, the change is empty, so no user arises from the patch alone.
  session().updateUser({ bio: '无人' });
  expect(session().user).toBeNull();
  session().login({ id: 'u1', roles: ['PRINCIPAL'] }, 't1');
  session().updateUser({ bio: '歌师' });
  expect(session()).toMatchObject({ token: 't1', user: { id: 'u1', bio: '歌师', roles: ['principal'] } });
});

import { create } from 'zustand';
import { createJSONStorage, persist, type StateStorage } from 'zustand/middleware';
import { loginPathWithNext } from '#core/loginPath.ts';
import { firstText, recordOf } from '#core/serverValues.ts';
import { deviceStorage } from '#platform/storage.ts';
import { normalizeUser, patchUser, type ServerUser, type UserRecord } from './userRecord.ts';

export interface SessionState {
  token: string | null;
  user: UserRecord | null;
  isAuthenticated: boolean;
  /** False until the stored session has been read back. */
  isHydrated: boolean;
  login: (user: ServerUser, token: string) => void;
  updateUser: (patch: ServerUser) => void;
  hydrateUser: (user: ServerUser) => void;
  logout: () => void;
  requireAuth: RequireAuth;
  setHydrated: (isHydrated: boolean) => void;
}

type Navigate = (path: string) => void;

/** With a continuation alone, the login page is a full page load, whose address leads back. */
type RequireAuth = (
  ...steps: [continuation: () => void] | [navigate: Navigate | null | undefined, continuation: () => void]
) => void;

const loadLoginPage: Navigate = () => window.location.assign(loginPathWithNext(window.location));

/** Local preview sessions never reach the server's session checks. */
export const isLocalPreviewToken = (token: unknown): boolean => String(token ?? '').startsWith('local-preview-token:');

const SIGNED_OUT = { token: null, user: null, isAuthenticated: false };

function readSession(stored: unknown): Pick<SessionState, 'token' | 'user' | 'isAuthenticated'> {
  const { token, user, isAuthenticated } = recordOf(stored);
  return { token: firstText(token), user: normalizeUser(user), isAuthenticated: isAuthenticated === true };
}

const storage: StateStorage = {
  getItem: deviceStorage.read,
  setItem: deviceStorage.write,
  removeItem: (name) => deviceStorage.write(name, null),
};

export const useAuthStore = create<SessionState>()(
  persist(
    (set, get) => ({
      ...SIGNED_OUT,
      isHydrated: false,
      login: (user, token) =>
        set({ user: normalizeUser(user), token, isAuthenticated: Boolean(token), isHydrated: true }),
      updateUser: (patch) => {
        const { user } = get();
        if (user) set({ user: patchUser(user, patch) });
      },
      hydrateUser: (user) =>
        set({ user: normalizeUser(user), isAuthenticated: Boolean(get().token), isHydrated: true }),
      logout: () => set({ ...SIGNED_OUT, isHydrated: true }),
      requireAuth: (...steps) => {
        const [navigate, continuation] = steps.length === 1 ? [loadLoginPage, steps[0]] : steps;
        const { isAuthenticated, user } = get();
        if (isAuthenticated && user?.id) continuation();
        else navigate?.('/login');
      },
      setHydrated: (isHydrated) => set({ isHydrated }),
    }),
    {
      name: 'brisel_auth',
      version: 0,
      storage: createJSONStorage(() => storage),
      partialize: ({ token, user, isAuthenticated }) => ({ token, user, isAuthenticated }),
      // A record of another version contributes nothing.
      migrate: () => ({}),
      // An older release, or anyone, may have written it: screens get a user they can draw.
      merge: (stored, initial) => ({ ...initial, ...readSession(stored) }),
    },
  ),
);

/** For an answer that comes late: whether the device has gone over from who asked to somebody else. */
export function isAnotherSignedIn(asker: UserRecord | null): boolean {
  const { user } = useAuthStore.getState();
  return user !== null && user.id !== asker?.id;
}

// Local storage is read while the store is created, so restoration is over here, whatever it found.
useAuthStore.getState().setHydrated(true);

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
  /** How often another tab has signed somebody else in: nothing of the user before stays on this one's screen. */
  handovers: number;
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

const STORAGE_KEY = 'brisel_auth';

/** The record as this tab last read or wrote it: any other is from another tab. */
let known: string | null = null;

const storage: StateStorage = {
  getItem(name) {
    known = deviceStorage.read(name);
    return known;
  },
  setItem(name, text) {
    if (deviceStorage.write(name, text)) known = text;
  },
  removeItem: (name) => deviceStorage.write(name, null),
};

/** Reads alone: tabs that wrote on hearing of one another would never come to rest. */
export function followOtherTabs(): void {
  const stored = deviceStorage.read(STORAGE_KEY);
  // Without a record, the storage refuses or was emptied; the session in memory stays usable.
  if (stored !== null && stored !== known) void useAuthStore.persist.rehydrate();
}

/** Whose things may still stand on the screen, also after they have signed out. */
let lastUserId: string | null | undefined;

export const useAuthStore = create<SessionState>()(
  persist(
    (set, get) => {
      /** Whatever is said of the session that this tab knows touches no newer one, of which it hasn't heard yet. */
      function change(changed: (session: SessionState) => Partial<SessionState>) {
        const { token } = get();
        followOtherTabs();
        if (get().token === token) set(changed(get()));
      }

      return {
        ...SIGNED_OUT,
        isHydrated: false,
        handovers: 0,
        login: (user, token) =>
          set({ user: normalizeUser(user), token, isAuthenticated: Boolean(token), isHydrated: true }),
        updateUser: (patch) => change(({ user }) => (user ? { user: patchUser(user, patch) } : {})),
        hydrateUser: (user) =>
          change(({ token }) => ({ user: normalizeUser(user), isAuthenticated: Boolean(token), isHydrated: true })),
        logout: () => change(() => ({ ...SIGNED_OUT, isHydrated: true })),
        requireAuth: (...steps) => {
          const [navigate, continuation] = steps.length === 1 ? [loadLoginPage, steps[0]] : steps;
          const { isAuthenticated, user } = get();
          if (isAuthenticated && user?.id) continuation();
          else navigate?.('/login');
        },
        setHydrated: (isHydrated) => set({ isHydrated }),
      };
    },
    {
      name: STORAGE_KEY,
      version: 0,
      storage: createJSONStorage(() => storage),
      partialize: ({ token, user, isAuthenticated }) => ({ token, user, isAuthenticated }),
      // A record of another version contributes nothing.
      migrate: () => ({}),
      // An older release, or anyone, may have written it: screens get a user they can draw.
      merge: (stored, current) => {
        const session = readSession(stored);
        const isSomebodyElse = Boolean(lastUserId && session.user && session.user.id !== lastUserId);
        return { ...current, ...session, handovers: current.handovers + Number(isSomebodyElse) };
      },
    },
  ),
);

/** For an answer that comes late: whether the device has gone over from who asked to somebody else. */
export function isAnotherSignedIn(asker: UserRecord | null): boolean {
  const { user } = useAuthStore.getState();
  return user !== null && user.id !== asker?.id;
}

useAuthStore.subscribe(({ user }) => {
  lastUserId = user?.id ?? lastUserId;
});

// Local storage is read while the store is created, so restoration is over here, whatever it found.
useAuthStore.getState().setHydrated(true);

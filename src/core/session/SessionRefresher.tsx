import { useEffect } from 'react';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { authApi } from './authApi.ts';
import { isLocalPreviewToken, useAuthStore } from './sessionStore.ts';

/** Asks the server about every restored or newly opened session, and ends the one it doesn't confirm. */
export function SessionRefresher() {
  const isHydrated = useAuthStore((session) => session.isHydrated);
  const token = useAuthStore((session) => session.token);
  const isOrphaned = useAuthStore((session) => session.isHydrated && !session.token && session.user !== null);

  useEffect(() => {
    if (!isHydrated || !token || isLocalPreviewToken(token)) return;
    let isMounted = true;
    const isCurrent = () => isMounted && useAuthStore.getState().token === token;
    const known = useAuthStore.getState().user;
    authApi.getMe().then(
      ({ success, data }) => {
        const { user } = recordOf(data);
        // What was written since the question is newer than this answer.
        const isOvertaken = useAuthStore.getState().user !== known;
        if (isCurrent() && !isOvertaken && success && isRecord(user)) useAuthStore.getState().hydrateUser(user);
      },
      () => {
        if (isCurrent()) useAuthStore.getState().logout();
      },
    );
    return () => {
      isMounted = false;
    };
  }, [isHydrated, token]);

  useEffect(() => {
    if (isOrphaned) useAuthStore.getState().logout();
  }, [isOrphaned]);

  return null;
}

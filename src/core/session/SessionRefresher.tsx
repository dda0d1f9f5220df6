import { useEffect } from 'react';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { onEveryReturn } from '#platform/onEveryReturn.ts';
import { authApi } from './authApi.ts';
import { followOtherTabs, isLocalPreviewToken, useAuthStore } from './sessionStore.ts';

/**
 * Asks the server about every restored or newly opened session until it answers; the stored user serves meanwhile.
 * Follows whoever signs in or out in another tab.
 */
export function SessionRefresher() {
  const isHydrated = useAuthStore((session) => session.isHydrated);
  const token = useAuthStore((session) => session.token);
  const isOrphaned = useAuthStore((session) => session.isHydrated && !session.token && session.user !== null);

  useEffect(() => {
    if (!isHydrated || !token || isLocalPreviewToken(token)) return;
    const watching = new AbortController();
    const { signal } = watching;
    let isAsked = false;
    async function confirm() {
      if (isAsked) return;
      isAsked = true;
      const known = useAuthStore.getState().user;
      const answer = await authApi.getMe().catch(() => null);
      // A refusal has already ended the session; any other failure tells nothing about it.
      isAsked = answer?.success === true;
      const { user } = recordOf(answer?.data);
      // What was written since the question is newer than this answer.
      const isOvertaken = useAuthStore.getState().user !== known;
      if (isAsked && isRecord(user) && !isOvertaken && !signal.aborted) useAuthStore.getState().hydrateUser(user);
    }
    void confirm();
    onEveryReturn(confirm, signal);
    window.addEventListener('online', confirm, { signal });
    return () => watching.abort();
  }, [isHydrated, token]);

  useEffect(() => {
    const watching = new AbortController();
    followOtherTabs();
    window.addEventListener('storage', followOtherTabs, { signal: watching.signal });
    // A page that the browser had put aside was told of nothing.
    window.addEventListener('pageshow', followOtherTabs, { signal: watching.signal });
    return () => watching.abort();
  }, []);

  useEffect(() => {
    if (isOrphaned) useAuthStore.getState().logout();
  }, [isOrphaned]);

  return null;
}

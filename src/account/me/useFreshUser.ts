import { useEffect } from 'react';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { authApi } from '#core/session/authApi.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { onEveryReturn } from '#platform/onEveryReturn.ts';

/** Roles are granted elsewhere while the page is open. A failure leaves the stored user as it is. */
export function useFreshUser(isEnabled: boolean): void {
  useEffect(() => {
    if (!isEnabled) return;
    const open = new AbortController();
    async function refresh() {
      const known = useAuthStore.getState().user;
      const answer = await authApi.getMe().catch(() => null);
      const { user } = recordOf(answer?.data);
      const session = useAuthStore.getState();
      // Closing a file chooser asks too, and what was saved since is newer than this answer.
      const isOvertaken = session.user !== known;
      if (answer?.success && isRecord(user) && !isOvertaken && !open.signal.aborted) session.updateUser(user);
    }
    void refresh();
    onEveryReturn(refresh, open.signal);
    return () => open.abort();
  }, [isEnabled]);
}

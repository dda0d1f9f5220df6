import { useEffect, useRef } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import { userRoleCodes } from '#core/session/roles.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';

/**
 * Reads one's applications again: they were read beside the roles that the session remembered, and the platform may since
 * have told that one has ended.
 */
export function useApplicationUpdates({ refresh }: Pick<ServerData<unknown>, 'refresh'>): void {
  const roles = useAuthStore(({ user }) => userRoleCodes(user).join());
  const readWith = useRef(roles);
  useEffect(() => {
    if (readWith.current !== roles) refresh();
    readWith.current = roles;
  }, [roles, refresh]);
}

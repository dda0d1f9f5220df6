import { useEffect, useRef } from 'react';
import type { ServerData } from '#core/data/useServerData.ts';
import { userRoleCodes } from '#core/session/roles.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { submissionUnderWay } from './roleApplication.ts';

/** Reads one's applications again once something else has changed how they stand. */
export function useApplicationUpdates({ reload, refresh }: Pick<ServerData<unknown>, 'reload' | 'refresh'>): void {
  // Who leaves a form while it is on its way finds the status from before on the next page.
  useEffect(() => {
    void submissionUnderWay?.then(reload);
  }, [reload]);

  // They were read beside the roles that the session remembered; the platform may since have told that one has ended.
  const roles = useAuthStore(({ user }) => userRoleCodes(user).join());
  const readWith = useRef(roles);
  useEffect(() => {
    if (readWith.current !== roles) refresh();
    readWith.current = roles;
  }, [roles, refresh]);
}

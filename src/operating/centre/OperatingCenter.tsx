import { useEffect } from 'react';
import { Navigate } from 'react-router';
import { resolveIdentity } from '#core/session/identity.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { tabStorage } from '#platform/storage.ts';
import { operatingCenterTarget } from './operatingCenterTarget.ts';

/** No page of its own: it hands a role holder on to their console. */
export function OperatingCenter() {
  const target = operatingCenterTarget(resolveIdentity(useAuthStore((session) => session.user)));
  useEffect(() => void tabStorage.write('BRISEL_OPERATING_CENTER_LAST_TARGET', target), [target]);
  return <Navigate to={target} replace />;
}

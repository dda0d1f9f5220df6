import { useLocation, useNavigate } from 'react-router';
import { useAuthStore } from '#core/session/sessionStore.ts';

/** Runs an action for a signed-in person, sends anybody else to the login page, which leads back to here. */
export function useRequireAuth(): (action: () => void) => void {
  const { pathname, search } = useLocation();
  const navigate = useNavigate();
  const requireAuth = useAuthStore((session) => session.requireAuth);
  const toLogin = (path: string) => navigate(path, { state: { from: pathname + search } });
  return (action) => requireAuth(toLogin, action);
}

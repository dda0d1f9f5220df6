import { useOutletContext } from 'react-router';
import { useAuthStore } from '#core/session/sessionStore.ts';

type RequireAuth = (action: () => void) => void;

/** Runs an action for a signed-in person, sends anybody else to the login page. */
export function useRequireAuth(): RequireAuth {
  const frame = useOutletContext<{ requireAuth?: RequireAuth } | null>();
  const ofSession = useAuthStore((session) => session.requireAuth);
  return frame?.requireAuth ?? ofSession;
}

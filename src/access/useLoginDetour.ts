import { useEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useAuthStore } from '#core/session/sessionStore.ts';

/** Of the last form that was left for the login. In memory only, as it names people and phone numbers. */
let waiting: { page: string; values: unknown } | null = null;

/**
 * For a form that anybody may fill in, but only a signed-in person may send: what was entered waits while they sign in,
 * and is `kept` for them when the login page leads back.
 */
export function useLoginDetour<Values>() {
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  const isSignedIn = useAuthStore((session) => Boolean(session.token && session.user?.id));
  const page = pathname + search;
  const [kept] = useState(() => (waiting?.page === page ? (waiting.values as Values) : undefined));
  useEffect(() => {
    waiting = null;
  }, []);

  function goToLogin(values: Values) {
    waiting = { page, values };
    navigate('/login', { state: { from: page } });
  }
  return { isSignedIn, kept, goToLogin };
}

import { useEffect, useRef, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useAuthStore } from '#core/session/sessionStore.ts';

/** Of the last page that was left. In memory only, as it names people and phone numbers. */
let waiting: { page: string; ownerId: string | undefined; entries: object; isForLogin: boolean } | null = null;

/** What was only left waits no longer than the session. */
function forgetAtSignOut() {
  const left = waiting;
  const stop = useAuthStore.subscribe(({ user }) => {
    if (user) return;
    if (waiting === left) waiting = null;
    stop();
  });
}

/**
 * For a page on which anybody may choose and type, but only a signed-in person may order: what its screen has asked to
 * `remember` waits while they sign in, and is `kept` for them when the login page leads back. With `outlastsLeaving`, it
 * also waits for who steps back to another page, until `forget`.
 */
export function useLoginDetour<Entries extends object>({ outlastsLeaving = false } = {}) {
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  const userId = useAuthStore(({ token, user }) => (token && user?.id) || undefined);
  const page = pathname + search;
  const [left] = useState(() => {
    if (waiting?.page !== page) return undefined;
    const isOwn = waiting.ownerId === userId || (waiting.isForLogin && !(userId && waiting.ownerId));
    return isOwn ? waiting : undefined;
  });

  // Whose entries they are: also somebody whose session has run out since.
  const ownerId = useRef(left?.ownerId);
  ownerId.current = userId ?? ownerId.current;
  const entries = useRef<Partial<Entries>>({});
  const isOnItsWay = useRef(false);
  const isForgotten = useRef(false);
  useEffect(() => {
    waiting = null;
    return () => {
      const isForLogin = isOnItsWay.current || window.location.pathname === '/login';
      if (isForgotten.current || !(isForLogin || outlastsLeaving)) return;
      waiting = { page, ownerId: ownerId.current, entries: entries.current, isForLogin };
      if (!isForLogin) forgetAtSignOut();
    };
  }, [page, outlastsLeaving]);

  return {
    isSignedIn: userId !== undefined,
    kept: left?.page === page ? (left.entries as Partial<Entries>) : undefined,
    /** To be called at every drawing; parts of a page may each call it for their own entries. */
    remember: (part: Partial<Entries>) => void Object.assign(entries.current, part),
    /** What was typed for an order isn't meant for the next. */
    forget() {
      isForgotten.current = true;
    },
    goToLogin() {
      isOnItsWay.current = true;
      navigate('/login', { state: { from: page } });
    },
  };
}

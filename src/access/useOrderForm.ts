import { useEffect, useRef, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { keepTyped, readTyped } from '#core/orders/offerMemory.ts';
import { useOffer } from '#core/orders/useOffer.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';

/**
 * The form in which an offer is ordered: anybody may fill it, only a signed-in person may send it. What it has asked to
 * `remember` is `kept` for its buyer, from wherever they come back.
 */
export function useOrderForm<Entries extends object>(offer: string) {
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  const userId = useAuthStore(({ token, user }) => (token && user?.id) || '');
  useOffer(offer);
  const [left] = useState(() => ({ offer, ...readTyped(offer) }));

  // Whose entries they are: also somebody whose session has run out since.
  const ownerId = useRef(left.ownerId ?? '');
  ownerId.current = userId || ownerId.current;
  const entries = useRef<Partial<Entries>>({});
  const isOnItsWay = useRef(false);
  useEffect(() => {
    const keep = () => {
      const isForLogin = isOnItsWay.current || window.location.pathname === '/login';
      keepTyped(offer, { ownerId: ownerId.current, isForLogin, entries: { ...entries.current } });
    };
    // A reload, or a phone that drops a hidden tab, draws nothing any more.
    document.addEventListener('visibilitychange', keep);
    return () => {
      document.removeEventListener('visibilitychange', keep);
      keep();
    };
  }, [offer]);

  return {
    isSignedIn: userId !== '',
    kept: left.offer === offer ? (left.entries as Partial<Entries> | undefined) : undefined,
    /** To be called at every drawing; parts of a page may each call it for their own entries. */
    remember: (part: Partial<Entries>) => void Object.assign(entries.current, part),
    goToLogin() {
      isOnItsWay.current = true;
      navigate('/login', { state: { from: pathname + search } });
    },
  };
}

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
  const [left] = useState(() => ({ offer, entries: readTyped(offer) }));

  const typed = useRef({ writerId: '', entries: {} as Partial<Entries> }).current;
  // Also somebody whose session has run out since.
  typed.writerId = userId || typed.writerId;
  useEffect(() => {
    keepTyped(offer, typed);
    return () => keepTyped(offer, { ...typed, entries: { ...typed.entries } });
  }, [offer, typed]);

  return {
    isSignedIn: userId !== '',
    kept: left.offer === offer ? (left.entries as Partial<Entries> | undefined) : undefined,
    /** To be called at every drawing; parts of a page may each call it for their own entries. */
    remember: (part: Partial<Entries>) => void Object.assign(typed.entries, part),
    goToLogin: () => navigate('/login', { state: { from: pathname + search } }),
  };
}

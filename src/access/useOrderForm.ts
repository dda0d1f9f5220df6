import { useEffect, useRef, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { ORDER_FORM } from '#core/orders/offerMemory.ts';
import { useOffer } from '#core/orders/useOffer.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useTyped } from '#core/session/useTyped.ts';

const isWritten = (entry: unknown): boolean =>
  entry !== null && typeof entry === 'object' ? Object.values(entry).some(isWritten) : Boolean(entry);

/**
 * The form in which an offer is ordered: anybody may fill it, only a signed-in person may send it. What it has asked to
 * `remember` is `kept` for its buyer, from wherever they come back.
 */
export function useOrderForm<Entries extends object>(offer: string) {
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  const isSignedIn = useAuthStore(({ token, user }) => Boolean(token && user?.id));
  useOffer(offer);
  const [typed, setTyped] = useTyped<Partial<Entries>>(
    ORDER_FORM,
    {},
    { about: offer, isUnsaved: isWritten, outlastsReload: true },
  );
  const [left] = useState({ offer, typed });

  // Held by the form's sheet as it is, since parts of the page are drawn without this one.
  const entries = useRef<Partial<Entries>>({ ...typed }).current;
  useEffect(() => {
    setTyped(entries);
    return () => setTyped({ ...entries });
  }, [setTyped, entries]);

  return {
    isSignedIn,
    kept: left.offer === offer ? left.typed : undefined,
    /** To be called at every drawing; parts of a page may each call it for their own entries. */
    remember: (part: Partial<Entries>) => void Object.assign(entries, part),
    goToLogin: () => navigate('/login', { state: { from: pathname + search } }),
  };
}

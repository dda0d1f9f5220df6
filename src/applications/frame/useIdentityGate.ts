import { useEffect, useRef } from 'react';
import { useNavigate } from 'react-router';
import { requireRealNameVerification } from '#core/requireRealNameVerification.ts';
import { refreshUser } from '#core/session/refreshUser.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { isRealNameVerified } from '#core/session/userRecord.ts';

/**
 * Sends a signed-in user without a verified name to the settings, and tells them why once per visit. A form that takes
 * a while until it keeps what is typed is left only when it `isReady`.
 */
export function useIdentityGate(purpose: string, isReady = true): void {
  const navigate = useNavigate();
  const isUnverified = useAuthStore(({ user }) => Boolean(user?.id) && !isRealNameVerified(user));
  const hasShown = useRef(false);
  const isHere = useRef(false);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);

  useEffect(() => {
    if (!isUnverified || !isReady || hasShown.current) return;
    hasShown.current = true;
    async function requireName() {
      // They may have verified it on another device since this session last asked.
      await refreshUser();
      const { user } = useAuthStore.getState();
      if (isHere.current && user?.id && !isRealNameVerified(user)) requireRealNameVerification(navigate, purpose);
    }
    void requireName();
  }, [isUnverified, isReady, navigate, purpose]);
}

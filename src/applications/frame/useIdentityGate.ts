import { useEffect, useRef } from 'react';
import { useNavigate } from 'react-router';
import { requireRealNameVerification } from '#core/navigation.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { isRealNameVerified } from '#core/session/userRecord.ts';

/** Sends a signed-in user without a verified name to the settings, and tells them why once per visit. */
export function useIdentityGate(purpose: string): void {
  const navigate = useNavigate();
  const isUnverified = useAuthStore(({ user }) => Boolean(user?.id) && !isRealNameVerified(user));
  const hasShown = useRef(false);
  useEffect(() => {
    if (!isUnverified || hasShown.current) return;
    hasShown.current = true;
    requireRealNameVerification(navigate, purpose);
  }, [isUnverified, navigate, purpose]);
}

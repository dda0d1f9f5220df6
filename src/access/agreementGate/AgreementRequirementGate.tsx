import { useState } from 'react';
import { useMatch } from 'react-router';
import { lazyOverlay } from '#core/lazyScreen.tsx';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import type { Ticks } from './AgreementSheet.tsx';
import { usePendingRequirements } from './usePendingRequirements.ts';

const AgreementSheet = lazyOverlay(() => import('./AgreementSheet.tsx'), 'AgreementSheet');

/** Puts the agreements that wait for a signature in front of the user, wherever they are. */
export function AgreementRequirementGate() {
  const token = useAuthStore((session) => session.token);
  const userId = useAuthStore((session) => session.user?.id);
  if (!token || !userId || isLocalPreviewToken(token)) return null;
  // Another session starts afresh: its own list, its own ticks, nothing set aside.
  return <SessionGate key={`${userId} ${token}`} userId={userId} />;
}

function SessionGate({ userId }: { userId: string }) {
  const pending = usePendingRequirements(userId);
  const [ticks, setTicks] = useState<Ticks>({ main: false, separate: false });
  const [isSetAside, setSetAside] = useState(false);
  // There the welcome is still being read.
  const isOnLoginPage = useMatch('/login') !== null;

  if (!pending.needsAttention || isSetAside || isOnLoginPage) return null;
  return (
    <AgreementSheet
      userId={userId}
      pending={pending}
      ticks={ticks}
      onTick={setTicks}
      onSetAside={() => setSetAside(true)}
    />
  );
}

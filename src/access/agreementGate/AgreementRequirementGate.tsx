import { useState } from 'react';
import { useMatch } from 'react-router';
import { lazyOverlay } from '#core/lazyScreen.tsx';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import type { Ticks } from './AgreementSheet.tsx';
import { usePendingRequirements } from './usePendingRequirements.ts';

const AgreementSheet = lazyOverlay(() => import('./AgreementSheet.tsx'), 'AgreementSheet');
const TopStrip = lazyOverlay(() => import('#ui/page/TopStrip.tsx'), 'TopStrip');

/** Puts the agreements that wait for a signature in front of the user, wherever they are. */
export function AgreementRequirementGate() {
  const token = useAuthStore((session) => session.token);
  const userId = useAuthStore((session) => session.user?.id);
  if (!token || !userId || isLocalPreviewToken(token)) return null;
  // Another session starts afresh: its own list, its own ticks, nothing set aside.
  return <SessionGate key={`${userId} ${token}`} userId={userId} />;
}

const NO_TICKS: Ticks = { main: false, separate: false };

function SessionGate({ userId }: { userId: string }) {
  const pending = usePendingRequirements(userId);
  const [ticked, setTicked] = useState({ ticks: NO_TICKS, documents: [] as string[] });
  const [isSetAside, setSetAside] = useState(false);
  // There the welcome is still being read.
  const isOnLoginPage = useMatch('/login') !== null;

  if (!pending.needsAttention || isSetAside || isOnLoginPage) return null;
  // Nothing is known to wait: that is no reason to cover the page.
  if (pending.requirements.length === 0) {
    return (
      <TopStrip label="协议确认" action="重试" onAct={pending.verify}>
        协议确认状态读取失败，请重试。
      </TopStrip>
    );
  }

  // Nobody has agreed to a document, or a version, that joined the list after the tick.
  const documents = pending.requirements.map(({ id, agreementVersion }) => `${id} ${agreementVersion}`);
  const ticks = documents.every((document) => ticked.documents.includes(document)) ? ticked.ticks : NO_TICKS;
  return (
    <AgreementSheet
      userId={userId}
      pending={pending}
      ticks={ticks}
      onTick={(changed) => setTicked({ ticks: changed, documents })}
      onSetAside={() => setSetAside(true)}
    />
  );
}

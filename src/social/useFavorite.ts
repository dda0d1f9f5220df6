import { useMemo, useState } from 'react';
import { useRequireAuth } from '#access/useRequireAuth.ts';
import { outcomeMessage } from '#core/data/uncertainOutcome.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { sendAndFindOut } from '#core/data/useWrite.ts';
import { isAnotherSignedIn, useAuthStore } from '#core/session/sessionStore.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { type FavoriteTarget, getFavoriteState, toggleFavorite } from './favoriteApi.ts';
import { withRequestTimeout } from './withRequestTimeout.ts';

/** The presses of one person on one target. */
interface Presses {
  subject: string;
  /** What the server answered last. */
  confirmed?: boolean;
  unanswered: number;
  queue: Promise<void>;
}

/**
 * The mark of one favourite. It flips at the press; quick presses go out one after another, so the answer to the last
 * one decides. Without an id nothing is asked or sent.
 */
export function useFavorite(
  target: FavoriteTarget,
  onFailure: (message: string) => void = browserFeedback.alert,
  failure = '收藏失败，请稍后再试。',
) {
  const { targetType, targetId = '' } = target;
  const user = useAuthStore((session) => session.user);
  const requireAuth = useRequireAuth();
  const stored = useServerData([targetType, targetId], () => getFavoriteState(targetType, targetId), {
    enabled: Boolean(user?.id),
  });
  const subject = JSON.stringify([user?.id, targetType, targetId]);
  const presses = useMemo<Presses>(() => ({ subject, unanswered: 0, queue: Promise.resolve() }), [subject]);
  const [, redraw] = useState({});

  async function send() {
    if (isAnotherSignedIn(user)) return;
    const before = presses.confirmed ?? stored.data?.isCollected;
    // Pressed again, a toggle that was carried out would be undone.
    async function findOut() {
      const now = await withRequestTimeout(getFavoriteState(targetType, targetId));
      return before === undefined || now.isCollected === before ? undefined : now;
    }
    try {
      presses.confirmed = (await sendAndFindOut(() => withRequestTimeout(toggleFavorite(target)), findOut)).isCollected;
    } catch (error) {
      if (!isAnotherSignedIn(user)) onFailure(outcomeMessage(error, failure, target.title));
    }
    presses.unanswered -= 1;
    redraw({});
  }

  function press() {
    if (!targetId) return;
    presses.unanswered += 1;
    presses.queue = presses.queue.then(send);
    redraw({});
  }

  const isKept = presses.confirmed ?? stored.data?.isCollected ?? false;
  return {
    favorite: presses.unanswered % 2 === 0 ? isKept : !isKept,
    isPending: presses.unanswered > 0,
    /** Sends a visitor to the login page instead. */
    toggle: () => requireAuth(press),
  };
}

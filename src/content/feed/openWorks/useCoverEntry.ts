import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { historyIndex, locationPath } from '#core/navigation.ts';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';

/** Where the feed's own entry stands in the history, on the entry of a work that covers it. */
function feedIndexOf(state: unknown): number | null {
  const { feedIndex } = recordOf(state);
  return typeof feedIndex === 'number' ? feedIndex : null;
}

/** A navigation state that asks for nothing any more. */
export function emptiedState(state: unknown): ServerRecord {
  const feedIndex = feedIndexOf(state);
  return feedIndex === null ? {} : { feedIndex };
}

/**
 * A work that covers the feed looks like a page, so going back must close it rather than leave the site. The
 * returned function gives it a history entry at the feed's address; closing the work gives that entry up again.
 */
export function useCoverEntry(isCovered: boolean, uncover: () => void): () => void {
  const location = useLocation();
  const navigate = useNavigate();
  const feedIndex = feedIndexOf(location.state);

  const before = useRef({ isCovered, feedIndex });
  const follow = useEffectEvent((now: typeof before.current) => {
    const was = before.current;
    const hasGoneBack = was.feedIndex !== null && (now.feedIndex ?? -1) < was.feedIndex;
    // The entry that going back has reached may once have been a work's too; the person wants to stay on it.
    before.current = hasGoneBack ? { ...now, isCovered: false } : now;
    if (hasGoneBack) uncover();
    else if (was.isCovered && !now.isCovered && now.feedIndex !== null) {
      const steps = now.feedIndex - historyIndex();
      if (steps < 0) navigate(steps);
    }
  });
  useLayoutEffect(() => {
    follow({ isCovered, feedIndex });
  }, [isCovered, feedIndex]);

  return () => {
    if (!isCovered) navigate(locationPath(location), { state: { feedIndex: historyIndex() } });
  };
}

import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { historyIndex, locationPath } from '#core/navigation.ts';
import { listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';

/** On the entry of an open work: where the feed's own entry, and that of a work below it, stand in the history. */
const indexesBelow = (state: unknown) => listOf(recordOf(state).below).map(Number);

/** A navigation state that asks for nothing any more. */
export function emptiedState(state: unknown): ServerRecord {
  const below = indexesBelow(state);
  return below.length > 0 ? { below } : {};
}

/**
 * A work over the feed looks like a page, so going back must close it rather than leave the site, also once it plays in
 * the small window. The returned function gives the next work a history entry at the feed's address; closing the work
 * gives that entry up again. `close` closes that many of the open works, the uppermost first.
 */
export function useCoverEntry(openWorks: number, close: (count: number) => void): () => void {
  const location = useLocation();
  const navigate = useNavigate();
  const below = indexesBelow(location.state);

  const before = useRef({ openWorks, below });
  const follow = useEffectEvent(() => {
    history.scrollRestoration = 'auto';
    const was = before.current;
    before.current = { openWorks, below };
    const stepsBack = was.below.length - below.length;
    if (stepsBack > 0) {
      // The entry that was reached may once have been a work's too; the person wants to stay on it.
      before.current.openWorks = Math.max(0, openWorks - stepsBack);
      return close(stepsBack);
    }
    const closed = was.openWorks - openWorks;
    if (closed <= 0 || below.length === 0) return;
    const left = below.slice(0, -closed);
    before.current.below = left;
    const steps = (below[left.length] ?? 0) - historyIndex();
    if (steps < 0) navigate(steps);
  });
  useLayoutEffect(() => follow(), [openWorks, below.length]);

  return () => {
    // The feed may be scrolled under the small window: the step back to this entry must not undo that.
    history.scrollRestoration = 'manual';
    void navigate(locationPath(location), { state: { below: [...below, historyIndex()] } });
    history.scrollRestoration = 'auto';
  };
}

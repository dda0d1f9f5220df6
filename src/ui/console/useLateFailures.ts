import { useEffect, useEffectEvent } from 'react';
import { currentUserId } from '#core/session/ownState.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { useIsShown } from '#core/useIsShown.ts';
import type { ActionRunner } from './actions.tsx';

/** `runner`, whose notice also tells who was at another page meanwhile why something was refused, once they are back. */
export function useLateFailures(page: string, runner: ActionRunner): ActionRunner {
  const isShown = useIsShown();
  const [untold, setUntold] = useTyped(`${page} failure`, '', { isUnsaved: () => false, isKept: () => true });

  const tellLate = useEffectEvent(() => {
    runner.tell({ tone: 'red', text: untold });
    setUntold('');
  });
  useEffect(() => {
    if (untold) tellLate();
  }, [untold]);

  return {
    ...runner,
    async run(entry, on, options) {
      const outcome = await runner.run(entry, on, options);
      // That a session has run out is told by the login.
      if (outcome.failure && !isShown.current && currentUserId()) setUntold(outcome.failure.message);
      return outcome;
    },
  };
}

import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { locationPath } from '#core/navigation.ts';
import type { ServerRecord } from '#core/serverValues.ts';

/**
 * A choice of tabs that the history entry may name (`named`); the later of the two holds. Chosen with a `state`, it
 * is written into the entry, and so outlasts a reload and a return.
 */
export function useRememberedChoice<Choice>(named: Choice | undefined, otherwise: Choice) {
  const location = useLocation();
  const navigate = useNavigate();
  const [held, hold] = useState({ entry: location.key, choice: named ?? otherwise });
  if (held.entry !== location.key) hold({ entry: location.key, choice: named ?? held.choice });

  function choose(choice: Choice, state?: ServerRecord) {
    hold({ entry: location.key, choice });
    if (state) navigate(locationPath(location), { replace: true, state });
  }
  return [held.choice, choose] as const;
}

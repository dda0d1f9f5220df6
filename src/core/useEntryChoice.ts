import { useLocation, useNavigate } from 'react-router';
import { locationPath } from '#core/navigation.ts';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';

/**
 * A choice on a page, by the name under which its history entry holds it: so it outlasts a reload and a look at another
 * page, and whoever opens the page may make it. What else the entry says stays, unless it is chosen along.
 */
export function useEntryChoice<Choice extends string>(name: string, choices: readonly Choice[], otherwise: Choice) {
  const location = useLocation();
  const navigate = useNavigate();
  const state = recordOf(location.state);
  const chosen = choices.find((choice) => choice === state[name]) ?? otherwise;
  const choose = (choice: Choice, along?: ServerRecord) =>
    navigate(locationPath(location), { replace: true, state: { ...state, ...along, [name]: choice } });
  return [chosen, choose] as const;
}

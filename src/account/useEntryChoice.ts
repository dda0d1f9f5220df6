import { useLocation, useNavigate } from 'react-router';
import { locationPath } from '#core/navigation.ts';
import { recordOf } from '#core/serverValues.ts';

/** A choice that is written into the history entry, and so is still there after a look at another page. */
export function useEntryChoice<Choice extends string>(name: string, choices: readonly Choice[], otherwise: Choice) {
  const location = useLocation();
  const navigate = useNavigate();
  const state = recordOf(location.state);
  const chosen = choices.find((choice) => choice === state[name]) ?? otherwise;
  const choose = (choice: Choice) =>
    navigate(locationPath(location), { replace: true, state: { ...state, [name]: choice } });
  return [chosen, choose] as const;
}

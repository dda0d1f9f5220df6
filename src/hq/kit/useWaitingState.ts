import { useState } from 'react';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';

interface WaitingOptions {
  /** What it was typed about; for another record the form begins afresh. */
  recordId?: string;
  outlastsLeaving?: boolean;
}

interface Waiting<State> {
  recordId: string;
  state: State;
}

/** What was typed into `form` waits for an operator whose session ran out or, if asked for, who looked elsewhere. */
export function useWaitingState<State>(
  form: object,
  initial: State,
  { recordId = '', ...options }: WaitingOptions = {},
) {
  const userId = useAuthStore(({ user }) => user?.id);
  const { resumed } = useInterruptedValues(
    form,
    userId,
    (): Waiting<State> | undefined => (state === initial ? undefined : { recordId, state }),
    options,
  );
  const [state, setState] = useState(resumed?.recordId === recordId ? resumed.state : initial);
  return [state, setState] as const;
}

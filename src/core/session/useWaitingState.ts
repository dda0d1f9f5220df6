import { useState } from 'react';
import { useAuthStore } from './sessionStore.ts';
import { useInterruptedValues } from './useInterruptedValues.ts';

interface WaitingOptions {
  /** What it was typed about; for another record the form begins afresh. */
  recordId?: string;
  outlastsLeaving?: boolean;
}

interface Waiting<State> {
  recordId: string;
  state: State;
}

/** What was typed into `form` waits for somebody whose session ran out or, if asked for, who looked elsewhere. */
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

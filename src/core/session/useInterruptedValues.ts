import { useEffect, useEffectEvent, useState } from 'react';
import { useAuthStore } from './sessionStore.ts';

/** In memory only: nothing gets onto the device that its applicant hasn't saved. */
let interrupted = new WeakMap<object, { userId: string; values: unknown }>();

export const leftIn = (form: object) => interrupted.get(form);

/** When somebody signs out. */
export function forgetInterruptedValues(): void {
  interrupted = new WeakMap();
}

/**
 * A session may run out under a half-filled form, most likely as it is submitted. Its values wait for the same user to
 * open it again. `valuesNow` gives nothing while there is nothing to keep. With `outlastsLeaving`, they also wait while
 * the user looks at another page, even if the session runs out there: a long form is easily left for the order that an
 * alert tells of.
 */
export function useInterruptedValues<Values>(
  form: object,
  userId: string | null | undefined,
  valuesNow: () => Values | undefined,
  { outlastsLeaving = false } = {},
) {
  const [left] = useState(() => interrupted.get(form));
  const resumed = left && left.userId === userId ? (left.values as Values) : undefined;

  const keep = useEffectEvent((userId: string) => {
    const values = valuesNow();
    if (values) interrupted.set(form, { userId, values });
  });
  useEffect(() => {
    if (!userId) return;
    interrupted.delete(form);
    const stop = useAuthStore.subscribe(({ user }) => user || keep(userId));
    return () => {
      stop();
      if (outlastsLeaving && useAuthStore.getState().user?.id === userId) keep(userId);
    };
  }, [form, userId, outlastsLeaving]);

  return { resumed, isInterrupted: left !== undefined && !userId };
}

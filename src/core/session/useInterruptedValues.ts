import { useEffect, useEffectEvent, useState } from 'react';
import { useAuthStore } from './sessionStore.ts';

/** In memory only: nothing gets onto the device that its applicant hasn't saved. */
const interrupted = new WeakMap<object, { userId: string; values: unknown }>();

/**
 * A session may run out under a half-filled form, most likely as it is submitted. Its values wait for the same user to
 * open it again. `valuesNow` gives nothing while there is nothing to keep.
 */
export function useInterruptedValues<Values>(
  form: object,
  userId: string | null | undefined,
  valuesNow: () => Values | undefined,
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
    return useAuthStore.subscribe(({ user }) => user || keep(userId));
  }, [form, userId]);

  return { resumed, isInterrupted: left !== undefined && !userId };
}

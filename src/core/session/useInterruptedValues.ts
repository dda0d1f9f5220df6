import { useEffect, useEffectEvent, useState } from 'react';
import { useAuthStore } from './sessionStore.ts';

/** In memory only: nothing gets onto the device that its applicant hasn't saved. */
const interrupted = new WeakMap<object, { userId: string; values: unknown }>();

/** What was only left waits no longer than the session. */
function forgetAtSignOut(form: object) {
  const kept = interrupted.get(form);
  const stop = useAuthStore.subscribe(({ user }) => {
    if (user) return;
    if (interrupted.get(form) === kept) interrupted.delete(form);
    stop();
  });
}

/**
 * A session may run out under a half-filled form, most likely as it is submitted. Its values wait for the same user to
 * open it again. `valuesNow` gives nothing while there is nothing to keep. With `outlastsLeaving`, they also wait while
 * the user looks at another page: a long form is easily left for the order that an alert tells of.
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
      if (!outlastsLeaving || useAuthStore.getState().user?.id !== userId) return;
      keep(userId);
      forgetAtSignOut(form);
    };
  }, [form, userId, outlastsLeaving]);

  return { resumed, isInterrupted: left !== undefined && !userId };
}

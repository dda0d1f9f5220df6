import { useEffect, useEffectEvent, useState } from 'react';
import { useAuthStore } from './sessionStore.ts';

/** In memory only: nothing gets onto the device that its applicant hasn't saved. */
let interrupted = new WeakMap<object, { userId: string; values: unknown }>();

/** What was left unsaved, with its owner's id: a reload of whatever page is looked at now would throw it away. */
const unsaved = new Map<object, string>();

function askBeforeUnload(event: Event) {
  const userId = useAuthStore.getState().user?.id;
  if ([...unsaved.values()].some((ownerId) => ownerId === userId)) event.preventDefault();
}

/** When somebody signs out. */
export function forgetInterruptedValues(): void {
  interrupted = new WeakMap();
  unsaved.clear();
}

interface InterruptedOptions {
  outlastsLeaving?: boolean;
  isUnsaved?: () => boolean;
}

/**
 * A session may run out under a half-filled form, most likely as it is submitted. Its values wait for the same user to
 * open it again. `valuesNow` gives nothing while there is nothing to keep. With `outlastsLeaving`, they also wait while
 * the user looks at another page, even if the session runs out there: a long form is easily left for the order that an
 * alert tells of. Where `isUnsaved`, the browser asks there before a reload.
 */
export function useInterruptedValues<Values>(
  form: object,
  userId: string | null | undefined,
  valuesNow: () => Values | undefined,
  { outlastsLeaving = false, isUnsaved }: InterruptedOptions = {},
) {
  const [left] = useState(() => interrupted.get(form));
  const resumed = left && left.userId === userId ? (left.values as Values) : undefined;

  const keep = useEffectEvent((userId: string) => {
    const values = valuesNow();
    if (values) interrupted.set(form, { userId, values });
  });
  const leave = useEffectEvent((userId: string) => {
    keep(userId);
    if (!isUnsaved?.()) return;
    unsaved.set(form, userId);
    window.addEventListener('beforeunload', askBeforeUnload);
  });
  useEffect(() => {
    if (!userId) return;
    interrupted.delete(form);
    unsaved.delete(form);
    const stop = useAuthStore.subscribe(({ user }) => user || keep(userId));
    return () => {
      stop();
      if (outlastsLeaving && useAuthStore.getState().user?.id === userId) leave(userId);
    };
  }, [form, userId, outlastsLeaving]);

  return { resumed, isInterrupted: left !== undefined && !userId };
}

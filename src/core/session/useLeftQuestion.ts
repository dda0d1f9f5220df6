import { useEffect, useEffectEvent } from 'react';
import { currentUserId } from './ownState.ts';
import { leftIn } from './useInterruptedValues.ts';

const left = new Set<object>();

/** Nobody else knows what waits; while nobody is signed in, its writer may be about to be. */
function ask(event: Event) {
  const userId = currentUserId();
  const waits = (form: object) => {
    const { userId: ownerId, values } = leftIn(form) ?? {};
    return values !== undefined && (!userId || ownerId === userId);
  };
  if ([...left].some(waits)) event.preventDefault();
}

/**
 * For a form whose interrupted values outlast its page: what waits there unsaved would go with a reload of any other
 * page, too, and so the browser asks first.
 */
export function useLeftQuestion(form: object, holdsUnsaved: () => boolean): void {
  const leave = useEffectEvent(() => holdsUnsaved() && left.add(form));
  useEffect(() => {
    left.delete(form);
    window.addEventListener('beforeunload', ask);
    return () => void leave();
  }, [form]);
}

import { useEffect, useEffectEvent } from 'react';
import { isInterrupted } from './useInterruptedValues.ts';

const left = new Set<object>();

function ask(event: Event) {
  if ([...left].some(isInterrupted)) event.preventDefault();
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

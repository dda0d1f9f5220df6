import { useEffect, useEffectEvent } from 'react';

/** The browser asks before a reload or a closed tab throws away what was typed. */
export function useUnloadQuestion(holdsUnsaved: boolean | (() => boolean)): void {
  const ask = useEffectEvent((event: Event) => {
    if (typeof holdsUnsaved === 'function' ? holdsUnsaved() : holdsUnsaved) event.preventDefault();
  });
  useEffect(() => {
    window.addEventListener('beforeunload', ask);
    return () => window.removeEventListener('beforeunload', ask);
  }, []);
}

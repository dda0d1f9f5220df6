import { useEffect, useEffectEvent } from 'react';
import { onEveryReturn } from '#platform/onEveryReturn.ts';

/** Does the latest `work` whenever the user comes back to the window. */
export function useEveryReturn(work: () => unknown): void {
  const doLatest = useEffectEvent(() => void work());
  useEffect(() => {
    const open = new AbortController();
    onEveryReturn(() => doLatest(), open.signal);
    return () => open.abort();
  }, []);
}

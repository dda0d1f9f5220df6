import { useCallback, useRef } from 'react';

/**
 * Always the same function, which does what the latest drawing gave it. Rows that take it can be a `memo`, and a long
 * list isn't drawn again for every key.
 */
export function useSteady<Args extends unknown[]>(work: (...args: Args) => void): (...args: Args) => void {
  const latest = useRef(work);
  latest.current = work;
  return useCallback((...args: Args) => latest.current(...args), []);
}

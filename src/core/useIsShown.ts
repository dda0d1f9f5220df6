import { useLayoutEffect, useRef } from 'react';

/** For an answer that may come late: whether the screen that asked is still there. */
export function useIsShown(): { readonly current: boolean } {
  const isShown = useRef(false);
  // A screen that was left stays mounted, hidden, until the next one's file is there; only layout effects end at once.
  useLayoutEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return isShown;
}

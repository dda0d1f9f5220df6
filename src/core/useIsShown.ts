import { useEffect, useRef } from 'react';

/** For an answer that may come late: whether the screen that asked is still there. */
export function useIsShown(): { readonly current: boolean } {
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return isShown;
}

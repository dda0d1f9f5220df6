import { useLayoutEffect, useRef, useState } from 'react';
import { useLocation, useNavigationType } from 'react-router';

/** How far each entry of the history was scrolled when its list was left. */
const placesLeft = new Map<string, number>();

/**
 * For a list that is drawn once it has been read, by when the browser has given up on its old place. True when people
 * come back to one: then it has to be whole at once.
 */
export function useOldPlace(): boolean {
  const { key } = useLocation();
  const isReturn = useNavigationType() === 'POP';
  const [place] = useState(() => (isReturn ? placesLeft.get(key) : undefined));
  const entry = useRef(key);
  entry.current = key;

  useLayoutEffect(() => {
    if (place !== undefined) window.scrollTo(0, place);
    return () => void placesLeft.set(entry.current, window.scrollY);
  }, [place]);
  return place !== undefined;
}

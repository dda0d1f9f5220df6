/*
 * Scrolls the window to its top on mount and at each new pathname; a change of search or hash
 * alone leaves it.
 */
import { useEffect } from 'react';
import { useLocation } from 'react-router';

export function ScrollToTop() {
  const { pathname } = useLocation();
  useEffect(() => {
    window.scrollTo(0, 0);
  }, [pathname]);
  return null;
}

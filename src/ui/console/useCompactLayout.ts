import { useSyncExternalStore } from 'react';

function followWindow(notify: () => void) {
  window.addEventListener('resize', notify);
  return () => window.removeEventListener('resize', notify);
}

/** True while the window is at most this wide. */
export function useCompactLayout(maxWidth = 900): boolean {
  return useSyncExternalStore(
    followWindow,
    () => window.innerWidth <= maxWidth,
    () => false,
  );
}

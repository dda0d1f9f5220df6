import { useEffect } from 'react';
import { holdPage } from '#core/session/useTyped.ts';

/** The browser asks before a reload or a closed tab ends what no draft on the device can bring back. */
export function useUnloadQuestion(isAtRisk: boolean): void {
  useEffect(() => {
    if (!isAtRisk) return;
    window.addEventListener('beforeunload', holdPage);
    return () => window.removeEventListener('beforeunload', holdPage);
  }, [isAtRisk]);
}

import { useEffect, useEffectEvent } from 'react';
import { REQUIREMENTS_SIGNED_EVENT } from './agreementRequirements.ts';

/** The agreement gate lies over every page, and may sign what the page below it shows or waits for. */
export function useReloadOnSignature(reload: () => unknown): void {
  const readAgain = useEffectEvent(() => void reload());
  useEffect(() => {
    const listener = () => readAgain();
    window.addEventListener(REQUIREMENTS_SIGNED_EVENT, listener);
    return () => window.removeEventListener(REQUIREMENTS_SIGNED_EVENT, listener);
  }, []);
}

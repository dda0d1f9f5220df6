import { useEffect, useEffectEvent } from 'react';

const REQUIREMENTS_SIGNED_EVENT = 'agreements:requirements-signed';

/** The gate has sent signatures. */
export const announceSignatures = () => void window.dispatchEvent(new Event(REQUIREMENTS_SIGNED_EVENT));

/** The agreement gate lies over every page, and may sign what the page below it shows or waits for. */
export function useReloadOnSignature(reload: () => unknown): void {
  const readAgain = useEffectEvent(() => void reload());
  useEffect(() => {
    const listener = () => readAgain();
    window.addEventListener(REQUIREMENTS_SIGNED_EVENT, listener);
    return () => window.removeEventListener(REQUIREMENTS_SIGNED_EVENT, listener);
  }, []);
}

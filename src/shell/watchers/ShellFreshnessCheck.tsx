import { useEffect } from 'react';
import { writesSettled } from '#core/api/apiClient.ts';
import { isNewBuild, readDeployedBuild, rememberReloadInto } from '#core/deployedBuild.ts';
import { holdsInput } from './heldInput.ts';

const CHECK_INTERVAL_MS = 3000;

/** Notices that a new build was deployed while the page was open, and reloads into it. */
export function ShellFreshnessCheck() {
  useEffect(() => {
    let isAlive = true;
    let isChecking = false;
    let lastStart = 0;

    async function check({ isForced = false } = {}) {
      const now = Date.now();
      if (!isAlive || isChecking || (!isForced && now - lastStart < CHECK_INTERVAL_MS)) return;
      lastStart = now;
      isChecking = true;
      try {
        const deployed = await readDeployedBuild();
        if (!isNewBuild(deployed)) return;
        // The answer to an order must not be lost to the reload.
        await writesSettled();
        // Nor a half-filled form, whose writer comes back from picking a file or from reading the code in a message.
        if (!isAlive || holdsInput()) return;
        if (rememberReloadInto(deployed)) window.location.reload();
      } catch {
        // Offline or not readable: the next return to the page asks again.
      } finally {
        isChecking = false;
      }
    }

    const checkWhenVisible = () => {
      if (document.visibilityState === 'visible') void check();
    };
    const checkAgain = () => void check();
    void check({ isForced: true });
    document.addEventListener('visibilitychange', checkWhenVisible);
    window.addEventListener('focus', checkAgain);
    window.addEventListener('pageshow', checkAgain);
    return () => {
      isAlive = false;
      document.removeEventListener('visibilitychange', checkWhenVisible);
      window.removeEventListener('focus', checkAgain);
      window.removeEventListener('pageshow', checkAgain);
    };
  }, []);
  return null;
}

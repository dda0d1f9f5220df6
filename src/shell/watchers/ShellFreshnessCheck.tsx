import { useEffect } from 'react';
import { writesSettled } from '#core/api/apiClient.ts';
import { isNewBuild, readDeployedBuild, rememberReloadInto } from '#core/deployedBuild.ts';
import { onEveryReturn } from '#platform/onEveryReturn.ts';
import { holdsInput } from './heldInput.ts';

const CHECK_INTERVAL_MS = 3000;

/** Notices that a new build was deployed while the page was open, and reloads into it. */
export function ShellFreshnessCheck() {
  useEffect(() => {
    const watching = new AbortController();
    const { signal } = watching;
    let isChecking = false;
    let lastStart = 0;

    async function check() {
      const now = Date.now();
      if (isChecking || now - lastStart < CHECK_INTERVAL_MS) return;
      lastStart = now;
      isChecking = true;
      try {
        const deployed = await readDeployedBuild();
        if (!isNewBuild(deployed)) return;
        // The answer to an order must not be lost to the reload.
        await writesSettled();
        // Nor a half-filled form, whose writer comes back from picking a file or from reading the code in a message.
        if (signal.aborted || holdsInput()) return;
        if (rememberReloadInto(deployed)) window.location.reload();
      } catch {
        // Offline or not readable: the next return to the page asks again.
      } finally {
        isChecking = false;
      }
    }

    void check();
    onEveryReturn(check, signal);
    window.addEventListener('pageshow', check, { signal });
    return () => watching.abort();
  }, []);
  return null;
}

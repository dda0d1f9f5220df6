import { useCallback, useEffect, useRef, useState } from 'react';
import { onEveryReturn } from '#platform/onEveryReturn.ts';
import { loadMerchantProfiles, type PaymentMerchantProfile, syncMerchantProfiles } from './merchantProfiles.ts';

const RESYNC_MS = 30_000;
const READ_TIMEOUT_MS = 10_000;

export interface MerchantSync {
  entities?: PaymentMerchantProfile[];
  status: 'idle' | 'checking' | 'failed';
  syncedAt?: Date;
}

/**
 * Keeps a merchant's profiles in step with the provider: on every page, and while one of them waits. It serves one
 * session; what is under way when that ends is dropped.
 */
export function useMerchantSync(isMerchant: boolean, pathname: string, isOnCompletionPage: boolean): MerchantSync {
  const [state, setState] = useState<MerchantSync>({ status: 'idle' });
  const run = useRef({ isRunning: false, isWanted: false });

  const sync = useCallback(async () => {
    if (run.current.isRunning) return;
    const update = (changes: Partial<MerchantSync>) => setState((before) => ({ ...before, ...changes }));
    run.current.isRunning = true;
    update({ status: 'checking' });
    try {
      // What the platform knows comes at once; the provider may take its time.
      const entities = await loadMerchantProfiles(undefined, READ_TIMEOUT_MS).catch(() => null);
      if (!run.current.isWanted) return;
      if (entities) update({ entities });
      update({ entities: await syncMerchantProfiles(), status: 'idle', syncedAt: new Date() });
    } catch {
      update({ status: 'failed' });
    } finally {
      run.current.isRunning = false;
    }
  }, []);

  useEffect(() => {
    if (!isMerchant) return;
    run.current.isWanted = true;
    void sync();
    return () => {
      run.current.isWanted = false;
      // What was asked for may have been handed in there.
      if (isOnCompletionPage) setState((before) => ({ ...before, entities: undefined }));
    };
  }, [isMerchant, pathname, isOnCompletionPage, sync]);

  const isWaiting = isMerchant && state.entities?.some(({ profiles }) => profiles.some((own) => own.isWaiting));
  useEffect(() => {
    if (!isWaiting) return;
    const waiting = new AbortController();
    // Also in a hidden tab: its user is on the provider's page meanwhile.
    const timer = setInterval(sync, RESYNC_MS);
    onEveryReturn(sync, waiting.signal);
    return () => {
      clearInterval(timer);
      waiting.abort();
    };
  }, [isWaiting, sync]);

  return state;
}

/*
 * Probes a picked film, checks it against the limits of the signed-in account and keeps it in
 * state together with its preview address. Probing takes time, so a ref remembers the latest pick
 * and a result that was overtaken is dropped in silence.
 */
import { useEffect, useRef, useState } from 'react';
import { failureMessage } from '#core/api/types.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { getUploadLimits, limitFinding } from './uploadLimits.ts';
import { probeVideoFile, type VideoProbe } from './videoFile.ts';

/** The film that was picked last and is within the account's limits. A refused one leaves the one before it. */
export function usePickedVideo(failure: string) {
  const [probe, setProbe] = useState<VideoProbe | null>(null);
  const awaited = useRef<File | null>(null);

  // The cleanup runs when another probe replaces this one and on unmount, so the address lasts
  // just as long as the preview needs it.
  useEffect(() => (probe ? () => URL.revokeObjectURL(probe.previewUrl) : undefined), [probe]);
  useEffect(
    () => () => {
      // A probe still running at unmount then matches nothing: its address is released and no
      // alert appears.
      awaited.current = null;
    },
    [],
  );

  /** Tells whether it was taken. */
  async function pick(file: File): Promise<boolean> {
    awaited.current = file;
    try {
      const probed = await probeVideoFile(file);
      const finding = limitFinding(getUploadLimits(useAuthStore.getState().user), file.size, probed.durationSec);
      if (awaited.current === file && !finding) {
        setProbe(probed);
        return true;
      }
      // This probe never reached the state, so the effect above won't release its address.
      URL.revokeObjectURL(probed.previewUrl);
      if (awaited.current === file) browserFeedback.alert(finding);
    } catch (error) {
      if (awaited.current === file) browserFeedback.alert(failureMessage(error, failure));
    }
    return false;
  }

  return { probe, pick };
}

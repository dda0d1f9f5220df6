import { useState } from 'react';
import { isSameAnswer } from '#core/isSame.ts';

/**
 * A file's address as it was drawn first, while later answers name the same file: each may sign it anew, and its film
 * would start again. Once it fails, the latest one counts.
 */
export function useSteadyAddress(latest: string) {
  const [drawn, setDrawn] = useState(latest);
  const [failed, setFailed] = useState<string>();
  const address = drawn !== failed && isSameAnswer(drawn, latest) ? drawn : latest;
  if (address !== drawn) setDrawn(address);
  return { address, hasFailed: address === failed, onError: () => setFailed(address) };
}

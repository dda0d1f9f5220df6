import { useState } from 'react';
import { type ServerData, useServerData } from '#core/data/useServerData.ts';
import { useSteady } from '#core/useSteady.ts';

export type List<T> = ServerData<T[]> & {
  /** Takes over what the server has confirmed, without asking for the whole list again. */
  change: (change: (list: T[]) => T[]) => void;
};

/** One of the account page's lists. Without `load` it is empty, and nothing is asked. */
export function useList<T>(
  inputs: readonly (string | boolean | null | undefined)[],
  load: ((signal: AbortSignal) => Promise<T[]>) | null,
): List<T> {
  const read = useServerData([load !== null, ...inputs], load ?? (async () => []));
  const [changed, setChanged] = useState<{ of: T[]; list: T[] }>();
  const loaded = read.data;

  // The list may have been read anew since the write began whose answer this is.
  const change = useSteady((change: (list: T[]) => T[]) => {
    if (loaded) setChanged((before) => ({ of: loaded, list: change(before?.of === loaded ? before.list : loaded) }));
  });

  return read.status === 'ready' && changed?.of === read.data
    ? { ...read, data: changed.list, change }
    : { ...read, change };
}

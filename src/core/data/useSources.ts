import { useCallback, useRef } from 'react';
import { useIsShown } from '#core/useIsShown.ts';
import { type ServerData, useServerData } from './useServerData.ts';

export interface Source<T extends NonNullable<unknown> | null = NonNullable<unknown> | null> {
  /** Its name in the warning about what could not be read. */
  label: string;
  load: (signal: AbortSignal) => Promise<T>;
  /** Shown when the failure brings no words of its own. */
  failure?: string;
}

interface SourcesState {
  /** Some source has not answered yet, with data or a failure. */
  isLoading: boolean;
  isReloading: boolean;
  /** Those whose last load failed, in the order of the table; one that had data before keeps them. */
  failures: { label: string; message: string }[];
  /** Reads them all anew, and resolves when the last has ended. Always the same function. */
  reload: () => Promise<void>;
}

export type Sources<Table extends Record<string, Source>> = SourcesState & {
  [Key in keyof Table]: ServerData<Awaited<ReturnType<Table[Key]['load']>>>;
};

/**
 * The many reads of one page. Each is loading, failed or ready on its own, and none waits for another. The table keeps
 * its keys for the life of the page. A source that `isWanted` refuses is not asked for and stays "loading".
 */
export function useSources<Table extends Record<string, Source>>(
  table: Table,
  isWanted: (key: keyof Table) => boolean = () => true,
): Sources<Table> {
  const rows = Object.entries(table).map(([key, { label, load, failure }]) => {
    const enabled = isWanted(key);
    // The keys never change, so neither does the order of the hooks.
    return { key, label, enabled, source: useServerData([], load, { enabled, failure }) };
  });
  const wanted = rows.filter(({ enabled }) => enabled);

  const latest = useRef(wanted);
  latest.current = wanted;
  const isShown = useIsShown();
  const reload = useCallback(async () => {
    // It answers nobody, so nothing is asked for a page that was left.
    if (isShown.current) await Promise.all(latest.current.map(({ source }) => source.reload()));
  }, [isShown]);

  return {
    ...Object.fromEntries(rows.map(({ key, source }) => [key, source])),
    isLoading: wanted.some(({ source }) => source.status === 'loading'),
    isReloading: wanted.some(({ source }) => source.status === 'ready' && source.isReloading),
    failures: wanted.flatMap(({ label, source: { message } }) => (message ? { label, message } : [])),
    reload,
  } as Sources<Table>;
}

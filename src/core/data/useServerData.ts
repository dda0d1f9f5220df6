import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { clearGetCache } from '#core/api/getCache.ts';
import { failureMessage, isRefused } from '#core/api/types.ts';
import { useHoldsFirstPicture } from '#core/firstPicture.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { shownReads } from './lateWrites.ts';
import { createReader, type Reader } from './reader.ts';

export type ServerData<T> = {
  /**
   * Asks the server anew, past the cache and past any load under way. Resolves when that has ended: with the data, or
   * with undefined after a failure. Always the same function.
   */
  reload: () => Promise<T | undefined>;
  /** Asks anew without a word, as on a return to the window; what is shown stays if that fails. Always the same function. */
  refresh(): void;
  /** Shows what a write has answered with; no load that began before can undo it. Always the same function. */
  show(data: T): void;
} & (
  | { status: 'failed'; data: undefined; message: string; error: unknown }
  /** `previous` is this user's answer to the inputs before, for a list that stays until the next is there. */
  | { status: 'loading'; data: undefined; message: ''; previous: T | undefined }
  /** `message` tells why the last reload failed; the data are those from before it. */
  | {
      status: 'ready';
      data: T;
      message: string;
      isReloading: boolean;
      /** From a failed reload until one succeeds, so also while it is tried again and there is no `message`. */
      isStale?: boolean;
    }
);

/** Plain values only: two objects that differ could not be told apart. */
type Input = string | number | boolean | null | undefined;

interface ServerDataOptions {
  /** False holds every request back; the status stays "loading". */
  enabled?: boolean;
  /** Shown when the failure brings no words of its own. */
  failure?: string;
  /**
   * Asks again this often while the page is in view, and when it comes back into view; a turn is skipped while a load
   * runs. For paths that the GET cache doesn't keep.
   */
  refreshEveryMs?: number;
  /** The wait for the next turn begins anew when this changes. */
  refreshCountsFrom?: Input;
  /**
   * Only for what is the same for everybody: on a change of user the last answer stays "ready" while the new one's is
   * read, so that what was chosen and typed on the page outlasts a login and a session that runs out.
   */
  isPublic?: boolean;
}

interface Reading<T> {
  question: { viewer: string | null; inputsText: string };
  data?: T;
  failure?: { message: string; error: unknown };
  isReloading?: boolean;
  isStale?: boolean;
}

/**
 * What a screen reads from the server: loading, failed or ready, with a way to ask again. `inputs` are the values
 * that `load` depends on; an answer to earlier inputs, or to another user unless it is public, is never the data.
 * Nothing is retried unasked. An empty answer is the screen's own case of "ready".
 */
export function useServerData<T extends NonNullable<unknown> | null>(
  inputs: readonly Input[],
  load: (signal: AbortSignal) => Promise<T>,
  { enabled = true, failure, refreshEveryMs, refreshCountsFrom, isPublic = false }: ServerDataOptions = {},
): ServerData<T> {
  const viewer = useAuthStore((session) => session.user?.id ?? session.token);
  const inputsText = JSON.stringify(inputs.map((input) => [typeof input, String(input)]));
  // A new object also when earlier inputs come back: they are asked anew.
  const question = useMemo(() => ({ viewer, enabled, inputsText }), [viewer, enabled, inputsText]);
  const [reading, setReading] = useState<Reading<T>>();
  const reader = useRef<Reader<T>>(null);

  const isLasting = isPublic && enabled && reading?.question.inputsText === inputsText;
  const lasting = isLasting ? reading.data : undefined;
  const latest = useRef({ load, failure, lasting, enabled });
  latest.current = { load, failure, lasting, enabled };

  useEffect(() => {
    if (!question.enabled) return;
    const loadNow = (signal: AbortSignal) => latest.current.load(signal);
    const describe = (error: unknown) => ({ message: failureMessage(error, latest.current.failure), error });
    const { lasting } = latest.current;
    let data = lasting;
    const own = createReader(loadNow, (outcome, isLast) => {
      if ('data' in outcome) data = outcome.data;
      // It was another user's answer, and turns out not to be for this one.
      else if (data === lasting && isRefused(outcome.error)) data = undefined;
      setReading({
        question,
        data,
        isReloading: !isLast,
        ...('error' in outcome && { failure: describe(outcome.error), isStale: true }),
      });
    });
    reader.current = own;
    void own.read();
    // What a load under way brings may be from before.
    const readAnew = () => void (own.isLoading() ? own.read() : own.refresh());
    shownReads.add(readAnew);
    return () => {
      shownReads.delete(readAnew);
      own.close();
      reader.current = null;
    };
  }, [question]);

  useEffect(() => {
    if (!refreshEveryMs) return;
    return whileInView(refreshEveryMs, () => reader.current?.isLoading() || reader.current?.read());
  }, [refreshEveryMs, refreshCountsFrom]);

  useHoldsFirstPicture(enabled && reading?.question !== question);

  const reload = useCallback(async () => {
    clearGetCache();
    if (reader.current) {
      setReading((before) => before && { ...before, failure: undefined, isReloading: true });
      return reader.current.read();
    }
    // Its screen was left, but what was sent there may have to be found out.
    const { load, enabled } = latest.current;
    return enabled ? createReader(load, () => {}).read() : undefined;
  }, []);

  const refresh = useCallback(() => {
    clearGetCache();
    reader.current?.refresh();
  }, []);

  const show = useCallback((data: T) => reader.current?.put(data), []);

  // The same object until something was read: what hangs on it isn't drawn again for anything else.
  return useMemo(() => {
    const tools = { reload, refresh, show };
    const current = reading?.question === question ? reading : undefined;
    if (current?.data !== undefined) {
      const { data, isReloading = false, isStale } = current;
      return { status: 'ready', data, message: current.failure?.message ?? '', isReloading, isStale, ...tools };
    }
    if (current?.failure) return { status: 'failed', data: undefined, ...current.failure, ...tools };
    if (lasting !== undefined) return { status: 'ready', data: lasting, message: '', isReloading: true, ...tools };
    const previous = reading?.question.viewer === viewer ? reading.data : undefined;
    return { status: 'loading', data: undefined, message: '', previous, ...tools };
  }, [reading, question, viewer, lasting, reload, refresh, show]);
}

/** Returns what ends it. */
function whileInView(everyMs: number, work: () => void): () => void {
  const watching = new AbortController();
  const { signal } = watching;
  const workInView = () => document.visibilityState === 'visible' && work();
  const timer = setInterval(workInView, everyMs);
  window.addEventListener('focus', workInView, { signal });
  window.addEventListener('pageshow', workInView, { signal });
  document.addEventListener('visibilitychange', workInView, { signal });
  return () => {
    clearInterval(timer);
    watching.abort();
  };
}

import { WordedError } from '#core/WordedError.ts';

/** A request may take far longer to give up. By then nobody waits any more. */
const PATIENCE_MS = 30_000;

export type Outcome<T> = { data: T } | { error: unknown };

export type Reader<T> = ReturnType<typeof createReader<T>>;

/**
 * The loads of one question, which may overlap. An answer is shown unless that of a later load already is, so a slow
 * server still shows something and an old answer never replaces a newer one. Only the load started last may fail. One
 * that hangs counts as failed after a while; should its answer come after all, it is shown.
 */
export function createReader<T>(
  load: (signal: AbortSignal) => Promise<T>,
  show: (outcome: Outcome<T>, isLast: boolean) => void,
) {
  const closing = new AbortController();
  let started = 0;
  let shown = 0;
  const waiting = new Map<number, (data: T | undefined) => void>();

  async function outcomeOfLoad(): Promise<Outcome<T>> {
    try {
      const data = await load(closing.signal);
      if (data === undefined) throw new TypeError('Unreadable answer: its reader returned nothing.');
      return { data };
    } catch (error) {
      return { error };
    }
  }

  function release(upTo: number, data: T | undefined) {
    for (const [turn, resolve] of waiting) {
      if (turn > upTo) return;
      waiting.delete(turn);
      resolve(data);
    }
  }

  async function run(turn: number, isUnasked: boolean) {
    const timeout = { error: new WordedError('请求超时，请稍后再试。') };
    const patience = setTimeout(() => end(turn, timeout, isUnasked), PATIENCE_MS);
    end(turn, await outcomeOfLoad(), isUnasked);
    clearTimeout(patience);
  }

  function end(turn: number, outcome: Outcome<T>, isUnasked: boolean) {
    const isLast = turn === started;
    if (closing.signal.aborted || turn < shown || ('error' in outcome && !isLast)) return;
    shown = turn;
    if (!isUnasked || 'data' in outcome) show(outcome, isLast);
    release(turn, 'data' in outcome ? outcome.data : undefined);
  }

  return {
    /** Starts a load. Resolves once it or a later one has been shown: with the data, or without after a failure. */
    read: () =>
      new Promise<T | undefined>((resolve) => {
        started += 1;
        waiting.set(started, resolve);
        void run(started, false);
      }),
    /** While no load runs: the next state, if it can be read. A failure changes nothing. */
    refresh() {
      if (shown < started) return;
      started += 1;
      void run(started, true);
    },
    /** Data that came another way count as the answer to a load started now. */
    put(data: T) {
      started += 1;
      shown = started;
      show({ data }, true);
      release(shown, data);
    },
    isLoading: () => shown < started,
    close() {
      closing.abort();
      release(started, undefined);
    },
  };
}

import { CARRIED_OUT } from './actions.tsx';

/**
 * For `findOut`: whether a decision whose answer was lost was carried out, from what it was about, read anew. That
 * something has changed is no proof, as a colleague may have decided otherwise: it must stand where this step leads.
 */
export const ifSeen =
  <On, Seen, Answer = unknown>(
    load: (signal: AbortSignal, on: On) => Promise<Seen>,
    isDone: (seen: Seen, on: On, answer: Answer) => boolean,
  ) =>
  async (on: On, answer: Answer) =>
    isDone(await load(new AbortController().signal, on), on, answer) ? CARRIED_OUT : undefined;

export interface Identified {
  id: string;
}

export type LoadList<On> = (signal: AbortSignal) => Promise<readonly On[]>;

/** For a list which keeps what was decided. */
export const ifNow = <On extends Identified, Answer = unknown>(
  load: LoadList<On>,
  isDone: (now: On, before: On, answer: Answer) => boolean,
) => ifSeen(load, (list, on: On, answer: Answer) => list.some((now) => now.id === on.id && isDone(now, on, answer)));

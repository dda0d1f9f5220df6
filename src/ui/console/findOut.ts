import { CARRIED_OUT } from './actions.tsx';

/** For `findOut`: whether a decision whose answer was lost was carried out, from what it was about, read anew. */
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

/** For a list which drops what was decided. A `keyOf` with its state counts one that stands there in another as gone. */
export const ifGone = <On extends Identified>(load: LoadList<On>, keyOf: (on: On) => unknown = ({ id }) => id) =>
  ifSeen(load, (list, on: On) => list.every((other) => keyOf(other) !== keyOf(on)));

/** For a list which keeps what was decided. */
export const ifNow = <On extends Identified, Answer = unknown>(
  load: LoadList<On>,
  isDone: (now: On, before: On, answer: Answer) => boolean,
) => ifSeen(load, (list, on: On, answer: Answer) => list.some((now) => now.id === on.id && isDone(now, on, answer)));

/** The same where any other state proves it. */
export const ifChanged = <On extends Identified>(load: LoadList<On>, stateOf: (on: On) => unknown) =>
  ifNow(load, (now, before) => stateOf(now) !== stateOf(before));

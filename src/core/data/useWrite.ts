import { useCallback, useRef, useState } from 'react';
import { announce } from '#core/announce.ts';
import { failureMessage, unlessRefused } from '#core/api/types.ts';
import { currentUserId } from '#core/session/ownState.ts';
import { isAnotherSignedIn, useAuthStore } from '#core/session/sessionStore.ts';
import { uniqueValues } from '#core/texts.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { WordedError } from '#core/WordedError.ts';
import { showAlert } from '#platform/showAlert.ts';
import { readPageAnew } from './lateWrites.ts';
import { isUncertain, uncertainMessage } from './uncertainOutcome.ts';

export interface WriteFailure {
  message: string;
  error: unknown;
  /** Nobody can tell whether it was done. */
  isInDoubt?: boolean;
}

export type WriteOutcome<R> =
  | { status: 'done'; answer: R; failure?: undefined }
  | { status: 'failed'; answer?: undefined; failure: WriteFailure }
  /** Failed once its screen was left, of which its sender was told; or `unheard`, as they had signed out. */
  | { status: 'left'; answer?: undefined; failure?: undefined; unheard?: WriteFailure }
  /** An earlier press was first; nothing was sent. */
  | { status: 'locked'; answer?: undefined; failure?: undefined };

export interface WriteOptions<Input extends unknown[], R> {
  /** The record that a press concerns: each has a lock and a failure of its own. Without it, all share one. */
  key?: (...input: Input) => string;
  /**
   * The one of the drawing that was pressed, also when the screen has moved on or was left. The lock holds until it
   * has ended, so it may return a reload.
   */
  onSuccess?: (answer: R, ...input: Input) => unknown;
  /** The same after a failure, for who is still there. */
  onFailure?: (failure: WriteFailure, ...input: Input) => unknown;
  /**
   * Asked, still locked, when a failure may hide a success: the answer was lost. It reads what the write was to change,
   * and gives its answer if that has changed, which makes it a success. Otherwise people are asked to check before they
   * send it again, and the next press looks first.
   */
  findOut?: (...input: Input) => Promise<R | undefined>;
  /**
   * Names what the press concerns, where nobody can tell whether it was done, and to who has left the screen. Enough by
   * itself if nothing shows it.
   */
  subject?: (...input: Input) => string | undefined;
  /** Success keeps the lock, while the next screen is on its way; `reset` opens it. */
  isFinal?: boolean;
  /** When it ends, nothing may be done yet: it only reads or leads on, or tells by itself what came of it. */
  isSilent?: boolean | ((...input: Input) => boolean);
  /** Shown when the failure brings no words of its own. */
  failure?: string | ((...input: Input) => string);
}

export interface Write<Input extends unknown[], R> {
  /** Never rejects. Always the same function. */
  submit: (...input: Input) => Promise<WriteOutcome<R>>;
  /** Some key is busy. */
  isPending: boolean;
  busyKeys: ReadonlySet<string>;
  /** As of this moment, not of the last drawing. */
  isLocked: (key: string) => boolean;
  /** The latest failure of any key. */
  failure: WriteFailure | null;
  failureOf: (key: string) => WriteFailure | null;
  /** Forgets what has ended; a write under way keeps its lock. */
  reset: () => void;
}

type Presses = Map<string, 'sending' | 'final' | WriteFailure>;

const isBusy = (press: unknown) => press === 'sending' || press === 'final';

/** A failure may hide a success: `findOut` gives the answer that was lost, if there was one. */
export async function sendAndFindOut<R>(
  send: () => Promise<R>,
  findOut: () => Promise<R | undefined> | undefined,
): Promise<R> {
  const senderId = currentUserId();
  try {
    return unlessRefused(await send());
  } catch (error) {
    // Somebody else's records would tell something else.
    const mayAsk = isUncertain(error) && currentUserId() === senderId;
    const found = mayAsk ? await findOut()?.catch(() => undefined) : undefined;
    if (found === undefined) throw error;
    return found;
  }
}

/** Where nothing shows what has failed. Our own words say it by themselves, the platform's only say why. */
export function wordsElsewhere(
  { message, error, isInDoubt }: WriteFailure,
  subject?: string,
  fallback?: string,
): string {
  const what = error instanceof WordedError ? [subject] : [subject, fallback];
  return isInDoubt ? message : uniqueValues([...what, message]).join('\n');
}

/**
 * What a screen changes on the server. Locked from the first press on (not from the next drawing), sent once, never
 * repeated by itself; an answer with `success` false is a failure. Whoever has left the screen by then is told of a
 * failure by an alert, and the page where they are is read anew. A form that places an order takes `useOrder`.
 */
export function useWrite<Input extends unknown[], R>(
  send: (...input: Input) => Promise<R>,
  options: WriteOptions<Input, R> = {},
): Write<Input, R> {
  const [presses] = useState<Presses>(() => new Map());
  const [drawn, setDrawn] = useState<Presses>(() => new Map());
  const latest = useRef({ send, options });
  latest.current = { send, options };
  const isShown = useIsShown();

  const submit = useCallback(
    async (...input: Input): Promise<WriteOutcome<R>> => {
      const { send, options } = latest.current;
      const key = options.key?.(...input) ?? '';
      const before = presses.get(key);
      if (before === 'sending' || before === 'final') return { status: 'locked' };
      function mark(press?: 'sending' | 'final' | WriteFailure) {
        // Entered anew, so that the latest stands last.
        presses.delete(key);
        if (press) presses.set(key, press);
        setDrawn(new Map(presses));
      }

      const findOut = () => options.findOut?.(...input);
      const isSilent = () => (typeof options.isSilent === 'function' ? options.isSilent(...input) : options.isSilent);

      const writer = useAuthStore.getState().user;
      let isLeft = false;
      const sendOrFind = async () => {
        // Sent again, a toggle would be undone. The look at its failure may have failed as well.
        const found = before?.isInDoubt ? await findOut()?.catch(() => undefined) : undefined;
        return found === undefined ? sendAndFindOut(() => send(...input), findOut) : found;
      };
      // Before `onSuccess`: a dialog that closes by its own success wasn't left.
      function noteEnd() {
        isLeft = !isShown.current;
        if (isLeft && !isAnotherSignedIn(writer)) readPageAnew();
      }

      mark('sending');
      let answer: R;
      try {
        answer = await sendOrFind().finally(noteEnd);
      } catch (error) {
        const fallback = typeof options.failure === 'function' ? options.failure(...input) : options.failure;
        const subject = options.subject?.(...input);
        const isInDoubt = (options.findOut ?? subject) !== undefined && isUncertain(error);
        const message = isInDoubt ? uncertainMessage(error, subject) : failureMessage(error, fallback);
        const failure = { message, error, isInDoubt };
        const isHeard = !isAnotherSignedIn(writer) && (!isLeft || currentUserId() !== '');
        if (isHeard && !isLeft) await options.onFailure?.(failure, ...input);
        mark(failure);
        if (!isHeard) return { status: 'left', unheard: failure };
        if (!isLeft || isSilent()) return { status: 'failed', failure };
        showAlert(wordsElsewhere(failure, subject, fallback));
        return { status: 'left' };
      }
      try {
        await options.onSuccess?.(answer, ...input);
      } catch (error) {
        // The write stands all the same; told as a failure, it would be sent again.
        console.error(error);
      }
      mark(options.isFinal ? 'final' : undefined);
      if (!isSilent()) announce('操作完成');
      return { status: 'done', answer };
    },
    [presses],
  );

  const reset = useCallback(() => {
    for (const [key, press] of presses) if (press !== 'sending') presses.delete(key);
    setDrawn(new Map(presses));
  }, [presses]);

  function failureOf(key: string) {
    const press = drawn.get(key);
    return typeof press === 'object' ? press : null;
  }
  const keys = [...drawn.keys()];
  const busyKeys = new Set(keys.filter((key) => isBusy(drawn.get(key))));
  const failure = keys.map(failureOf).filter(Boolean).at(-1) ?? null;
  const isLocked = (key: string) => isBusy(presses.get(key));
  return { submit, isPending: busyKeys.size > 0, busyKeys, isLocked, failure, failureOf, reset };
}

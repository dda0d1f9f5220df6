import { type ComponentProps, createContext, type MouseEvent, useContext, useState } from 'react';
import { type ApiResponse, unlessRefused } from '#core/api/types.ts';
import { isOutdated } from '#core/data/expectUnchanged.ts';
import { sendAndFindOut, useWrite, type WriteFailure, type WriteOutcome, wordsElsewhere } from '#core/data/useWrite.ts';
import { firstText, recordOf, textOf } from '#core/serverValues.ts';
import { type Sending, useTyped } from '#core/session/useTyped.ts';
import { useIsShown } from '#core/useIsShown.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { ConsoleButton } from './ConsoleControls.tsx';
import { StandingNotice } from './ConsoleNotice.tsx';
import { useTypedNotes } from './typedNotes.ts';

/** One thing that an operator can do to a record. */
export interface Action<On, Answer = undefined, Reply = unknown> {
  /** Null ends the action without a request or a word. */
  ask?: (on: On) => Answer | null;
  send: (on: On, answer: Answer) => Promise<Reply>;
  /** Rejects right before the request, with words, if the record is no longer what was decided on. */
  expects?: (on: On) => Promise<void>;
  /** What is locked meanwhile. Without it, the `id` of the record; those without one share a lock. */
  key?: (on: On) => string;
  /** After a success, before the page is read anew. It may throw, when the reply lacks what it needs. */
  onAccepted?: (reply: Reply) => void;
  /** A text gives way to the reply's own message; a function decides alone. Without it, nothing is said. */
  success?: string | ((reply: Reply, on: On) => string);
  /** The success is told at once, not after the reload. */
  tellsAtOnce?: boolean;
  /** Said when the failure brings no words of its own. */
  failure: string;
  /**
   * Asked, still locked, when the answer was lost: it reads the record, and gives an answer if that has left the state
   * that offered the action. Then it was done, and goes on as a success. `findOut.ts` has the usual ones.
   */
  findOut?: (on: On, answer: Answer) => Promise<Reply | undefined>;
  /** Names the record to who has left it, or where nobody can tell what was done. Without it, its title or name. */
  subject?: (on: On) => string;
  /**
   * When the page is read anew. Without it, after a success, when the answer was lost, as what may have been done must
   * not be offered again, and when the record had changed under the page. "always" where any refusal may have changed
   * something. "never" for what only reads, whose failure can hide nothing.
   */
  reloads?: 'always' | 'never';
}

export const action = <On, Answer = undefined, Reply = unknown>(entry: Action<On, Answer, Reply>) => entry;

/** What `findOut` gives for an answer that nobody has. */
export const CARRIED_OUT: ApiResponse = { success: true, data: null, message: '', meta: {} };

// The usual questions. Several in a row are a function of one's own that calls these.

export const confirmation = (question: string) => () => (browserFeedback.confirm(question) ? true : null);

/** What was typed about the record that is asked about; it is offered again until a write has succeeded. */
let typed: Map<string, string> | null = null;

/** An amount, a number or a date: always proposed from the record, never from an attempt that was given up. */
export const figure =
  (question: string, preset = '') =>
  () =>
    browserFeedback.prompt(question, preset);

/** Sent trimmed; a blank one ends the action. */
export const requiredFigure =
  (question: string, preset = '') =>
  () =>
    figure(question, preset)()?.trim() || null;

/** Sent as typed, also when empty. */
export const note =
  (question: string, preset = '') =>
  () => {
    // Another preset is that of another action.
    const asked = `${question}\n${preset}`;
    const answer = browserFeedback.prompt(question, typed?.get(asked) || preset);
    if (answer !== null) typed?.set(asked, answer.trim() && answer);
    return answer;
  };

/** Sent as typed; a blank one ends the action. */
export const reason =
  (question: string, preset = '') =>
  () => {
    const answer = note(question, preset)();
    return answer?.trim() ? answer : null;
  };

/** Sent trimmed; a blank one ends the action. */
export const trimmedReason =
  (question: string, preset = '') =>
  () =>
    reason(question, preset)()?.trim() ?? null;

export interface Notice {
  tone: 'green' | 'red' | 'neutral';
  text: string;
}

interface Press {
  key: string;
  subject: string | undefined;
  failure: string;
  isSilent: boolean;
  send: () => Promise<unknown>;
  onSent: (reply: unknown) => unknown;
  onFailed: (failure: WriteFailure) => unknown;
}

interface RunnerOptions {
  /** Gets the reply, when there is one: not after a failure. The record stays locked until it has ended. */
  reload: (reply: unknown) => unknown;
  /** By the browser's alert, as the `notice` that an `ActionNotice` shows, or in the page's own way. */
  tellsBy: 'alert' | 'notice' | ((text: string) => void);
}

export type ActionRunner = ReturnType<typeof useActionRunner>;

function subjectOf<On, Answer, Reply>({ subject }: Action<On, Answer, Reply>, on: On): string | undefined {
  const { title, name } = recordOf(on);
  return subject?.(on) ?? firstText(title, name) ?? undefined;
}

const lockOf = <On,>({ key }: Pick<Action<On>, 'key'>, on: On) => key?.(on) ?? textOf(recordOf(on).id);

/** Asks, sends, reloads and tells, for all actions of a page. Hand it down through `ActionsContext`. */
export function useActionRunner({ reload, tellsBy }: RunnerOptions) {
  const write = useWrite((press: Press) => press.send(), {
    key: (press) => press.key,
    subject: (press) => press.subject,
    failure: (press) => press.failure,
    isSilent: (press) => press.isSilent,
    onSuccess: (reply, press) => press.onSent(reply),
    onFailure: (failure, press) => press.onFailed(failure),
  });
  // An answer that comes once the page was left waits there for who returns.
  const [notice, setNotice] = useTyped<Notice | null>('notice', null, {
    about: tellsBy === 'notice' ? window.location.pathname : '',
    isUnsaved: () => false,
    isKept: () => write.isPending,
  });
  const [started, setStarted] = useState<Readonly<Record<string, { entry: unknown; on: unknown }>>>({});

  const typedNotes = useTypedNotes();

  // The answer to a page that was left must not interrupt the next one: `useWrite` tells a failure there.
  const isShown = useIsShown();

  function tell(told: Notice | null) {
    if (tellsBy === 'notice') setNotice(told);
    else if (told && isShown.current) (tellsBy === 'alert' ? browserFeedback.alert : tellsBy)(told.text);
  }

  /** Never rejects. A declined question is "locked", too: nothing was sent. `control` tells whether it is still shown. */
  async function run<On, Answer, Reply>(
    entry: Action<On, Answer, Reply>,
    on: On,
    { tellsFailure = true, control = { current: true } } = {},
  ): Promise<WriteOutcome<Reply>> {
    const key = lockOf(entry, on);
    if (write.isLocked(key)) return { status: 'locked' };
    // What is locked together may be several records.
    const record = `${key} ${textOf(recordOf(on).id)}`;
    typed = typedNotes.about(record);
    const answer = entry.ask ? entry.ask(on) : (undefined as Answer);
    typed = null;
    if (answer === null) return { status: 'locked' };

    function tellSuccess(reply: Reply) {
      const { success } = entry;
      const text = typeof success === 'string' ? firstText(recordOf(reply).message, success) : success?.(reply, on);
      if (text) tell({ tone: 'green', text });
    }

    function accept(reply: Reply) {
      entry.onAccepted?.(reply);
      return reply;
    }

    async function send() {
      // Where nothing is expected, the request leaves with the press: the page may be left right after it.
      if (entry.expects) await entry.expects(on);
      return sendAndFindOut(
        async () => accept(unlessRefused(await entry.send(on, answer as Answer))),
        async () => {
          const found = await entry.findOut?.(on, answer as Answer);
          return found && accept(found);
        },
      );
    }

    function onFailed(failure: WriteFailure) {
      const { message, error, isInDoubt } = failure;
      const text = control.current ? message : wordsElsewhere(failure, subject, entry.failure);
      if (tellsFailure) tell({ tone: 'red', text });
      const isStale = entry.reloads !== 'never' && (isInDoubt || isOutdated(error));
      if (isStale || entry.reloads === 'always') return reload(undefined);
    }

    function onSent(reply: unknown) {
      typedNotes.forget(record);
      if (entry.tellsAtOnce) tellSuccess(reply as Reply);
      if (entry.reloads !== 'never') return reload(reply);
    }

    const isRead = entry.reloads === 'never';
    // What only reads hides nothing when it fails, so it has no subject.
    const subject = isRead ? undefined : (subjectOf(entry, on) ?? '');
    const press: Press = { key, subject, failure: entry.failure, isSilent: isRead, send, onSent, onFailed };
    tell(null);
    setStarted((before) => ({ ...before, [key]: { entry, on } }));
    const outcome = (await write.submit(press)) as WriteOutcome<Reply>;
    if (outcome.status === 'done' && !entry.tellsAtOnce) tellSuccess(outcome.answer);
    return outcome;
  }

  /** What the action is running on. A control that has left the page meanwhile, with its tab, finds its press here. */
  function runningOn<On, Answer, Reply>(entry: Action<On, Answer, Reply>): On | undefined {
    return [...write.busyKeys].map((key) => started[key]).find((press) => press?.entry === entry)?.on as On | undefined;
  }

  return { run, runningOn, busyKeys: write.busyKeys, isPending: write.isPending, notice, tell };
}

export const ActionsContext = createContext<ActionRunner | null>(null);

export function useActions(): ActionRunner {
  const runner = useContext(ActionsContext);
  if (!runner) throw new Error('An action needs the runner of its page.');
  return runner;
}

/** For a dialog or a form that shows its failure itself; it fits the `write` of a `ConsoleFormDialog`. */
export function useAction<On, Answer, Reply>(entry: Action<On, Answer, Reply>) {
  const { run } = useActions();
  const [pending, setPending] = useState(0);
  const [failure, setFailure] = useState<WriteFailure | null>(null);

  async function submit(on: On) {
    setPending((count) => count + 1);
    setFailure(null);
    const outcome = await run(entry, on, { tellsFailure: false });
    setPending((count) => count - 1);
    if (outcome.failure) setFailure(outcome.failure);
    return outcome;
  }
  return { submit, isPending: pending > 0, failure, reset: () => setFailure(null) };
}

interface ActionButtonProps<On, Answer, Reply> extends Omit<ComponentProps<typeof ConsoleButton>, 'onClick' | 'busy'> {
  action: Action<On, Answer, Reply>;
  on: On;
  /** Its words while it runs. */
  busyText?: string;
  onDone?: (reply: Reply) => void;
  /** That of the form which it sends: one that is opened again meanwhile can't send it twice. */
  typed?: Sending;
}

/** The pressed button spins; the others of its record are disabled meanwhile. */
export function ActionButton<On, Answer, Reply>({
  action: entry,
  on,
  busyText,
  onDone,
  typed,
  disabled,
  children,
  ...button
}: ActionButtonProps<On, Answer, Reply>) {
  const { run, busyKeys } = useActions();
  const [presses, setPresses] = useState(0);
  const control = useIsShown();

  async function press({ detail: clickCount }: MouseEvent<HTMLElement>) {
    // After a quick answer the second half of a double click would land on the record that has moved up.
    if (clickCount > 1) return;
    setPresses((count) => count + 1);
    const outcome = await (typed ? typed.send(() => run(entry, on, { control })) : run(entry, on, { control }));
    setPresses((count) => count - 1);
    if (outcome.status === 'done') onDone?.(outcome.answer);
  }

  const isBusy = presses > 0 || typed?.isSending === true;
  return (
    <ConsoleButton {...button} busy={isBusy} disabled={disabled || busyKeys.has(lockOf(entry, on))} onClick={press}>
      {(isBusy && busyText) || children}
    </ConsoleButton>
  );
}

/** What the last action had to say. */
export function ActionNotice() {
  const { notice, tell } = useActions();
  return (
    notice && (
      <StandingNotice tone={notice.tone} onClose={() => tell(null)}>
        {notice.text}
      </StandingNotice>
    )
  );
}

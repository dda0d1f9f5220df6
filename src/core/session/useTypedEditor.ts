import type { WriteOutcome } from '#core/data/useWrite.ts';
import { useTyped } from './useTyped.ts';

interface Opened<Draft> {
  about: string;
  start: Draft;
}

/**
 * For an editor that a page opens for one record at a time. What was typed is there when it is opened for the same record
 * again, and it opens by itself for who left the page, or whose session ran out, with something unsaved in it.
 */
export function useTypedEditor<Draft extends object>(
  form: string,
  isUnsaved?: (draft: Draft) => boolean,
  { outlastsReload = false } = {},
) {
  const [opened, setOpened] = useTyped<Opened<Draft> | null>(`${form} opened`, null, {
    isUnsaved: (opened): boolean => opened !== null && typed.isUnsaved(),
    outlastsReload,
  });
  const [draft, setDraft, typed] = useTyped<Draft | undefined>(form, opened?.start, {
    about: opened?.about,
    isUnsaved: isUnsaved && ((draft) => draft !== undefined && isUnsaved(draft)),
    outlastsReload,
  });
  return {
    /** Without it, the editor is closed. */
    draft,
    change: (changes: Partial<Draft> | ((latest: Draft) => Partial<Draft>)) =>
      setDraft((latest) => latest && { ...latest, ...(typeof changes === 'function' ? changes(latest) : changes) }),
    isSending: typed.isSending,
    /** Unless another record's is open. */
    open: (start: Draft, about = 'own') => setOpened((now) => now ?? { about, start }),
    /** To be opened again. */
    setAside: () => setOpened(null),
    throwAway() {
      typed.reset();
      setOpened(null);
    },
    /** For a record that is there no more. */
    forget(about: string) {
      typed.forget(form, about);
      setOpened((now) => (now?.about === about ? null : now));
    },
    /**
     * Closes it after a success. What somebody has typed on meanwhile stays, over what was saved by then: `savedIn` says
     * what the answer means for the draft.
     */
    async send<R>(
      write: () => Promise<WriteOutcome<R>>,
      savedIn: (answer: R) => Partial<Draft> = () => ({}),
    ): Promise<WriteOutcome<R>> {
      const outcome = await typed.send(write);
      if (outcome.status !== 'done') return outcome;
      if (typed.isUnsaved()) setDraft((latest) => latest && { ...latest, ...savedIn(outcome.answer) });
      else setOpened((now) => (now?.about === opened?.about ? null : now));
      return outcome;
    },
  };
}

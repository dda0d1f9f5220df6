import type { WriteOutcome } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';

/** Texts by field, and what was stored in these fields when they were first typed in. */
interface TypedEdits<Form> {
  texts: Partial<Form>;
  over: Partial<Form>;
  /** Saved at that turn, while it isn't known yet what the server has made of them. */
  saved?: { values: Form; savedAt: number };
}

export interface Edits<Form> {
  values: Form;
  /** The form as it would be without what was typed, each field as of the moment when that began. */
  opened: Form;
  /** Something was typed that isn't stored. */
  isChanged: boolean;
  /** Fits the `onChange` of a `FieldTable`. */
  editField: (change: (values: Form) => Form, field: keyof Form) => void;
  /** Gives up all edits for these. */
  replace: (texts: Partial<Form>) => void;
  /** Takes the write that saves these values. */
  save: <R extends { arrivedAt: number }>(write: () => Promise<WriteOutcome<R>>) => Promise<WriteOutcome<R>>;
  isSaving: boolean;
}

/**
 * A form over what the server kept at the turn `storedAt`: edited fields hold their text, all others follow the server.
 * Saved fields follow it again as soon as it is known what it made of them; what was typed meanwhile stays.
 */
export function useEdits<Form extends Record<string, string>>(
  name: string,
  stored: Form,
  storedAt: number,
  { isKept = true } = {},
): Edits<Form> {
  const differs = ({ texts, saved }: TypedEdits<Form>) =>
    Object.entries(texts).some(([field, text]) => text !== (saved?.values ?? stored)[field]);
  const [typed, setTyped, { isSending, send }] = useTyped<TypedEdits<Form>>(
    name,
    { texts: {}, over: {} },
    { isUnsaved: (typed) => isKept && differs(typed) },
  );
  const { saved } = typed;
  const edited = Object.entries(typed.texts);
  if (saved && storedAt >= saved.savedAt) {
    const unsaved = edited.filter(([field, text]) => text !== saved.values[field]);
    setTyped({ texts: Object.fromEntries(unsaved) as Partial<Form>, over: stored });
  }
  const over = Object.fromEntries(edited.map(([field]) => [field, typed.over[field]])) as Partial<Form>;
  const values = { ...stored, ...typed.texts };
  return {
    values,
    opened: { ...stored, ...over },
    isChanged: differs(typed),
    editField: (change, field) =>
      setTyped(({ texts, over, saved }) => ({
        saved,
        texts: { ...texts, [field]: change(stored)[field] },
        over: field in texts ? over : { ...over, [field]: stored[field] },
      })),
    replace: (texts) => setTyped({ texts, over: stored }),
    save: (write) =>
      send(async () => {
        const outcome = await write();
        const savedAt = outcome.answer?.arrivedAt;
        if (savedAt) setTyped(({ texts }) => ({ texts, over: values, saved: { values, savedAt } }));
        return outcome;
      }),
    isSaving: isSending,
  };
}

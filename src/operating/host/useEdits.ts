import { useState } from 'react';

/** Texts by field, and what was stored in these fields when they were first typed in. */
export interface TypedEdits<Form> {
  texts: Partial<Form>;
  over: Partial<Form>;
}

export interface Edits<Form> {
  values: Form;
  /** The form as it would be without what was typed, each field as of the moment when that began. */
  opened: Form;
  typed: TypedEdits<Form>;
  /** Something was typed that isn't stored. */
  isChanged: boolean;
  /** Fits the `onChange` of a `FieldTable`. */
  editField: (change: (values: Form) => Form, field: keyof Form) => void;
  /** Gives up this text of a field, unless another has been typed since. */
  forget: (field: keyof Form, text: string) => void;
  /** Gives up all edits for these. */
  replace: (texts: Partial<Form>) => void;
  /** These values have been saved, at this turn. */
  settle: (values: Form, savedAt: number) => void;
}

/**
 * A form over what the server kept at the turn `storedAt`: edited fields hold their text, all others follow the server.
 * Saved fields follow it again as soon as it is known what it made of them; what was typed meanwhile stays.
 */
export function useEdits<Form extends Record<string, string>>(
  stored: Form,
  storedAt: number,
  resumed: TypedEdits<Form> = { texts: {}, over: {} },
): Edits<Form> {
  const [typed, setTyped] = useState(resumed);
  const [saved, setSaved] = useState<{ values: Form; savedAt: number } | null>(null);
  const edited = Object.entries(typed.texts);
  if (saved && storedAt >= saved.savedAt) {
    const unsaved = edited.filter(([field, text]) => text !== saved.values[field]);
    setTyped({ texts: Object.fromEntries(unsaved) as Partial<Form>, over: stored });
    setSaved(null);
  }
  const over = Object.fromEntries(edited.map(([field]) => [field, typed.over[field]])) as Partial<Form>;
  return {
    values: { ...stored, ...typed.texts },
    opened: { ...stored, ...over },
    typed,
    isChanged: edited.some(([field, text]) => text !== stored[field]),
    editField: (change, field) =>
      setTyped(({ texts, over }) => ({
        texts: { ...texts, [field]: change(stored)[field] },
        over: field in texts ? over : { ...over, [field]: stored[field] },
      })),
    forget: (field, text) =>
      setTyped((typed) => {
        const { [field]: current, ...texts } = typed.texts;
        return current === text ? { ...typed, texts: texts as Partial<Form> } : typed;
      }),
    replace: (texts) => setTyped({ texts, over: stored }),
    settle(values, savedAt) {
      setSaved({ values, savedAt });
      setTyped(({ texts }) => ({ texts, over: values }));
    },
  };
}

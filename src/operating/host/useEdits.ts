import { useState } from 'react';

export interface Edits<Form> {
  values: Form;
  edits: Partial<Form>;
  /** Fits the `onChange` of a `FieldTable`. */
  editField: (change: (values: Form) => Form, field: keyof Form) => void;
  /** Gives up all edits for these. */
  replace: (edits: Partial<Form>) => void;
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
  resumed: Partial<Form> = {},
): Edits<Form> {
  const [edits, setEdits] = useState(resumed);
  const [saved, setSaved] = useState<{ values: Form; savedAt: number } | null>(null);
  if (saved && storedAt >= saved.savedAt) {
    const unsaved = Object.entries(edits).filter(([field, text]) => text !== saved.values[field]);
    setEdits(Object.fromEntries(unsaved) as Partial<Form>);
    setSaved(null);
  }
  return {
    values: { ...stored, ...edits },
    edits,
    editField: (change, field) => setEdits((before) => ({ ...before, [field]: change(stored)[field] })),
    replace: setEdits,
    settle: (values, savedAt) => setSaved({ values, savedAt }),
  };
}

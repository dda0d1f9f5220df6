import { useTyped } from '#core/session/useTyped.ts';

/** By the record that was decided on; then by the question, with what it proposed. */
type TypedNotes = Map<string, Map<string, string>>;

/** What was typed about each record and hasn't been sent yet, on whichever desk of its writer. */
export function useTypedNotes() {
  const [notes] = useTyped<TypedNotes>('notes', new Map(), {
    // A decision that was broken off is worth no question before a reload.
    isUnsaved: () => false,
    isKept: (notes) => notes.size > 0,
  });
  return {
    about(record: string) {
      const known = notes.get(record) ?? new Map<string, string>();
      notes.set(record, known);
      return known;
    },
    forget: (record: string) => void notes.delete(record),
  };
}

import { useEffect, useState } from 'react';
import { useAuthStore } from '#core/session/sessionStore.ts';

/** By the record that was decided on; then by the question, with what it proposed. */
type TypedNotes = Map<string, Map<string, string>>;

/** What stood unsent when a session ended: in memory only, and for nobody but who typed it. */
let left: { userId: string; notes: TypedNotes } | undefined;

const leftBy = (userId: string | null | undefined) => (left && left.userId === userId ? left.notes : undefined);

/** What was typed about each record and hasn't been sent yet, also by a press with which the session ran out. */
export function useTypedNotes() {
  const userId = useAuthStore(({ user }) => user?.id);
  const [notes] = useState<TypedNotes>(() => new Map(leftBy(userId)));

  useEffect(() => {
    if (!userId) return;
    return useAuthStore.subscribe(({ user }) => {
      // A page may have several desks.
      if (!user && notes.size > 0) left = { userId, notes: new Map([...(leftBy(userId) ?? []), ...notes]) };
    });
  }, [userId, notes]);

  return {
    about(record: string) {
      const known = notes.get(record) ?? new Map<string, string>();
      notes.set(record, known);
      return known;
    },
    forget(record: string) {
      notes.delete(record);
      left?.notes.delete(record);
    },
  };
}

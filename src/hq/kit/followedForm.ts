import { mergeEdits } from '#core/data/expectUnchanged.ts';
import { isSame } from '#core/isSame.ts';

type Parts = Record<string, unknown>;

/** What an operator types over a record that colleagues correct, too. */
export interface FollowedForm<Form> {
  /** The record as the page last had it. */
  seen: Form;
  /** What was typed over. */
  base: Form;
  typed: Form;
  /** A colleague has saved something else since: by part, what is stored now where both have changed it. */
  overtaken?: Parts;
}

/** How a form falls into what two people may change side by side, and back. */
export interface Seams<Form> {
  split: (form: Form) => Parts;
  join: (parts: Parts) => Form;
}

export const startedFrom = <Form>(stored: Form): FollowedForm<Form> => ({ seen: stored, base: stored, typed: stored });

export const isEdited = <Form>({ base, typed }: FollowedForm<Form>) => !isSame(base, typed);

/** The form over what is stored by now: what only others have changed is taken over, and nothing typed is lost. */
export function follow<Form>(form: FollowedForm<Form>, stored: Form, { split, join }: Seams<Form>): FollowedForm<Form> {
  const now = split(stored);
  const { merged, clashes } = mergeEdits(split(form.base), split(form.typed), now);
  const typed = join(merged);
  if (isSame(typed, stored)) return startedFrom(stored);
  const unsettled = Object.keys(form.overtaken ?? {}).filter((name) => !isSame(merged[name], now[name]));
  const names = new Set([...unsettled, ...clashes]);
  return {
    seen: stored,
    base: stored,
    typed,
    overtaken: Object.fromEntries([...names].map((name) => [name, now[name]])),
  };
}

import { failureMessage, isApiError } from '#core/api/types.ts';
import { isSame, isSameAnswer } from '#core/isSame.ts';
import { WordedError } from '#core/WordedError.ts';

/** Nothing was sent: the record is no longer what the person saw, so the page must be read anew. */
export class OutdatedError extends WordedError {}

/** The page may show what is no longer so: by our own comparison or by the platform's refusal. */
export const isOutdated = (error: unknown) =>
  error instanceof OutdatedError || (isApiError(error) && error.isRefusal && Number(error.status) >= 400);

interface Shown<Stored> {
  /** What people call it. */
  name: string;
  /** Reads it again; undefined if it is gone. */
  load: () => Promise<Stored | undefined>;
  /** What the person reads, pays or signs, by name: any other part may change by itself. */
  facts: (record: Stored) => unknown;
}

/**
 * Called right before a decision is sent, where the platform compares no version itself. Somebody else may have changed
 * the record since it was shown; only the moment between this read and the request is left open.
 */
export async function expectUnchanged<Stored>(shown: Stored, { name, load, facts }: Shown<Stored>): Promise<void> {
  const stored = await load().catch((error) => {
    throw new WordedError(failureMessage(error));
  });
  if (stored !== undefined && isSameAnswer(facts(stored), facts(shown))) return;
  throw new OutdatedError(`「${name}」刚刚有了变化，这次操作没有提交。请核对现在的内容，再作决定。`);
}

/**
 * A form that was opened a while ago, laid over what is stored by now: what only others have changed is taken over.
 * Fields that mean nothing without each other (a date and its offers) belong into one member.
 * `clashes` names the fields that were typed in and have changed to something else meanwhile; they hold what was typed.
 */
export function mergeEdits<Form extends object>(
  opened: Form,
  typed: Form,
  stored: Form,
): { merged: Form; clashes: (keyof Form)[] } {
  const fields = Object.keys({ ...stored, ...typed }) as (keyof Form)[];
  const edited = fields.filter((field) => !isSame(typed[field], opened[field]));
  const merged = { ...stored, ...Object.fromEntries(edited.map((field) => [field, typed[field]])) };
  const clashes = edited.filter(
    (field) => !isSameAnswer(stored[field], opened[field]) && !isSame(stored[field], typed[field]),
  );
  return { merged, clashes };
}

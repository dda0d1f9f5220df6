import { mergeEdits, OutdatedError } from './expectUnchanged.ts';
import { beforeWrite } from './uncertainOutcome.ts';

export const clashLine = (label: string, stored: unknown, typed: unknown) =>
  `${label}：现为“${stored}”，填写的是“${typed}”`;

/** `askConfirmation`, or in consoles the browser's own question, as for all their actions. */
type Ask = (question: string) => boolean | Promise<boolean>;

/** Asks before a form replaces what was saved elsewhere since it was opened. Declined, nothing is sent. */
export async function askAboutClashes(clashes: readonly string[], ask: Ask): Promise<void> {
  const question = ['填写期间，以下内容已在别处改过：', ...clashes, '仍按填写的内容提交吗？'].join('\n');
  if (clashes.length > 0 && !(await ask(question))) {
    throw new OutdatedError('没有提交，填写的内容仍在。请核对后再操作。');
  }
}

/**
 * A form over what is stored by now, as somebody else may have saved since it was opened: what they alone have changed is
 * taken over, and the person is asked before what was typed replaces the rest. `lineOf` words a field in that question.
 */
export async function overStored<Form extends object>(
  { opened, typed }: { opened: Form; typed: Form },
  stored: Form | Promise<Form>,
  lineOf: (field: keyof Form, stored: Form) => string,
  ask: Ask,
): Promise<Form> {
  const now = await beforeWrite(Promise.resolve(stored));
  const { merged, clashes } = mergeEdits(opened, typed, now);
  await askAboutClashes(
    clashes.map((field) => lineOf(field, now)),
    ask,
  );
  return merged;
}

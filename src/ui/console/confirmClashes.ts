import { OutdatedError } from '#core/data/expectUnchanged.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';

export const clashLine = (label: string, stored: unknown, typed: unknown) =>
  `${label}：现为“${stored}”，填写的是“${typed}”`;

export const questionOf = (clashes: readonly string[]) =>
  ['填写期间，以下内容已在别处改过：', ...clashes, '仍按填写的内容提交吗？'].join('\n');

export const DECLINED = '没有提交，填写的内容仍在。请核对后再操作。';

/** Asks before a form replaces what was saved elsewhere since it was opened. Declined, nothing is sent. */
export function confirmClashes(clashes: readonly string[]): void {
  if (clashes.length > 0 && !browserFeedback.confirm(questionOf(clashes))) throw new OutdatedError(DECLINED);
}

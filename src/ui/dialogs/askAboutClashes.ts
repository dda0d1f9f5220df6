import { OutdatedError } from '#core/data/expectUnchanged.ts';
import { DECLINED, questionOf } from '#ui/console/confirmClashes.ts';
import { askConfirmation } from './askConfirmation.tsx';

/** As `confirmClashes`, for the phone: some web views have no dialogs. */
export async function askAboutClashes(clashes: readonly string[]): Promise<void> {
  if (clashes.length > 0 && !(await askConfirmation(questionOf(clashes)))) throw new OutdatedError(DECLINED);
}

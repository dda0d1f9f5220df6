import type { WriteOutcome } from '#core/data/useWrite.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';

/** Alerts why a write failed, after `what` failed where that is given. */
export function tellFailure({ failure }: WriteOutcome<unknown>, what?: string): void {
  if (failure) browserFeedback.alert(what ? `${what}: ${failure.message}` : failure.message);
}

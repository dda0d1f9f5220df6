import type { WriteOutcome } from '#core/data/useWrite.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';

/** Alerts why a write failed, after `what` failed where that is given and certain. */
export async function tellFailure<R>(write: Promise<WriteOutcome<R>>, what?: string): Promise<WriteOutcome<R>> {
  const outcome = await write;
  const { failure } = outcome;
  if (failure) {
    browserFeedback.alert(what && !failure.isInDoubt ? `${what}: ${failure.message}` : failure.message);
  }
  return outcome;
}

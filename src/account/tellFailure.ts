import type { WriteOutcome } from '#core/data/useWrite.ts';
import { isAnotherSignedIn, useAuthStore } from '#core/session/sessionStore.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';

/** Alerts why a write failed, after `what` failed where that is given and certain. Whoever has signed in since isn't told. */
export async function tellFailure<R>(write: Promise<WriteOutcome<R>>, what?: string): Promise<WriteOutcome<R>> {
  const writer = useAuthStore.getState().user;
  const outcome = await write;
  const { failure } = outcome;
  if (failure && !isAnotherSignedIn(writer)) {
    browserFeedback.alert(what && !failure.isInDoubt ? `${what}: ${failure.message}` : failure.message);
  }
  return outcome;
}

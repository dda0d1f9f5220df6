import type { AgreementFamily, AgreementMirror } from './agreement.ts';

/** The families whose signatures headquarters confirms, and those whose end it decides. */
const CONFIRMED: readonly AgreementFamily[] = ['supplier', 'seller', 'host'];
const TERMINABLE: readonly AgreementFamily[] = [...CONFIRMED, 'principal'];

export const awaitsConfirmation = ({ family, status }: AgreementMirror) =>
  CONFIRMED.includes(family) && status === 'PENDING_REVIEW';

export const awaitsTermination = ({ family, status }: AgreementMirror) =>
  TERMINABLE.includes(family) && status === 'TERMINATION_PENDING_REVIEW';

export const mayBeTerminated = ({ family, status }: AgreementMirror) =>
  TERMINABLE.includes(family) && status === 'ACTIVE';

/** Sorts the lists of one or more families; a list that is missing counts as empty. */
export function groupAgreements(...lists: (readonly AgreementMirror[] | undefined)[]) {
  const all = lists.flatMap((list) => list ?? []);
  const pending = all.filter(awaitsConfirmation);
  const terminationRequests = all.filter(awaitsTermination);
  // An agreement that is asked to end is still in force, and so stands in both.
  const history = all.filter((agreement) => !awaitsConfirmation(agreement));
  return {
    pending,
    terminationRequests,
    history,
    pendingAgreementCount: pending.length + terminationRequests.length,
    agreementMirrorCount: history.length,
  };
}

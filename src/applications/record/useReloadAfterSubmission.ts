import { useEffect } from 'react';
import { submissionUnderWay } from './roleApplication.ts';

/** Who leaves a form while it is on its way finds the status from before on the next page, until it is read again. */
export function useReloadAfterSubmission(reload: () => unknown): void {
  useEffect(() => {
    void submissionUnderWay?.then(reload);
  }, [reload]);
}

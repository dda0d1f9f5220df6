import { useState } from 'react';
import { type ApiResponse, isRefused } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { CARRIED_OUT, type Notice } from '#ui/console/actions.tsx';
import { loadGovernance, refreshOperatingSystem, type SupplierGovernanceState } from './governance.ts';

interface Submission {
  send: () => Promise<ApiResponse>;
  /** Whether the record shows it, asked when the answer was lost. */
  isDone: (now: SupplierGovernanceState) => boolean;
  /** What is asked for. */
  subject: string;
  success: string;
  failure: string;
}

export type Governance = ReturnType<typeof useGovernance>;

/** The panel's record, its one message, and the one submission that may run at a time, even over a look elsewhere. */
export function useGovernance() {
  const source = useServerData([], loadGovernance, { failure: '暂时无法读取供应商治理状态。' });
  const [notice, tell] = useState<Notice | null>(null);

  const write = useWrite(
    (submission: Submission) => {
      tell(null);
      return submission.send();
    },
    {
      failure: (submission) => submission.failure,
      findOut: async ({ isDone }) => (isDone(await loadGovernance()) ? CARRIED_OUT : undefined),
      subject: (submission) => submission.subject,
      async onSuccess(reply, submission) {
        tell({ tone: 'green', text: reply.message || submission.success });
        await source.reload();
        await refreshOperatingSystem();
      },
    },
  );

  const [, , { isSending, send }] = useTyped('governance request', null);

  const refuse = (text: string) => tell({ tone: 'red', text });

  async function submit(submission: Submission) {
    const outcome = await send(() => write.submit(submission));
    const { failure } = outcome;
    if (failure) refuse(failure.message);
    // A colleague may have asked for it first.
    if (failure && isRefused(failure.error)) void source.refresh();
    return outcome;
  }

  return { source, notice, refuse, clearNotice: () => tell(null), submit, isBusy: isSending };
}

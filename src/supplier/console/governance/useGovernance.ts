import type { ApiResponse } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { perform } from '#supplier/workspace/workspaceAction.ts';
import { CARRIED_OUT, useActionRunner } from '#ui/console/actions.tsx';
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
  const runner = useActionRunner({
    tellsBy: 'notice',
    async reload(reply) {
      await source.reload();
      if (reply) await refreshOperatingSystem();
    },
  });
  const [, , { isSending, send }] = useTyped('governance request', null);

  const submit = ({ isDone, ...submission }: Submission) =>
    send(() =>
      perform(runner, {
        ...submission,
        findOut: async () => (isDone(await loadGovernance()) ? CARRIED_OUT : undefined),
        // It may be refused because a colleague has asked for it first.
        reloads: 'always',
      }),
    );

  const refuse = (text: string) => runner.tell({ tone: 'red', text });
  return { ...runner, source, refuse, submit, isBusy: isSending };
}

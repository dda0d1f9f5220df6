import { useState } from 'react';
import { useSources } from '#core/data/useSources.ts';
import { recordOf } from '#core/serverValues.ts';
import { action, useActionRunner } from '#ui/console/actions.tsx';
import {
  approveGovernanceBatch,
  EMPTY_APPROVAL,
  EMPTY_EXECUTION,
  executeGovernanceBatch,
  type GovernanceBatch,
  loadBatches,
  previewGovernanceBatch,
  readBatch,
} from './batch.ts';
import { type GovernanceCandidates, loadCandidates } from './candidates.ts';
import { buildBatchItems, FIRST_COMPOSITION, NOTHING_CHOSEN, previewObstacle } from './composition.ts';

const failure = '治理批次数据读取失败。';

const SOURCES = {
  candidates: { label: '治理候选', load: loadCandidates, failure },
  batches: { label: '批次记录', load: loadBatches, failure },
};

/** The three steps share one lock. */
const STEP = { key: () => 'step', tellsAtOnce: true };

const PREVIEW = action({
  ...STEP,
  send: previewGovernanceBatch,
  success: '批次预览已生成，没有改变正式业务数据。',
  failure: '生成治理批次预览失败。',
});

const APPROVE = action({
  ...STEP,
  send: approveGovernanceBatch,
  success: '批次已批准，尚未执行。',
  failure: '批准治理批次失败。',
});

const EXECUTE = action({
  ...STEP,
  send: executeGovernanceBatch,
  success: '治理批次已执行完成。',
  failure: '执行治理批次失败；事务没有提交，请刷新核对。',
});

export type GovernanceDesk = ReturnType<typeof useGovernanceBatches>;

export function useGovernanceBatches() {
  const sources = useSources(SOURCES);
  const list = sources.batches.data;
  const [composition, setComposition] = useState(FIRST_COMPOSITION);
  const [approval, setApproval] = useState(EMPTY_APPROVAL);
  const [execution, setExecution] = useState(EMPTY_EXECUTION);

  // A batch that a step answered with is newer than the list, until the list has been read again.
  const [picked, setPicked] = useState<{ batch: GovernanceBatch; list: typeof list }>();
  const selected = picked?.list === list ? picked?.batch : list?.find(({ id }) => id === picked?.batch.id);
  const select = (batch: GovernanceBatch) => setPicked({ batch, list });

  const runner = useActionRunner({
    tellsBy: 'notice',
    reload(reply) {
      const batch = readBatch(recordOf(reply).data);
      if (batch.id) select(batch);
      return sources.reload();
    },
  });

  async function preview(candidates: GovernanceCandidates) {
    const summary = composition.summary.trim();
    const items = buildBatchItems(composition, candidates);
    const obstacle = previewObstacle(summary, items);
    if (obstacle) return runner.tell({ tone: 'red', text: obstacle });
    const { status } = await runner.run(PREVIEW, { summary, items });
    if (status === 'done') setComposition({ ...composition, ...NOTHING_CHOSEN });
  }

  async function approve({ id }: GovernanceBatch) {
    const { status } = await runner.run(APPROVE, { id, form: approval });
    if (status !== 'done') return;
    setExecution({ ...execution, preBackupSha256: approval.preBackupSha256.trim().toLowerCase() });
    setApproval(EMPTY_APPROVAL);
  }

  async function execute({ id }: GovernanceBatch) {
    const { status } = await runner.run(EXECUTE, { id, form: execution });
    if (status === 'done') setExecution(EMPTY_EXECUTION);
  }

  return {
    sources,
    runner,
    selected,
    select,
    holdsInput: composition !== FIRST_COMPOSITION || approval !== EMPTY_APPROVAL || execution !== EMPTY_EXECUTION,
    composing: { values: composition, change: setComposition, send: preview, isBusy: !!runner.runningOn(PREVIEW) },
    approving: { values: approval, change: setApproval, send: approve, isBusy: !!runner.runningOn(APPROVE) },
    executing: { values: execution, change: setExecution, send: execute, isBusy: !!runner.runningOn(EXECUTE) },
  };
}

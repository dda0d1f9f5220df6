/*
 * Defines the three steps of a batch as actions for the console's runner: preview, approve,
 * execute. Each says what to send, how to name its subject, and how to find out from the list
 * whether a step took effect when its reply was lost. Approval and execution are recognised by the
 * status of a known id, whereas a preview has no id yet and is searched for by its summary.
 */
import type { ApiResponse } from '#core/api/types.ts';
import { splitNonEmptyLines } from '#core/texts.ts';
import { WordedError } from '#core/WordedError.ts';
import { action, CARRIED_OUT } from '#ui/console/actions.tsx';
import { ifSeen } from '#ui/console/findOut.ts';
import {
  type ApprovalForm,
  approveGovernanceBatch,
  type ExecutionForm,
  executeGovernanceBatch,
  type GovernanceBatch,
  loadBatches,
  previewGovernanceBatch,
} from './batch.ts';
import type { GovernanceCandidates } from './candidates.ts';
import { buildBatchItems, type Composition, previewObstacle } from './composition.ts';

/** The three steps share one lock. */
const STEP = { key: () => 'step', tellsAtOnce: true };

interface Proposal {
  composition: Composition;
  candidates: GovernanceCandidates;
  /** Those that are there already, if they could be read. */
  batches: readonly GovernanceBatch[] | undefined;
}

/** The reply that was lost, with what was found in its place. */
export interface FoundBatch extends ApiResponse {
  batch: GovernanceBatch;
}

export const PREVIEW = action({
  ...STEP,
  send({ composition, candidates }: Proposal) {
    const summary = composition.summary.trim();
    const items = buildBatchItems(composition, candidates);
    const obstacle = previewObstacle(summary, items);
    // Thrown before any request is made, so an incomplete composition reaches the operator as
    // words and the server not at all.
    if (obstacle) throw new WordedError(obstacle);
    return previewGovernanceBatch({ summary, items });
  },
  subject: ({ composition }) => composition.summary.trim(),
  async findOut({ composition, batches: known }): Promise<FoundBatch | undefined> {
    // If the earlier list could not be read, known is undefined and no batch counts as new. An
    // empty list makes each one new.
    const isNew = ({ id }: GovernanceBatch) => known?.every((before) => before.id !== id) === true;
    // An older batch with the same summary is passed over, because its id was there before.
    const batch = (await loadBatches(new AbortController().signal)).find(
      (now) => now.summary === composition.summary.trim() && isNew(now),
    );
    // The batch travels with the reply so that the desk can select it.
    return batch && { ...CARRIED_OUT, batch };
  },
  success: '批次预览已生成，没有改变正式业务数据。',
  failure: '生成治理批次预览失败。',
});

const onBatch = <Form>(...outcomes: string[]) => ({
  ...STEP,
  subject: ({ summary }: GovernanceBatch) => splitNonEmptyLines(summary)[0] ?? '',
  findOut: ifSeen(loadBatches, (batches, on: GovernanceBatch & { form: Form }) =>
    batches.some(({ id, status }) => id === on.id && outcomes.includes(status)),
  ),
});

/**
 * COMPLETED counts as well: a batch that has been executed in the meantime must have been
 * approved.
 */
export const APPROVE = action({
  ...onBatch<ApprovalForm>('APPROVED', 'COMPLETED'),
  send: approveGovernanceBatch,
  success: '批次已批准，尚未执行。',
  failure: '批准治理批次失败。',
});

export const EXECUTE = action({
  ...onBatch<ExecutionForm>('COMPLETED'),
  send: executeGovernanceBatch,
  success: '治理批次已执行完成。',
  failure: '执行治理批次失败；事务没有提交，请刷新核对。',
});

import { WordedError } from '#core/WordedError.ts';
import { action } from '#ui/console/actions.tsx';
import { approveGovernanceBatch, executeGovernanceBatch, previewGovernanceBatch } from './batch.ts';
import type { GovernanceCandidates } from './candidates.ts';
import { buildBatchItems, type Composition, previewObstacle } from './composition.ts';

/** The three steps share one lock. */
const STEP = { key: () => 'step', tellsAtOnce: true };

export const PREVIEW = action({
  ...STEP,
  send({ composition, candidates }: { composition: Composition; candidates: GovernanceCandidates }) {
    const summary = composition.summary.trim();
    const items = buildBatchItems(composition, candidates);
    const obstacle = previewObstacle(summary, items);
    if (obstacle) throw new WordedError(obstacle);
    return previewGovernanceBatch({ summary, items });
  },
  success: '批次预览已生成，没有改变正式业务数据。',
  failure: '生成治理批次预览失败。',
});

export const APPROVE = action({
  ...STEP,
  send: approveGovernanceBatch,
  success: '批次已批准，尚未执行。',
  failure: '批准治理批次失败。',
});

export const EXECUTE = action({
  ...STEP,
  send: executeGovernanceBatch,
  success: '治理批次已执行完成。',
  failure: '执行治理批次失败；事务没有提交，请刷新核对。',
});

/*
 * Serves the governance batches, which go from a preview in `DRAFT` through `APPROVED` to
 * execution. The routes check the request and pass it on, while the record functions hold the
 * state and make the changes. Approval stores a backup digest that execution must repeat, and both
 * steps demand a fixed phrase. The three changing routes end in `answer`, which reports to the
 * audit and returns the batch.
 */
import type { Context, Hono } from 'hono';
import { recordOf, recordsOf } from '#core/serverValues.ts';
import {
  approveBatch,
  type Batch,
  batchView,
  executeBatch,
  governanceBatchesOf,
  type Proposal,
  previewBatch,
  requireBatch,
} from '../../records/governance/batches.ts';
import { candidatesView } from '../../records/governance/unclaimed.ts';
import { type Fields, invalid, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { audit, operatorOf } from './guard.ts';

/**
 * Turns one untyped item into a proposal. An item without a reason throws, which ends the whole
 * preview before a batch is made. `proposedChanges` is left out altogether when no supplier is
 * named, since spreading an empty string adds no keys.
 */
function proposalOf(item: Fields): Proposal {
  const supplierProfileId = textOf(recordOf(item.proposedChanges), 'supplierProfileId');
  return {
    targetType: textOf(item, 'targetType'),
    targetId: textOf(item, 'targetId'),
    actionType: textOf(item, 'actionType'),
    reason: requireText(item, 'reason', '每一项都需要填写依据'),
    ...(supplierProfileId && { proposedChanges: { supplierProfileId } }),
  };
}

function requirePhrase(body: Fields, name: string, phrase: string): void {
  if (textOf(body, name) !== phrase) throw invalid(name, `确认短语不正确，请输入“${phrase}”`);
}

function requireDigest(body: Fields): string {
  // Lower-casing comes before the check, so a digest pasted in capitals passes and still equals
  // the stored one at execution.
  const digest = textOf(body, 'preBackupSha256').toLowerCase();
  if (!/^[0-9a-f]{64}$/.test(digest)) throw invalid('preBackupSha256', 'SHA-256 必须是 64 位十六进制字符');
  return digest;
}

function answer(c: Context, batch: Batch, step: string) {
  // A summary may have several lines; the audit entry takes the first.
  audit(c, { summary: `${step}：${batch.summary.split('\n')[0]}`, domainRefId: batch.id });
  return reply(c, batchView(batch));
}

export function addBatchRoutes(api: Hono, world: World) {
  // The spread makes a new array, so `reverse` puts the last batch first without disturbing the
  // stored order.
  api.get('/admin/governance-batches', (c) =>
    reply(c, [...governanceBatchesOf(world).values()].reverse().map(batchView)),
  );

  api.get('/admin/governance-batches/candidates', (c) => reply(c, candidatesView(world)));

  api.post('/admin/governance-batches/preview', async (c) => {
    const body = await readBody(c);
    if (body.batchType !== 'BUILD29_STAGE5_GOVERNANCE') throw invalid('batchType', '批次类型不正确');
    const summary = requireText(body, 'summary', '请填写批次摘要');
    return answer(c, previewBatch(world, summary, recordsOf(body.items).map(proposalOf)), '生成治理批次预览');
  });

  api.post('/admin/governance-batches/:id/approve', async (c) => {
    const body = await readBody(c);
    // The batch must be in `DRAFT`, so it cannot be approved twice. The fields and the phrase are
    // checked before `approveBatch`, and a refused request leaves the batch unapproved.
    const batch = requireBatch(world, c.req.param('id'), 'DRAFT');
    const approval = {
      preBackupPath: requireText(body, 'preBackupPath', '请填写备份目录'),
      preBackupSha256: requireDigest(body),
      reason: requireText(body, 'reason', '请填写审批说明'),
    };
    requirePhrase(body, 'approvalPhrase', '我已核对并批准此批次');
    approveBatch(batch, approval);
    return answer(c, batch, '批准治理批次');
  });

  api.post('/admin/governance-batches/:id/execute', async (c) => {
    const body = await readBody(c);
    const batch = requireBatch(world, c.req.param('id'), 'APPROVED');
    // Compares with the digest kept at approval. A mismatch throws before `executeBatch`, so the
    // batch stays `APPROVED` and can be tried again.
    if (requireDigest(body) !== batch.approval?.preBackupSha256) {
      throw invalid('preBackupSha256', 'SHA-256 与审批记录不一致');
    }
    requirePhrase(body, 'confirmationPhrase', '执行已批准治理批次');
    executeBatch(world, batch, operatorOf(c, world).id);
    return answer(c, batch, '执行治理批次');
  });
}

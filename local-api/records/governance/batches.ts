/*
 * Previews, approves and executes batches of changes to formal data. previewBatch turns proposals
 * into a stored DRAFT, approveBatch attaches the approval, and executeBatch makes the changes.
 * Both ends go through changeOf, which tests a proposal against the current world, so a change
 * that was possible at preview can still be refused at execution. approveBatch and executeBatch
 * don't look at the batch's status themselves: callers get the batch from requireBatch with the
 * status that the step expects.
 */
import { randomUUID } from 'node:crypto';
import { conflict, type Fields, invalid, notFound } from '../../replies.ts';
import { seedBatches } from '../../seed/governance/batches.ts';
import { byId, part, type World } from '../../world.ts';
import { announceRole } from '../people/governance.ts';
import { logGovernance } from '../people/governanceLog.ts';
import { grantRole } from '../people/roles.ts';
import {
  artistCandidates,
  assetSnapshot,
  assetTypeOf,
  handOver,
  supplierViews,
  unclaimedAssets,
  userSnapshot,
} from './unclaimed.ts';

export interface Proposal {
  targetType: string;
  targetId: string;
  actionType: string;
  reason: string;
  /**
   * Needed for ASSIGN_SUPPLIER only; without it no supplier is found and the proposal counts as
   * one that can't be done.
   */
  proposedChanges?: { supplierProfileId: string };
}

export interface BatchItem extends Proposal {
  id: string;
  status: 'PENDING' | 'COMPLETED' | 'FAILED';
  /**
   * Both snapshots are taken at preview and not renewed at execution. Only an assignment to a
   * supplier has an afterSnapshot.
   */
  beforeSnapshot: Fields;
  afterSnapshot?: Fields;
}

export interface Approval {
  preBackupPath: string;
  preBackupSha256: string;
  reason: string;
}

/** Changes to formal data that are previewed, approved and then made all together or not at all. */
export interface Batch {
  id: string;
  status: 'DRAFT' | 'APPROVED' | 'COMPLETED' | 'FAILED';
  summary: string;
  createdAt: string;
  items: BatchItem[];
  approval?: Approval;
}

export const governanceBatchesOf = part(() => byId(seedBatches()));

/** What a proposal would do as things stand; nothing when it can't be done. */
function changeOf(world: World, { targetType, targetId, actionType, reason, proposedChanges }: Proposal) {
  if (targetType === 'USER' && actionType === 'GRANT_ARTIST_BASIC') {
    const person = artistCandidates(world).find(({ id }) => id === targetId);
    if (!person) return undefined;
    return {
      snapshots: { beforeSnapshot: { user: userSnapshot(person) } },
      // Nothing changes until this is called, so previewBatch can use changeOf just for its check
      // and snapshots.
      make(operatorId: string) {
        grantRole(person, 'ARTIST_BASIC');
        logGovernance(world, {
          personId: targetId,
          actionType: 'GRANT_ROLE',
          targetRole: 'ARTIST_BASIC',
          reason,
          operatorId,
        });
        announceRole(world, targetId, 'ARTIST_BASIC');
      },
    };
  }
  const asset = unclaimedAssets(world).find((entry) => entry.id === targetId && assetTypeOf(entry) === targetType);
  const supplier = supplierViews(world).find(({ id }) => id === proposedChanges?.supplierProfileId);
  if (actionType !== 'ASSIGN_SUPPLIER' || !asset || !supplier?.eligibleForAssignment) return undefined;
  return {
    snapshots: { beforeSnapshot: assetSnapshot(asset), afterSnapshot: { supplier } },
    make: () => handOver(asset, supplier.id),
  };
}

export function previewBatch(world: World, summary: string, proposals: Proposal[]): Batch {
  if (proposals.length === 0) throw invalid('items', '批次至少需要一项');
  // Each item is checked against the world before any is made, so two changes to one target would
  // both pass. Targets a, b, a give a set of 2 for 3 proposals and are refused, even if their
  // types differ.
  if (new Set(proposals.map(({ targetId }) => targetId)).size < proposals.length) {
    throw invalid('items', '同一对象在批次中只能出现一次');
  }
  // The first proposal that can't be done throws, and the batch is stored only after this loop, so
  // a refused preview leaves nothing behind.
  const items = proposals.map((proposal): BatchItem => {
    const change = changeOf(world, proposal);
    if (!change) throw conflict('BATCH_ITEM_STALE', `${proposal.targetId} 已不符合条件，请刷新后重新选择`);
    return { ...proposal, ...change.snapshots, id: `item-${randomUUID()}`, status: 'PENDING' };
  });
  const id = `batch-${randomUUID()}`;
  const batch: Batch = { id, status: 'DRAFT', summary, createdAt: new Date().toISOString(), items };
  governanceBatchesOf(world).set(id, batch);
  return batch;
}

export function requireBatch(world: World, id: string, status: Batch['status']): Batch {
  const batch = governanceBatchesOf(world).get(id);
  if (!batch) throw notFound('治理批次不存在');
  if (batch.status !== status) throw conflict('BATCH_STATE_CONFLICT', `批次当前为 ${batch.status}，请刷新核对`);
  return batch;
}

export function approveBatch(batch: Batch, approval: Approval): void {
  Object.assign(batch, { status: 'APPROVED', approval });
}

export function executeBatch(world: World, batch: Batch, operatorId: string): void {
  // Every change is worked out before the first is made; otherwise a stale item could turn up when
  // others were already done.
  const changes = batch.items.map((item) => ({ item, change: changeOf(world, item) }));
  const stale = changes.filter(({ change }) => !change);
  // Only the stale items are marked FAILED. With 1 stale out of 3, the other 2 stay PENDING and
  // unmade, and the batch no longer passes requireBatch as APPROVED.
  if (stale.length > 0) {
    batch.status = 'FAILED';
    for (const { item } of stale) item.status = 'FAILED';
    throw conflict('BATCH_ITEM_STALE', `有 ${stale.length} 项在预览之后已经变化，整批已回滚，请刷新核对`);
  }
  for (const { item, change } of changes) {
    change?.make(operatorId);
    item.status = 'COMPLETED';
  }
  batch.status = 'COMPLETED';
}

/** The digest isn't told again: whoever executes has to bring it. */
export const batchView = ({ approval: _, ...batch }: Batch): Fields => batch;

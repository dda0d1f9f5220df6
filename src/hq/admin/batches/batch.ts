/*
 * Holds the requests for governance batches and turns what the server sends into the shape the
 * screens use. Batches are read leniently: missing fields become empty text, and each item gets a
 * title and a detail made from its snapshots. The three posts preview, approve and execute a
 * batch; the last two need the id that a preview or the list has given.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { firstText, recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { dotted } from '#core/texts.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';
import { readUser, rolesLine } from './candidates.ts';
import type { ProposedItem } from './composition.ts';

export const BATCH_APPROVAL_PHRASE = '我已核对并批准此批次';
export const BATCH_EXECUTION_PHRASE = '执行已批准治理批次';

export const EMPTY_APPROVAL = { preBackupPath: '', preBackupSha256: '', reason: '', approvalPhrase: '' };
export const EMPTY_EXECUTION = { preBackupSha256: '', confirmationPhrase: '' };

export type ApprovalForm = typeof EMPTY_APPROVAL;
export type ExecutionForm = typeof EMPTY_EXECUTION;

export function describeBatchItem({ targetType, targetId, beforeSnapshot, afterSnapshot }: ServerRecord) {
  const before = recordOf(beforeSnapshot);
  // A grant is told from the user as he was before: with no roles in the snapshot the detail
  // starts "原身份 TOURIST → 增加 ARTIST_BASIC".
  if (targetType === 'USER') {
    const { phone, name, roles } = readUser(recordOf(before.user));
    return {
      title: `授予Quenlo身份 · ${dotted(phone, name)}`,
      detail: `原身份 ${rolesLine(roles)} → 增加 ARTIST_BASIC；不自动设置地域，不迁移资产。`,
    };
  }
  // Each kind of asset lies under its own key, a travel route one level deeper in its product.
  // With no snapshot the title falls back on the id, as in "PRODUCT · p".
  const asset = recordOf(before.product ?? before.habitat ?? recordOf(before.travelRoute).product);
  const supplier = recordOf(recordOf(afterSnapshot).supplier);
  return {
    title: `${textOf(targetType)} · ${textOf(asset.name) || textOf(targetId)}`,
    detail: `未认领 → ${firstText(supplier.displayName, supplier.id, '待确认供应商')}；历史主理人、Tavrin、村落和协议字段保持不变。`,
  };
}

/** Never throws: after an execution, a failure here would be told as "not committed". */
export function readBatch(data: unknown) {
  const sent = recordOf(data);
  // An item without an id takes its index as key, so that rows in one batch still differ.
  return {
    id: textOf(sent.id),
    /** As it was sent: only the exact codes offer a step. */
    status: textOf(sent.status),
    summary: textOf(sent.summary),
    createdAt: textOf(sent.createdAt),
    items: recordsOf(sent.items).map((item, index) => ({
      key: textOf(item.id) || String(index),
      status: textOf(item.status),
      ...describeBatchItem(item),
    })),
  };
}

export type GovernanceBatch = ReturnType<typeof readBatch>;

export const loadBatches = (signal: AbortSignal) =>
  readAdmin('/admin/governance-batches', asList(readBatch), { signal });

export const previewGovernanceBatch = (proposal: { summary: string; items: ProposedItem[] }) =>
  apiClient.post('/admin/governance-batches/preview', { batchType: 'BUILD29_STAGE5_GOVERNANCE', ...proposal });

/**
 * The form goes out as typed: spaces and capitals in the hash are not tidied here.
 */
export const approveGovernanceBatch = ({ id, form }: { id: string; form: ApprovalForm }) =>
  apiClient.post(address`/admin/governance-batches/${id}/approve`, form);

export const executeGovernanceBatch = ({ id, form }: { id: string; form: ExecutionForm }) =>
  apiClient.post(address`/admin/governance-batches/${id}/execute`, form);

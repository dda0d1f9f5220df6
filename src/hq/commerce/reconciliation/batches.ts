/*
 * Reads the provider's reconciliation batches from the admin API and names the paths for creating
 * a batch and resolving a difference. Differences arrive nested in their batches, so loading them
 * means fetching the batches again and flattening the lists.
 */
import { address } from '#core/address.ts';
import { amountOf } from '#core/money.ts';
import { recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';

/**
 * Only the exact status RESOLVED counts as resolved, so a missing or unknown status leaves the
 * difference open.
 */
const readDifference = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  differenceType: textOf(sent.differenceType),
  externalRef: textOf(sent.externalRef),
  expectedAmount: textOf(sent.expectedAmount),
  actualAmount: textOf(sent.actualAmount),
  isResolved: sent.status === 'RESOLVED',
  resolutionNotes: textOf(sent.resolutionNotes),
});

export type ReconciliationDifference = ReturnType<typeof readDifference>;

/**
 * The business date keeps its first ten characters, YYYY-MM-DD, because moneyActions compares it
 * as text with the date that was typed in.
 */
const readBatch = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  provider: textOf(sent.provider),
  providerMode: textOf(sent.providerMode),
  businessDate: textOf(sent.businessDate).slice(0, 10),
  paymentCount: textOf(sent.paymentCount),
  refundCount: textOf(sent.refundCount),
  splitCount: textOf(sent.splitCount),
  providerFeeAmount: amountOf(sent.providerFeeAmount),
  isMatched: sent.status === 'MATCHED',
  differences: recordsOf(sent.differences).map(readDifference),
});

/** One business day, as the platform and the payment provider each have it. */
export type ReconciliationBatch = ReturnType<typeof readBatch>;

export const BATCHES_PATH = '/admin/commerce/reconciliation-batches';

export const loadReconciliationBatches = (signal: AbortSignal) =>
  readAdmin(BATCHES_PATH, asList(readBatch), { signal });

export const loadDifferences = async (signal: AbortSignal) =>
  (await loadReconciliationBatches(signal)).flatMap(({ differences }) => differences);

export const resolvePath = ({ id }: ReconciliationDifference) =>
  address`/admin/commerce/reconciliation-differences/${id}/resolve`;

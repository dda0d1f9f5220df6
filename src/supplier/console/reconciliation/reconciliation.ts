/*
 * Reads the supplier's reconciliation from the server and shapes it for the console, and downloads
 * its export as a CSV file. loadReconciliation passes the answer through readReconciliation, which
 * checks the outer record and maps the ledger rows with readLedgerEntry. The exported types are
 * derived from these two readers, so changing a reader changes what the components see.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { countOf, firstText, isRecord, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { orderOfEntry } from '#records/order/orderReference.ts';
import { downloadFile } from '#ui/browser/downloadFile.ts';

/**
 * The index serves only as a fallback id: a third row without one becomes 'entry-2'. The spread
 * comes last, so a field of the same name from orderOfEntry would win.
 */
function readLedgerEntry(sent: ServerRecord, index: number) {
  return {
    id: textOf(sent.id) || `entry-${index}`,
    flowType: textOf(sent.flowType),
    amount: firstText(sent.amount) ?? undefined,
    status: textOf(sent.status),
    statusLabel: textOf(sent.statusLabel),
    updatedAt: firstText(sent.availableAt, sent.frozenAt, sent.reversedAt, sent.createdAt),
    ...orderOfEntry(sent),
  };
}

export type SupplierLedgerEntry = ReturnType<typeof readLedgerEntry>;

/** Amounts stay as the server wrote them: nothing is computed here. */
function readReconciliation(data: unknown) {
  // An answer that is no record fails the whole load, whereas ledger rows that are no records are
  // dropped before the mapping, so index counts just the rows kept.
  if (!isRecord(data)) throw new TypeError('Unreadable answer: the reconciliation is missing.');
  const summary = recordOf(data.summary);
  return {
    summary: {
      frozenAmount: textOf(summary.frozenAmount) || '0',
      availableAmount: textOf(summary.availableAmount) || '0',
      reversedAmount: textOf(summary.reversedAmount) || '0',
      openSettlements: countOf(summary.openSettlements),
    },
    ledgers: listOf(data.ledgers).filter(isRecord).map(readLedgerEntry),
  };
}

export type SupplierReconciliation = ReturnType<typeof readReconciliation>;

/** An amount that could not be read is not ¥0. */
export const amountText = (amount: string | undefined) => (amount === undefined ? '--' : `¥${amount}`);

export const loadReconciliation = (signal: AbortSignal) =>
  dataOf(apiClient.get('/supplier/reconciliation', { signal }), readReconciliation);

export const exportReconciliation = () =>
  downloadFile('/supplier/reconciliation/export', 'supplier-reconciliation.csv');

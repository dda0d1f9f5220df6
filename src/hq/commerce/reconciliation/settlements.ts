/*
 * Loads the settlement board and reads it from the top down: summary and entries, then each
 * entry's billing summary, payout records and role shares. Gaps are settled on the way, so that
 * the views need few tests: a missing figure becomes '0', and an order or billing summary that is
 * not a record becomes null. The list of settlements is taken out of the board's own answer, so
 * the ledger and the checks after a release read the same shape.
 */
import { address } from '#core/address.ts';
import { amountOf } from '#core/money.ts';
import { firstText, isRecord, recordOf, recordsOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';
import { readOrder, readSettlement, readWorkflowSummary } from '#records/order/order.ts';
import { readOrderReference } from '#records/order/orderReference.ts';

/** The server computes every figure, and amounts stay as it wrote them. */
const figureOf = (sent: unknown) => textOf(sent) || '0';

/**
 * These amounts go through amountOf because formatPlainYuan prints them later, whereas the results
 * of figureOf are printed as they are. Payout records build on this reader, which lets one
 * formatter serve both.
 */
const readShare = (sent: ServerRecord) => ({
  recordKey: textOf(sent.recordKey),
  recipientLabel: textOf(sent.recipientLabel),
  recipientRole: textOf(sent.recipientRole),
  grossAmount: amountOf(sent.grossAmount),
  withholdingAmount: amountOf(sent.withholdingAmount),
  netPayoutAmount: amountOf(sent.netPayoutAmount),
});

/**
 * A label is preferred to the bare code behind it. The role shares are read with readShare and not
 * with this reader, so the nesting ends after one level.
 */
const readPayoutRecord = (sent: ServerRecord) => ({
  ...readShare(sent),
  actualRecipientAccountMasked: textOf(sent.actualRecipientAccountMasked),
  actualRecipientAccountType: textOf(sent.actualRecipientAccountType),
  operatingEntityName: textOf(sent.operatingEntityName),
  operatingEntityType: textOf(sent.operatingEntityType),
  recipientRoles: textListOf(sent.recipientRoles),
  recipientTypeLabel: firstText(sent.recipientTypeLabel, sent.recipientType),
  settlementRouteLabel: firstText(sent.settlementRouteLabel, sent.settlementRoute),
  aliasMode: Boolean(sent.aliasMode),
  roleAllocations: recordsOf(sent.roleAllocations).map(readShare),
});

/** One payee's share of a settlement. */
export type PayoutRecord = ReturnType<typeof readPayoutRecord>;

/**
 * A summary without a payout status reads FROZEN, so a gap does not look like money paid out.
 */
const readBillingSummary = (sent: ServerRecord) => ({
  payoutStatus: textOf(sent.payoutStatus) || 'FROZEN',
  netPayoutTotal: figureOf(sent.netPayoutTotal),
  withholdingTotal: figureOf(sent.withholdingTotal),
  payoutRecords: recordsOf(sent.payoutRecords).map(readPayoutRecord),
});

/**
 * readSettlement gets the whole entry, as the settlement's fields lie on it directly, while the
 * order is nested. movedAt takes the release first, then the reversal, then the last update. Only
 * a literal true makes an entry eligible, so a missing flag hides the release button.
 */
const readSettlementEntry = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  orderNo: textOf(sent.orderNo),
  title: readOrderReference(sent.order).title,
  orderTypeAsSent: textOf(recordOf(sent.order).orderType),
  order: isRecord(sent.order) ? readOrder(sent.order) : null,
  settlement: readSettlement(sent),
  travelWorkflowSummary: readWorkflowSummary(sent.travelWorkflowSummary),
  totalAmount: figureOf(sent.totalAmount),
  platformFee: figureOf(sent.platformFee),
  actualPayout: figureOf(sent.actualPayout),
  movedAt: firstText(sent.releasedAt, sent.reversedAt, sent.updatedAt),
  observationAutoReleaseAt: textOf(sent.observationAutoReleaseAt),
  manualReleaseEligible: sent.manualReleaseEligible === true,
  manualReleaseBlockedReason: textOf(sent.manualReleaseBlockedReason),
  billingSummary: isRecord(sent.billingSummary) ? readBillingSummary(sent.billingSummary) : null,
});

export type SettlementEntry = ReturnType<typeof readSettlementEntry>;

/**
 * An answer without a summary still gives a full board, with '0' in all six figures.
 */
function readBoard(board: ServerRecord) {
  const summary = recordOf(board.summary);
  return {
    summary: {
      frozenPool: figureOf(summary.frozenPool),
      availablePool: figureOf(summary.availablePool),
      reversedPool: figureOf(summary.reversedPool),
      frozenPlatformFee: figureOf(summary.frozenPlatformFee),
      settledPlatformFee: figureOf(summary.settledPlatformFee),
      reversedPlatformFee: figureOf(summary.reversedPlatformFee),
    },
    settlements: recordsOf(board.settlements).map(readSettlementEntry),
  };
}

export type ReconciliationBoard = ReturnType<typeof readBoard>;

export const loadReconciliationBoard = (signal: AbortSignal) =>
  readAdmin('/admin/commerce/reconciliation', asRecordOrEmpty(readBoard), { signal });

/**
 * Each call requests the whole board anew. A missing board gives an empty list, but a read that
 * rejects still rejects here.
 */
export const loadSettlements = async (signal: AbortSignal) =>
  (await loadReconciliationBoard(signal))?.settlements ?? [];

export const releasePath = ({ id }: SettlementEntry) => address`/admin/commerce/settlements/${id}/release`;

/*
 * Reads a buyer's after-sales request, and the options for a new one, from the server's records.
 * `readAfterSales` gives null for anything that is no record, and `hasActiveAfterSales` builds on
 * that: an order without a request has no active one. `termsOfRequest` lists the values of a
 * request that matter for a decision, in a fixed order.
 */
import { amountOf } from '#core/money.ts';
import { codeOf, isRecord, recordOf, textListOf, textOf } from '#core/serverValues.ts';

/** What a buyer has asked for after paying. Amounts are yuan; null is "not named", which is not 0. */
export interface AfterSalesRequest {
  id: string;
  /**
   * Read with `codeOf`, unlike `requestType`, since it is compared with the exact codes in
   * `ACTIVE_AFTER_SALES_STATUSES`.
   */
  status: string;
  statusLabel: string;
  /**
   * Kept as text in the case it was sent in; `afterSalesKindOf` puts it in capitals for its own
   * lookup.
   */
  requestType: string;
  requestTypeLabel: string;
  reason: string;
  details: string;
  /** The buyer's pictures, as they were handed in: a `MediaGallery` checks them. */
  evidenceUrls: string[];
  requestedAmount: number | null;
  refundAmount: number | null;
  /** The refund as it was written; empty when there is none. */
  refundAmountText: string;
  supplierResponsibilityAmount: number | null;
  platformResponsibilityAmount: number | null;
  supplierNotes: string;
  adminNotes: string;
  resolutionNotes: string;
  /** Why the platform was asked to decide. */
  escalationNote: string;
  /**
   * Neither deadline is among `termsOfRequest`, so a request whose deadline alone has moved still
   * has the same terms.
   */
  supplierDeadlineAt: string;
  platformDeadlineAt: string;
  logisticsCarrier: string;
  logisticsNo: string;
}

/** What people decide on. */
export const termsOfRequest = (request: AfterSalesRequest) => [
  ...[request.status, request.requestType, request.reason, request.details, request.evidenceUrls],
  ...[request.requestedAmount, request.refundAmount],
  ...[request.supplierResponsibilityAmount, request.platformResponsibilityAmount],
  ...[request.supplierNotes, request.adminNotes, request.escalationNote],
  ...[request.logisticsCarrier, request.logisticsNo],
];

/** One thing that the buyer may ask for now. */
export interface AfterSalesOption {
  type: string;
  label: string;
  amountRequired: boolean;
}

/**
 * A status that isn't listed counts as no longer active, so a new status that is still open has to
 * be added here.
 */
export const ACTIVE_AFTER_SALES_STATUSES: readonly string[] = [
  'PENDING_SUPPLIER',
  'PENDING_PLATFORM',
  'PENDING_REVIEW',
  'SUPPLIER_REJECTED',
  'APPROVED',
  'BUYER_SHIP_BACK',
];

/**
 * With no request the status becomes the empty text, which isn't in the list, so the answer is
 * false.
 */
export const hasActiveAfterSales = ({ latestAfterSales }: { latestAfterSales: AfterSalesRequest | null }) =>
  ACTIVE_AFTER_SALES_STATUSES.includes(latestAfterSales?.status ?? '');

export function readAfterSales(sent: unknown): AfterSalesRequest | null {
  if (!isRecord(sent)) return null;
  // The refund is read twice, as an amount and as text. `|| ''` comes before the reading of the
  // text, so a refund sent as the number 0 leaves `refundAmountText` empty, while the text "0.00"
  // is kept.
  return {
    id: textOf(sent.id),
    status: codeOf(sent.status),
    statusLabel: textOf(sent.statusLabel),
    requestType: textOf(sent.requestType),
    requestTypeLabel: textOf(sent.requestTypeLabel),
    reason: textOf(sent.reason),
    details: textOf(sent.details),
    evidenceUrls: textListOf(sent.evidenceUrls),
    requestedAmount: amountOf(sent.requestedAmount),
    refundAmount: amountOf(sent.refundAmount),
    refundAmountText: textOf(sent.refundAmount || ''),
    supplierResponsibilityAmount: amountOf(sent.supplierResponsibilityAmount),
    platformResponsibilityAmount: amountOf(sent.platformResponsibilityAmount),
    supplierNotes: textOf(sent.supplierNotes),
    adminNotes: textOf(sent.adminNotes),
    resolutionNotes: textOf(sent.resolutionNotes),
    escalationNote: textOf(sent.escalationNote),
    supplierDeadlineAt: textOf(sent.supplierDeadlineAt),
    platformDeadlineAt: textOf(sent.platformDeadlineAt),
    logisticsCarrier: textOf(sent.logisticsCarrier),
    logisticsNo: textOf(sent.logisticsNo),
  };
}

export function readAfterSalesOption(sent: unknown): AfterSalesOption {
  const { type, label, amountRequired } = recordOf(sent);
  // An option without a label is called by its type: `{ type: 'CANCEL' }` gets the label "CANCEL".
  // A missing `amountRequired` means false.
  return { type: textOf(type), label: textOf(label) || textOf(type), amountRequired: Boolean(amountRequired) };
}

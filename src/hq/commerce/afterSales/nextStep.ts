import type { ArbitrationCase } from './arbitrationCase.ts';

export const hasRefundToPay = ({ refundAmount }: ArbitrationCase) => (refundAmount ?? 0) > 0;

export type NextStep = 'rule' | 'refund' | 'complete' | null;

/** What headquarters can do with a case now. */
export function nextStepOf(request: ArbitrationCase): NextStep {
  if (request.statusAsSent === 'PENDING_PLATFORM') return 'rule';
  // Also one that waits for its seller's parcel: nobody else could end it if that never leaves.
  if (request.statusAsSent === 'APPROVED') return hasRefundToPay(request) ? 'refund' : 'complete';
  return request.statusAsSent === 'BUYER_SHIP_BACK' ? 'complete' : null;
}

const RISK_CASES_SHOWN = 8;

/** A case is paid out and completed nowhere else, so none that waits for either is cut off. */
export const casesAtRisk = (afterSales: readonly ArbitrationCase[]) =>
  afterSales.filter((request, index) => {
    const step = nextStepOf(request);
    return index < RISK_CASES_SHOWN || step === 'refund' || step === 'complete';
  });

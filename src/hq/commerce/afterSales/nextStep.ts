import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import type { ArbitrationCase } from './arbitrationCase.ts';

export const hasRefundToPay = ({ refundAmount }: ArbitrationCase) => (refundAmount ?? 0) > 0;

export type NextStep = 'rule' | 'refund' | 'complete' | null;

/** What headquarters can do with a case now. One that waits for the seller's parcel alone ends when that leaves. */
export function nextStepOf(request: ArbitrationCase): NextStep {
  const { statusAsSent, requestType } = request;
  if (statusAsSent === 'PENDING_PLATFORM') return 'rule';
  if (statusAsSent === 'BUYER_SHIP_BACK') return 'complete';
  if (statusAsSent !== 'APPROVED') return null;
  if (hasRefundToPay(request)) return 'refund';
  const { goodsGoBack, sentAgain } = afterSalesKindOf(requestType);
  return sentAgain && !goodsGoBack ? null : 'complete';
}

const RISK_CASES_SHOWN = 8;

/** A case is paid out and completed nowhere else, so none that waits for either is cut off. */
export const casesAtRisk = (afterSales: readonly ArbitrationCase[]) =>
  afterSales.filter((request, index) => {
    const step = nextStepOf(request);
    return index < RISK_CASES_SHOWN || step === 'refund' || step === 'complete';
  });

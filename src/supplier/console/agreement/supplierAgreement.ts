/*
 * Reads the supplier's agreement from the server, decides from it whether the business pages open,
 * and posts a request for termination. The loader yields a SupplierAgreementState, and
 * supplierAgreementGate turns that, or null, into an open flag, its opposite and a message for the
 * closed case.
 */
import { readOperatingAgreement } from '#applications/agreements/operatingAgreement.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { amountOf } from '#core/money.ts';
import { isRecord, recordOf, requireRecord, textOf } from '#core/serverValues.ts';

/**
 * The beta and access flags need a literal true, so a string such as "true" leaves them off, while
 * the two can-flags accept any truthy value. A missing profile still yields an object of texts,
 * whereas a missing territory becomes undefined, so callers must check for it.
 */
function readSupplierAgreement(data: unknown) {
  const sent = requireRecord(data);
  const profile = recordOf(sent.profile);
  const territory = sent.territoryProfile;
  const agreement = readOperatingAgreement(sent.agreement);
  return {
    publicBetaMode: sent.publicBetaMode === true,
    operatingAccessOpen: sent.operatingAccessOpen === true,
    canSign: Boolean(sent.canSign),
    canRequestTermination: Boolean(sent.canRequestTermination),
    profile: {
      companyName: textOf(profile.companyName),
      businessCode: textOf(profile.businessCode),
      complianceStatus: textOf(profile.complianceStatus),
      contactPhone: textOf(profile.contactPhone),
    },
    agreement,
    platformFeeRate: amountOf(agreement?.termsSnapshot.platformFeeRate) ?? undefined,
    territoryProfile: isRecord(territory)
      ? {
          territoryCode: textOf(territory.territoryCode),
          provinceName: textOf(territory.provinceName),
          cityName: textOf(territory.cityName),
        }
      : undefined,
  };
}

/**
 * Derived from the reader, so a field added there appears in the type by itself.
 */
export type SupplierAgreementState = ReturnType<typeof readSupplierAgreement>;

/**
 * The order matters: the beta outranks the agreement's status, and a pending review outranks
 * canSign, so a supplier who has already submitted is not told to sign.
 */
function blockMessage(state: SupplierAgreementState): string {
  if (state.publicBetaMode) {
    return '当前为公测邀请期，尚未开放正式协议签署。已获批的受邀供应商可先录入和提交产品；资质、产品与平台审核仍分别留痕，未通过资质审核的产品不能发布或交易。';
  }
  if (state.agreement?.status === 'PENDING_REVIEW') {
    return '供应商正式协议已提交，当前等待平台审核。审核通过前，供给后台不会放行商品、物流、售后与对账经营。';
  }
  if (state.canSign) return '供应商正式协议尚未签署。请先完成签署，签署后再等待平台审核通过，供给后台才会正式开放。';
  return '当前供应商经营入口尚未放行。请先前往协议中心处理前置协议或正式签署。';
}

/**
 * The server may open the business before the agreement is in force. An agreement that was never read closes nothing:
 * the server still refuses what isn't allowed.
 */
export function supplierAgreementGate(state: SupplierAgreementState | null) {
  // Null counts as open, which also lets the compiler see that state is not null where
  // blockMessage is called. That narrowing through a constant holds only while state is never
  // reassigned.
  const isOpen = state === null || state.operatingAccessOpen || state.agreement?.status === 'ACTIVE';
  return {
    supplierOperatingAccessOpen: isOpen,
    supplierAgreementNeedsAttention: !isOpen,
    supplierAgreementBlockMessage: isOpen ? '' : blockMessage(state),
  };
}

export const loadSupplierAgreement = (signal: AbortSignal) =>
  dataOf(apiClient.get('/supplier/agreement', { signal }), readSupplierAgreement);

export const requestAgreementTermination = (reason: string) =>
  apiClient.post('/supplier/agreement/terminate-request', { reason });

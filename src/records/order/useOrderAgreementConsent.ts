/*
 * Tells an order form whether the order contract must be accepted and builds the proof of consent
 * that goes with the order. The hook first asks the server whether the contract is switched on,
 * and only then loads its text. Consent is remembered as the version and hash that were accepted,
 * not as a yes or no, so it lapses by itself when the contract changes.
 */
import { useState } from 'react';
import { AGREEMENT_CODES, type AgreementPreview, fetchAgreementPreview } from '#core/agreements/agreementCodes.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { unlessRefused } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { isRecord, recordOf } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';

export const ORDER_CONTRACT_TITLE = '《QuenloTavrin交易规则与消费者订单合同》';
const UNREADABLE = '订单合同暂时无法读取';

/** Travels with an order as `orderAgreement`. */
export interface OrderAgreementConsentPayload {
  /**
   * Only ever true: without consent the whole payload is null.
   */
  accepted: true;
  agreementCode: string;
  agreementVersion: string | undefined;
  documentHash: string | undefined;
  checkboxText: string;
  buttonText: string;
  checkoutAttemptId: string;
}

export interface OrderAgreementController {
  loading: boolean;
  /**
   * Also true when loading failed, since the need for consent can't be ruled out then.
   */
  required: boolean;
  agreement: AgreementPreview | null;
  error: string;
  retry: () => void;
  accepted: boolean;
  setAccepted: (accepted: boolean) => void;
  /** Of the contract that was accepted; to be given back when the form is opened again. */
  acceptedVersion: string;
  payload: OrderAgreementConsentPayload | null;
  /** False also while it isn't known whether the contract is required. */
  canSubmit: boolean;
}

function readGate(data: unknown): boolean {
  // An unreadable answer must fail. Reading it as "not required" would let orders through without
  // consent.
  if (!isRecord(data)) throw new WordedError(UNREADABLE);
  return recordOf(data.gates).orderContract === true;
}

/** Null when the platform asks for none. */
async function loadOrderContract(): Promise<AgreementPreview | null> {
  if (!(await dataOf(apiClient.get('/agreements/runtime', { skipCache: true }), readGate))) return null;
  const { data } = unlessRefused(await fetchAgreementPreview(AGREEMENT_CODES.A11_TRANSACTION_ORDER_CONTRACT));
  // The contract is required at this point, so a missing text is an error and not the null that
  // means none is needed.
  if (!data?.agreement) throw new WordedError(UNREADABLE);
  return data.agreement;
}

// Pages served without TLS have no randomUUID.
const newAttemptId = () => crypto.randomUUID?.() ?? `checkout-${Date.now()}-${Math.random().toString(16).slice(2)}`;

/** Whether this order form needs the buyer's consent to the order contract, and whether it has it. */
export function useOrderAgreementConsent(keptVersion = ''): OrderAgreementController {
  const contract = useServerData([], loadOrderContract, { failure: UNREADABLE });
  // keptVersion counts only on the first render; later changes to it are ignored.
  const [acceptedVersion, acceptVersion] = useState(keptVersion);
  // The function itself is passed, so React calls it once and the id stays the same across renders
  // of this form.
  const [checkoutAttemptId] = useState(newAttemptId);

  const agreement = contract.data ?? null;
  const agreementVersion = agreement?.templateVersion || agreement?.termsSnapshot?.templateVersion;
  const documentHash = agreement?.documentHash || agreement?.termsSnapshot?.documentHash;
  // Joins both marks, so "3 ab" no longer matches after either the version or the hash changes.
  const version = `${agreementVersion} ${documentHash}`;
  // A kept version from an earlier opening counts only if it equals the contract loaded now.
  const accepted = agreement !== null && acceptedVersion === version;
  const payload: OrderAgreementConsentPayload | null = accepted
    ? {
        accepted: true,
        agreementCode: AGREEMENT_CODES.A11_TRANSACTION_ORDER_CONTRACT,
        agreementVersion,
        documentHash,
        checkboxText: `我已阅读并同意${ORDER_CONTRACT_TITLE}`,
        buttonText: '确认下单',
        checkoutAttemptId,
      }
    : null;
  // canSubmit tests for null exactly: null means that no contract is needed, while undefined means
  // that nothing has been loaded, and that must block.
  return {
    loading: contract.status === 'loading',
    required: contract.status === 'failed' || agreement !== null,
    agreement,
    error: contract.message,
    retry: contract.reload,
    accepted,
    // An empty string can't equal a version, which always contains at least the joining space.
    setAccepted: (accepts) => acceptVersion(accepts ? version : ''),
    acceptedVersion,
    payload,
    canSubmit: contract.data === null || payload !== null,
  };
}

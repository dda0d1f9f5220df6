/*
 * Loads the platform's two agreements side by side and gives the login page their previews along
 * with the acceptances a registration sends. The load is one promise for both, so a single refused
 * or unusable reply fails it as a whole.
 */
import { AGREEMENT_CODES, fetchAgreementPreview } from '#core/agreements/agreementCodes.ts';
import { refusal } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { baseAcceptance } from './loginRules.ts';

/**
 * The order counts: the hook takes the previews apart by position, terms first and privacy second.
 */
const BASE_AGREEMENTS = [AGREEMENT_CODES.PLATFORM_TERMS_OF_SERVICE, AGREEMENT_CODES.PLATFORM_PRIVACY_POLICY];

/** A document that can't be accepted is as good as none. */
async function loadBaseAgreement(code: string) {
  const reply = await fetchAgreementPreview(code);
  const preview = reply.success ? reply.data.agreement : undefined;
  const acceptance = baseAcceptance(preview);
  // Thrown even where the reply itself succeeded but its agreement yields no acceptance.
  if (!acceptance) throw refusal(reply);
  return { preview, acceptance };
}

/** The two documents that a registration accepts: both, or neither. */
export function useBaseAgreements() {
  const { status, data = [], reload } = useServerData([], () => Promise.all(BASE_AGREEMENTS.map(loadBaseAgreement)));
  const [terms, privacy] = data.map(({ preview }) => preview);
  return {
    terms,
    privacy,
    acceptances: data.map(({ acceptance }) => acceptance),
    isReady: status === 'ready',
    hasFailed: status === 'failed',
    reload,
  };
}

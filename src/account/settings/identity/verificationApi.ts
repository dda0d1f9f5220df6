import { acceptanceOf } from '#account/settings/acceptanceOf.ts';
import { providerPage } from '#core/address.ts';
import { AGREEMENT_CODES, type AgreementPreview, fetchAgreementPreview } from '#core/agreements/agreementCodes.ts';
import { refusal } from '#core/api/types.ts';
import { recordOf } from '#core/serverValues.ts';
import { authApi } from '#core/session/authApi.ts';
import { answeredUser, changeUserInTurn } from '#core/session/saveProfile.ts';
import { WordedError } from '#core/WordedError.ts';

const AUTHORIZATION = AGREEMENT_CODES.IDENTITY_VERIFICATION_AUTHORIZATION;

export interface VerificationDraft {
  realName: string;
  idNumber: string;
  hasConsented: boolean;
}

export async function loadAuthorization(refused: string): Promise<AgreementPreview | null> {
  const answer = await fetchAgreementPreview(AUTHORIZATION);
  if (!answer.success) throw refusal(answer, refused);
  return answer.data.agreement ?? null;
}

/**
 * Gives the provider's page for the next step, if there is one that may be opened. Null when the session ended
 * meanwhile: that page is made out to one person, and isn't for whoever holds the device now.
 */
export const startVerification = (
  { realName, idNumber }: VerificationDraft,
  authorization: AgreementPreview | null,
  refused: string,
) =>
  changeUserInTurn(async ({ keep }) => {
    const answer = await authApi.startIdentityVerification({
      realName: realName.trim(),
      idNumber: idNumber.trim(),
      agreementAcceptances: [acceptanceOf(authorization, AUTHORIZATION)],
    });
    const user = answeredUser(answer, refused);
    if (!user) throw new WordedError(answer.message || refused);
    return keep(user) ? { nextPage: providerPage(recordOf(answer.data).nextActionUrl) } : null;
  });

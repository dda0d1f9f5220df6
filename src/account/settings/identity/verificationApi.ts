import { acceptanceOf } from '#account/settings/acceptanceOf.ts';
import { outsideAddress } from '#core/address.ts';
import { AGREEMENT_CODES, type AgreementPreview, fetchAgreementPreview } from '#core/agreements/agreementCodes.ts';
import { refusal } from '#core/api/types.ts';
import { recordOf } from '#core/serverValues.ts';
import { authApi } from '#core/session/authApi.ts';
import { answeredUser } from '#core/session/saveProfile.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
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

/** Papers and faces are shown there, so the way must be encrypted, unless it stays on this site. */
function providerPage(sent: unknown): string | null {
  const page = outsideAddress(sent);
  return page && (page.startsWith('https:') || new URL(page).origin === window.location.origin) ? page : null;
}

/** Gives the provider's page for the next step, if there is one that may be opened. */
export async function startVerification(
  { realName, idNumber }: VerificationDraft,
  authorization: AgreementPreview | null,
  refused: string,
): Promise<string | null> {
  const { token, updateUser } = useAuthStore.getState();
  const answer = await authApi.startIdentityVerification({
    realName: realName.trim(),
    idNumber: idNumber.trim(),
    agreementAcceptances: [acceptanceOf(authorization, AUTHORIZATION)],
  });
  const user = answeredUser(answer, refused);
  if (!user) throw new WordedError(answer.message || refused);
  if (useAuthStore.getState().token === token) updateUser(user);
  return providerPage(recordOf(answer.data).nextActionUrl);
}

import {
  type AgreementAcceptance,
  type AgreementPreview,
  agreementTemplateVersion,
} from '#core/agreements/agreementCodes.ts';

/** The acceptance of the very document that was shown; `code` stands in where that names none. */
export const acceptanceOf = (agreement: AgreementPreview | null, code: string): AgreementAcceptance => ({
  agreementCode: agreement?.termsSnapshot?.agreementCode || code,
  templateVersion: agreementTemplateVersion(agreement),
});

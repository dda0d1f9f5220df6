import { type ServerRecord, textsOf } from '#core/serverValues.ts';

export type OnboardingContent = ReturnType<typeof readOnboardingContent>;

/** Headquarters' wording and switches for the supplier's form. An empty text leaves the built-in one standing. */
export const readOnboardingContent = (published: ServerRecord = {}) => ({
  ...textsOf(published, [
    'applicationIntro',
    'qualificationIntro',
    'travelQualificationHelp',
    'onboardingSectionIntro',
    'confirmationText',
  ]),
  uboRequired: published.uboRequired === true,
  nationalDeploymentMode: published.nationalDeploymentMode !== false,
  requirePublicSettlementAccountProof: published.requirePublicSettlementAccountProof !== false,
  platformServicePhoneAvailable: published.platformServicePhoneAvailable !== false,
});

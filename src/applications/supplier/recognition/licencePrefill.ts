import { fillIntake, type QualificationIntake } from '#applications/supplier/qualifications/intake.ts';
import { LONG_TERM } from '#applications/supplier/qualifications/merchantApplication.ts';
import type { LicenceFacts, parseIdentityCardBack, parseIdentityCardFront } from './licenceText.ts';

export function applyBusinessLicenceFacts(intake: QualificationIntake, facts: LicenceFacts): QualificationIntake {
  const { registrationNo, legalRepresentativeName, registeredAddress, enterpriseCreditStart } = facts;
  const { enterpriseCreditExpired, enterpriseCreditValidityType } = facts;
  const held = intake.commonGovernance.yeepayMerchantApplication;
  // An end date and "no end" answer the same question.
  const isEndKnown = held.enterpriseCreditExpired !== '' || held.enterpriseCreditValidityType === LONG_TERM;
  return fillIntake(
    intake,
    { businessLicenseRegistrationNo: registrationNo, legalRepresentativeName, registeredAddress },
    { enterpriseCreditStart, ...(!isEndKnown && { enterpriseCreditExpired, enterpriseCreditValidityType }) },
  );
}

export const applyIdentityFrontFacts = (
  intake: QualificationIntake,
  { name, licenceNo, address }: ReturnType<typeof parseIdentityCardFront>,
) => fillIntake(intake, { legalRepresentativeName: name }, { legalLicenceNo: licenceNo, uboLegalAddress: address });

export const applyIdentityBackFacts = (
  intake: QualificationIntake,
  { startDate, expired }: ReturnType<typeof parseIdentityCardBack>,
) => fillIntake(intake, {}, { legalStartDate: startDate, legalExpired: expired });

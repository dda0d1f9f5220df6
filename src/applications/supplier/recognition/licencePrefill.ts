import {
  type CommonGovernance,
  fillIntake,
  merchantOf,
  patchGovernance,
  patchMerchantApplication,
  type QualificationIntake,
} from '#applications/supplier/qualifications/intake.ts';
import { LONG_TERM, type MerchantApplication } from '#applications/supplier/qualifications/merchantApplication.ts';
import type { LicenceFacts, parseIdentityCardBack, parseIdentityCardFront } from './licenceText.ts';
import type { DocumentKind } from './useRecognition.ts';

/** A document speaks only while it lies there: what it has filled in, and nobody has changed, goes with it. */
function withoutReading(intake: QualificationIntake, kind: DocumentKind): QualificationIntake {
  const { [kind]: read = {}, ...readings } = intake.readings;
  const emptied = (held: object) =>
    Object.fromEntries(
      Object.entries(held)
        .filter(([name, value]) => value !== '' && value === read[name])
        .map(([name]) => [name, '']),
    );
  const merchant = emptied(merchantOf(intake));
  return patchMerchantApplication(patchGovernance({ ...intake, readings }, emptied(intake.commonGovernance)), merchant);
}

/** For the slot of a document that is read: without a page, it has nothing to say. */
export const speakingSlot =
  (kind: DocumentKind, write: (intake: QualificationIntake, pages: string[]) => QualificationIntake): typeof write =>
  (intake, pages) =>
    pages.length > 0 ? write(intake, pages) : withoutReading(write(intake, pages), kind);

/** Fills the gaps, and remembers which. */
function withReading(
  intake: QualificationIntake,
  kind: DocumentKind,
  facts: Partial<CommonGovernance>,
  merchantFacts: Partial<MerchantApplication> = {},
): QualificationIntake {
  const filled = fillIntake(intake, facts, merchantFacts);
  const fieldsOf = ({ commonGovernance }: QualificationIntake) =>
    new Map<string, unknown>(
      Object.entries({ ...commonGovernance.yeepayMerchantApplication, ...commonGovernance }).filter(
        ([, value]) => typeof value === 'string',
      ),
    );
  const before = fieldsOf(intake);
  const read = [...fieldsOf(filled)].filter(([name, value]) => before.get(name) !== value);
  return { ...filled, readings: { ...filled.readings, [kind]: Object.fromEntries(read) as Record<string, string> } };
}

export function applyBusinessLicenceFacts(before: QualificationIntake, facts: LicenceFacts): QualificationIntake {
  const { registrationNo, legalRepresentativeName, registeredAddress, enterpriseCreditStart } = facts;
  const { enterpriseCreditExpired, enterpriseCreditValidityType } = facts;
  const intake = withoutReading(before, 'BUSINESS_LICENSE');
  const held = merchantOf(intake);
  // An end date and "no end" answer the same question.
  const isEndKnown = held.enterpriseCreditExpired !== '' || held.enterpriseCreditValidityType === LONG_TERM;
  return withReading(
    intake,
    'BUSINESS_LICENSE',
    { businessLicenseRegistrationNo: registrationNo, legalRepresentativeName, registeredAddress },
    { enterpriseCreditStart, ...(!isEndKnown && { enterpriseCreditExpired, enterpriseCreditValidityType }) },
  );
}

export const applyIdentityFrontFacts = (
  intake: QualificationIntake,
  { name, licenceNo, address }: ReturnType<typeof parseIdentityCardFront>,
) =>
  withReading(
    withoutReading(intake, 'IDENTITY_CARD_FRONT'),
    'IDENTITY_CARD_FRONT',
    { legalRepresentativeName: name },
    { legalLicenceNo: licenceNo, uboLegalAddress: address },
  );

export const applyIdentityBackFacts = (
  intake: QualificationIntake,
  { startDate, expired }: ReturnType<typeof parseIdentityCardBack>,
) =>
  withReading(
    withoutReading(intake, 'IDENTITY_CARD_BACK'),
    'IDENTITY_CARD_BACK',
    {},
    { legalStartDate: startDate, legalExpired: expired },
  );

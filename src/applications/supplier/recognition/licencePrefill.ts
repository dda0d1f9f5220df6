import {
  type CommonGovernance,
  fillIntake,
  isOtherPaper,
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

/** An end date and "no end" answer the same question. */
function withoutSecondEnd(merchantFacts: Partial<MerchantApplication>, held: MerchantApplication) {
  const { enterpriseCreditExpired, enterpriseCreditValidityType, ...others } = merchantFacts;
  const isEndKnown = held.enterpriseCreditExpired !== '' || held.enterpriseCreditValidityType === LONG_TERM;
  return isEndKnown ? others : merchantFacts;
}

/** Fills the gaps, and remembers which. What another paper before this one had filled in counts as one. */
function withReading(
  before: QualificationIntake,
  kind: DocumentKind,
  facts: Partial<CommonGovernance>,
  merchantFacts: Partial<MerchantApplication> = {},
): QualificationIntake {
  const isOther = isOtherPaper(before.readings[kind] ?? {}, { ...facts, ...merchantFacts });
  const intake = isOther ? withoutReading(before, kind) : before;
  const filled = fillIntake(intake, facts, withoutSecondEnd(merchantFacts, merchantOf(intake)));
  const fieldsOf = ({ commonGovernance }: QualificationIntake) =>
    new Map<string, unknown>(
      Object.entries({ ...commonGovernance.yeepayMerchantApplication, ...commonGovernance }).filter(
        ([, value]) => typeof value === 'string',
      ),
    );
  const empty = fieldsOf(intake);
  const read = [...fieldsOf(filled)].filter(([name, value]) => empty.get(name) !== value);
  const readings = { ...intake.readings[kind], ...(Object.fromEntries(read) as Record<string, string>) };
  return { ...filled, readings: { ...filled.readings, [kind]: readings } };
}

export function applyBusinessLicenceFacts(
  intake: QualificationIntake,
  { registrationNo, legalRepresentativeName, registeredAddress, legalName, ...validity }: LicenceFacts,
): QualificationIntake {
  const facts = { businessLicenseRegistrationNo: registrationNo, legalRepresentativeName, registeredAddress };
  return withReading(intake, 'BUSINESS_LICENSE', facts, validity);
}

export const applyIdentityFrontFacts = (
  intake: QualificationIntake,
  { name, licenceNo, address }: ReturnType<typeof parseIdentityCardFront>,
) =>
  withReading(
    intake,
    'IDENTITY_CARD_FRONT',
    { legalRepresentativeName: name },
    { legalLicenceNo: licenceNo, uboLegalAddress: address },
  );

export const applyIdentityBackFacts = (
  intake: QualificationIntake,
  { startDate, expired }: ReturnType<typeof parseIdentityCardBack>,
) => withReading(intake, 'IDENTITY_CARD_BACK', {}, { legalStartDate: startDate, legalExpired: expired });

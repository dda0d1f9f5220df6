/*
 * Fills gaps in an intake with facts read from a licence or an identity card, and takes them back
 * when the page goes. Each apply function sorts the facts into governance and merchant application
 * and names the slot where the page must lie. What a page contributed is recorded under it, and
 * withdrawal compares that record with the values held, so a value edited since no longer matches
 * and stays.
 */
import {
  type CommonGovernance,
  fillIntake,
  isOtherPaper,
  merchantOf,
  patchGovernance,
  patchMerchantApplication,
  patchReading,
  type QualificationIntake,
  readingOf,
} from '#applications/supplier/qualifications/intake.ts';
import { LONG_TERM, type MerchantApplication } from '#applications/supplier/qualifications/merchantApplication.ts';
import { SHARED_BUSINESS_LICENSE_KEY } from '#core/suppliers/businessScopes.ts';
import type { LicenceFacts, parseIdentityCardBack, parseIdentityCardFront } from './licenceText.ts';
import type { Reading } from './useRecognition.ts';

const isSaid = ({ readings }: QualificationIntake, name: string, value: unknown) =>
  Object.values(readings).some((read) => read[name] === value);

/** A page speaks only while it lies there: what it alone has filled in, and nobody has changed, goes with it. */
export const withoutReadings = (intake: QualificationIntake, pages: readonly string[]): QualificationIntake =>
  pages.reduce((before, page) => {
    const read = readingOf(before, page);
    if (!read) return before;
    // The page's own reading has to go first, or isSaid would find it there and nothing would ever
    // be emptied.
    const left = patchReading(before, page);
    // Returns a patch with just the names to empty. A value that another page has also said is
    // left standing.
    const emptied = (held: object) =>
      Object.fromEntries(
        Object.entries(held)
          .filter(([name, value]) => value !== '' && value === read[name] && !isSaid(left, name, value))
          .map(([name]) => [name, '']),
      );
    const merchant = emptied(merchantOf(left));
    const governance = emptied(left.commonGovernance);
    // Its copy goes, too: it may be another company's.
    if ('registeredAddress' in governance && left.commonGovernance.actualOperatingAddress === read.registeredAddress)
      governance.actualOperatingAddress = '';
    return patchMerchantApplication(patchGovernance(left, governance), merchant);
  }, intake);

/** An end date and "no end" answer the same question. */
function withoutOtherEnd(merchantFacts: Partial<MerchantApplication>, held: MerchantApplication) {
  // With 2039-03-04 held and a licence that says long term, both end members are dropped and the
  // start date is still offered. If the held end is the same, the facts pass whole, so that this
  // page can be recorded as saying it, too.
  const { enterpriseCreditExpired, enterpriseCreditValidityType, ...others } = merchantFacts;
  const isKnown = held.enterpriseCreditExpired !== '' || held.enterpriseCreditValidityType === LONG_TERM;
  const isSame =
    held.enterpriseCreditExpired === enterpriseCreditExpired &&
    held.enterpriseCreditValidityType === enterpriseCreditValidityType;
  return isKnown && !isSame ? others : merchantFacts;
}

/** Fills the gaps, and remembers which. What another paper in the same slot had filled in counts as one. */
function withReading(
  before: QualificationIntake,
  slot: readonly string[],
  page: string,
  facts: Partial<CommonGovernance>,
  merchantFacts: Partial<MerchantApplication> = {},
): QualificationIntake {
  // It was taken away while it was being read.
  if (!slot.includes(page)) return before;
  const said = { ...facts, ...merchantFacts };
  // A page without a reading is compared as an empty one.
  const others = slot.filter((other) => isOtherPaper(readingOf(before, other) ?? {}, said));
  const intake = withoutReadings(before, others);
  const merchant = merchantOf(intake);
  // Needs the merchant after the withdrawal; otherwise the end date of a replaced licence would
  // keep out that of the new one.
  const offered = withoutOtherEnd(merchantFacts, merchant);
  const held = new Map<string, unknown>(Object.entries({ ...merchant, ...intake.commonGovernance }));
  // What was typed stays the applicant's own, also where a paper says the same.
  const read = Object.entries({ ...facts, ...offered }).filter(
    ([name, value]) => value && (held.get(name) === '' || (held.get(name) === value && isSaid(intake, name, value))),
  );
  // The record above is worked out before filling, since afterwards a gap can't be told from a
  // value that was already there.
  const filled = fillIntake(intake, facts, offered);
  return patchReading(filled, page, Object.fromEntries(read) as Record<string, string>);
}

const licencePages = ({ documents }: QualificationIntake) => documents[SHARED_BUSINESS_LICENSE_KEY] ?? [];

export function applyBusinessLicenceFacts(
  intake: QualificationIntake,
  { page, facts }: Reading<LicenceFacts>,
): QualificationIntake {
  // Taking legalName out here leaves just the three enterpriseCredit members in validity.
  const { registrationNo, legalRepresentativeName, registeredAddress, legalName, ...validity } = facts;
  const governance = { businessLicenseRegistrationNo: registrationNo, legalRepresentativeName, registeredAddress };
  return withReading(intake, licencePages(intake), page, governance, validity);
}

/**
 * The name goes to the same member that the licence fills, so either paper can uphold it when the
 * other is removed. The address on the card goes to uboLegalAddress, not to the registered one.
 */
export const applyIdentityFrontFacts = (
  intake: QualificationIntake,
  { page, facts: { name, licenceNo, address } }: Reading<ReturnType<typeof parseIdentityCardFront>>,
) =>
  withReading(
    intake,
    merchantOf(intake).legalLicenceFrontUrls,
    page,
    { legalRepresentativeName: name },
    { legalLicenceNo: licenceNo, uboLegalAddress: address },
  );

export const applyIdentityBackFacts = (
  intake: QualificationIntake,
  { page, facts: { startDate, expired } }: Reading<ReturnType<typeof parseIdentityCardBack>>,
) =>
  withReading(
    intake,
    merchantOf(intake).legalLicenceBackUrls,
    page,
    {},
    { legalStartDate: startDate, legalExpired: expired },
  );

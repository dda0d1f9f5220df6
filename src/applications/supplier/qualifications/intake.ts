/*
 * Holds what a supplier enters about qualifications as one `QualificationIntake` and turns it into
 * the entries that an application carries. `normalizeQualificationIntake` brings an unknown value
 * into that shape, and the patch functions return changed copies, so the intake they are given
 * stays as it was. `patchMerchantApplication` also notes which presets the applicant has set, and
 * `fillIntake` puts offered facts into empty fields alone. At the end
 * `buildOnboardingQualifications` normalises once more and writes, for each category of the chosen
 * scopes, the licence, the documents and a closing declaration.
 */
import { normalizeCreditCode } from '#applications/entity/operatingEntitySettlement.ts';
import { mapOf } from '#applications/frame/storedValues.ts';
import { codeOf, firstText, listOf, recordOf, textOf, textsOf } from '#core/serverValues.ts';
import {
  qualificationCategoriesForScopes,
  SHARED_BUSINESS_LICENSE_KEY,
  SUPPLIER_INTAKE_SCHEMA_VERSION,
} from '#core/suppliers/businessScopes.ts';
import { uniqueTextList } from '#core/texts.ts';
import {
  type BeneficialOwner,
  type MerchantApplication,
  normalizeBeneficialOwner,
  normalizeMerchantApplication,
} from './merchantApplication.ts';
import { BUSINESS_LICENSE, DECLARATION, type QualificationEntry } from './qualificationEntry.ts';
import { ownDocumentTypes, qualificationRequirements } from './requirements.ts';

/** Everything that a supplier enters about qualifications. */
export interface QualificationIntake {
  /** The pages in each upload slot. */
  documents: Record<string, string[]>;
  /**
   * Held once for the whole application; `buildOnboardingQualifications` copies it into the
   * declaration of each category.
   */
  commonGovernance: CommonGovernance;
  /**
   * By category code. A category may be absent until something is entered for it, so readers fall
   * back to an empty entry.
   */
  categories: Record<string, CategoryIntake>;
  /** Those of `PRESET_FIELDS` that the applicant has set: their value alone can't tell. */
  chosenPresets: string[];
  /** What the reading of each page has filled in, by the field's name. */
  readings: Record<string, Record<string, string>>;
}

/**
 * Derived from the normaliser, so a field added there becomes part of the type and of what the
 * patch functions accept.
 */
export type CommonGovernance = ReturnType<typeof normalizeGovernance>;
export type CategoryIntake = ReturnType<typeof normalizeCategory>;

/** The merchant fields that have a value before anybody has touched them. */
export const PRESET_FIELDS = ['bankAccountType', 'uboSameAsLegal'] as const;

/**
 * The licence has one slot for all categories, whatever `category` is passed. Any other type gets
 * its own: category `A` with type `B` gives `A::B`.
 */
export const slotKey = (category: string, type: string) =>
  type === BUSINESS_LICENSE ? SHARED_BUSINESS_LICENSE_KEY : `${category}::${type}`;

/** The workspace's declarations name the two contacts differently. */
export function normalizeGovernance(value: unknown) {
  const facts = recordOf(value);
  return {
    businessLicenseRegistrationNo: normalizeCreditCode(facts.businessLicenseRegistrationNo),
    ...textsOf(facts, ['legalRepresentativeName', 'registeredAddress', 'actualOperatingAddress']),
    responsibleContactName: firstText(facts.responsibleContactName, facts.responsibleContact) ?? '',
    ...textsOf(facts, ['responsibleContactMobile', 'responsibleContactEmail']),
    customerServiceContact: firstText(facts.customerServiceContact, facts.complaintContact) ?? '',
    authorizationDocumentUrls: uniqueTextList(listOf(facts.authorizationDocumentUrls)),
    yeepayMerchantApplication: normalizeMerchantApplication(facts.yeepayMerchantApplication),
    informationConfirmed: facts.informationConfirmed === true,
    yeepayApplicationConsentConfirmed: facts.yeepayApplicationConsentConfirmed === true,
  };
}

export function normalizeCategory(value?: unknown) {
  const category = recordOf(value);
  // Only a literal `true` counts as a commitment; a text such as "true" or a missing flag becomes
  // `false`.
  return {
    alternativeType: textOf(category.alternativeType),
    applicableMaterials: mapOf(category.applicableMaterials, (item) => textsOf(recordOf(item), ['decision', 'reason'])),
    ongoingCommitments: mapOf(category.ongoingCommitments, (flag) => flag === true),
  };
}

export function normalizeQualificationIntake(value?: unknown): QualificationIntake {
  const intake = recordOf(value);
  return {
    documents: mapOf(intake.documents, (pages) => uniqueTextList(listOf(pages))),
    commonGovernance: normalizeGovernance(intake.commonGovernance),
    categories: mapOf(intake.categories, normalizeCategory),
    chosenPresets: uniqueTextList(intake.chosenPresets),
    readings: mapOf(intake.readings, (fields) => mapOf(fields, textOf)),
  };
}

/** A category's entry, with an answer to each of its questions and to no other. */
export function prepareCategory(intake: QualificationIntake, category: string): CategoryIntake {
  const { applicabilityItems, commitments } = qualificationRequirements(category);
  // Nothing may have been entered for this category yet, and then an empty entry stands in.
  const { alternativeType, applicableMaterials, ongoingCommitments } =
    intake.categories[category] ?? normalizeCategory();
  // The requirements decide which keys exist, not the stored entry: an answer to a question that
  // is no longer asked is dropped. A question without an answer enters as `undefined`, which the
  // normaliser turns into an empty answer or an unconfirmed commitment.
  return normalizeCategory({
    alternativeType,
    applicableMaterials: Object.fromEntries(applicabilityItems.map(([type]) => [type, applicableMaterials[type]])),
    ongoingCommitments: Object.fromEntries(commitments.map(([code]) => [code, ongoingCommitments[code]])),
  });
}

export const patchDocuments = (intake: QualificationIntake, slot: string, pages: string[]): QualificationIntake => ({
  ...intake,
  documents: { ...intake.documents, [slot]: pages },
});

/**
 * Replaces whole members. A partial merchant record passed here would lose its other fields;
 * `patchMerchantApplication` merges them first.
 */
export const patchGovernance = (intake: QualificationIntake, fields: Partial<CommonGovernance>) => ({
  ...intake,
  commonGovernance: { ...intake.commonGovernance, ...fields },
});

/**
 * The entry goes through `prepareCategory` before the fields are laid over it, so each edit also
 * trims it to the questions now asked.
 */
export const patchCategory = (intake: QualificationIntake, category: string, fields: Partial<CategoryIntake>) => ({
  ...intake,
  categories: { ...intake.categories, [category]: { ...prepareCategory(intake, category), ...fields } },
});

export const merchantOf = ({ commonGovernance }: QualificationIntake) => commonGovernance.yeepayMerchantApplication;

export function patchMerchantApplication(intake: QualificationIntake, fields: Partial<MerchantApplication>) {
  const yeepayMerchantApplication = { ...merchantOf(intake), ...fields };
  // Naming a preset is enough to mark it as chosen, even with the value it already has: patching
  // `bankAccountType` to `ENTERPRISE_ACCOUNT` records a decision. Filtering `PRESET_FIELDS` keeps
  // the list free of duplicates and in one order.
  return {
    ...patchGovernance(intake, { yeepayMerchantApplication }),
    chosenPresets: PRESET_FIELDS.filter((name) => name in fields || intake.chosenPresets.includes(name)),
  };
}

/**
 * A place past the end gives a blank owner, which lets `patchOwner` create one. With an empty list
 * and place 0, nothing is removed and the patched blank becomes the first owner.
 */
export const ownerAt = (intake: QualificationIntake, place: number) =>
  merchantOf(intake).uboInfoList[place] ?? normalizeBeneficialOwner();

/** The other owners stay in the list. */
export const patchOwner = (intake: QualificationIntake, place: number, fields: Partial<BeneficialOwner>) =>
  patchMerchantApplication(intake, {
    uboInfoList: merchantOf(intake).uboInfoList.toSpliced(place, 1, { ...ownerAt(intake, place), ...fields }),
  });

/** Tells pages apart in `readings`, where the pictures themselves would double a draft. */
const markOf = (page: string) => `${page.length} ${page.slice(-40)}`;

export const readingOf = ({ readings }: QualificationIntake, page: string) => readings[markOf(page)];

/** Without `read`, the page says nothing any more. */
export function patchReading(intake: QualificationIntake, page: string, read?: Record<string, string>) {
  // Takes the old reading out by its mark, so that clearing a page leaves no key with an
  // `undefined` value behind.
  const { [markOf(page)]: _, ...readings } = intake.readings;
  return { ...intake, readings: read ? { ...readings, [markOf(page)]: read } : readings };
}

/** A further page of a paper adds to what was read before it; only another paper says something else. */
export const isOtherPaper = (read: Record<string, string>, said: object): boolean =>
  Object.entries(said).some(([name, value]) => value && read[name] && value !== read[name]);

/** Fills the fields that are empty; what was typed stays. */
export function fillIntake(
  intake: QualificationIntake,
  facts: Partial<CommonGovernance>,
  merchantFacts: Partial<MerchantApplication> = {},
): QualificationIntake {
  // A gap is exactly the empty string. Flags, lists and texts made of blanks are left alone, and
  // so is an offered name that `held` doesn't have. A normalised preset is never empty, so filling
  // doesn't mark it as chosen.
  const gapsOf = <T extends object>(held: T, offered: Partial<T>) =>
    Object.fromEntries(Object.entries(offered).filter(([name]) => held[name as keyof T] === '')) as Partial<T>;
  const { commonGovernance } = intake;
  // The merchant record is an object and thus never a gap, so the inner patch can't replace it.
  // The outer patch then works on the result of the inner one, and both sets of facts survive.
  return patchMerchantApplication(
    patchGovernance(intake, gapsOf(commonGovernance, facts)),
    gapsOf(commonGovernance.yeepayMerchantApplication, merchantFacts),
  );
}

function authorizationStatusOf(relationship: string | null, { authorizationDocumentUrls }: CommonGovernance) {
  if (codeOf(relationship) !== 'AUTHORIZED_AGENT') return 'NOT_REQUIRED';
  // Missing papers don't stop an agent here; the declaration carries the status and marks the
  // authorization as deferred.
  return authorizationDocumentUrls.length > 0 ? 'PROVIDED' : 'PENDING_SUPPLEMENT';
}

/** What an application carries. A required type without pages is listed too, so that the checks can ask for it. */
export function buildOnboardingQualifications(
  scopes: readonly string[],
  entered: QualificationIntake,
  relationship: string | null,
): QualificationEntry[] {
  const intake = normalizeQualificationIntake(entered);
  const { commonGovernance } = intake;
  const licenseNo = commonGovernance.businessLicenseRegistrationNo;
  const authorizationStatus = authorizationStatusOf(relationship, commonGovernance);

  return qualificationCategoriesForScopes(scopes).flatMap((categoryCode) => {
    const requirements = qualificationRequirements(categoryCode);
    // The chosen alternative is kept out of the declaration. It is told by the entry of that type,
    // from which `intakeOnFile.ts` reads it back.
    const { alternativeType, ...answers } = prepareCategory(intake, categoryCode);
    const entryOf = (qualificationType: string) => ({
      categoryCode,
      qualificationType,
      documentUrls: intake.documents[slotKey(categoryCode, qualificationType)] ?? [],
    });
    // These are listed only when they have pages, unlike the required types and the chosen
    // alternative. An applicable material without pages is found through its answer in the
    // declaration instead.
    const voluntary = [...requirements.optional, ...requirements.applicabilityItems.map(([type]) => type)];
    // A set, because a type may be named by more than one of these lists and must give one entry.
    // The chosen alternative goes in even without pages, which lets the checks point at its upload
    // slot.
    const types = new Set([
      ...ownDocumentTypes(requirements),
      ...requirements.alternatives.filter((type) => type === alternativeType),
      ...voluntary.filter((type) => entryOf(type).documentUrls.length > 0),
    ]);
    // The status and its flag are derived here from the relationship and the authorization papers,
    // and stand after the entered facts so that they win.
    const scope = {
      schemaVersion: SUPPLIER_INTAKE_SCHEMA_VERSION,
      ...commonGovernance,
      authorizationStatus,
      authorizationDeferred: authorizationStatus === 'PENDING_SUPPLEMENT',
      ...answers,
    };
    // Each category repeats the licence with the same shared pages. An empty number spreads to
    // nothing, so the entry then has no `licenseNo` at all. The declaration comes last and has no
    // pages of its own.
    return [
      { ...entryOf(BUSINESS_LICENSE), ...(licenseNo && { licenseNo }) },
      ...[...types].map(entryOf),
      { categoryCode, qualificationType: DECLARATION, documentUrls: [], scope },
    ];
  });
}

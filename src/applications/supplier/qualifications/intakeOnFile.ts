/*
 * Reads filed qualification entries back into an intake and reconciles it with what the form
 * holds. `intakeFromQualifications` folds the entries one by one through `withEntry`, so their
 * order matters. `mergeExistingQualifications` then fills the gaps of the form from that result,
 * while `withoutFactsOnFile` goes the other way and empties fields that still hold the filed
 * value. Both return new intakes and take the merchant presets into account, since a preset looks
 * just like an entered value.
 */
import { normalizeCreditCode } from '#applications/entity/operatingEntitySettlement.ts';
import { recordOf, type ServerRecord } from '#core/serverValues.ts';
import { SHARED_BUSINESS_LICENSE_KEY } from '#core/suppliers/businessScopes.ts';
import {
  type CategoryIntake,
  type CommonGovernance,
  normalizeCategory,
  normalizeGovernance,
  normalizeQualificationIntake,
  PRESET_FIELDS,
  patchDocuments,
  patchGovernance,
  patchMerchantApplication,
  type QualificationIntake,
  slotKey,
} from './intake.ts';
import { filledOf, mergeYeepayMerchantApplication, normalizeMerchantApplication } from './merchantApplication.ts';
import { BUSINESS_LICENSE, DECLARATION, type QualificationEntry } from './qualificationEntry.ts';
import { qualificationRequirements } from './requirements.ts';

/**
 * `merchant` comes separately from `entered` because it may be a raw record or one with its
 * untouched presets removed; a normalised one would have every preset filled in and so override
 * what is stored. The two confirmations hold as soon as either side has given them.
 */
function mergeGovernance(entered: CommonGovernance, merchant: ServerRecord, stored: CommonGovernance) {
  return {
    ...stored,
    ...filledOf(entered),
    yeepayMerchantApplication: mergeYeepayMerchantApplication(merchant, stored.yeepayMerchantApplication),
    informationConfirmed: entered.informationConfirmed || stored.informationConfirmed,
    yeepayApplicationConsentConfirmed:
      entered.yeepayApplicationConsentConfirmed || stored.yeepayApplicationConsentConfirmed,
  };
}

function withCategory(intake: QualificationIntake, category: string, fields: ServerRecord): QualificationIntake {
  // The fields replace whole members of the entry; answers aren't merged key by key here.
  const entry = normalizeCategory({ ...intake.categories[category], ...fields });
  return { ...intake, categories: { ...intake.categories, [category]: entry } };
}

function withDeclaration(intake: QualificationIntake, category: string, scope: ServerRecord): QualificationIntake {
  // Read from the raw scope, because after normalising a missing member looks the same as an empty
  // one.
  const { applicableMaterials, ongoingCommitments, authorizationDocumentUrls, yeepayMerchantApplication } = scope;
  const declared = normalizeGovernance(scope);
  // The declaration takes the part of what was entered, so its filled facts win over earlier
  // entries. Its authorization list counts even when empty: `[]` clears the earlier papers, which
  // the merge alone would have kept.
  const facts = {
    ...mergeGovernance(declared, recordOf(yeepayMerchantApplication), intake.commonGovernance),
    ...(Array.isArray(authorizationDocumentUrls) && { authorizationDocumentUrls: declared.authorizationDocumentUrls }),
  };
  // A declaration that doesn't mention the answers leaves those of an earlier one in place.
  return withCategory(patchGovernance(intake, facts), category, {
    ...(applicableMaterials !== undefined && { applicableMaterials }),
    ...(ongoingCommitments !== undefined && { ongoingCommitments }),
  });
}

function withEntry(intake: QualificationIntake, entry: QualificationEntry): QualificationIntake {
  const { categoryCode, qualificationType, documentUrls, licenseNo, scope } = entry;
  // Without a category and a type there is no slot to put the entry in, so it is passed over.
  if (!categoryCode || !qualificationType) return intake;
  if (qualificationType === DECLARATION) return scope ? withDeclaration(intake, categoryCode, scope) : intake;

  if (qualificationType === BUSINESS_LICENSE) {
    // Each category of an application repeats the licence, so later copies are ignored. The key
    // itself decides: a first licence without pages still takes the slot.
    if (SHARED_BUSINESS_LICENSE_KEY in intake.documents) return intake;
    // An empty number is filtered out, so it can't wipe one that a declaration has already
    // supplied.
    const numbered = patchGovernance(
      intake,
      filledOf({ businessLicenseRegistrationNo: normalizeCreditCode(licenseNo) }),
    );
    return patchDocuments(numbered, SHARED_BUSINESS_LICENSE_KEY, documentUrls);
  }
  // This proof belongs to the merchant record, not to an upload slot. Pages already there stay,
  // whether they came from a declaration or from an earlier proof.
  if (qualificationType === 'SETTLEMENT_BANK_ACCOUNT_PROOF') {
    const hasProof = intake.commonGovernance.yeepayMerchantApplication.openingAccountLicenceUrls.length > 0;
    return hasProof ? intake : patchMerchantApplication(intake, { openingAccountLicenceUrls: documentUrls });
  }
  const filed = patchDocuments(intake, slotKey(categoryCode, qualificationType), documentUrls);
  const isAlternative = qualificationRequirements(categoryCode).alternatives.includes(qualificationType);
  // The type of the entry is the only sign of which alternative was chosen. If several are on
  // file, the last one becomes the choice, though the pages of each stay in their slots.
  return isAlternative ? withCategory(filed, categoryCode, { alternativeType: qualificationType }) : filed;
}

/** Later entries win, but for the business licence and the proof of the account, which are the first there is. */
export const intakeFromQualifications = (entries: readonly QualificationEntry[]): QualificationIntake =>
  entries.reduce(withEntry, normalizeQualificationIntake());

/** The merchant record without the presets that nobody has touched. */
function enteredMerchant({ commonGovernance, chosenPresets }: QualificationIntake): ServerRecord {
  const merchant = commonGovernance.yeepayMerchantApplication;
  const presets = normalizeMerchantApplication();
  // A preset is dropped only if it was never chosen and still has its initial value. With
  // `ENTERPRISE_ACCOUNT` untouched in the form and `DEBIT_CARD` on file, the merge yields
  // `DEBIT_CARD`; once chosen, `ENTERPRISE_ACCOUNT` stays.
  const untouched = PRESET_FIELDS.filter((name) => !chosenPresets.includes(name) && merchant[name] === presets[name]);
  return { ...merchant, ...Object.fromEntries(untouched.map((name) => [name, undefined])) };
}

/**
 * Keys found on one side alone are taken as they are; `merge` is asked only where both sides have
 * a value. It works on a copy, so `stored` isn't changed.
 */
function mergeByKey<T>(entered: Record<string, T>, stored: Record<string, T>, merge: (entered: T, stored: T) => T) {
  const merged = { ...stored };
  for (const [key, value] of Object.entries(entered)) {
    const other = stored[key];
    merged[key] = other === undefined ? value : merge(value, other);
  }
  return merged;
}

/**
 * A commitment given on either side stands: `false` in the form and `true` on file gives `true`.
 */
const mergeCategory = (entered: CategoryIntake, stored: CategoryIntake): CategoryIntake => ({
  alternativeType: entered.alternativeType || stored.alternativeType,
  applicableMaterials: mergeByKey(entered.applicableMaterials, stored.applicableMaterials, (own, other) => ({
    ...other,
    ...filledOf(own),
  })),
  ongoingCommitments: mergeByKey(entered.ongoingCommitments, stored.ongoingCommitments, (own, other) => own || other),
});

/** The form's intake with its gaps filled from what is on file. It keeps every category, whatever scopes are chosen. */
export function mergeExistingQualifications(
  current: QualificationIntake,
  entries: readonly QualificationEntry[],
): QualificationIntake {
  const stored = intakeFromQualifications(entries);
  // `chosenPresets` and `readings` stay those of the form. A slot whose list is empty takes the
  // pages on file again.
  return {
    ...current,
    documents: mergeByKey(current.documents, stored.documents, (own, other) => (own.length > 0 ? own : other)),
    commonGovernance: mergeGovernance(current.commonGovernance, enteredMerchant(current), stored.commonGovernance),
    categories: mergeByKey(current.categories, stored.categories, mergeCategory),
  };
}

/** What a file has filled in is empty again. Whom the platform calls stays the same for every business. */
export function withoutFactsOnFile(
  intake: QualificationIntake,
  entries: readonly QualificationEntry[],
): QualificationIntake {
  const { commonGovernance: stored } = intakeFromQualifications(entries);
  const blank = normalizeGovernance({});
  // Resets texts that equal the filed value; one that was changed since differs and stays. Flags
  // and lists are skipped. The reset goes to the blank record's value, which isn't always empty: a
  // filed `DEBIT_CARD` goes back to `ENTERPRISE_ACCOUNT`.
  const emptied = <T extends object>(held: T, filled: T, empty: T, names = Object.keys(held) as (keyof T)[]) => {
    const same = names.filter((name) => typeof held[name] === 'string' && held[name] === filled[name]);
    return Object.fromEntries(same.map((name) => [name, empty[name]])) as Partial<T>;
  };
  const held = intake.commonGovernance;
  const [merchant, filled] = [held.yeepayMerchantApplication, stored.yeepayMerchantApplication];
  // Patches the governance directly, so `chosenPresets` stays as it was. Owners are compared by
  // name alone: one whose name is on file goes, even if its other fields were edited.
  return patchGovernance(intake, {
    ...emptied(held, stored, blank, ['legalRepresentativeName', 'registeredAddress', 'actualOperatingAddress']),
    yeepayMerchantApplication: {
      ...merchant,
      ...emptied(merchant, filled, blank.yeepayMerchantApplication),
      uboInfoList: merchant.uboInfoList.filter(
        ({ uboName }) => !filled.uboInfoList.some((owner) => owner.uboName === uboName),
      ),
    },
  });
}

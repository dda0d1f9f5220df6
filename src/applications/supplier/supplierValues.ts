import {
  createOperatingEntitySettlement,
  fitsMask,
  isValidCreditCode,
  normalizeCreditCode,
  type OperatingEntitySettlement,
  readOperatingEntitySettlement,
  reuseOperatingEntitySettlement,
} from '#applications/entity/operatingEntitySettlement.ts';
import { type AgreementTicks, fillTicks, ticksOfDraft } from '#applications/frame/agreementItems.ts';
import { fillTerritory, type TerritoryValues, territoryOf } from '#applications/frame/territory.ts';
import { firstText, isRecord, recordOf, type ServerRecord, textOf, textsOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { normalizeBusinessScopes, SHARED_BUSINESS_LICENSE_KEY } from '#core/suppliers/businessScopes.ts';
import {
  fillIntake,
  isOtherPaper,
  normalizeQualificationIntake,
  type QualificationIntake,
  readingOf,
} from './qualifications/intake.ts';
import { mergeExistingQualifications, withoutFactsOnFile } from './qualifications/intakeOnFile.ts';
import type { LicenceFacts } from './recognition/licenceText.ts';
import type { Reading } from './recognition/useRecognition.ts';
import {
  creditCodeOnFile,
  isEntityOnFile,
  qualificationsOnFile,
  type SupplierFile,
  scopesOnFile,
} from './supplierFile.ts';

/** What the supplier's form holds, and its draft. */
export interface SupplierValues extends TerritoryValues, AgreementTicks {
  companyName: string;
  contactPhone: string;
  requestedBusinessScopes: readonly string[];
  qualificationIntake: QualificationIntake;
  operatingEntitySettlement: OperatingEntitySettlement;
  /** By the applicant. The entity on file replaces any other. */
  isEntityEdited: boolean;
  /** What the licence's reading has filled in. */
  readFromLicence: EntityOnLicence;
}

type EntityOnLicence = Pick<LicenceFacts, 'legalName' | 'registrationNo'>;

/** A person's name is the verified one, and a held entity has its own. */
export const isLegalNameLocked = ({ mode, entityType }: OperatingEntitySettlement) =>
  mode === 'REUSE' || entityType === 'PERSONAL';

/** The page's name field and the picker's show one name. */
function withCompanyName(values: SupplierValues, companyName: string): SupplierValues {
  const settlement = values.operatingEntitySettlement;
  if (isLegalNameLocked(settlement)) return { ...values, companyName: settlement.legalName || companyName };
  return { ...values, companyName, operatingEntitySettlement: { ...settlement, legalName: companyName } };
}

/** What the applicant makes of the entity on the page, in the picker or in the name field. */
export function withSettlement(values: SupplierValues, settlement: OperatingEntitySettlement): SupplierValues {
  const name = isLegalNameLocked(settlement) ? values.companyName : settlement.legalName;
  return withCompanyName({ ...values, operatingEntitySettlement: settlement, isEntityEdited: true }, name);
}

/** What is on file comes and goes with its entity, also where the licence's reading has changed that. */
export function withFile(
  { operatingEntitySettlement: before }: SupplierValues,
  changed: SupplierValues,
  user: UserRecord | null,
  file?: SupplierFile,
): SupplierValues {
  const settlement = changed.operatingEntitySettlement;
  const isOnFile = isEntityOnFile(settlement, file);
  const isOther = isOnFile !== isEntityOnFile(before, file);
  if (!user || !file || !(isOther || settlement.relationshipType !== before.relationshipType)) return changed;

  const left = represents(before) && !represents(settlement) ? withoutApplicant(changed, user) : changed;
  if (!isOther) return withApplicant(left, user, file);
  const take = isOnFile ? mergeExistingQualifications : withoutFactsOnFile;
  const qualificationIntake = take(left.qualificationIntake, qualificationsOnFile(file));
  return withApplicant({ ...left, qualificationIntake }, user, file);
}

const NOTHING_READ: EntityOnLicence = { legalName: '', registrationNo: '' };

const unless = (text: string, own: string) => (text === own ? '' : text);

/** What the licence has filled in, and nobody has changed, is empty again. */
function withoutLicence(values: SupplierValues): SupplierValues {
  const { operatingEntitySettlement: settlement, readFromLicence: read } = values;
  const registrationNo = unless(settlement.registrationNo, read.registrationNo);
  return withCompanyName(
    { ...values, operatingEntitySettlement: { ...settlement, registrationNo }, readFromLicence: NOTHING_READ },
    unless(values.companyName, read.legalName),
  );
}

/** Fills the gaps. What another licence before it had filled in counts as one. */
export function withLicenceFacts(before: SupplierValues, { page, facts }: Reading<EntityOnLicence>): SupplierValues {
  // It was taken away while it was being read.
  if (!readingOf(before.qualificationIntake, page)) return before;
  const values = isOtherPaper(before.readFromLicence, facts) ? withoutLicence(before) : before;
  const { companyName, operatingEntitySettlement: settlement, readFromLicence: read } = values;
  const takesCode = !isValidCreditCode(settlement.registrationNo) && isValidCreditCode(facts.registrationNo);
  const filled = {
    ...values,
    operatingEntitySettlement: takesCode ? { ...settlement, registrationNo: facts.registrationNo } : settlement,
    readFromLicence: {
      legalName: companyName ? read.legalName : facts.legalName,
      registrationNo: takesCode ? facts.registrationNo : read.registrationNo,
    },
  };
  return withCompanyName(filled, companyName || facts.legalName);
}

/** Once no page of a licence that was read is left, it no longer speaks for the entity. */
export function withIntake(values: SupplierValues, qualificationIntake: QualificationIntake): SupplierValues {
  const speaks = (intake: QualificationIntake) =>
    intake.documents[SHARED_BUSINESS_LICENSE_KEY]?.some((page) => readingOf(intake, page));
  const changed = { ...values, qualificationIntake };
  return speaks(values.qualificationIntake) && !speaks(qualificationIntake) ? withoutLicence(changed) : changed;
}

const represents = ({ relationshipType }: OperatingEntitySettlement) =>
  relationshipType === 'LEGAL_REPRESENTATIVE' || relationshipType === 'INDIVIDUAL_OPERATOR';

const applicantOf = ({ contactPhone }: SupplierValues, { realName, phone }: UserRecord) => ({
  name: realName ?? '',
  mobile: phone || contactPhone,
});

/** The platform tells a representative's number with its middle hidden: where it is another one, it is asked for again. */
const isOtherMobileOnFile = (mobile: string, file: SupplierFile) =>
  qualificationsOnFile(file)
    .map(({ scope }) => textOf(recordOf(scope?.yeepayMerchantApplication).legalMobileMasked))
    .some((masked) => masked && !fitsMask(mobile, masked));

/** The applicant is the contact, and where they represent the business also its representative, unless said otherwise. */
function withApplicant(values: SupplierValues, user: UserRecord, file: SupplierFile): SupplierValues {
  const { name, mobile } = applicantOf(values, user);
  const isRepresentative = represents(values.operatingEntitySettlement);
  const qualificationIntake = fillIntake(
    values.qualificationIntake,
    {
      responsibleContactName: name,
      responsibleContactMobile: mobile,
      legalRepresentativeName: isRepresentative ? name : '',
    },
    { legalMobile: isRepresentative && !isOtherMobileOnFile(mobile, file) ? mobile : '' },
  );
  return { ...values, qualificationIntake };
}

/** Somebody who turns out to act for the business isn't its representative. */
function withoutApplicant(values: SupplierValues, user: UserRecord): SupplierValues {
  const { name, mobile } = applicantOf(values, user);
  const { commonGovernance, ...intake } = values.qualificationIntake;
  const merchant = commonGovernance.yeepayMerchantApplication;
  const qualificationIntake = {
    ...intake,
    commonGovernance: {
      ...commonGovernance,
      legalRepresentativeName: unless(commonGovernance.legalRepresentativeName, name),
      yeepayMerchantApplication: { ...merchant, legalMobile: unless(merchant.legalMobile, mobile) },
    },
  };
  return { ...values, qualificationIntake };
}

export function supplierValuesOf(draft: ServerRecord): SupplierValues {
  const operatingEntitySettlement = isRecord(draft.operatingEntitySettlement)
    ? readOperatingEntitySettlement(draft.operatingEntitySettlement)
    : createOperatingEntitySettlement({ entityType: 'ENTERPRISE' });
  const values = {
    companyName: '',
    contactPhone: textOf(draft.contactPhone),
    ...territoryOf(draft),
    requestedBusinessScopes: normalizeBusinessScopes(draft.requestedBusinessScopes),
    qualificationIntake: normalizeQualificationIntake(draft.qualificationIntake),
    operatingEntitySettlement,
    isEntityEdited: draft.isEntityEdited === true,
    readFromLicence: textsOf(recordOf(draft.readFromLicence), ['legalName', 'registrationNo']),
    ...ticksOfDraft(draft),
  };
  return withCompanyName(values, textOf(draft.companyName) || operatingEntitySettlement.legalName);
}

function settlementOnFile(values: SupplierValues, file: SupplierFile): OperatingEntitySettlement {
  const currentValue = values.operatingEntitySettlement;
  if (values.isEntityEdited || !file.application?.operatingEntityId) return currentValue;
  const { operatingEntityId: id, materials } = file.application;
  const entityType = textOf(recordOf(materials.operatingEntitySettlementSnapshot).entityType) || 'ENTERPRISE';
  return reuseOperatingEntitySettlement({
    currentValue,
    operatingEntity: { id, entityType, legalName: textOf(materials.companyName) },
    relationshipType: textOf(materials.applicantRelationship),
    preferredRegistrationNo: creditCodeOnFile(file),
  });
}

/** What is still empty takes the value on file, else the user's. */
export function fillSupplierValues(values: SupplierValues, file: SupplierFile, user: UserRecord): SupplierValues {
  const materials = file.application?.materials ?? {};
  const profile = recordOf(user.supplierProfile);
  const operatingEntitySettlement = settlementOnFile(values, file);
  const filled = {
    ...values,
    contactPhone: firstText(values.contactPhone, materials.contactPhone, profile.contactPhone, user.phone) ?? '',
    ...fillTerritory(values, materials, user),
    requestedBusinessScopes:
      values.requestedBusinessScopes.length > 0 ? values.requestedBusinessScopes : scopesOnFile(file),
    qualificationIntake: isEntityOnFile(operatingEntitySettlement, file)
      ? mergeExistingQualifications(values.qualificationIntake, qualificationsOnFile(file))
      : values.qualificationIntake,
    operatingEntitySettlement,
    ...fillTicks(values, materials),
  };
  const companyName = firstText(values.companyName, materials.companyName, profile.companyName) ?? '';
  return withApplicant(withCompanyName(filled, companyName), user, file);
}

/** The code that the licence is sent with is the chosen entity's; the one on file belongs to the entity on file alone. */
export function creditCodeOf({ operatingEntitySettlement, qualificationIntake }: SupplierValues, file?: SupplierFile) {
  const { mode, operatingEntityId, registrationNo } = operatingEntitySettlement;
  const isOnFile = file && mode === 'REUSE' && operatingEntityId === file.application?.operatingEntityId;
  const known = isOnFile
    ? [registrationNo, creditCodeOnFile(file), qualificationIntake.commonGovernance.businessLicenseRegistrationNo]
    : [registrationNo];
  return normalizeCreditCode(known.find(isValidCreditCode));
}

/*
 * Builds the supplier applications of the seeded businesses, with the same onboarding functions
 * the application itself uses. `qualificationsSentBy` prepares the entries as a form submission
 * would, and `qualificationsKeptOf` turns them into stored ones by adding masked values and
 * emptying papers that were turned down. The final list wraps these with company details, scopes
 * and agreement receipts, and is built once when the module loads.
 */
import {
  buildOnboardingQualifications,
  normalizeQualificationIntake,
  slotKey,
} from '#applications/supplier/qualifications/intake.ts';
import { ownDocumentTypes, qualificationRequirements } from '#applications/supplier/qualifications/requirements.ts';
import { supplierBusinessCode } from '#applications/supplier/supplierBusinessCode.ts';
import { recordOf } from '#core/serverValues.ts';
import {
  qualificationCategoriesForScopes,
  requiredAgreementsForScopes,
  SUPPLIER_INTAKE_SCHEMA_VERSION,
} from '#core/suppliers/businessScopes.ts';
import { paperOf } from '../../pictures/addresses.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { applicationOf, placeOf } from '../applications/sketch.ts';
import { BUSINESSES, type Business, entityOf, isAdmitted, roleOf } from './businesses.ts';

/**
 * Used both as a document type and as the chosen alternative for HABITAT_STAY; the two have to
 * agree for the lodging's paper to be found under its choice.
 */
const LODGING_BASIS = 'HABITAT_OPERATION_FILING';

/** As the form sends them, without the numbers that the platform never gives back. */
export function qualificationsSentBy(business: Business) {
  // An agent is optional; where there is none, the representative is the contact.
  const { scopes, representative, agent, phone, address, districtCode, registrationNo } = business;
  const { entityType, relationshipType } = entityOf(business);
  // Each qualification category gets a slot for the licence, the lodging filing and its own
  // document types, with one picture in each. If a type is listed twice, the slot key is the same
  // and `Object.fromEntries` keeps a single entry.
  const documents = qualificationCategoriesForScopes(scopes).flatMap((category) =>
    ['BUSINESS_LICENSE', LODGING_BASIS, ...ownDocumentTypes(qualificationRequirements(category))].map((type) => [
      slotKey(category, type),
      [paperOf(type)],
    ]),
  );
  // Region codes are cut from the district code: 532901 gives province 530000 and city 532900. It
  // therefore has to be a six-digit string. Any entity type other than ENTERPRISE signs as
  // INDIVIDUAL.
  const intake = normalizeQualificationIntake({
    documents: Object.fromEntries(documents),
    categories: { HABITAT_STAY: { alternativeType: LODGING_BASIS } },
    commonGovernance: {
      businessLicenseRegistrationNo: registrationNo,
      legalRepresentativeName: representative,
      registeredAddress: address,
      actualOperatingAddress: address,
      responsibleContactName: agent ?? representative,
      responsibleContactMobile: phone,
      responsibleContactEmail: `${phone}@mail.example`,
      informationConfirmed: true,
      yeepayApplicationConsentConfirmed: true,
      yeepayMerchantApplication: {
        signType: entityType === 'ENTERPRISE' ? 'ENTERPRISE' : 'INDIVIDUAL',
        enterpriseCreditStart: '2019-04-16',
        enterpriseCreditValidityType: 'LONG_TERM',
        legalLicenceFrontUrls: [paperOf('IDENTITY_CARD_FRONT')],
        legalLicenceBackUrls: [paperOf('IDENTITY_CARD_BACK')],
        legalStartDate: '2016-09-02',
        legalExpired: '9999-12-31',
        businessProvinceCode: `${districtCode.slice(0, 2)}0000`,
        businessCityCode: `${districtCode.slice(0, 4)}00`,
        businessDistrictCode: districtCode,
        cnapsCode: `102${districtCode}018`,
        openingAccountLicenceUrls: [paperOf('SETTLEMENT_BANK_ACCOUNT_PROOF')],
        uboLegalType: 'OWNERSHIP_25_PERCENT',
        uboLegalAddress: address,
        uboLegalRightFormationTime: '2019-04-16',
      },
    },
  });
  // The scopes here are the ones that chose the documents above, so the entries and their papers
  // cover the same categories.
  return buildOnboardingQualifications(scopes, intake, relationshipType);
}

/** The papers for which headquarters has turned an application down: their places in it are empty. */
const SENT_BACK = ['FOOD_PRODUCTION_SCOPE', 'TRAVEL_AGENCY_BUSINESS_LICENSE'];

/** With what the platform keeps in place of those numbers. */
function qualificationsKeptOf(business: Business) {
  // Only the last four characters of the district code and the phone show: a phone ending in 0005
  // becomes ****0005.
  const masked = {
    legalLicenceNoMasked: `****${business.districtCode.slice(-4)}`,
    legalMobileMasked: `****${business.phone.slice(-4)}`,
    bankCardNoMasked: '****6208',
    encryptedPayload: 'sealed',
    uboCount: 1,
  };
  // Papers are emptied only if the business is REJECTED and the type is in `SENT_BACK`; otherwise
  // spreading `false` adds nothing. An entry without a scope stays without one. The masked values
  // come last and win over fields of the same name.
  return qualificationsSentBy(business).map(({ scope, ...entry }) => ({
    ...entry,
    ...(business.status === 'REJECTED' && SENT_BACK.includes(entry.qualificationType) && { documentUrls: [] }),
    ...(scope && {
      scope: { ...scope, yeepayMerchantApplication: { ...recordOf(scope.yeepayMerchantApplication), ...masked } },
    }),
  }));
}

/**
 * Only an explicit `null` leaves a business out. One whose status is undefined passes the filter
 * and becomes APPROVED further down.
 */
export const SUPPLIER_APPLICATIONS = BUSINESSES.filter(({ status }) => status !== null).map((business) => {
  // The default turns missing notes into `null`, so the application gets an explicit value.
  const { holderId, companyName, registrationNo, territoryCode, phone, scopes, status, adminNotes = null } = business;
  // The relationship type is also the one used in the qualifications, as both come from
  // `entityOf`.
  const { id: operatingEntityId, entityType, relationshipType } = entityOf(business);
  // An admitted business applied 215 days ago, any other 3. The display name falls back to the
  // company name, and the business contact to the representative. Each agreement that the scopes
  // require is acknowledged at the version its preview reports, so the receipts follow the
  // templates when those change.
  return applicationOf(holderId, roleOf(business), {
    daysAgo: isAdmitted(business) ? 215 : 3,
    status: status ?? 'APPROVED',
    adminNotes,
    operatingEntityId,
    materials: {
      applicationKind: 'SUPPLIER',
      entityType: 'ORGANIZATION',
      supplierType: 'GENERAL',
      companyName,
      displayName: business.displayName ?? companyName,
      registrationNo,
      contactPhone: phone,
      businessCode: supplierBusinessCode(holderId, territoryCode),
      ...placeOf(territoryCode),
      applicantRelationship: relationshipType,
      legalRepresentativeName: business.representative,
      registeredAddress: business.address,
      actualOperatingAddress: business.address,
      businessContactName: business.agent ?? business.representative,
      businessContactMobile: phone,
      operatingEntitySettlementSnapshot: { entityType, legalName: companyName, relationshipType },
      requestedBusinessScopes: scopes,
      onboardingQualificationSchemaVersion: SUPPLIER_INTAKE_SCHEMA_VERSION,
      onboardingQualifications: qualificationsKeptOf(business),
      agreementReadAcks: requiredAgreementsForScopes(scopes).map((agreementCode) => ({
        agreementCode,
        templateVersion: previewOf(agreementCode).templateVersion,
      })),
    },
  });
});

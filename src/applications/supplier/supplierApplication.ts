/*
 * Turns a supplier's form into the list of what is still outstanding and into the request that is
 * sent. Both start from one SupplierCase, and both take the qualifications from qualificationsOf,
 * so the checks look at the same papers that the request carries. The entered intake reaches that
 * step through intakeInForce, which adds what follows from the chosen entity and the
 * configuration. The standing decides whether a supplement's extra duties and fields apply.
 * Nothing is kept between calls, and supplierApplicationOf does not check for itself:
 * outstandingItems has to be asked first.
 */
import { entityFinding } from '#applications/entity/entityChoice.ts';
import { normalizeOperatingEntitySettlement } from '#applications/entity/operatingEntitySettlement.ts';
import { type AgreementConfirmation, agreementField } from '#applications/frame/useAgreementConfirmation.ts';
import { APPLICATION_KINDS } from '#applications/record/applicationFlow.ts';
import type { AgreementAcceptance } from '#core/agreements/agreementCodes.ts';
import { firstText, recordOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { SUPPLIER_INTAKE_SCHEMA_VERSION } from '#core/suppliers/businessScopes.ts';
import type { Finding } from '#ui/form/findings.ts';
import type { OnboardingContent } from './onboardingContent.ts';
import { buildOnboardingQualifications, patchGovernance, patchMerchantApplication } from './qualifications/intake.ts';
import { merchantTermsFor } from './qualifications/merchantApplication.ts';
import { validateOnboardingQualifications } from './qualifications/qualificationChecks.ts';
import { withoutStoredPages } from './qualifications/storedPages.ts';
import { supplierBusinessCode } from './supplierBusinessCode.ts';
import { isEntityOnFile, type SupplierFile } from './supplierFile.ts';
import type { SupplierStanding } from './supplierStanding.ts';
import { creditCodeOf, type SupplierValues } from './supplierValues.ts';

/** All that a supplier's application is made from. */
export interface SupplierCase {
  values: SupplierValues;
  /**
   * Null falls back to empty values below: the name becomes '' and a derived business code ends in
   * USER0000.
   */
  user: UserRecord | null;
  /** Missing until it has been read. */
  file?: SupplierFile;
  standing: SupplierStanding;
  /**
   * Read for the merchant terms that belong to the settlement's entity type.
   */
  content: OnboardingContent;
}

/**
 * Within this module it is the path under which a missing confirmation is reported, not a field of
 * the request.
 */
export const SUPPLEMENT_FIELD = 'supplementConfirmed';

/** As it is shown, checked and sent: with what follows from the chosen entity and the configuration in force. */
export function intakeInForce({ values, file, content }: SupplierCase) {
  const { operatingEntitySettlement: settlement, qualificationIntake: entered } = values;
  // Pages from the file stay while the file is missing or names no entity, because isEntityOnFile
  // then answers true. Once the application names one entity and the form another, they are taken
  // out, or one business would be sent with another's papers.
  const intake = isEntityOnFile(settlement, file) ? entered : withoutStoredPages(entered);
  // The code is worked out from the form's values, not from the intake just stripped, and replaces
  // whatever registration number was entered. Without a valid code for the chosen entity it is
  // empty.
  return patchGovernance(patchMerchantApplication(intake, merchantTermsFor(settlement.entityType, content)), {
    businessLicenseRegistrationNo: creditCodeOf(values, file),
  });
}

/**
 * Shared by the checks and the request. Building the qualifications separately in either place
 * could let something through that was never checked.
 */
function qualificationsOf(supplier: SupplierCase) {
  const { requestedBusinessScopes, operatingEntitySettlement } = supplier.values;
  return buildOnboardingQualifications(
    requestedBusinessScopes,
    intakeInForce(supplier),
    operatingEntitySettlement.relationshipType,
  );
}

/** A supplier keeps the code they have; an applicant's follows the city. */
export function businessCodeOf({ values, user, standing }: SupplierCase): string {
  // Outside a supplement round a code in the profile is ignored. Inside one it wins, so a changed
  // city doesn't give an admitted supplier a new code.
  const held = standing.isSupplementRound ? firstText(recordOf(user?.supplierProfile).businessCode) : null;
  // User 'u7k2-m9p4x1' in territory '330100' gets BRISEL-SUP-330100-U7K2M9P4 when no code is held.
  return held ?? supplierBusinessCode(user?.id ?? '', values.territoryCode);
}

type Agreements = Pick<AgreementConfirmation, 'items' | 'checks' | 'failure' | 'isLoading'>;

function agreementFindings({ items, checks, failure, isLoading }: Agreements): Finding[] {
  // Comes before the check for loading: a failed read may leave the list empty too, and would then
  // be told as one still under way.
  if (failure) return [{ path: agreementField(), message: `当前协议版本读取失败：${failure}` }];
  // An empty list counts as not read yet. Otherwise there would be nothing to tick, and the form
  // could go out without any agreement.
  if (isLoading || items.length === 0) return [{ path: agreementField(), message: '等待当前协议版本读取完成' }];
  // A code that is absent from the checks is as open as one set to false. Each finding has its own
  // path, so it can be shown at its own tick.
  return items
    .filter(({ agreementCode }) => !checks[agreementCode])
    .map(({ agreementCode, label }) => ({
      path: agreementField(agreementCode),
      message: `确认《${label || agreementCode}》当前版本`,
    }));
}

interface PageState {
  areEntitiesRead: boolean | null;
  isSupplementConfirmed: boolean;
  agreements: Agreements;
}

/** What stands between the form and its submission, in the order in which it is told, each text once. */
export function outstandingItems(supplier: SupplierCase, page: PageState): Finding[] {
  const { values, user, standing } = supplier;
  const { operatingEntitySettlement: settlement, qualificationIntake } = values;
  // Gives a list in either case, so that flat() below drops what is done. Being done means being
  // truthy: a name of blanks trims to '' and is still outstanding.
  const unless = (isDone: unknown, path: string, message: string) => (isDone ? [] : [{ path, message }]);
  // Somebody who no longer applies as an agent has no slot for the proof, and owes none.
  const owesProof = standing.isAuthorizationPending && settlement.relationshipType === 'AUTHORIZED_AGENT';
  // The order here is the order on the page. flat() opens one level, which lets entityFinding add
  // a single finding as it is; its missing result becomes [], since an undefined entry would break
  // the comparison of messages below.
  const findings = [
    unless(values.companyName.trim(), 'companyName', '填写经营主体法定名称'),
    unless(values.contactPhone.trim(), 'contactPhone', '填写联系电话'),
    unless(values.territoryCode, 'territoryCode', '从地域目录选择所在省、市'),
    entityFinding(settlement, page.areEntitiesRead, user?.realName, '等待经营主体档案读取完成') ?? [],
    validateOnboardingQualifications(values.requestedBusinessScopes, qualificationsOf(supplier)).map(
      ({ field, message }) => ({ path: field, message }),
    ),
    unless(
      !owesProof || qualificationIntake.commonGovernance.authorizationDocumentUrls.length > 0,
      'authorizationDocumentUrls',
      '上传您代表该经营主体办理平台交易的有效经办授权证明',
    ),
    unless(
      !standing.supplementAction || page.isSupplementConfirmed,
      SUPPLEMENT_FIELD,
      '逐项核对易宝本轮原始退回原因，并确认已完成对应修改',
    ),
    agreementFindings(page.agreements),
  ].flat();
  // The first finding with a text stays, together with its path. If two papers lead to the same
  // message under paths a and b, only a is told.
  return findings.filter((finding) => findings.find(({ message }) => message === finding.message) === finding);
}

/** The request's body. */
export function supplierApplicationOf(supplier: SupplierCase, agreementReadAcks: readonly AgreementAcceptance[]) {
  const { values, user, file, standing } = supplier;
  const { isSupplementRound, supplementAction } = standing;
  // The fields taken from the settlement use this normalised form, while the qualifications and
  // the business code are made from the values in the case.
  const settlement = normalizeOperatingEntitySettlement(values.operatingEntitySettlement);
  const facts = values.qualificationIntake.commonGovernance;
  // Left empty outside a supplement round, so the display name is then the company name in the
  // form and not one from an old profile.
  const profile = isSupplementRound ? recordOf(user?.supplierProfile) : {};
  // The two optional parts have separate conditions. A round that merely brings an outdated file
  // up to date has a workflowType but no reference to a provider's return. In that reference
  // supplierConfirmed is a fixed true: the tick itself is checked in outstandingItems, and missing
  // ids go out as null.
  return {
    ...(isSupplementRound && { workflowType: 'SUPPLIER_ONBOARDING_SUPPLEMENT' }),
    applicationKind: APPLICATION_KINDS.SUPPLIER,
    entityType: settlement.entityType === 'PERSONAL' ? 'INDIVIDUAL' : 'ORGANIZATION',
    supplierType: 'GENERAL',
    displayName: (firstText(profile.displayName, profile.companyName) ?? values.companyName).trim(),
    companyName: values.companyName.trim(),
    businessCode: businessCodeOf(supplier),
    contactPhone: values.contactPhone.trim(),
    applicantName: user?.realName ?? '',
    applicantRelationship: settlement.relationshipType,
    legalRepresentativeName: facts.legalRepresentativeName,
    registeredAddress: facts.registeredAddress,
    actualOperatingAddress: facts.actualOperatingAddress,
    businessContactName: facts.responsibleContactName,
    businessContactMobile: facts.responsibleContactMobile,
    businessContactEmail: facts.responsibleContactEmail,
    customerServiceContact: facts.customerServiceContact,
    territoryCode: values.territoryCode,
    provinceName: values.provinceName.trim(),
    cityName: values.cityName.trim(),
    requestedBusinessScopes: values.requestedBusinessScopes,
    onboardingQualificationSchemaVersion: SUPPLIER_INTAKE_SCHEMA_VERSION,
    onboardingQualifications: qualificationsOf(supplier),
    agreementReadAcks,
    operatingEntitySettlement: settlement,
    ...(supplementAction && {
      yeepaySupplementReference: {
        paymentMerchantProfileId: file?.merchantProfile?.id || null,
        applicationNo: file?.merchantProfile?.applicationNo || null,
        requestNo: file?.merchantProfile?.requestNo || null,
        auditItems: supplementAction.items,
        deadlineAt: supplementAction.deadlineAt || null,
        supplierConfirmed: true,
      },
    }),
  };
}

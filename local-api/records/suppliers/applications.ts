import { DECLARATION, type QualificationEntry } from '#applications/supplier/qualifications/qualificationEntry.ts';
import { recordOf, recordsOf } from '#core/serverValues.ts';
import { SUPPLIER_CAPABILITY } from '#core/session/operatingSystem.ts';
import {
  BUSINESS_SCOPES,
  normalizeBusinessScopes,
  qualificationKey,
  requiredAgreementsForScopes,
} from '#core/suppliers/businessScopes.ts';
import { type Fields, isFields, Refusal } from '../../replies.ts';
import type { World } from '../../world.ts';
import {
  agreementSummary,
  decideOperatingAgreement,
  signOperatingAgreement,
} from '../agreements/operatingAgreements.ts';
import { hasSigned, requireSignature, signRequirement } from '../agreements/requirements.ts';
import { approveApplication, type RoleApplication } from '../applications/applications.ts';
import { openMerchantProfile } from '../merchants/merchantProfiles.ts';
import { personOf } from '../people/people.ts';
import { hasRole } from '../people/roles.ts';
import { keepDataUrl, storedFormOf } from '../uploads.ts';
import {
  addQualification,
  currentQualificationOf,
  decideQualification,
  isInForce,
  qualificationsFor,
  qualificationsOf,
  submitQualification,
} from './qualifications.ts';

/** What a supplier's role application brings with it, beyond what every role application does. */

/** These go to the payment provider, and to no client ever again. */
const PROTECTED = [
  'legalLicenceNo',
  'legalMobile',
  'bankCardNo',
  'settlementLicenceNo',
  'settlementMobile',
  'uboLicenceNo',
];

/** Stands for the enciphered numbers, which nothing here has to read again. */
const sealOf = ({ uboRequired, uboSameAsLegal, uboInfoList }: Fields) => ({
  encryptedPayload: 'sealed',
  uboCount: uboSameAsLegal ? Number(uboRequired === true) : recordsOf(uboInfoList).length,
});

/** Materials as the platform keeps them: each file once, under an address, and protected numbers masked. */
export function keepMaterials(world: World, materials: Fields): Fields {
  const addresses = new Map<string, string>();
  function keepFile(file: string): string {
    const address = addresses.get(file) ?? storedFormOf(keepDataUrl(world, file));
    addresses.set(file, address);
    return address;
  }
  function keepValue(value: unknown, name: string): unknown {
    if (Array.isArray(value)) return value.map((entry) => keepValue(entry, name));
    if (isFields(value)) return keepFields(value);
    return typeof value === 'string' && /(Urls|Docs)$/.test(name) ? keepFile(value) : value;
  }
  const keepFields = (fields: Fields): Fields => ({
    ...Object.fromEntries(
      Object.entries(fields).map(([name, value]) =>
        PROTECTED.includes(name)
          ? [`${name}Masked`, value && `****${String(value).slice(-4)}`]
          : [name, keepValue(value, name)],
      ),
    ),
    ...(Boolean(fields.bankCardNo) && sealOf(fields)),
  });
  return keepFields(materials);
}

/** Puts them before headquarters, but for the documents that it has approved as they are. */
export function handInQualifications(world: World, application: RoleApplication, entries: QualificationEntry[]): void {
  const { id: applicationId, applicantId: supplierId, materials } = application;
  const inForce = qualificationsFor(world, supplierId).filter(isInForce);
  for (const entry of entries) {
    const isApproved = inForce.some(
      (held) =>
        qualificationKey(held) === qualificationKey(entry) && `${held.documentUrls}` === `${entry.documentUrls}`,
    );
    if (isApproved && entry.qualificationType !== DECLARATION) continue;
    const holderName = String(materials.companyName);
    submitQualification(addQualification(world, { ...entry, supplierId, applicationId, holderName }));
  }
}

export const qualificationsBroughtBy = (world: World, applicationId: string) =>
  [...qualificationsOf(world).values()].filter((qualification) => qualification.applicationId === applicationId);

/** Headquarters' decision on all that an application still has waiting. */
export function approveQualificationsOf(world: World, applicationId: string): void {
  for (const { id, status } of qualificationsBroughtBy(world, applicationId)) {
    if (status === 'PENDING_REVIEW') decideQualification(world, id, 'APPROVED');
  }
}

/** How many of the documents that an application names are in force. Null for the earlier form, which names none. */
export function qualificationSummaryOf(world: World, { applicantId, materials }: RoleApplication) {
  if (!Array.isArray(materials.onboardingQualifications)) return null;
  const current = recordsOf(materials.onboardingQualifications).map((slot) =>
    currentQualificationOf(world, applicantId, slot),
  );
  const approvedCount = current.filter((qualification) => qualification && isInForce(qualification)).length;
  return {
    supplierProfileId: applicantId,
    approvedCount,
    requiredCount: current.length,
    readyForFinalApproval: approvedCount > 0 && approvedCount === current.length,
  };
}

/** Whether the package for the payment provider can be put together from an application. */
export function merchantPreparationOf({ materials }: RoleApplication) {
  const prepared = recordsOf(materials.onboardingQualifications).some(
    ({ scope }) => recordOf(recordOf(scope).yeepayMerchantApplication).encryptedPayload,
  );
  return { prepared, issues: prepared ? [] : ['工单缺少易宝加密进件资料'] };
}

/** The last decision: it opens the role, the capabilities applied for and the way to the payment provider. */
export function approveSupplierApplication(world: World, application: RoleApplication): void {
  const { id, applicantId, materials } = application;
  if (qualificationSummaryOf(world, application)?.readyForFinalApproval === false) {
    throw new Refusal(409, 'QUALIFICATIONS_PENDING', '请先完成全部资质审核');
  }
  const person = personOf(world, applicantId);
  const scopes = normalizeBusinessScopes(materials.requestedBusinessScopes);
  const isNewSupplier = !hasRole(person, 'SUPPLIER');
  const { operatingEntityId } = approveApplication(world, id);
  if (operatingEntityId) openMerchantProfile(world, operatingEntityId);
  if (isNewSupplier) {
    const opened = BUSINESS_SCOPES.filter(({ code }) => scopes.includes(code)).map((scope) => scope.capabilityCode);
    person.supplierCapabilities = [...new Set(opened), SUPPLIER_CAPABILITY.FULFILLMENT, SUPPLIER_CAPABILITY.SETTLEMENT];
    if (agreementSummary(world, person, 'SUPPLIER').canSign) {
      decideOperatingAgreement(world, signOperatingAgreement(world, person, 'SUPPLIER'), 'approve');
    }
  }
  // The ticks of the form sign the attachments, too. The cooperation agreement itself is an operating agreement.
  for (const code of requiredAgreementsForScopes(scopes)) {
    if (code === 'A08_SUPPLIER_COOP' || hasSigned(world, applicantId, code)) continue;
    const context = code.startsWith('A09') ? 'SUPPLIER_OPERATION_CATEGORY' : 'REVENUE_SETTLEMENT';
    signRequirement(requireSignature(world, applicantId, code, context), applicantId);
  }
}

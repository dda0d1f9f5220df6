import {
  isValidCreditCode,
  normalizeCreditCode,
  type OperatingEntitySettlement,
} from '#applications/entity/operatingEntitySettlement.ts';
import type { OnFile } from '#applications/frame/useApplicationForm.ts';
import type { MerchantProfile } from '#applications/merchant/merchantProfiles.ts';
import { loadOwnApplications, pickLatestApplication } from '#applications/record/roleApplication.ts';
import { type AgreementRequirement, loadMyRequirements } from '#core/agreements/agreementRequirements.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, listOf, requireList } from '#core/serverValues.ts';
import { refreshUser } from '#core/session/refreshUser.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { normalizeBusinessScopes, scopesFromQualifications } from '#core/suppliers/businessScopes.ts';
import {
  approvedQualifications,
  BUSINESS_LICENSE,
  normalizeQualificationEntry,
  type QualificationEntry,
} from './qualifications/qualificationEntry.ts';
import { isExistingSupplier, supplementActionOf } from './supplierStanding.ts';

/** What the platform holds of a supplier, or of somebody who wants to become one. */
export interface SupplierFile extends OnFile {
  /** Null where they could not be read. That only means more to fill in, so it stops nothing. */
  approved: QualificationEntry[] | null;
  requirements: AgreementRequirement[] | null;
  merchantProfile: MerchantProfile | null;
}

const loadApprovedQualifications = () =>
  dataOf(apiClient.get('/supplier/v2/qualifications', { skipCache: true }), (data) =>
    approvedQualifications(requireList(data)),
  );

/** Nobody who applies for the first time needs this file. */
const loadEntities = async () => (await import('#applications/merchant/merchantProfiles.ts')).loadMerchantProfiles();

async function loadTradingFile(): Promise<Omit<SupplierFile, 'application'>> {
  // An approval may have made the user a supplier since the session last asked.
  await refreshUser();
  if (!isExistingSupplier(useAuthStore.getState().user))
    return { approved: [], requirements: [], merchantProfile: null };
  const [approved, requirements, entities] = await Promise.all([
    loadApprovedQualifications().catch(() => null),
    loadMyRequirements().catch(() => null),
    loadEntities(),
  ]);
  const profiles = entities.flatMap((entity) => entity.profiles);
  return { approved, requirements, merchantProfile: profiles.find(supplementActionOf) ?? profiles[0] ?? null };
}

export async function loadSupplierApplicationState(): Promise<SupplierFile> {
  const [applications, trading] = await Promise.all([loadOwnApplications(), loadTradingFile()]);
  return { application: pickLatestApplication(applications, 'SUPPLIER'), ...trading };
}

/** The approved ones first. */
export const qualificationsOnFile = ({ application, approved }: SupplierFile): QualificationEntry[] => [
  ...(approved ?? []),
  ...listOf(application?.materials.onboardingQualifications).map(normalizeQualificationEntry),
];

/**
 * The papers on file are those of the entity that the application names, also where that is declared anew under another
 * name. While none is named, they are nobody else's.
 */
export function isEntityOnFile(
  { mode, operatingEntityId, registrationNo }: OperatingEntitySettlement,
  file?: SupplierFile,
): boolean {
  const known = file?.application?.operatingEntityId;
  if (!known || operatingEntityId === known) return true;
  if (mode === 'REUSE' || !isValidCreditCode(registrationNo)) return false;
  return normalizeCreditCode(registrationNo) === creditCodeOnFile(file);
}

/** Without those that are no longer offered: they have no button, and would stop every submission. */
export function scopesOnFile({ application, approved }: SupplierFile): string[] {
  const applied = normalizeBusinessScopes(application?.materials.requestedBusinessScopes);
  return applied.length > 0 ? applied : scopesFromQualifications(approved);
}

/** The credit code of the entity that the application on file names; empty when none is known. */
export function creditCodeOnFile({ application, approved }: SupplierFile): string {
  const licence = approved?.find(({ qualificationType }) => qualificationType === BUSINESS_LICENSE);
  return normalizeCreditCode([application?.materials.registrationNo, licence?.licenseNo].find(isValidCreditCode));
}

/** Those of the codes whose current version is really signed. */
export function lockedAgreementChecks(requirements: readonly AgreementRequirement[], codes: readonly string[]) {
  const signed = requirements
    .filter(({ isCurrentVersion }) => isCurrentVersion)
    .filter(({ subjectSignedAt, status }) => subjectSignedAt || status === 'SIGNED' || status === 'EFFECTIVE')
    .map(({ agreementCode }) => codeOf(agreementCode));
  return Object.fromEntries(codes.filter((code) => signed.includes(code)).map((code) => [code, true]));
}

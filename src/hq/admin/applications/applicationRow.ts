/*
 * Reads from an application's role and loose materials what kind it is, and derives the title,
 * place and evidence count its row shows. The kind checks carry the rest: the title is chosen by
 * them, the identity filter compares with the title, and the approve rule and detail layouts ask
 * the same checks. No state is kept, so the functions may be called in any order.
 */
import { APPLICATION_KINDS, normalizeApplicationChannel } from '#applications/record/applicationFlow.ts';
import { codeOf, firstText, listOf, recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { SUPPLIER_INTAKE_SCHEMA_VERSION } from '#core/suppliers/businessScopes.ts';
import { dotted, uniqueValues } from '#core/texts.ts';
import type { QueuedApplication } from './queuedApplication.ts';

/** What kind an application is, and what its row says of it. */

export const isRetirementApplication = ({ materials }: QueuedApplication) =>
  codeOf(materials.workflowType) === 'IDENTITY_ROLE_RETIREMENT';

/**
 * Compared as it stands, without codeOf, so a batch has to carry exactly this spelling.
 */
export const isCollaborationBatch = ({ materials }: QueuedApplication) =>
  materials.workflowType === 'PRINCIPAL_COLLABORATION_BATCH';

/**
 * Takes a key of the kind table, not the stored code, so an unknown kind fails type checking.
 */
export const isOfKind = ({ materials }: QueuedApplication, kind: keyof typeof APPLICATION_KINDS) =>
  codeOf(materials.applicationKind) === APPLICATION_KINDS[kind];

/** Its admission runs through the review of each qualification. */
export const isCurrentSchemaSupplier = ({ targetRole, materials }: QueuedApplication) =>
  targetRole === 'SUPPLIER' &&
  Number(materials.onboardingQualificationSchemaVersion) === SUPPLIER_INTAKE_SCHEMA_VERSION &&
  Array.isArray(materials.onboardingQualifications);

const ROLE_TITLES = new Map([
  ['ARTIST_BASIC', 'Quenlo'],
  ['ARTIST_HOST', '历史Tavrin'],
  ['PRINCIPAL', '主理人'],
  ['SUPPLIER', '供应商'],
]);

/**
 * Retirement is asked first, so a host who is leaving reads "历史Tavrin · 停用申请" and not the archive
 * title. The application kind then outranks the role: a SUPPLIER of kind TAVRIN is titled as an
 * archive.
 */
export function applicationTitle(application: QueuedApplication): string {
  const { targetRole } = application;
  // A role without a title shows its own code; an empty one shows 未知身份.
  const role = ROLE_TITLES.get(targetRole) ?? (targetRole || '未知身份');
  if (isRetirementApplication(application)) return `${role} · 停用申请`;
  if (isOfKind(application, 'TAVRIN')) return '历史Tavrin档案';
  if (isOfKind(application, 'PRINCIPAL_CONTENT')) return '主理人';
  if (isCollaborationBatch(application)) return '主理人 · 追加协作';
  return targetRole === 'ARTIST_HOST' ? '历史Tavrin档案' : role;
}

/**
 * What was declared in the application outranks the user's own location.
 */
export const applicationLocation = ({ materials, user }: QueuedApplication): string =>
  firstText(
    dotted(materials.provinceName, materials.cityName),
    materials.territoryName,
    materials.locationLabel,
    materials.territoryCode,
    user.locationLabel,
  ) ?? '未填写';

const EVIDENCE_LISTS = [
  'videoMediaUrls',
  'certMediaUrls',
  'landscapeMediaUrls',
  'landscapeEvidenceUrls',
  'contentEvidenceUrls',
  'experienceProofs',
  'complianceDocs',
  'evidenceMediaUrls',
  'localProductsMediaUrls',
  'localSceneryMediaUrls',
  'folkCultureMediaUrls',
];

/**
 * Lists and single fields are pooled before duplicates go, so a file named in both an old and a
 * new field counts once.
 */
export const countEvidenceUrls = (materials: ServerRecord): number =>
  uniqueValues([
    ...EVIDENCE_LISTS.flatMap((name) => listOf(materials[name])),
    ...recordsOf(materials.onboardingQualifications).flatMap(({ documentUrls }) => listOf(documentUrls)),
    ...listOf(recordOf(materials.landscapeEvidence).proofMediaUrls),
    materials.videoMediaUrl,
    materials.certMediaUrl,
    materials.portfolio,
  ]).length;

export interface ApplicationFilters {
  /** The beginning of a title. */
  identity: string;
  /**
   * A normalized channel, or ALL to switch this filter off.
   */
  source: string;
}

/**
 * A prefix match lets 主理人 also find "主理人 · 追加协作", so a change to the start of a title changes what
 * the filter finds.
 */
export const passesFilters = (application: QueuedApplication, { identity, source }: ApplicationFilters) =>
  (identity === 'ALL' || applicationTitle(application).startsWith(identity)) &&
  (source === 'ALL' || normalizeApplicationChannel(application.materials.submissionSource) === source);

/** What finds an applicant's report in the qualification review. */
export const qualificationQueryOf = ({ supplierQualificationSummary, materials, user }: QueuedApplication) =>
  textOf(
    firstText(
      supplierQualificationSummary?.supplierProfileId,
      materials.companyName,
      materials.displayName,
      user.nickname,
    ),
  );

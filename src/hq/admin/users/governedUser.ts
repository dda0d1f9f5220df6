/*
 * Turns the server's untyped answers about users into the fixed shapes the admin screens rely on,
 * and sends the requests that fetch them. The fetchers at the end hand a reader to `readAdmin`,
 * and the larger readers are put together from smaller ones for the user, the account facts and
 * the role records. The exported types are derived from what the readers return, so changing a
 * reader changes the type wherever it is used.
 */
import { isHqSeedChannel } from '#applications/record/applicationFlow.ts';
import { type RoleApplication, readRoleApplication } from '#applications/record/roleApplication.ts';
import { address } from '#core/address.ts';
import {
  codeOf,
  countOf,
  isRecord,
  recordOf,
  recordsOf,
  requireList,
  requireRecord,
  type ServerRecord,
  textListOf,
  textOf,
  textsOf,
} from '#core/serverValues.ts';
import { hasRealName } from '#hq/admin/formats.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';
import { personNameOf, personNameOrPhone } from '#records/person/personName.ts';

/** A user as headquarters reads them: in the list, in the detail and in the audit log. */

export const NO_FILTERS = {
  q: '',
  role: '',
  accountStatus: '',
  cooperationStatus: '',
  provinceCode: '',
  territoryCode: '',
};

/**
 * The keys of `NO_FILTERS` are also the names of the query parameters, since
 * `buildUserFilterParams` passes them on unchanged. Renaming a key changes the request.
 */
export type UserGovernanceFilters = typeof NO_FILTERS;
export type AdminUserSummary = ReturnType<typeof readUser>;
export type AdminUserDetail = ReturnType<typeof readUserDetail>;
export type AdminUserVideo = AdminUserDetail['videos'][number];
export type GovernanceLogEntry = ReturnType<typeof readLogEntry>;

/**
 * `as const` keeps the names as literals. Without it the list would widen to `string[]` and the
 * individual field names would be lost to the type checker.
 */
const USER_TEXTS = [
  'id',
  'avatar',
  'nickname',
  'realName',
  'phone',
  'accountStatus',
  'cooperationStatus',
  'createdAt',
  'territoryCode',
  'geoFenceProvinceName',
  'geoFenceCityName',
  'locationLabel',
  'ethnicityLabel',
  'ethnicCommunityLabel',
] as const;

/**
 * Flags are compared with `true`, so a missing value, 1 or the text 'true' counts as false. Stars
 * of `{ A: true, B: false }` become `['A']`. `supplierKind` falls back to `SUPPLIER` even for a
 * user without a supplier profile, so it does not prove that the role is held; `grantCardsOf`
 * checks `rawRoles` first. `supplierProfile` stays null when absent, which lets the panel test for
 * its presence.
 */
function readUser(sent: ServerRecord) {
  const stars = recordOf(sent.identityStars);
  return {
    ...textsOf(sent, USER_TEXTS),
    isVerified: hasRealName(sent),
    hasTerminatedCooperation: sent.hasTerminatedCooperation === true,
    roles: textListOf(sent.roles),
    rawRoles: textListOf(sent.rawRoles),
    terminatedRoles: textListOf(sent.terminatedRoles),
    starredIdentities: Object.keys(stars).filter((key) => stars[key] === true),
    supplierKind: codeOf(recordOf(sent.supplierProfile).supplierType) === 'TAVRIN' ? 'TAVRIN' : 'SUPPLIER',
    supplierProfile: isRecord(sent.supplierProfile) ? sent.supplierProfile : null,
    principalProfile: recordOf(sent.principalProfile),
    artistProfile: recordOf(sent.artistProfile),
  };
}

/**
 * Whether an agreement was accepted comes from its own flag and not from `acceptedAt`, so a date
 * without the flag still reads as not accepted.
 */
function readAccountFacts(sent: ServerRecord) {
  const completeness = recordOf(sent.profileCompleteness);
  return {
    ...textsOf(sent, ['registeredAt', 'registrationSourceLabel', 'lastLoginAt', 'accountRecordUpdatedAt']),
    percent: countOf(completeness.percent),
    statusLabel: textOf(completeness.statusLabel),
    missingFields: recordsOf(completeness.missingFields).map((field) => textsOf(field, ['key', 'label'])),
    baseAgreements: recordsOf(sent.baseAgreements).map((agreement) => ({
      ...textsOf(agreement, ['agreementCode', 'label', 'templateVersion', 'acceptedAt']),
      accepted: agreement.accepted === true,
    })),
  };
}

/**
 * If no name can be read from `actedBy` but an operator id was sent, a generic label stands in.
 * With neither, the label is empty, and a card then has no operator to show.
 */
function readRoleGovernance(sent: ServerRecord) {
  return {
    ...textsOf(sent, ['id', 'role', 'status', 'reason', 'actedAt']),
    operatorLabel: personNameOf(sent.actedBy) || (sent.actedById ? '平台操作员' : ''),
  };
}

/**
 * The answer is read piece by piece, and a missing `villageChief` remains null so that it can be
 * told from one with blank fields. The chief's host and property counts are read as texts, unlike
 * the work counts, which go through `countOf`.
 */
export function readUserDetail(sent: ServerRecord) {
  const works = recordOf(sent.contentSummary);
  return {
    user: readUser(recordOf(sent.user)),
    totalWorks: countOf(works.totalWorks),
    activeWorks: countOf(works.activeWorks),
    pendingWorks: countOf(works.pendingWorks),
    governanceLogCount: countOf(sent.governanceLogCount),
    accountFacts: readAccountFacts(recordOf(sent.accountFacts)),
    roleGovernances: recordsOf(sent.roleGovernances).map(readRoleGovernance),
    recentApplications: recordsOf(sent.recentApplications).map(readRoleApplication),
    villageChief: isRecord(sent.villageChief)
      ? textsOf(sent.villageChief, ['name', 'location', 'status', 'hostsCount', 'propertiesCount'])
      : null,
    videos: recordsOf(sent.videos).map((video) => ({
      ...textsOf(video, ['id', 'title', 'coverUrl', 'mediaUrl', 'status', 'locationLabel', 'createdAt']),
      isVertical: video.isVertical === true,
    })),
  };
}

/** Filed by headquarters with an invitation, not by the user. */
export const isSeeded = ({ materials }: RoleApplication) => isHqSeedChannel(materials.submissionSource);

/**
 * Unlike the role records, a log entry without a readable operator is put down to the headquarters
 * system, so its operator label is never empty.
 */
function readLogEntry(sent: ServerRecord) {
  return {
    ...textsOf(sent, ['id', 'actionType', 'targetRole', 'reason', 'createdAt']),
    metadata: isRecord(sent.metadata) ? sent.metadata : null,
    operatorLabel: personNameOrPhone(sent.operator) || '总部系统',
  };
}

/** What is kept travels as it was entered. */
const buildUserFilterParams = (filters: UserGovernanceFilters) =>
  Object.fromEntries(Object.entries(filters).filter(([, value]) => value.trim()));

/**
 * Blank filters are left out of the query: a role of '' or a search of two spaces sends no
 * parameter, while ' ab ' is sent with its spaces. `signal` lets the caller abandon the request.
 */
export const fetchUsers = (filters: UserGovernanceFilters, signal: AbortSignal) =>
  readAdmin('/admin/users', (data) => recordsOf(requireList(requireRecord(data).list)).map(readUser), {
    params: buildUserFilterParams(filters),
    signal,
  });

/**
 * `read` is nested so that it can compare the answer with the `id` that was asked for. A mismatch
 * throws instead of returning a detail, so a screen cannot show one user and decide about another.
 */
export function fetchUserDetail(id: string, signal: AbortSignal) {
  function read(data: unknown) {
    const detail = readUserDetail(recordOf(data));
    // Every decision is addressed by the id in the detail.
    if (detail.user.id !== id) throw new TypeError('Unreadable answer: it is not about the user who was asked for.');
    return detail;
  }
  return readAdmin(address`/admin/users/${id}`, read, { signal });
}

export const fetchGovernanceLog = (id: string, signal: AbortSignal) =>
  readAdmin(address`/admin/users/${id}/governance-log`, asList(readLogEntry), { signal });

import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, isRecord, recordOf, requireList, type ServerRecord, textOf } from '#core/serverValues.ts';
import { refreshUser } from '#core/session/refreshUser.ts';
import type { UserRecord } from '#core/session/userRecord.ts';

export interface RoleApplication {
  id: string;
  /** ARTIST_BASIC, PRINCIPAL or SUPPLIER; the older ARTIST_HOST counts as a supplier's. */
  targetRole: string;
  /** PENDING, APPROVED or REJECTED. */
  status: string;
  adminNotes: string;
  operatingEntityId: string;
  createdAt: string;
  updatedAt: string;
  /** What was submitted, under the names of its form's request. Each form reads its own. */
  materials: ServerRecord;
}

export function readRoleApplication(sent: ServerRecord): RoleApplication {
  return {
    id: textOf(sent.id),
    targetRole: codeOf(sent.targetRole),
    status: codeOf(sent.status),
    adminNotes: textOf(sent.adminNotes),
    operatingEntityId: textOf(sent.operatingEntityId),
    createdAt: textOf(sent.createdAt),
    updatedAt: textOf(sent.updatedAt),
    materials: recordOf(sent.materials),
  };
}

/** In the server's order. */
export const loadOwnApplications = (): Promise<RoleApplication[]> =>
  dataOf(apiClient.get('/role-applications/mine', { skipCache: true }), (data) =>
    requireList(data).filter(isRecord).map(readRoleApplication),
  );

const SUBMISSION_PATHS = {
  ARTIST_BASIC: '/auth/submit-artist-application',
  PRINCIPAL: '/auth/submit-principal-application',
  SUPPLIER: '/supplier/applications',
};

export type TargetRole = keyof typeof SUBMISSION_PATHS;

/** Resolves with the application as it was stored, where the answer tells it. */
export const submitApplication = (role: TargetRole, payload: object): Promise<RoleApplication | null> =>
  dataOf(apiClient.post(SUBMISSION_PATHS[role], payload), (data) => {
    const { application } = recordOf(data);
    return isRecord(application) ? readRoleApplication(application) : null;
  });

const timeOf = ({ updatedAt, createdAt }: RoleApplication) => {
  const time = Date.parse(updatedAt || createdAt);
  return Number.isNaN(time) ? -Infinity : time;
};

/** Of equal times the earlier in the list. */
export function pickLatestApplication(
  applications: readonly RoleApplication[],
  targetRole: string,
): RoleApplication | null {
  return applications
    .filter((application) => application.targetRole === targetRole)
    .reduce<RoleApplication | null>((latest, next) => (!latest || timeOf(next) > timeOf(latest) ? next : latest), null);
}

/** While it stands, no other can be made for its role. */
export const isApplicationStanding = (application: RoleApplication | null): boolean =>
  application?.status === 'PENDING' || application?.status === 'APPROVED';

/** An approval shows in the user's roles, and so does their end. */
export async function loadPerformerApplication({ roles }: UserRecord) {
  const application = pickLatestApplication(await loadOwnApplications(), 'ARTIST_BASIC');
  if ((application?.status === 'APPROVED') !== roles.includes('artist_basic')) void refreshUser();
  return { application };
}

export async function loadPrincipalApplication() {
  void refreshUser();
  return { application: pickLatestApplication(await loadOwnApplications(), 'PRINCIPAL') };
}

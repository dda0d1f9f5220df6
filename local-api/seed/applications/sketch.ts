/*
 * Turns a short sketch into a complete application record, and a territory code into the place
 * fields its materials carry. Ages are counted back from the moment of the call.
 */
import type { RoleApplication } from '../../records/applications/applications.ts';
import type { Role } from '../../records/people/roles.ts';
import { findRegion } from '../../records/regions.ts';

const DAY_MS = 86_400_000;

/**
 * The age is required and is taken out before the other facts are spread, so it never reaches the
 * record.
 */
type Sketch = Partial<RoleApplication> & { daysAgo: number };

/** Under review, unless the sketch says otherwise; a decision took a day. */
export function applicationOf(applicantId: string, targetRole: Role, { daysAgo, ...facts }: Sketch): RoleApplication {
  const madeAt = Date.now() - daysAgo * DAY_MS;
  // A decided application made 6 days ago is dated as updated 5 days ago; Math.min keeps one made
  // today from being decided tomorrow.
  const isDecided = facts.status === 'APPROVED' || facts.status === 'REJECTED';
  // Facts come after the defaults so that a given id or status wins. Materials must come last, or
  // the spread facts would replace them and drop the default submissionSource.
  return {
    id: `application-${applicantId}-${targetRole.toLowerCase()}`,
    applicantId,
    targetRole,
    status: 'PENDING',
    adminNotes: null,
    operatingEntityId: null,
    createdAt: new Date(madeAt).toISOString(),
    updatedAt: new Date(isDecided ? Math.min(madeAt + DAY_MS, Date.now()) : madeAt).toISOString(),
    ...facts,
    materials: { submissionSource: 'WEB_SELF_APPLICATION', ...facts.materials },
  };
}

/** A city as an application's materials name it. */
export function placeOf(territoryCode: string) {
  // An unknown code doesn't throw: the code is kept and both names are undefined.
  const region = findRegion(territoryCode);
  return { territoryCode, provinceName: region?.provinceName, cityName: region?.cityName };
}

/*
 * Merges the items that the sibling builders make from fetched records and from the user's own
 * record into one sorted list, and separately turns a user's identity into short chips. Locks and
 * the agreement checklist come with the user, the rest from the sources. A null user and absent
 * sources are accepted, so a caller can build the list before the answers are there.
 */
import { recordsOf, type ServerRecord } from '#core/serverValues.ts';
import { hasProfessionalRole, resolveIdentity } from '#core/session/identity.ts';
import { parseDateValue } from '#ui/dateTime.ts';
import { operationsDashboardItems, supplierServiceItems } from './backlogItems.ts';
import type { OperatingInfoItem } from './operatingInfoItem.ts';
import type { OperatingSources } from './operatingSources.ts';
import { agreementChecklistItems, capabilityLockItems, roleApplicationItems, workReviewItems } from './reviewItems.ts';

type User = ServerRecord | null | undefined;

const rankOf = ({ priority }: OperatingInfoItem) => (priority === 'attention' ? 0 : 1);
/**
 * An item without a readable date sinks to the end of its priority group. The floor is finite
 * because subtracting two infinities gives NaN, while two undated items now give 0 and keep the
 * order of the builders.
 */
const timeOf = ({ createdAt }: OperatingInfoItem) => parseDateValue(createdAt)?.getTime() ?? Number.MIN_SAFE_INTEGER;

/** What needs attention first, then the latest first. */
export function buildOperatingInfoItems({
  user,
  ...sources
}: Partial<OperatingSources> & { user?: User }): OperatingInfoItem[] {
  // The sort works in place on this fresh array, so no source is reordered. Priority outweighs
  // time: an attention item of 1 May stands before an info item of 3 May.
  return [
    ...workReviewItems(recordsOf(sources.myWorks)),
    ...roleApplicationItems(recordsOf(sources.roleApplications)),
    ...capabilityLockItems(resolveIdentity(user).capabilityLocks),
    ...agreementChecklistItems(recordsOf(user?.agreementChecklist)),
    ...supplierServiceItems(sources.supplierOrders, sources.supplierAfterSales, sources.supplierTickets),
    ...operationsDashboardItems(sources.operationsDashboard),
  ].sort((a, b) => rankOf(a) - rankOf(b) || timeOf(b) - timeOf(a));
}

export function operatingIdentityChips(user: User): string[] {
  const identity = resolveIdentity(user);
  const has = (role: string) => hasProfessionalRole(identity, role);
  // Supplier and artist host share one chip, so a user with both roles still gets it once.
  return [
    ...(has('principal') ? ['主理人'] : []),
    ...(has('supplier') || has('artist_host') ? ['供应商'] : []),
    ...(identity.isHqOperator ? ['总部'] : []),
  ];
}

import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, listOf, recordOf, requireRecord, textOf } from '#core/serverValues.ts';
import { CONTENT_PAYEE_ROLES as PAYEE_ROLES } from '#core/suppliers/payeeAudience.ts';
import { isUnverifiedBusiness, type OperatingEntityRecord, readOperatingEntities } from './operatingEntity.ts';

/** Which of the user's roles still lack somebody to pay. Only the roles that are paid a personal share are in it. */
export interface YeepayRecipientRequirement {
  required: boolean;
  /** The user as a natural person, where a role is paid to them. */
  payeeEntities: OperatingEntityRecord[];
  /** The names of the businesses that are paid in their stead. */
  payeeBusinesses: string[];
  /** Those of them that headquarters can't approve yet. */
  unverifiedBusinesses: string[];
  outstandingRoles: string[];
  /** Those that can be decided now. */
  actionableRoles: string[];
  pendingActions: { role: string; action: string }[];
  activeRoles: string[];
  verifiedRealName: string;
}

const isPayeeRole = (role: string) => PAYEE_ROLES.includes(role);

const payeeRolesOf = (list: unknown) => listOf(list).map(codeOf).filter(isPayeeRole);

function readRequirement(data: unknown): YeepayRecipientRequirement {
  const sent = requireRecord(data);
  const payees = readOperatingEntities(sent.operatingEntities).filter(({ roles }) =>
    roles.some(({ role }) => isPayeeRole(role)),
  );
  return {
    required: Boolean(sent.required),
    payeeEntities: payees.filter(({ entityType }) => entityType === 'PERSONAL'),
    payeeBusinesses: payees.filter(({ entityType }) => entityType !== 'PERSONAL').map(({ legalName }) => legalName),
    unverifiedBusinesses: payees.filter(isUnverifiedBusiness).map(({ legalName }) => legalName),
    outstandingRoles: payeeRolesOf(sent.outstandingRoles),
    actionableRoles: payeeRolesOf(sent.actionableOutstandingRoles ?? sent.outstandingRoles),
    pendingActions: listOf(sent.pendingActions)
      .map(recordOf)
      .map(({ role, action }) => ({ role: codeOf(role), action: codeOf(action) }))
      .filter(({ role }) => isPayeeRole(role)),
    activeRoles: payeeRolesOf(sent.activeRoles),
    verifiedRealName: textOf(sent.verifiedRealName),
  };
}

export const loadRecipientRequirement = (signal?: AbortSignal) =>
  dataOf(apiClient.get('/identity/yeepay-recipient/requirement', { skipCache: true, signal }), readRequirement);

/** Whether there is a role for which its holder can say now who is paid. */
export const asksForDecisions = ({
  required,
  actionableRoles,
}: Pick<YeepayRecipientRequirement, 'required' | 'actionableRoles'>) => required && actionableRoles.length > 0;

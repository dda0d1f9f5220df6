import { type OperatingEntityRecord, readOperatingEntities } from '#applications/entity/operatingEntity.ts';
import type { NormalizedSettlement } from '#applications/entity/operatingEntitySettlement.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, firstText, listOf, recordOf, requireRecord, textOf } from '#core/serverValues.ts';
import { CONTENT_PAYEE_ROLES as PAYEE_ROLES } from '#core/suppliers/payeeAudience.ts';

const PAYEE_ROLE_LABELS = new Map([
  ['ARTIST_BASIC', 'Quenlo'],
  ['ARTIST_HOST', '民宿供应商（历史Tavrin）'],
  ['PRINCIPAL', '主理人'],
  ['SUPPLIER', '供应商'],
]);

export const payeeRoleLabel = (role: string) => PAYEE_ROLE_LABELS.get(role) ?? role;

export const payeeRoleLabels = (roles: readonly string[]) => roles.map(payeeRoleLabel).join('、');

/** Which of the user's roles still lack somebody to pay. Only the roles that are paid a personal share are in it. */
export interface YeepayRecipientRequirement {
  required: boolean;
  /** The user as a natural person, where a role is paid to them. */
  payeeEntities: OperatingEntityRecord[];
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
  return {
    required: Boolean(sent.required),
    payeeEntities: readOperatingEntities(sent.operatingEntities).filter(
      ({ entityType, roles }) => entityType === 'PERSONAL' && roles.some(({ role }) => isPayeeRole(role)),
    ),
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

export interface RoleDecisions {
  roles: string[];
  retireRoles: string[];
  retirementConfirmed: boolean;
  /** Only where roles are bound. */
  operatingEntitySettlement?: NormalizedSettlement;
}

function resolveSubmittedEntityId(data: unknown, { operatingEntitySettlement: choice }: RoleDecisions): string | null {
  const { account, submittedOperatingEntityId } = recordOf(data);
  return firstText(recordOf(account).submittedOperatingEntityId, submittedOperatingEntityId, choice?.operatingEntityId);
}

/** Resolves with the id of the entity that the roles were bound to, as far as it is known. */
export const submitRoleDecisions = (decisions: RoleDecisions) =>
  dataOf(apiClient.post('/identity/yeepay-recipient', decisions), (data) => resolveSubmittedEntityId(data, decisions));

/** How it stands once these decisions are with headquarters, until the server has been asked again. */
export function afterDecisions(
  requirement: YeepayRecipientRequirement,
  { roles, retireRoles }: RoleDecisions,
): YeepayRecipientRequirement {
  const isOpen = (role: string) => !roles.includes(role) && !retireRoles.includes(role);
  return {
    ...requirement,
    actionableRoles: requirement.actionableRoles.filter(isOpen),
    pendingActions: [
      ...requirement.pendingActions,
      ...roles.map((role) => ({ role, action: 'BIND' })),
      ...retireRoles.map((role) => ({ role, action: 'RETIRE' })),
    ],
  };
}

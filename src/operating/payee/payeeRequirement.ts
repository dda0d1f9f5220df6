import type { NormalizedSettlement } from '#applications/entity/operatingEntitySettlement.ts';
import type { YeepayRecipientRequirement } from '#applications/entity/recipientRequirement.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { firstText, recordOf } from '#core/serverValues.ts';

const PAYEE_ROLE_LABELS = new Map([
  ['ARTIST_BASIC', 'Quenlo'],
  ['ARTIST_HOST', '民宿供应商（历史Tavrin）'],
  ['PRINCIPAL', '主理人'],
  ['SUPPLIER', '供应商'],
]);

export const payeeRoleLabel = (role: string) => PAYEE_ROLE_LABELS.get(role) ?? role;

export const payeeRoleLabels = (roles: readonly string[]) => roles.map(payeeRoleLabel).join('、');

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

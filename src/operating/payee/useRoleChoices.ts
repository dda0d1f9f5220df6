import { useState } from 'react';
import type { YeepayRecipientRequirement } from '#applications/entity/recipientRequirement.ts';
import { useTyped } from '#core/session/useTyped.ts';

type RoleDecision = 'BIND' | 'DEFER' | 'RETIRE';

/** What is to become of each open role. All start as bound, also once some were decided on. */
export function useRoleChoices(requirement: YeepayRecipientRequirement) {
  const [decisions, setDecisions, { reset }] = useTyped<Record<string, RoleDecision>>(
    'payee roles',
    {},
    { outlastsReload: true },
  );
  /** Each reading asks for the confirmation anew. */
  const [confirmedOn, setConfirmedOn] = useState<YeepayRecipientRequirement>();

  const decisionOf = (role: string) => decisions[role] ?? 'BIND';
  const rolesTo = (decision: RoleDecision) =>
    requirement.actionableRoles.filter((role) => decisionOf(role) === decision);
  const retireRoles = rolesTo('RETIRE');
  return {
    roles: rolesTo('BIND'),
    retireRoles,
    retirementConfirmed: retireRoles.length > 0 && confirmedOn === requirement,
    decisionOf,
    setRoleDecision(role: string, decision: RoleDecision) {
      setDecisions((latest) => ({ ...latest, [role]: decision }));
      setConfirmedOn(undefined);
    },
    confirmRetirement: (isConfirmed: boolean) => setConfirmedOn(isConfirmed ? requirement : undefined),
    beginAfresh: reset,
  };
}

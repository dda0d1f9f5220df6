import { useState } from 'react';
import type { YeepayRecipientRequirement } from '#applications/entity/recipientRequirement.ts';

type RoleDecision = 'BIND' | 'DEFER' | 'RETIRE';

interface Choices {
  madeOn: YeepayRecipientRequirement;
  decisions: Readonly<Record<string, RoleDecision>>;
  retirementConfirmed: boolean;
}

/** What is to become of each open role. With every new requirement all start as bound. */
export function useRoleChoices(requirement: YeepayRecipientRequirement) {
  const fresh: Choices = { madeOn: requirement, decisions: {}, retirementConfirmed: false };
  const [made, setMade] = useState(fresh);
  const choices = made.madeOn === requirement ? made : fresh;

  const decisionOf = (role: string) => choices.decisions[role] ?? 'BIND';
  const rolesTo = (decision: RoleDecision) =>
    requirement.actionableRoles.filter((role) => decisionOf(role) === decision);
  const retireRoles = rolesTo('RETIRE');
  return {
    roles: rolesTo('BIND'),
    retireRoles,
    retirementConfirmed: retireRoles.length > 0 && choices.retirementConfirmed,
    decisionOf,
    setRoleDecision: (role: string, decision: RoleDecision) =>
      setMade({ ...fresh, decisions: { ...choices.decisions, [role]: decision } }),
    confirmRetirement: (retirementConfirmed: boolean) => setMade({ ...choices, retirementConfirmed }),
  };
}

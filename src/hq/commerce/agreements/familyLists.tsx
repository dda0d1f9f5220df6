import type { ReactNode } from 'react';
import { dashboardLoaders, useDashboard } from '#hq/commerce/dashboard.ts';
import { freshData } from '#ui/console/freshData.ts';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import type { AgreementFamily, AgreementMirror } from './agreement.ts';
import { groupAgreements } from './groupAgreements.ts';

/** Sellers are of an earlier release: no read fills their list. */
const DASHBOARD_KEYS = {
  artist: 'artistAgreements',
  supplier: 'supplierAgreements',
  seller: null,
  host: 'hostHabitatAgreements',
  principal: 'principalAgreements',
  principalDistribution: 'principalDistributionAgreements',
  binding: 'bindingAgreements',
} as const satisfies Record<AgreementFamily, string | null>;

export type AgreementGroups = ReturnType<typeof groupAgreements>;

/** Undefined as long as one of the lists is unread: a count of the others would pass for the whole. */
export function useAgreementGroups(...families: AgreementFamily[]): AgreementGroups | undefined {
  const dashboard = useDashboard();
  const lists = families.map((family): readonly AgreementMirror[] | undefined => {
    const key = DASHBOARD_KEYS[family];
    return key ? freshData(dashboard[key]) : [];
  });
  return lists.includes(undefined) ? undefined : groupAgreements(...lists);
}

interface FamilyListProps {
  family: AgreementFamily;
  children: (groups: AgreementGroups) => ReactNode;
}

/** One family's agreements, or why they could not be read. */
export function FamilyList({ family, children }: FamilyListProps) {
  const dashboard = useDashboard();
  const key = DASHBOARD_KEYS[family];
  if (!key) return children(groupAgreements());
  return (
    <ReadBlock source={dashboard[key]} label={dashboardLoaders[key].label} onlyFresh>
      {(list) => children(groupAgreements(list))}
    </ReadBlock>
  );
}

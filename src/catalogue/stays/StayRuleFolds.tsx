/*
 * Gives each rule a fold of its own, keyed by its label, so labels must be unique.
 */
import { DetailFold } from '#catalogue/detailKit/sections.tsx';
import type { StayRule } from './selection/stayRules.ts';

export function StayRuleFolds({ rules }: { rules: readonly StayRule[] }) {
  return rules.map(([label, text]) => (
    <DetailFold key={label} title={label}>
      {text}
    </DetailFold>
  ));
}

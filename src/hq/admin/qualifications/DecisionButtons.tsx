/*
 * Offers the three review decisions as buttons and reports the chosen one to its parent, which
 * does the sending.
 */
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import type { Decision } from './qualification.ts';
import { DECISION_VERBS } from './reviewDecision.ts';

interface DecisionButtonsProps {
  /**
   * Picks the set of button wordings; the decisions reported are the same for every scope.
   */
  scope: keyof typeof DECISION_VERBS;
  busy: boolean;
  onDecide: (decision: Decision) => void;
}

export function DecisionButtons({ scope, busy, onDecide }: DecisionButtonsProps) {
  // Keeps wording and reported decision together, so a button can't say one and send the other.
  const propsOf = (decision: Decision) => ({
    disabled: busy,
    onClick: () => onDecide(decision),
    children: DECISION_VERBS[scope][decision],
  });
  return (
    <div className="console-card-actions">
      <ConsoleButton tone="gold" solid {...propsOf('APPROVED')} />
      <ConsoleButton {...propsOf('CHANGES_REQUIRED')} />
      <ConsoleButton tone="red" {...propsOf('REJECTED')} />
    </div>
  );
}

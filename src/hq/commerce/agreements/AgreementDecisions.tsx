/*
 * Turns an agreement's present state into decision buttons. Each verb in the table brings a status
 * test; a passing test leads to a lookup of the action for the agreement's family, and the button
 * appears if both give something.
 */
import { ActionButton } from '#ui/console/actions.tsx';
import type { AgreementMirror, AgreementVerb } from './agreement.ts';
import { agreementAction } from './agreementActions.ts';
import { awaitsConfirmation, awaitsTermination, mayBeTerminated } from './groupAgreements.ts';

const MAIN = { tone: 'gold', solid: true } as const;
const HARSH = { tone: 'red' } as const;

/**
 * Table order is button order. Approving and rejecting share one test, so the gold button comes
 * with its red counterpart.
 */
const BUTTONS = [
  { verb: 'approve', label: '确认生效', isOffered: awaitsConfirmation, look: MAIN },
  { verb: 'reject', label: '驳回修正', isOffered: awaitsConfirmation, look: HARSH },
  { verb: 'approve-termination', label: '确认解除', isOffered: awaitsTermination, look: MAIN },
  { verb: 'reject-termination', label: '驳回解除', isOffered: awaitsTermination, look: HARSH },
  { verb: 'terminate', label: '直接解除', isOffered: mayBeTerminated, look: HARSH },
] satisfies ({ verb: AgreementVerb } & Record<string, unknown>)[];

/** What can be decided on an agreement in its present status. */
export function AgreementDecisions({ agreement }: { agreement: AgreementMirror }) {
  return BUTTONS.map(({ verb, label, isOffered, look }) => {
    // Either half can be falsy: the wrong status, or a family with no action for this verb.
    const action = isOffered(agreement) && agreementAction(agreement.family, verb);
    return (
      action && (
        <ActionButton key={verb} action={action} on={agreement} {...look}>
          {label}
        </ActionButton>
      )
    );
  });
}

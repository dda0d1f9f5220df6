/*
 * Shows the state of a submission as a dialog: steps and a progress bar while sending, then a
 * success text or the reason for a refusal. What is drawn follows from `stage`, and the only
 * button is the one that calls `backToForm` after a rejection.
 */
import { Check, CircleCheck, CircleHelp, CircleX, ScanEye } from 'lucide-react';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { Spinner } from './SubmitterFields.tsx';
import { STEPS, type Submission } from './useSubmission.ts';
import type { Stage } from './workInHand.ts';

/** Covers the form from the press until the screen is left or the author goes back to it. */
export function SubmissionLayer({ submission: { stage, backToForm } }: { submission: Submission }) {
  const words = useI18n().copy.publish;
  const dialog = useDialog();
  const { phase, progress, label, failure } = stage;
  // Comes after the hooks because React needs them called in the same order on each render. It
  // also leaves just the three phases that the table below has entries for.
  if (phase === 'idle') return null;
  // A failure that is in doubt takes the `inDoubt` mark and title, while the class name and the
  // body still follow `phase`, so a rejected stage keeps its message and the way back.
  const [Mark, title] = (
    {
      sending: [ScanEye, words.reviewBridgeTitle],
      success: [CircleCheck, words.successTitle],
      inDoubt: [CircleHelp, '尚未确认是否送达'],
      rejected: [CircleX, words.rejectedTitle],
    } as const
  )[failure?.isInDoubt ? 'inDoubt' : phase];
  return (
    <dialog ref={dialog} className={`publish-layer is-${phase}`} aria-modal="true" aria-label={title}>
      <div aria-live="polite">
        <Mark className="publish-layer-mark" size={40} strokeWidth={1.3} aria-hidden="true" />
        <h2 className="paper-heading">{title}</h2>
        {phase === 'sending' && <Progress progress={progress} label={label || words.uploadingLabel} />}
        {phase === 'success' && <p>{words.successBody}</p>}
        {phase === 'rejected' && (
          <>
            <p>{failure?.message || words.rejectedDefault}</p>
            <button type="button" className="paper-button is-primary" data-native-dismiss onClick={backToForm}>
              {words.retryEdit}
            </button>
          </>
        )}
      </div>
    </dialog>
  );
}

/**
 * A step includes `from` and excludes `to`: for a step from 30 to 60, progress 30 shows the
 * spinner and 60 the check mark.
 */
function Progress({ progress, label }: Pick<Stage, 'progress' | 'label'>) {
  return (
    <>
      <ol>
        {STEPS.map(({ label, from, to }) => (
          <li key={label} aria-current={progress >= from && progress < to ? 'step' : undefined}>
            {label}
            {progress >= to ? <Check size={16} aria-label="已完成" /> : progress >= from && <Spinner />}
          </li>
        ))}
      </ol>
      <progress max={100} value={progress} aria-label="提交进度" />
      <p>{label}</p>
    </>
  );
}

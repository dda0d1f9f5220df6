/*
 * Renders the one dialog the workflow holds open, or nothing, sending the preview to its own
 * component and the other kinds to `StepDialog`.
 */
import { StepDialog, VersionPreviewDialog } from '#supplier/workspace/lateParts.ts';
import type { VersionWorkflow } from './useVersionWorkflow.ts';

/** Whichever is open. */
export function WorkflowDialogs({ workflow }: { workflow: VersionWorkflow }) {
  const { dialog, busy, error } = workflow;
  if (!dialog) return null;
  if (dialog.kind !== 'preview') return <StepDialog dialog={dialog} workflow={workflow} />;
  // Only the preview is left here, so `dialog.result` is sure to exist.
  return (
    <VersionPreviewDialog
      {...{ result: dialog.result, busy, error }}
      onConfirm={workflow.confirmVersionPreview}
      onClose={workflow.closeDialog}
    />
  );
}

/*
 * Puts a form into a labelled dialog. A submission runs onSubmit instead of loading a new page,
 * and noValidate keeps the browser from stopping it, so checking the fields is left to the caller.
 */
import type { ReactNode } from 'react';
import { keepComposingEnter } from '#ui/browser/keepComposingEnter.ts';
import { useDialog } from '#ui/dialogs/useDialog.ts';

interface SettingsDialogProps {
  label: string;
  onSubmit: () => void;
  children: ReactNode;
}

/** A small form over a shade. */
export function SettingsDialog({ label, onSubmit, children }: SettingsDialogProps) {
  return (
    <dialog ref={useDialog()} className="settings-dialog" aria-modal="true" aria-label={label}>
      <form
        noValidate
        onKeyDown={keepComposingEnter}
        onSubmit={(event) => {
          event.preventDefault();
          onSubmit();
        }}
      >
        {children}
      </form>
    </dialog>
  );
}

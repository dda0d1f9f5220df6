import { type CSSProperties, type FormEvent, type ReactNode, useEffect, useRef } from 'react';
import type { WriteFailure } from '#core/data/useWrite.ts';
import { ConsoleButton } from './ConsoleControls.tsx';
import { ConsoleCloseButton, ConsoleModal } from './ConsoleModal.tsx';
import { ConsoleNotice } from './ConsoleNotice.tsx';
import { ConsoleSectionHeader } from './ConsolePanels.tsx';
import './console.css';

interface ConsoleFormDialogProps {
  title: string;
  /** Its name for those who can't see it, where that isn't the title. */
  label?: string;
  subtitle?: ReactNode;
  /** The write that the form starts, as `useWrite` gives it. */
  write: { isPending: boolean; failure: WriteFailure | null };
  onSubmit: () => void;
  onClose: () => void;
  /** Throws away what was typed, by the cancel button; without that, a closed form is set aside. */
  onDiscard?: () => void;
  submitLabel?: string;
  busyLabel?: string;
  submitDisabled?: boolean;
  /** Leads to the step before. */
  back?: { label: string; onBack: () => void };
  /** Red for what can't be undone. */
  tone?: 'gold' | 'green' | 'red';
  width?: CSSProperties['width'];
  /** For a long form, which a stray click beside it must not throw away. Its buttons and Escape still close it. */
  ignoresBackdrop?: boolean;
  children?: ReactNode;
}

/** A form over the page. It stays, with everything typed, until its write has succeeded or is given up. */
export function ConsoleFormDialog({
  title,
  label = title,
  subtitle,
  write: { isPending, failure },
  onSubmit,
  onClose,
  onDiscard,
  submitLabel = '提交',
  busyLabel = '正在提交…',
  submitDisabled = false,
  back,
  tone = 'gold',
  width = 'min(560px, 100%)',
  ignoresBackdrop = false,
  children,
}: ConsoleFormDialogProps) {
  // In a form that scrolls, the failure would push the buttons out of view.
  const footer = useRef<HTMLElement>(null);
  const hasFailed = failure !== null;
  useEffect(() => {
    if (hasFailed) footer.current?.scrollIntoView({ block: 'center' });
  }, [hasFailed]);

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!submitDisabled) onSubmit();
  }

  return (
    <ConsoleModal label={label} onClose={isPending || ignoresBackdrop ? undefined : onClose} width={width}>
      <form className="console-form" onSubmit={submit}>
        <ConsoleSectionHeader
          title={title}
          subtitle={subtitle}
          action={<ConsoleCloseButton onClick={onClose} disabled={isPending} />}
        />
        <fieldset disabled={isPending} data-autofocus>
          {children}
        </fieldset>
        {failure && <ConsoleNotice tone="red">{failure.message}</ConsoleNotice>}
        <footer ref={footer}>
          {back && (
            <ConsoleButton onClick={back.onBack} disabled={isPending}>
              {back.label}
            </ConsoleButton>
          )}
          <ConsoleButton
            onClick={() => {
              onDiscard?.();
              onClose();
            }}
            disabled={isPending}
          >
            取消
          </ConsoleButton>
          <ConsoleButton type="submit" tone={tone} solid busy={isPending} disabled={submitDisabled}>
            {isPending ? busyLabel : submitLabel}
          </ConsoleButton>
        </footer>
      </form>
    </ConsoleModal>
  );
}

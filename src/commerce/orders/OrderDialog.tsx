/*
 * Supplies the frame shared by the order dialogs: OrderDialog is the bare sheet, and OrderForm
 * puts a form with an error line, a leave button and a submit button into it. The typed handle
 * governs the form: it tells whether a send is under way and whether unsaved text remains, which
 * in turn locks the fields, the submit button and the backdrop. Closing goes through desk.close.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import type { Sending } from '#core/session/useTyped.ts';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import type { DialogDesk } from './useMyOrders.ts';
import './orderDialog.css';

interface OrderDialogProps {
  desk: DialogDesk;
  title: string;
  closeLabel?: string;
  ignoresBackdrop?: boolean;
  children: ReactNode;
}

/** A sheet on a phone, in the middle of the window elsewhere. */
export function OrderDialog({ desk, title, closeLabel = '关闭', ignoresBackdrop, children }: OrderDialogProps) {
  const className = desk.isCompact ? 'order-dialog' : 'order-dialog is-wide';
  return (
    <SelectionSheet
      open
      className={className}
      title={title}
      closeLabel={closeLabel}
      ignoresBackdrop={ignoresBackdrop}
      onClose={desk.close}
    >
      {children}
    </SelectionSheet>
  );
}

interface OrderFormProps extends OrderDialogProps {
  typed: Sending;
  leaveLabel: string;
  /** That button only sets aside what was typed, as any other way out does. */
  keepsText?: boolean;
  submitLabel: string;
  isBusy: boolean;
  onSubmit: () => void;
}

export function OrderForm({
  desk,
  title,
  typed,
  leaveLabel,
  keepsText,
  submitLabel,
  isBusy,
  onSubmit,
  children,
}: OrderFormProps) {
  // Keeps the value from the first render, as useState ignores later arguments. It is true when
  // the dialog was opened while an earlier send was still running.
  const [wasUnderWay] = useState(typed.isSending);
  // Stays false for a send begun in this very dialog, which this effect therefore does not close.
  const hasEnded = wasUnderWay && !typed.isSending;
  // An effect event reads the latest typed and desk without making them dependencies. If unsaved
  // text is left after the send, the dialog stays open with it.
  const closeArrived = useEffectEvent(() => typed.isUnsaved() || desk.close());
  useEffect(() => {
    if (hasEnded) closeArrived();
  }, [hasEnded]);

  return (
    <OrderDialog desk={desk} title={title} ignoresBackdrop={typed.isUnsaved()}>
      <form
        noValidate
        onSubmit={(event) => {
          // Otherwise the browser would submit the form itself and load a page.
          event.preventDefault();
          onSubmit();
        }}
      >
        {/* What is typed on would stand there again, as a second request. */}
        <fieldset disabled={typed.isSending}>{children}</fieldset>
        <ActionBar>
          <PageNotice>{desk.error}</PageNotice>
          <button
            type="button"
            className="paper-button"
            onClick={() => {
              // Dropping the text comes before closing; with keepsText the draft is left for the
              // next opening.
              if (!keepsText) typed.reset();
              desk.close();
            }}
          >
            {leaveLabel}
          </button>
          <button type="submit" className="paper-button is-primary" disabled={isBusy || typed.isSending}>
            {submitLabel}
          </button>
        </ActionBar>
      </form>
    </OrderDialog>
  );
}

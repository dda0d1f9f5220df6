import { type ReactNode, useState } from 'react';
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
  /** It opens with what was typed before. */
  isResumed?: boolean;
  leaveLabel: string;
  submitLabel: string;
  isBusy: boolean;
  onSubmit: () => void;
}

export function OrderForm({
  desk,
  title,
  isResumed = false,
  leaveLabel,
  submitLabel,
  isBusy,
  onSubmit,
  children,
}: OrderFormProps) {
  const [holdsInput, setHoldsInput] = useState(isResumed);
  return (
    <OrderDialog desk={desk} title={title} ignoresBackdrop={holdsInput}>
      <form
        noValidate
        onInput={() => setHoldsInput(true)}
        onSubmit={(event) => {
          event.preventDefault();
          onSubmit();
        }}
      >
        {children}
        <ActionBar>
          <PageNotice>{desk.error}</PageNotice>
          <button type="button" className="paper-button" onClick={desk.close}>
            {leaveLabel}
          </button>
          <button type="submit" className="paper-button is-primary" disabled={isBusy}>
            {submitLabel}
          </button>
        </ActionBar>
      </form>
    </OrderDialog>
  );
}

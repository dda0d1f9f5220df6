import type { ReactNode } from 'react';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';
import type { DialogDesk } from './useMyOrders.ts';
import './orderDialog.css';

interface OrderDialogProps {
  desk: DialogDesk;
  title: string;
  closeLabel?: string;
  children: ReactNode;
}

/** A sheet on a phone, in the middle of the window elsewhere. */
export function OrderDialog({ desk, title, closeLabel = '关闭', children }: OrderDialogProps) {
  const className = desk.isCompact ? 'order-dialog' : 'order-dialog is-wide';
  return (
    <SelectionSheet open className={className} title={title} closeLabel={closeLabel} onClose={desk.close}>
      {children}
    </SelectionSheet>
  );
}

interface OrderFormProps extends OrderDialogProps {
  leaveLabel: string;
  submitLabel: string;
  isBusy: boolean;
  onSubmit: () => void;
}

export function OrderForm({ desk, title, leaveLabel, submitLabel, isBusy, onSubmit, children }: OrderFormProps) {
  return (
    <OrderDialog desk={desk} title={title}>
      <form
        noValidate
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

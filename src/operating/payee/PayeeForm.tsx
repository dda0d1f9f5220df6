import type { ReactNode } from 'react';

interface PayeeFormProps {
  /** Of the button. */
  label: string;
  isBusy: boolean;
  isReady: boolean;
  /** What of the card is still missing, so that a disabled button is no riddle. */
  gaps: readonly string[];
  onSubmit: () => void;
  children: ReactNode;
}

export function PayeeForm({ label, isBusy, isReady, gaps, onSubmit, children }: PayeeFormProps) {
  return (
    <form
      noValidate
      onSubmit={(event) => {
        event.preventDefault();
        if (isReady) onSubmit();
      }}
    >
      <fieldset className="payee-form" disabled={isBusy}>
        {children}
        <button type="submit" className="paper-button is-primary" disabled={!isReady} aria-busy={isBusy}>
          {label}
        </button>
        {gaps.length > 0 && <p className="payee-quiet payee-gaps">尚待填写或核对：{gaps.join('、')}</p>}
      </fieldset>
    </form>
  );
}

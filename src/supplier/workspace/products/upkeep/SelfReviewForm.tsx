import { type ReactNode, useState } from 'react';
import type { AvailabilityChange } from '#supplier/workspace/products/supplierProduct.ts';
import { useRunning } from '#supplier/workspace/useRunning.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { CheckField, FieldGrid } from '#ui/form/fields.tsx';

export interface UpkeepFormProps {
  onChange: (change: AvailabilityChange) => Promise<unknown>;
}

/** The values of a change, and the operator's tick, which stands for exactly these values. */
export function useTickedValues<Values>(stored: Values) {
  const [{ values, isTicked }, setState] = useState({ values: stored, isTicked: false });
  const [reason, setReason] = useState('');
  return {
    values,
    setValues: (changed: Values) => setState({ values: changed, isTicked: false }),
    tick: { value: isTicked, onChange: (ticked: boolean) => setState({ values, isTicked: ticked }) },
    note: { value: reason, onChange: setReason },
  };
}

interface SelfReviewFormProps {
  title: string;
  subtitle: string;
  badge: ReactNode;
  /** The fields. */
  children: ReactNode;
  /** Given while there is a valid change. */
  comparison?: { before: string; after: string };
  alert?: string;
  tick: { label: string; value: boolean; onChange: (ticked: boolean) => void };
  submitLabel: string;
  isIncomplete?: boolean;
  onSubmit: () => Promise<unknown>;
  footer?: ReactNode;
}

/** A change that takes effect without a review: the operator sees before and after, ticks and confirms. */
export function SelfReviewForm({ title, comparison, alert, tick, footer, ...form }: SelfReviewFormProps) {
  const [isSending, watch] = useRunning();
  return (
    <form
      className="self-review"
      aria-label={title}
      data-holds-input
      onSubmit={(event) => {
        event.preventDefault();
        void watch(form.onSubmit());
      }}
    >
      <header>
        <h5>{title}</h5>
        {form.badge}
        <p>{form.subtitle}</p>
      </header>
      <FieldGrid>{form.children}</FieldGrid>
      {comparison && (
        <p className="workspace-box is-gold">
          {`修改前：${comparison.before}`}
          <br />
          <b>{`修改后：${comparison.after}`}</b>
        </p>
      )}
      {alert && (
        <p className="workspace-box is-red" role="alert">
          {alert}
        </p>
      )}
      <div className="self-review-confirmation">
        <CheckField {...tick} />
        <ConsoleButton
          type="submit"
          tone="gold"
          solid
          busy={isSending}
          disabled={!comparison || !tick.value || form.isIncomplete}
        >
          {form.submitLabel}
        </ConsoleButton>
      </div>
      {footer}
    </form>
  );
}

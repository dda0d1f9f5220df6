import { type ReactNode, useState } from 'react';
import type { WriteOutcome } from '#core/data/useWrite.ts';
import type { AvailabilityChange } from '#supplier/workspace/products/supplierProduct.ts';
import { useRunning } from '#supplier/workspace/useRunning.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { CheckField, FieldGrid } from '#ui/form/fields.tsx';

export interface UpkeepFormProps {
  onChange: (change: AvailabilityChange) => Promise<WriteOutcome<unknown>>;
}

type Texts = Readonly<Record<string, string>>;

const UNTOUCHED = { edits: {} as Texts, ticked: '', reason: '' };

/**
 * What was typed over the stored values, which may change meanwhile, and the operator's tick, which stands for exactly
 * the comparison that was shown.
 */
export function useTickedValues<Values extends Texts>(stored: Values, onChange: UpkeepFormProps['onChange']) {
  const [{ edits, ticked, reason }, setState] = useState(UNTOUCHED);
  const values = Object.fromEntries(
    Object.keys(stored).map((field) => [field, edits[field] ?? stored[field]]),
  ) as Values;
  const comparison = JSON.stringify([stored, values]);
  const set = (changed: Partial<typeof UNTOUCHED>) => setState((latest) => ({ ...latest, ...changed }));
  return {
    values,
    bound: (field: keyof Values & string) => ({
      value: values[field] ?? '',
      onChange: (text: string) => set({ edits: { ...edits, [field]: text }, ticked: '' }),
    }),
    tick: {
      value: ticked === comparison,
      onChange: (isTicked: boolean) => set({ ticked: isTicked ? comparison : '' }),
    },
    note: { value: reason, onChange: (text: string) => set({ reason: text }) },
    async send(change: AvailabilityChange) {
      const { status } = await onChange(change);
      if (status === 'done') setState(UNTOUCHED);
    },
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

import { type ReactNode, useState } from 'react';
import type { WriteOutcome } from '#core/data/useWrite.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import type { AvailabilityChange } from '#supplier/workspace/products/supplierProduct.ts';
import { useRunning } from '#supplier/workspace/useRunning.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { CheckField, FieldGrid } from '#ui/form/fields.tsx';

export interface UpkeepFormProps {
  onChange: (change: AvailabilityChange) => Promise<WriteOutcome<unknown>>;
}

type Texts = Readonly<Record<string, string>>;

const UNTOUCHED = { edits: {} as Texts, ticked: '', reason: '' };

/** Under its own object each form waits for its supplier. */
const FORMS = new Map<string, object>();

function formOf(key: string): object {
  const form = FORMS.get(key) ?? {};
  FORMS.set(key, form);
  return form;
}

/**
 * What was typed over the stored values, which may change meanwhile, and the operator's tick, which stands for exactly
 * the comparison that was shown. What was typed, but not the tick, waits under `key` while its form is folded in or
 * another page is shown.
 */
export function useTickedValues<Values extends Texts>(
  key: string,
  stored: Values,
  onChange: UpkeepFormProps['onChange'],
) {
  const userId = useAuthStore(({ user }) => user?.id);
  const [form] = useState(() => formOf(key));
  const { resumed } = useInterruptedValues(
    form,
    userId,
    (): typeof UNTOUCHED | undefined => (state === UNTOUCHED ? undefined : { ...state, ticked: '' }),
    { outlastsLeaving: true },
  );
  const [state, setState] = useState(resumed ?? UNTOUCHED);
  const { edits, ticked, reason } = state;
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

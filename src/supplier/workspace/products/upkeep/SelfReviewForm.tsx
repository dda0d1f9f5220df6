/*
 * Holds the shared parts of forms whose changes apply without a review: a hook that lays typed
 * values over stored ones, and a form that shows before and after. A form passes its stored values
 * to the hook, binds its fields to the result and gives the form a comparison once the change is
 * valid. Submitting stays disabled until that comparison exists and the tick belongs to the
 * current values.
 */
import { type ReactNode, useState } from 'react';
import type { WriteOutcome } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';
import type { AvailabilityChange } from '#supplier/workspace/products/supplierProduct.ts';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { CheckField, FieldGrid } from '#ui/form/fields.tsx';

export interface UpkeepFormProps {
  onChange: (change: AvailabilityChange) => Promise<WriteOutcome<unknown>>;
}

type Texts = Readonly<Record<string, string>>;

const UNTOUCHED = { edits: {} as Texts, reason: '' };

/**
 * What was typed over the stored values, which may change meanwhile, and the operator's tick, which stands for exactly
 * the comparison that was shown. What was typed about a record, but not the tick, waits for who comes back.
 */
export function useTickedValues<Values extends Texts>(
  about: string,
  stored: Values,
  onChange: UpkeepFormProps['onChange'],
) {
  const [{ edits, reason }, setTyped, { isSending, send }] = useTyped('upkeep', UNTOUCHED, {
    about,
    // Typing a value back to what is stored no longer counts as unsaved, but any text in the
    // reason does.
    isUnsaved: ({ edits, reason }) =>
      reason !== '' || Object.keys(edits).some((field) => edits[field] !== stored[field]),
  });
  // Keeps the ticked comparison itself, not a boolean, so a tick lapses when the stored values
  // change underneath. Ticked at 5 → 8, it no longer matches once the stored 5 becomes 6.
  const [ticked, setTicked] = useState('');
  // The stored keys decide which fields exist. An emptied field is '' and stays so, because ??
  // falls back to the stored value just for fields never typed in.
  const values = Object.fromEntries(
    Object.keys(stored).map((field) => [field, edits[field] ?? stored[field]]),
  ) as Values;
  const comparison = JSON.stringify([stored, values]);
  return {
    values,
    bound: (field: keyof Values & string) => ({
      value: values[field] ?? '',
      onChange(text: string) {
        setTyped((latest) => ({ ...latest, edits: { ...latest.edits, [field]: text } }));
        // Without this, typing 8, then 9, then 8 again would bring the old tick back. The reason
        // isn't part of the comparison, so editing it leaves the tick alone.
        setTicked('');
      },
    }),
    tick: { value: ticked === comparison, onChange: (isTicked: boolean) => setTicked(isTicked ? comparison : '') },
    note: { value: reason, onChange: (text: string) => setTyped((latest) => ({ ...latest, reason: text })) },
    // The inner send is the one from useTyped, not this method. The tick is dropped on 'done'
    // alone, so after another outcome the operator can try again without ticking anew.
    async send(change: AvailabilityChange) {
      const { status } = await send(() => onChange(change));
      if (status === 'done') setTicked('');
    },
    isSending,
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
  /**
   * An empty string shows no alert.
   */
  alert?: string;
  tick: { label: string; value: boolean; onChange: (ticked: boolean) => void };
  submitLabel: string;
  isIncomplete?: boolean;
  isSending: boolean;
  onSubmit: () => unknown;
  footer?: ReactNode;
}

/** A change that takes effect without a review: the operator sees before and after, ticks and confirms. */
export function SelfReviewForm({ title, comparison, alert, tick, footer, ...form }: SelfReviewFormProps) {
  return (
    <form
      className="self-review"
      aria-label={title}
      onSubmit={(event) => {
        // Keeps the browser from submitting the form itself and loading a new page.
        event.preventDefault();
        form.onSubmit();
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
          busy={form.isSending}
          disabled={!comparison || !tick.value || form.isIncomplete}
        >
          {form.submitLabel}
        </ConsoleButton>
      </div>
      {footer}
    </form>
  );
}

import type { LucideIcon } from 'lucide-react';
import type { ComponentPropsWithoutRef, ReactNode } from 'react';
import './console.css';

interface ConsoleButtonProps extends ComponentPropsWithoutRef<'button'> {
  tone?: 'neutral' | 'gold' | 'green' | 'red';
  /** Filled: the one action that matters most here. */
  solid?: boolean;
  icon?: LucideIcon;
  /** Its request is under way. */
  busy?: boolean;
}

export function ConsoleButton({
  tone = 'neutral',
  solid = false,
  icon: Icon,
  busy = false,
  disabled,
  children,
  ...button
}: ConsoleButtonProps) {
  return (
    <button
      type="button"
      {...button}
      className={`console-button ${solid ? 'is-solid' : ''}`}
      data-tone={tone}
      aria-busy={busy || undefined}
      disabled={disabled || busy}
    >
      {busy ? <span className="console-spinner" /> : Icon && <Icon size={16} aria-hidden />}
      {children}
    </button>
  );
}

/** Buttons or filters in a row that wraps. */
export function ConsoleRow({ children }: { children?: ReactNode }) {
  return <div className="console-row">{children}</div>;
}

interface ConsoleOption {
  value: string;
  label: string;
  /** A count, shown while it is above 0. */
  badge?: number;
  /** What it counts waits for this person. */
  isWaiting?: boolean;
}

interface ConsoleChoiceProps {
  /** What is chosen here, for those who can't see it. */
  label: string;
  options: readonly ConsoleOption[];
  value: string;
  onChange: (value: string) => void;
}

/** One of a few, all in view: sections, categories, statuses. */
export function ConsoleChoice({ label, options, value, onChange }: ConsoleChoiceProps) {
  return (
    <fieldset className="console-choice" aria-label={label}>
      {options.map((option) => (
        <button
          key={option.value}
          type="button"
          aria-pressed={option.value === value}
          onClick={() => onChange(option.value)}
        >
          {option.label}
          {Boolean(option.badge) && <span data-waiting={option.isWaiting || undefined}>{option.badge}</span>}
        </button>
      ))}
    </fieldset>
  );
}

import type { LucideIcon } from 'lucide-react';
import {
  type ChangeEvent,
  type ComponentPropsWithoutRef,
  type HTMLInputTypeAttribute,
  type ReactNode,
  useId,
} from 'react';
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

export interface ConsoleOption {
  value: string;
  label: string;
  /** A count, shown while it is above 0. */
  badge?: number;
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
          {Boolean(option.badge) && <span>{option.badge}</span>}
        </button>
      ))}
    </fieldset>
  );
}

interface FieldProps {
  label: string;
  /** A filter names itself through its first option; its label is then only read out. */
  hidesLabel?: boolean;
  hint?: ReactNode;
  /** What is wrong with the answer. */
  problem?: string;
}

interface ConsoleFieldProps extends FieldProps {
  required?: boolean;
  children: (control: ControlProps) => ReactNode;
}

/** What ties a control to its label and to what is said about it. */
interface ControlProps {
  id: string;
  required?: boolean;
  'aria-describedby': string;
  'aria-invalid'?: true;
}

export function ConsoleField({ label, hidesLabel, hint, problem, required, children }: ConsoleFieldProps) {
  const id = useId();
  return (
    <div className="console-field">
      <label htmlFor={id} className={hidesLabel ? 'is-read-out' : undefined}>
        {label}
        {required && <em>（必填）</em>}
      </label>
      {children({ id, required, 'aria-describedby': `${id}-note`, 'aria-invalid': problem ? true : undefined })}
      <small id={`${id}-note`} className={problem ? 'is-problem' : undefined}>
        {problem || hint}
      </small>
    </div>
  );
}

interface TextFieldProps extends FieldProps {
  value: string;
  onChange: (value: string) => void;
  /** With rows it takes several lines. */
  rows?: number;
  type?: HTMLInputTypeAttribute;
  placeholder?: string;
  maxLength?: number;
  disabled?: boolean;
  required?: boolean;
}

export function ConsoleTextField({
  value,
  onChange,
  rows,
  type,
  placeholder,
  maxLength,
  disabled,
  ...field
}: TextFieldProps) {
  const input = {
    value,
    placeholder,
    maxLength,
    disabled,
    onChange: (event: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) => onChange(event.target.value),
  };
  return (
    <ConsoleField {...field}>
      {(control) =>
        rows ? <textarea {...control} {...input} rows={rows} /> : <input {...control} {...input} type={type} />
      }
    </ConsoleField>
  );
}

interface SelectFieldProps extends FieldProps {
  value: string;
  onChange: (value: string) => void;
  options: readonly ConsoleOption[];
  disabled?: boolean;
  required?: boolean;
}

export function ConsoleSelectField({ value, onChange, options, disabled, ...field }: SelectFieldProps) {
  return (
    <ConsoleField {...field}>
      {(control) => (
        <select {...control} value={value} disabled={disabled} onChange={(event) => onChange(event.target.value)}>
          {options.map((option) => (
            <option key={option.value} value={option.value}>
              {option.label}
            </option>
          ))}
        </select>
      )}
    </ConsoleField>
  );
}

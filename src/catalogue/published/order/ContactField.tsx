import type { ChangeEvent } from 'react';
import './order.css';

interface ContactFieldProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
  isPhone?: boolean;
  lines?: number;
}

/** Its label is the placeholder while it is empty, and moves to its upper edge once it is filled. */
export function ContactField({ label, value, onChange, isPhone, lines }: ContactFieldProps) {
  const field = {
    placeholder: label,
    value,
    onChange: (event: ChangeEvent<{ value: string }>) => onChange(event.target.value),
  };
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: Either control stands inside.
    <label className="paper-field catalog-contact-field">
      <span className={value ? undefined : 'is-unseen'}>{label}</span>
      {lines ? <textarea rows={lines} {...field} /> : <input type={isPhone ? 'tel' : 'text'} {...field} />}
    </label>
  );
}

import { useLayoutEffect, useRef } from 'react';
import { type FieldFrame, type InputTraits, LabeledField, split } from './fields.tsx';

interface DateFieldProps extends FieldFrame, InputTraits {
  type: 'date' | 'time' | 'datetime-local';
  value: string;
  /** Gets the empty text while it is no date. */
  onChange?: (date: string) => void;
  disabled?: boolean;
}

/**
 * A date, a time or both. On the way from 31 January to 28 February it is none, and its value is empty. React writes
 * the value of an `<input value>` into the element's attribute, too, at which Firefox clears the parts that stand there.
 */
export function DateField(props: DateFieldProps) {
  const [frame, { value, onChange, ...input }] = split(props);
  const field = useRef<HTMLInputElement>(null);
  useLayoutEffect(() => {
    if (field.current && field.current.value !== value) field.current.value = value;
  }, [value]);
  return (
    <LabeledField {...frame}>
      {(control) => <input {...control} {...input} ref={field} onChange={({ target }) => onChange?.(target.value)} />}
    </LabeledField>
  );
}

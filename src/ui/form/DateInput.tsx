import { type ComponentPropsWithoutRef, useLayoutEffect, useRef } from 'react';

interface DateInputProps extends Omit<ComponentPropsWithoutRef<'input'>, 'value' | 'onChange'> {
  value: string;
  /** Gets the empty text while it is no date. */
  onChange?: (date: string) => void;
}

/**
 * A date, a time or both. On the way from 31 January to 28 February it is none, and its value is empty. React writes
 * the value of an `<input value>` into the element's attribute, too, at which Firefox clears the parts that stand there.
 */
export function DateInput({ value, onChange, ...input }: DateInputProps) {
  const field = useRef<HTMLInputElement>(null);
  useLayoutEffect(() => {
    if (field.current && field.current.value !== value) field.current.value = value;
  }, [value]);
  return <input {...input} ref={field} onChange={({ target }) => onChange?.(target.value)} />;
}

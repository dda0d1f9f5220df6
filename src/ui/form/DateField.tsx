import { useLayoutEffect, useRef, useState } from 'react';
import { type FieldFrame, type InputTraits, LabeledField, split } from './fields.tsx';

const LAST_DAYS = { date: '9999-12-31', 'datetime-local': '9999-12-31T23:59' };

/** Not between a press and its release, as the pressed button would move from under the pointer. */
function afterPress(work: () => void) {
  // In Firefox, the button is active only after the field has lost the focus.
  setTimeout(() => {
    if (document.querySelector(':active')) window.addEventListener('mouseup', () => setTimeout(work), { once: true });
    else work();
  });
}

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
 * What stays none is said to be so, as it is empty for whoever reads the form.
 * Without a last day, Chromium takes six digits for the year, which is typed first in Chinese: "20280301" is no date then.
 */
export function DateField(props: DateFieldProps) {
  const [frame, { value, onChange, ...input }] = split(props);
  const field = useRef<HTMLInputElement>(null);
  const [isBroken, setBroken] = useState(false);
  const lastDay = input.type === 'time' ? undefined : LAST_DAYS[input.type];
  useLayoutEffect(() => {
    if (field.current && field.current.value !== value) field.current.value = value;
  }, [value]);
  return (
    <LabeledField {...frame} error={frame.error || (isBroken ? '日期不完整或不存在。' : undefined)}>
      {(control) => (
        <input
          max={lastDay}
          {...control}
          {...input}
          ref={field}
          onChange={({ target }) => {
            setBroken(false);
            onChange?.(target.value);
          }}
          onBlur={({ target }) => afterPress(() => setBroken(target.validity.badInput))}
        />
      )}
    </LabeledField>
  );
}

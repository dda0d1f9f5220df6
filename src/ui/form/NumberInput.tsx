import { type ComponentPropsWithoutRef, type KeyboardEvent, useRef, useState } from 'react';
import { roundMoney } from '#core/money.ts';
import { readNumber } from './readNumber.ts';

interface NumberInputProps extends Omit<ComponentPropsWithoutRef<'input'>, 'value' | 'onChange' | 'onKeyDown'> {
  value: string;
  /** Gets a number, or the empty text for none. */
  onChange?: (number: string) => void;
}

const STEPS: Readonly<Record<string, number>> = { ArrowUp: 1, ArrowDown: -1 };

/**
 * Every number is typed here. The browsers' own field for it changes the number under a turning wheel, and some let
 * people type "45分钟" there and then tell us that the field is empty. This one takes no change that makes no number.
 */
export function NumberInput({
  value,
  onChange,
  onBlur,
  min = 0,
  max = Infinity,
  step = 1,
  ...input
}: NumberInputProps) {
  const unit = Number(step);
  // Until the field is left, "19." stays in view on the way to 19.5.
  const [typed, setTyped] = useState('');
  const shown = readNumber(typed, unit) === value ? typed : value;
  // An input method writes its letters into the field until a word is chosen.
  const [composed, setComposed] = useState<string | null>(null);

  /** As it was before the key: a letter that isn't taken leaves the selection, or the next digits would join the old ones. */
  const selection = useRef<[number | null, number | null]>([null, null]);

  function take(field: HTMLInputElement) {
    const number = readNumber(field.value, unit);
    if (number === null) {
      field.value = shown;
      field.setSelectionRange(...selection.current);
      return;
    }
    setTyped(field.value);
    if (number !== value) onChange?.(number);
  }

  function stepBy(event: KeyboardEvent<HTMLInputElement>) {
    selection.current = [event.currentTarget.selectionStart, event.currentTarget.selectionEnd];
    const by = STEPS[event.key];
    if (!by || composed !== null) return;
    event.preventDefault();
    const next = roundMoney(Number(value) + by * unit);
    onChange?.(String(Math.max(Number(min), Math.min(Number(max), next))));
  }

  return (
    <input
      inputMode={unit < 1 ? 'decimal' : 'numeric'}
      {...input}
      type="text"
      value={composed ?? shown}
      onChange={({ target }) => (composed === null ? take(target) : setComposed(target.value))}
      onCompositionStart={({ currentTarget }) => setComposed(currentTarget.value)}
      onCompositionEnd={({ currentTarget }) => {
        setComposed(null);
        take(currentTarget);
      }}
      onKeyDown={stepBy}
      onBlur={(event) => {
        setTyped('');
        onBlur?.(event);
      }}
    />
  );
}

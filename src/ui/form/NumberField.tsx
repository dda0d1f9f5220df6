/*
 * Sets a number input into a labelled frame: the props are split between the two, and the input's
 * own win over the frame's control traits.
 */
import type { ComponentProps } from 'react';
import { type FieldFrame, LabeledField, split } from './fields.tsx';
import { NumberInput } from './NumberInput.tsx';

type NumberFieldProps = FieldFrame & Omit<ComponentProps<typeof NumberInput>, keyof FieldFrame>;

/** The number is reported as its text. */
export function NumberField(props: NumberFieldProps) {
  const [frame, input] = split(props);
  return <LabeledField {...frame}>{(control) => <NumberInput {...control} {...input} />}</LabeledField>;
}

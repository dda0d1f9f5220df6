import { leftIn } from './useInterruptedValues.ts';

/**
 * For a write that ends after its form was left: what waits there was typed before, and would be sent again. `amend`
 * gives what is still unsent, or nothing.
 */
export function amendLeft<Values>(form: object, amend: (values: Values) => Values | undefined): void {
  const left = leftIn(form);
  if (left?.values !== undefined) left.values = amend(left.values as Values);
}

import { recordOf } from '#core/serverValues.ts';

/** The name of a value in a form's record, its levels parted by dots: "facts.roomType". */
export type Path<Values> = {
  [Key in keyof Values & string]-?: NonNullable<Values[Key]> extends readonly unknown[]
    ? Key
    : NonNullable<Values[Key]> extends object
      ? Key | `${Key}.${Path<NonNullable<Values[Key]>>}`
      : Key;
}[keyof Values & string];

export const valueAt = (values: unknown, path: string): unknown =>
  path.split('.').reduce((level, key) => recordOf(level)[key], values);

/** A copy that differs in that one value, and shares all else with the original. */
export function withValueAt<Values>(values: Values, path: string, value: unknown): Values {
  const [key = '', ...below] = path.split('.');
  const level = recordOf(values);
  return { ...level, [key]: below.length > 0 ? withValueAt(level[key], below.join('.'), value) : value } as Values;
}

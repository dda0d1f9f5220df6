import { recordOf, type ServerRecord, textOf, textsOf } from '#core/serverValues.ts';

/** Reading a form's values out of a draft or an application on file. */

/** Each of these texts as the form has it, else from the first source that has it. */
export function fillTexts<Name extends string>(
  own: Record<Name, string>,
  names: readonly Name[],
  ...sources: ServerRecord[]
) {
  const filled = names.map((name) => [name, own[name] || sources.map((source) => textOf(source[name])).find(Boolean)]);
  return textsOf(Object.fromEntries(filled), names);
}

export const fillList = (own: string[], onFile: string[]): string[] => (own.length > 0 ? own : onFile);

/** Each entry of a stored record, read by its own rule. */
export const mapOf = <T>(record: unknown, read: (value: unknown) => T): Record<string, T> =>
  Object.fromEntries(Object.entries(recordOf(record)).map(([key, value]) => [key, read(value)]));

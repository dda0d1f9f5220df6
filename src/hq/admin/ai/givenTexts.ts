import { recordOf, textOf } from '#core/serverValues.ts';

/** The named members of a record as texts. One that is absent, false or 0 counts as not set, and is empty. */
export function givenTexts<Name extends string>(sent: unknown, ...names: Name[]): Record<Name, string> {
  const record = recordOf(sent);
  return Object.fromEntries(names.map((name) => [name, textOf(record[name] || '')])) as Record<Name, string>;
}

/** Reading what the server sends: any member may be missing, of another type or written another way. */

export type ServerRecord = Readonly<Record<string, unknown>>;

export const isRecord = (value: unknown): value is ServerRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const recordOf = (value: unknown): ServerRecord => (isRecord(value) ? value : {});

export const listOf = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);

export const recordsOf = (list: unknown): ServerRecord[] => listOf(list).filter(isRecord);

/** The list that an answer is about. None at all is an empty one, but anything else in its place is unreadable. */
export function requireList(value: unknown): readonly unknown[] {
  const list = value ?? [];
  if (!Array.isArray(list)) throw new TypeError('Unreadable answer: a list is missing.');
  return list;
}

/** The same for a record: none at all reads like one without members. */
export function requireRecord(value: unknown): ServerRecord {
  const record = value ?? {};
  if (!isRecord(record)) throw new TypeError('Unreadable answer: a record is missing.');
  return record;
}

/** A text, or a number or boolean written as one; everything else is the empty text. */
export function textOf(value: unknown): string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' || typeof value === 'boolean' ? String(value) : '';
}

/** A number of things; 0 for what is none. */
export const countOf = (value: unknown): number => Math.max(0, Number(textOf(value)) || 0);

/** The named members of a record, each as a text. */
export const textsOf = <Name extends string>(record: ServerRecord, names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, textOf(record[name])])) as Record<Name, string>;

/** The entries of a list that hold any text. */
export const textListOf = (list: unknown): string[] => listOf(list).map(textOf).filter(Boolean);

/** A code as the client compares it: without blanks around it, in capitals. */
export const codeOf = (value: unknown): string => textOf(value).trim().toUpperCase();

/** The first value that holds any text, unchanged. */
export function firstText(...values: unknown[]): string | null {
  return values.map(textOf).find((text) => text !== '') ?? null;
}

/** The value itself, or what it says in JSON when it is text. */
export function parseJsonValue(value: unknown, fallback: unknown): unknown {
  if (value === null || value === undefined || value === '') return fallback;
  if (typeof value !== 'string') return value;
  try {
    return JSON.parse(value);
  } catch {
    return fallback;
  }
}

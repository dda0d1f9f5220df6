import { isRecord, listOf, recordOf, textOf } from '#core/serverValues.ts';

/**
 * The defaults under a stored record. What is stored counts where it has the default's type (a number counts as its
 * text); members that the form doesn't know are kept, and travel back.
 */
export function overlaid<T extends object>(defaults: T, stored: unknown): T {
  const known = recordOf(defaults);
  const fitting = Object.entries(recordOf(stored)).flatMap(([key, value]) => {
    const model = known[key];
    if (model === undefined) return [[key, value]];
    if (typeof model === 'string' && typeof value === 'number') return [[key, String(value)]];
    const fits = value !== null && typeof value === typeof model && Array.isArray(value) === Array.isArray(model);
    return fits ? [[key, value]] : [];
  });
  return { ...defaults, ...Object.fromEntries(fitting) };
}

/** Exactly `count` texts; an empty slot is the empty text. */
export const padSlots = (list: unknown, count: number): string[] =>
  Array.from({ length: count }, (_, index) => textOf(listOf(list)[index]));

export const replacedAt = <T>(list: readonly T[], index: number, change: (entry: T) => T): T[] =>
  list.map((entry, position) => (position === index ? change(entry) : entry));

/** The order of a record's members doesn't count, and a number equals its text. */
export function isSameContent(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, index) => isSameContent(entry, other[index]));
  }
  if (isRecord(one) && isRecord(other)) {
    return Object.keys({ ...one, ...other }).every((key) => isSameContent(one[key], other[key]));
  }
  const written = (value: unknown) => (typeof value === 'number' ? String(value) : value);
  return written(one) === written(other);
}

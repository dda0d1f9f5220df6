/** By what they hold, in the same order. */
export const isSame = (one: unknown, other: unknown): boolean =>
  one === other || JSON.stringify(one) === JSON.stringify(other);

/** An address that fills a line, or stands in the text of a record. */
const SIGNED = /(^|")((?:https?:\/)?\/[^\s?"]+)\?[^\s"]*(?="|$)/gm;

/** Of two answers of the platform: it may sign a file's address anew, behind its "?", whenever it is read. */
export const isSameAnswer = (one: unknown, other: unknown): boolean =>
  one === other || unsigned(one) === unsigned(other);

export const unsigned = (answer: unknown) =>
  JSON.stringify(answer, (_, value) => (typeof value === 'string' ? value.replace(SIGNED, '$1$2') : value));

/** A mere cut: a picture that was just picked is a long text. */
const fileAt = (address?: string) => address?.split('?', 1)[0];

export const isSameFile = (one?: string, other?: string): boolean => fileAt(one) === fileAt(other);

/** Each once, at its first place: one answer may sign the same file twice. */
export const uniqueFiles = (addresses: readonly string[]): string[] =>
  addresses.filter((address, place) => address && addresses.findIndex((other) => isSameFile(other, address)) === place);

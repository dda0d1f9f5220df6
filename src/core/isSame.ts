/** By what they hold, in the same order. */
export const isSame = (one: unknown, other: unknown): boolean =>
  one === other || JSON.stringify(one) === JSON.stringify(other);

/** A file's address that fills a line, or stands in the text of a record. What was uploaded may have no ending. */
const SIGNED = /(^|")((?:https?:\/\/[^\s/?"]+)?\/[^\s?"]*(?:\.\w+|uploads\/[^\s?"]+))\?[^\s"]*(?="|$)/gm;

/** Of two answers of the platform: it may sign a file's address anew, behind its "?", whenever it is read. */
export const isSameAnswer = (one: unknown, other: unknown): boolean =>
  one === other || unsigned(one) === unsigned(other);

export const unsigned = (answer: unknown) =>
  JSON.stringify(answer, (_, value) => (typeof value === 'string' ? value.replace(SIGNED, '$1$2') : value));

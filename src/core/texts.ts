import { listOf, parseJsonValue, textOf } from './serverValues.ts';

/** A value as trimmed text; nothing, false and 0 are the empty text. */
export const cleanText = (value: unknown): string => (value ? textOf(value).trim() : '');

export const isNonEmptyText = (value: unknown): boolean => cleanText(value) !== '';

/** The first value that holds more than blanks, trimmed; else the empty text. */
export const firstCleanText = (...values: unknown[]): string => values.map(cleanText).find(Boolean) ?? '';

/** For comparing ids and names whatever their case. */
export const normalizeKey = (value: unknown): string => cleanText(value).toLowerCase();

/** The non-empty ones, each once, in order of first appearance. */
export function uniqueValues<T>(values: readonly (T | null | undefined | false)[] | null | undefined): T[] {
  return Array.isArray(values) ? [...new Set<T>(values.filter(Boolean))] : [];
}

/** The trimmed texts of a list, or of its JSON text, each once. */
export function uniqueTextList(value: unknown): string[] {
  return uniqueValues(listOf(parseJsonValue(value, [])).map((entry) => textOf(entry).trim()));
}

/** On one line, with single blanks. */
export const collapseText = (value: unknown): string => cleanText(value).replace(/\s+/g, ' ');

export const tidyText = (value: unknown): string =>
  textOf(value)
    .replaceAll('\r\n', '\n')
    .replace(/\n{3,}/g, '\n\n')
    .trim();

export const joinParagraphs = (texts: readonly unknown[]): string =>
  texts.filter(Boolean).map(tidyText).filter(Boolean).join('\n\n');

/** Those that hold any text. */
export const joinTexts = (values: readonly unknown[], separator: string): string =>
  values.map(textOf).filter(Boolean).join(separator);

/** Hebrew, Arabic with its sisters (so Uyghur, too), and their presentation forms. */
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

/** Else such a text would take the digits and dots that follow it to its other side. */
const isolated = (text: string) => (RIGHT_TO_LEFT.test(text) ? `\u2068${text}\u2069` : text);

/** What is known of these, on one line to be shown: "大理 · 3 天". */
export const dotted = (...parts: unknown[]): string =>
  joinTexts(
    parts.filter(Boolean).map((part) => isolated(textOf(part))),
    ' · ',
  );

export const twoDigits = (count: number): string => String(count).padStart(2, '0');

/** The first run of digits in a label such as "Day 03", as written; empty without one. */
export const dayNumberOf = (label: unknown): string => /\d+/.exec(textOf(label))?.[0] ?? '';

export const dayLabel = (label: unknown): string => `第${dayNumberOf(label) || 1}天`;

/** At most `limit` UTF-16 units, and never half an emoji. `mark` follows a text that was cut. */
export function cutText(text: string, limit: number, mark = ''): string {
  return text.length > limit ? text.slice(0, limit).replace(/[\uD800-\uDBFF]$/, '') + mark : text;
}

/** What stands between the separators, trimmed and without the empty ones. */
export const piecesOf = (text: string, separator: string | RegExp): string[] =>
  text
    .split(separator)
    .map((piece) => piece.trim())
    .filter(Boolean);

export const splitNonEmptyLines = (text: string): string[] => piecesOf(text, '\n');

/** The pieces between blank lines. */
export const paragraphsOf = (text: string): string[] => piecesOf(text, /\n\s*\n/);

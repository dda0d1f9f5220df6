import { pathInsideClient } from '#core/navigation.ts';
import { codeOf, isRecord, listOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { escapeRegExp } from './contentDisplay.ts';

/** A person or work that a story names; its text writes "@" before the name. */
export interface ContentReference extends ServerRecord {
  displayText: string;
  href: string;
  referenceMode: 'CONTENT';
}

export interface TextSegment {
  text: string;
  /** Set when the text is the name of this reference. */
  reference?: ContentReference;
}

export const REFERENCE_TARGET_TYPES = ['ARTIST', 'USER', 'VIDEO', 'IMAGE_STORY'];

export function normalizeContentReferences(references: unknown): ContentReference[] {
  return listOf(references)
    .filter(isRecord)
    .filter(({ targetType }) => REFERENCE_TARGET_TYPES.includes(codeOf(targetType)))
    .map((reference) => ({
      ...reference,
      displayText: textOf(reference.displayText).trim(),
      href: textOf(reference.href).trim(),
      referenceMode: 'CONTENT' as const,
    }))
    .filter(({ displayText, href }) => displayText && href);
}

/** Server data must not lead out of the client. */
export const isLocalReferencePath = (href: string): boolean =>
  pathInsideClient(href) !== null && ![...href].some((letter) => letter === '\\' || letter < ' ');

/** Only the references that stay inside this client. */
export const normalizeLocalContentReferences = (references: unknown): ContentReference[] =>
  normalizeContentReferences(references).filter(
    ({ targetType, href }) =>
      REFERENCE_TARGET_TYPES.includes(textOf(targetType).toUpperCase()) && isLocalReferencePath(href),
  );

/** Cuts a text at its mentions. Where one name begins another, the longer one is meant. */
export function splitMentions(text: string, references: readonly ContentReference[]): TextSegment[] {
  const byLength = references.toSorted((a, b) => b.displayText.length - a.displayText.length);
  if (!text || byLength.length === 0) return [{ text }];

  const names = byLength.map(({ displayText }) => escapeRegExp(displayText)).join('|');
  // The group puts the names themselves at every second place.
  return text
    .split(new RegExp(`@(${names})`))
    .map((part, index) =>
      index % 2 === 0
        ? { text: part }
        : { text: part, reference: byLength.find(({ displayText }) => displayText === part) },
    )
    .filter((segment) => segment.text);
}

export const splitContentMentions = (text: string, references: unknown): TextSegment[] =>
  splitMentions(text, normalizeLocalContentReferences(references));

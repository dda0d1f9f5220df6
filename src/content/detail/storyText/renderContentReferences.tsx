/*
 * Turns text into plain strings and buttons, where each button hands its reference to onOpen. A
 * caller that has already cut its text into segments uses renderMentions directly;
 * renderContentReferences first normalizes the references and cuts the text.
 */
import type { ReactNode } from 'react';
import {
  type ContentReference,
  normalizeContentReferences,
  splitMentions,
  type TextSegment,
} from '#records/work/contentReferences.ts';
import '#content/detail/parts/detailParts.css';

type OpenReference = (reference: ContentReference) => void;

export function renderMentions(segments: readonly TextSegment[], onOpen?: OpenReference): ReactNode {
  // The index serves as key because the same name may be mentioned twice in one text.
  return segments.map(({ text, reference }, index) =>
    reference ? (
      <button key={index} type="button" className="story-inline-reference" onClick={() => onOpen?.(reference)}>
        {text}
      </button>
    ) : (
      text
    ),
  );
}

/** The text with each mentioned person and work as a link. */
export function renderContentReferences(text: string, references: unknown, onOpen?: OpenReference): ReactNode {
  return renderMentions(splitMentions(text, normalizeContentReferences(references)), onOpen);
}

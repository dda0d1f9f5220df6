import { collapseText, cutText, paragraphsOf } from '#core/texts.ts';

/** A bio is stored as one text: paragraphs, then a heading line and one career fact a line. */
export interface PersonBio {
  body: string;
  facts: string[];
}

type MaybeText = string | null | undefined;

const WRITTEN_HEADING = '履历词条：';
const HEADING = /^(?:履历词条|人物履历|履历注释)\s*[:：]?$/;
const LIST_MARK = /^[-*•]\s*/;
// "2018.03 首次登台" and "3.5 万人到场" begin with a date and a figure, not with their place in a list.
const LIST_NUMBER = /^\d{1,2}[.、](?!\d)\s*/;

const tidy = (text: MaybeText) => (text ?? '').replaceAll('\r\n', '\n').trim();

export function parseBio(text: MaybeText): PersonBio {
  const lines = tidy(text).split('\n');
  const heading = lines.findIndex((line) => HEADING.test(line.trim()));
  if (heading < 0) return { body: lines.join('\n'), facts: [] };
  return {
    body: lines.slice(0, heading).join('\n').trim(),
    facts: lines
      .slice(heading + 1)
      .map((line) => line.trim().replace(LIST_MARK, '').replace(LIST_NUMBER, ''))
      .filter(Boolean),
  };
}

export const splitBioParagraphs = (body: MaybeText): string[] => paragraphsOf(tidy(body));

export function composeBio({ body, facts = [] }: Partial<PersonBio>): string {
  const lines = facts.map(tidy).filter(Boolean);
  const block = lines.length > 0 ? [WRITTEN_HEADING, ...lines.map((fact) => `- ${fact}`)].join('\n') : '';
  return [tidy(body), block].filter(Boolean).join('\n\n');
}

/** The beginning of a bio, on one line. */
export function previewBio(text: MaybeText, maxLength = 34): string {
  const { body, facts } = parseBio(text);
  const line = collapseText(body || facts[0] || text);
  return cutText(line, maxLength, '...');
}
